#pragma once

#include "ui/base_layout.h"
#include "ui/widgets/text_view.h"

// The player's place in their country, which leads to the boards.
class MainFragmentLeaderboardLayout final : public BaseLayout {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;

 private:
  void RefreshRank();

  Child<Node> trRank{this, "Rank"};
  Child<TextView> tvRank{this, "Rank/Text"};
};
