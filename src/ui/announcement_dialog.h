#pragma once

#include "engine/canvas.h"
#include "engine/image.h"
#include "engine/shine.h"
#include "ui/base_dialog.h"

struct AudioType;

// Something has been reached, and nothing else counts for a moment: its emblem drops in large and settles, its light
// and its name appear, a streak of light crosses it, and all of it goes by itself.
//
//   class LeagueUpDialog final : public AnnouncementDialog {
//     LeagueUpDialog() : AnnouncementDialog({"LeagueIcon", "LeagueName", AudioType::LEAGUE_UP}) {}
//     void PrepareUi() override { ...; SetLight(color); }  // after the base class's
//
// The layout has the style "announcement"; the member's views lie in its "Content".
class AnnouncementDialog : public BaseDialog {
 public:
  void PrepareUi() override;
  void OnLayoutReady() override;
  void StartShowAnimation() override {}  // it dims the screen in its own time

 protected:
  struct Parts {
    const char* emblem;
    const char* name;
    const AudioType* sound;
  };
  explicit AnnouncementDialog(const Parts& parts)
      : trEmblem{this, parts.emblem},
        usEmblem{this, parts.emblem},
        trName{this, parts.name},
        mSound(parts.sound) {}

  static constexpr float LANDING = 0.3f;  // seconds until the emblem has come to rest

  void SetLight(const Color& color);
  virtual void Reveal();  // 0.7 s after its start: light and name
  // A dialog that waits for a button says no here, and calls Close when it is pressed.
  virtual bool IsLeavingByItself() const { return true; }
  virtual void Close();

  Child<Node> trContent{this, "Content"};
  Child<Node> trEmblem;

 private:
  void DropEmblem();

  Child<Graphic> imgDimBg{this, "DimBg"};
  Child<GroupFader> cgFx{this, "Fx"};
  Child<Image> imgRays{this, "Fx/Rays"}, imgGlow{this, "Fx/Glow"};
  OptionalChild<Shine> usEmblem;
  Child<Node> trName;
  const AudioType* const mSound;
};
