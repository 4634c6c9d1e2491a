#include "ui/widgets/skin_layout.h"

#include "core/controller/ears.h"
#include "core/tools/layout_extension.h"
#include "core/tools/ui_utils.h"
#include "engine/rectangle.h"
#include "engine/touch_area.h"
#include "model/collection/requests.h"
#include "model/collection/responses.h"
#include "ui/widgets/layer_placement.h"

REGISTER(SkinLayersLayout, BaseController);
REGISTER(SkinLayout, BaseLayout);

void SkinLayersLayout::Show(const std::vector<Layer>& layers) {
  for (size_t i = 0; i < std::size(ivLayers); i++) {
    const bool isUsed = i < layers.size();
    ivLayers[i]->SetVisible(isUsed);
    if (!isUsed) continue;
    ivLayers[i]->SetColor(UIUtils::HexToColor(layers[i].color));
    if (mKeys[i] != layers[i].key) ivLayers[i]->SetImage(mKeys[i] = layers[i].key);
  }
}

SkinLayout& SkinLayout::Create(Node& parent, const Ref<Skin>& skin) {
  auto& layout = CreatePrefab<SkinLayout>(&parent);
  layout.SetData(skin);
  return layout;
}

void SkinLayout::Hear(Ears& on) {
  BaseLayout::Hear(on);
  on(&SkinLayout::HandleUpdated);
}

void SkinLayout::HandleUpdated(const UpdateSkinPropertyRequest& request, const UpdateSkinPropertyResponse&) {
  if (mSkin && mSkin->inventoryItemId == request.inventoryItemId) Refresh();
}

void SkinLayout::SetData(const Ref<Skin>& skin) {
  mSkin = skin;
  Refresh();
}

void SkinLayout::SetAvatarEditable(bool isEditable) {
  GetNode().EnsureComponent<TouchArea>().SetTouchable(isEditable);
  SetOnClickAction(isEditable ? Action([this] { SendEvent(EVENT_AVATAR_TAPPED, mSkin); }) : Action());
}

void SkinLayout::Refresh() { Post({this, &SkinLayout::Draw}); }

void SkinLayout::Draw() {
  if (!mSkin) return;
  const Skin& skin = *mSkin;
  const bool isPreDesigned = skin.IsPreDesigned();
  lyBase->GetNode().SetActive(isPreDesigned);
  for (Node* node : {&imgBorderBase->GetNode(), &imgCenterBase->GetNode(), trOverlay.Get()})
    node->SetActive(!isPreDesigned);

  tvAvatar->SetText(skin.avatar);
  tvAvatar->SetSize(GetRectTransform()->GetSize().x * 0.34f);
  SetColorHex(*tvAvatar, skin.avatarColor);
  if (isPreDesigned) return lyBase->Show({{skin.preDesignedKey, "#FFFFFF"}});

  SetColorHex(*imgBorderBase, skin.GetBorderColor(0));
  SetColorHex(*imgCenterBase, skin.GetPatternColor(0));
  std::vector<SkinLayersLayout::Layer> border, pattern, icon;
  for (int i = 1; i <= skin.GetBorderLayerCount(); i++)
    border.push_back({skin.GetBorderKey(i), skin.GetBorderColor(i)});
  for (int i = 1; i <= skin.GetPatternLayerCount(); i++)
    pattern.push_back({skin.GetPatternKey(i), skin.GetPatternColor(i)});
  for (int i = 1; i <= skin.GetIconLayerCount(); i++) {
    if (skin.GetIconVariantCount() > 1)
      icon.push_back({skin.GetIconVariantKey(), "#FFFFFF"});
    else
      icon.push_back({skin.GetIconKey(i), skin.GetIconColor(i)});
  }
  lyBorder->Show(border);
  lyPattern->Show(pattern);
  lyIcon->Show(icon);
  const float width = GetRectTransform()->GetSize().x;
  PlaceLayer(*lyPattern, width, skin.patternPivot, skin.patternAngle, skin.patternSize);
  PlaceLayer(*lyIcon, width, skin.iconPivot, skin.iconAngle, skin.iconSize);
}
