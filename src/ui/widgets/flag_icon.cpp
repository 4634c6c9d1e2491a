/*
 * Switches the icon's node off for an empty name and leaves its sprite alone, otherwise picks the
 * flag from the atlas.
 */
#include "ui/widgets/flag_icon.h"

#include "engine/image.h"
#include "engine/node.h"

void ShowFlag(Image& icon, const std::string& flagName) {
  icon.GetNode().SetActive(!flagName.empty());
  if (!flagName.empty()) icon.SetSpriteName("AaFlagAtlas/" + flagName);
}
