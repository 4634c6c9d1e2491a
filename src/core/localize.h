#pragma once

#include <string>

#include "engine/component.h"

// Lets a label of a layout show a text of the game in the player's language, also after a change of language:
//
//   <Label name="Title" with="Localize" Localize.key="GLOBAL_BUTTON_OK"/>
class Localize final : public Component {
 public:
  void SetKey(const std::string& key);  // throws for a key that StringKey doesn't have
  const std::string& GetKey() const { return mKey; }

  static void RefreshAll();

  void Created() override;
  void Destroyed() override;
  void CopyFrom(const Component& other) override { mKey = static_cast<const Localize&>(other).mKey; }

 private:
  void Refresh();

  std::string mKey;
};
