#include "ui/widgets/player_card_list.h"

#include <algorithm>

#include "engine/layout_group.h"
#include "engine/mask.h"
#include "engine/rectangle.h"
#include "engine/scroll_view.h"
#include "ui/widgets/player_card_layout.h"

REGISTER(PlayerCardList, BaseController).Needs<GridGroup>();

void PlayerCardList::SetPlayers(const std::vector<Ref<Player>>& players, std::span<const Shape> shapes,
                                const CreateCard& createCard) {
  const size_t SCROLLING_COUNT = 7;
  SetScrolling(players.size() >= SCROLLING_COUNT);
  auto shape =
      std::ranges::find_if(shapes, [&](const Shape& other) { return players.size() <= other.count; });
  if (shape != shapes.end()) {
    GridGroup& grid = *GetNode().GetComponent<GridGroup>();
    grid.columns = shape->columns;
    grid.cell = shape->cell;
  }
  for (const Ref<Player>& player : players) {
    PlayerCardLayout& card = createCard(GetNode(), player);
    if (shape != shapes.end() && shape->scale > 0) card.SetScale(shape->scale, shape->scale);
  }
}

float PlayerCardList::GetHeight() const { return GetNode().GetComponent<GridGroup>()->GetPreferredHeight(0); }

// The few stand in the middle, with ears and horns that may reach beyond the list; the many begin at its top.
void PlayerCardList::SetScrolling(bool isScrolling) {
  auto* view = GetNode().GetParent()->GetComponent<ScrollView>();
  if (!view) return;
  mIsScrolling = isScrolling;
  view->SetEnabled(isScrolling);
  view->GetNode().GetComponent<RectangleMask>()->SetEnabled(isScrolling);
  GetNode().GetComponent<SizeFitter>()->SetEnabled(isScrolling);
  GetNode().GetComponent<GridGroup>()->alignment = isScrolling ? Alignment::TOP : Alignment::CENTER;
  Rectangle& rectangle = *GetNode().GetRectangle();
  rectangle.SetAnchor(isScrolling ? "stretch-top" : "stretch");
  rectangle.SetMargins({});
}

void PlayerCardList::ScrollToEnd(float seconds) {
  if (mIsScrolling) Tween::Scroll(*GetNode().GetParent()->GetComponent<ScrollView>(), 0, seconds);
}
