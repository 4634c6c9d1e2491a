#pragma once

#include <functional>
#include <span>

#include "core/controller/base_controller.h"

class PlayerCardLayout;
struct Player;

// The cards of a team, or of everybody, in a grid that suits their number. It stands on the grid's node. In a
// ScrollView, seven and more of them scroll.
class PlayerCardList final : public BaseController {
 public:
  // For up to `count` players. Without a scale the cards keep that of their template.
  struct Shape {
    size_t count;
    int columns;
    Vec2 cell;
    float scale;
  };
  using CreateCard = std::function<PlayerCardLayout&(Node& parent, const Ref<Player>& player)>;

  // The first shape with room for them all holds; beyond the last the grid stays as its template has it.
  void SetPlayers(const std::vector<Ref<Player>>& players, std::span<const Shape> shapes,
                  const CreateCard& createCard);
  float GetHeight() const;  // of all cards
  void ScrollToEnd(float seconds);

 private:
  void SetScrolling(bool isScrolling);

  bool mIsScrolling = false;
};
