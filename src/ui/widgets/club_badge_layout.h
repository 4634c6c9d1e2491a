#pragma once

#include <map>

#include "ui/base_layout.h"
#include "ui/widgets/addressable_image_view.h"

struct ClubBadge;

// Draws a club's badge at any size. The template of that name brings its parts, which carry the badge's own proportions.
class ClubBadgeLayout final : public BaseLayout {
 public:
  static ClubBadgeLayout& Create(Node& parent, const Ref<ClubBadge>& clubBadge);

  void SetData(const Ref<ClubBadge>& clubBadge);  // which may change: Refresh draws it anew
  const Ref<ClubBadge>& GetData() const { return mClubBadge; }
  void Refresh();

 private:
  void Draw();
  void Show(AddressableImageView& view, const Text& key, const Text& color);

  Child<AddressableImageView> ivBorder{this, "Border"}, ivBody{this, "Body"}, ivPattern{this, "Body/Pattern"},
      ivIcon{this, "Body/Icon"}, ivOverlay{this, "Overlay"};

  Ref<ClubBadge> mClubBadge;
  std::map<const AddressableImageView*, Text> mKeys;  // those that are there already aren't loaded again
};
