#pragma once

#include <memory>

#include "common/vec2.h"
#include "model/record.h"
#include "model/shop/bundle_records.h"

struct Emoji;
struct GamePadButtonType;
struct GoalEmoji;
struct ResolutionType;
enum class EmojiSlotType : int;

enum class SocialMediaType : int;

// What the server and the device keep for a player as texts: the settings, and what is remembered of offers.

// A control that the player has moved, resized or faded.
struct GamePadButtonProperty : Record {
  RECORD(GamePadButtonProperty)
  FIELD(int, buttonTypeId)  // a GamePadButtonType
  FIELD(float, x)           // canvas units from the control's own anchor
  FIELD(float, y)
  FIELD(float, size)  // scale
  FIELD(float, opacity)

  GamePadButtonProperty() = default;
  GamePadButtonProperty(const GamePadButtonType* type, Vec2 position, float size, float opacity);

  const GamePadButtonType* GetButtonType() const;  // null for a number that no control has
  Vec2 GetPosition() const { return {x, y}; }
  void SetPosition(Vec2 position) { x = position.x, y = position.y; }
};

// The layout of the on-screen controls.
struct InputButtonSettings : Record {
  RECORD(InputButtonSettings)
  FIELD(List<Ref<GamePadButtonProperty>>, buttonProperties, EMPTY)
  FIELD(float, joystickStickSize, 1)    // scale
  FIELD(float, joystickStickRange, 90)  // canvas units
  FIELD(bool, joystickHideOnRelease)
  FIELD(bool, joystickFollowFinger)
  FIELD(bool, joystickSnapsToFinger)

  void SetDefaults() { *this = InputButtonSettings(); }

  // A control that the player hasn't touched stands at its default. Whoever changes one value keeps the others.
  GamePadButtonProperty GetProperty(const GamePadButtonType& type) const;
  GamePadButtonProperty& EditProperty(const GamePadButtonType& type);

 private:
  Ref<GamePadButtonProperty> FindProperty(const GamePadButtonType& type) const;
};

struct AppSettings : Record {
  RECORD(AppSettings)
  FIELD(int, fps, 60)
  FIELD(bool, vibration, true)
  FIELD(bool, pushNotification, true)
  FIELD(float, musicVolume, 50)  // percent
  FIELD(float, soundEffectsVolume, 100)
  FIELD(bool, gameEffect, true)
  FIELD(int, resolution, 3)  // a ResolutionType
  FIELD(bool, inputDelay, true)
  FIELD(bool, directionIndicator, true)
  FIELD(bool, fans, true)

  const ResolutionType* GetResolution() const;
  void SetResolution(const ResolutionType* type);
};

// The items in the slots of the emoji wheels; -1 for an empty slot.
struct EmojiSlotSettings : Record {
  RECORD(EmojiSlotSettings)
  FIELD(int, center, -1)
  FIELD(int, up, -1)
  FIELD(int, down, -1)
  FIELD(int, left, -1)
  FIELD(int, right, -1)

  bool IsEmojiEquipped(int id) const;
  EmojiSlotType GetEmojiSlotType(const Emoji& emoji) const;  // the first of several; NONE for none
};

struct GoalEmojiSlotSettings : Record {
  RECORD(GoalEmojiSlotSettings)
  FIELD(int, center, -1)
  FIELD(int, up, -1)
  FIELD(int, down, -1)
  FIELD(int, left, -1)
  FIELD(int, right, -1)

  bool IsGoalEmojiEquipped(int id) const;
  EmojiSlotType GetGoalEmojiSlotType(const GoalEmoji& goalEmoji) const;
};

struct UserSettings : Record {
  static constexpr int DEFAULT_CAMERA_ZOOM = 17;
  static constexpr int DEFAULT_CAMERA_OFFSET = 5;

  RECORD(UserSettings)
  FIELD(Ref<InputButtonSettings>, inputButtonSettings3, std::make_shared<InputButtonSettings>())
  FIELD(Ref<InputButtonSettings>, inputButtonSettingsForEqualMode, std::make_shared<InputButtonSettings>())
  FIELD(Ref<AppSettings>, appSettings, std::make_shared<AppSettings>())
  FIELD(Ref<EmojiSlotSettings>, emojiSlotSettings2, std::make_shared<EmojiSlotSettings>())
  FIELD(Ref<GoalEmojiSlotSettings>, goalEmojiSlotSettings2, std::make_shared<GoalEmojiSlotSettings>())
  FIELD(int, cameraZoom, DEFAULT_CAMERA_ZOOM)
  FIELD(int, cameraOffset, DEFAULT_CAMERA_OFFSET)
};

struct UserPrefs : Record {
  RECORD(UserPrefs)
  FIELD(List<SocialMediaType>, collectedSocialMediaRewards, EMPTY)
  FIELD(Ref<BundlePrefs>, bundlePrefs, std::make_shared<BundlePrefs>())
};
