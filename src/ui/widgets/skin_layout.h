#pragma once

#include "engine/label.h"
#include "model/collection/skin_records.h"
#include "ui/base_layout.h"
#include "ui/widgets/addressable_image_view.h"

struct UpdateSkinPropertyRequest;
struct UpdateSkinPropertyResponse;

// Pictures that lie on each other, each in a colour of its own. The style "skin-layers" brings its parts.
class SkinLayersLayout final : public BaseController {
 public:
  struct Layer {
    Text key, color;
  };
  void Show(const std::vector<Layer>& layers);

 private:
  Child<AddressableImageView> ivLayers[Skin::MAX_LAYERS] = {
      {this, "Layer1"}, {this, "Layer2"}, {this, "Layer3"}, {this, "Layer4"}};
  Text mKeys[Skin::MAX_LAYERS];  // those that are there already aren't loaded again
};

// Draws a player's design at any size, on a canvas and in the world.
class SkinLayout final : public BaseLayout {
 public:
  static inline const Event<Ref<Skin>> EVENT_AVATAR_TAPPED;

  static SkinLayout& Create(Node& parent, const Ref<Skin>& skin);

  void SetData(const Ref<Skin>& skin);  // which may change: Refresh draws it anew
  const Ref<Skin>& GetData() const { return mSkin; }
  void Refresh();
  void SetAvatarEditable(bool isEditable);  // a tap asks for the text on the skin to be written

  void Hear(Ears& on) override;

 private:
  void Draw();
  void HandleUpdated(const UpdateSkinPropertyRequest& request, const UpdateSkinPropertyResponse& response);

  Child<SkinLayersLayout> lyBase{this, "Base"}, lyBorder{this, "BorderBase/Layers"},
      lyPattern{this, "Center/Patterns"}, lyIcon{this, "Center/Icons"};
  Child<Image> imgBorderBase{this, "BorderBase"}, imgCenterBase{this, "Center"};
  Child<Node> trOverlay{this, "Overlay"};
  Child<Label> tvAvatar{this, "Avatar"};

  Ref<Skin> mSkin;
};
