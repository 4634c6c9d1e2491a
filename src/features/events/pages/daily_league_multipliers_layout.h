#pragma once

#include <span>
#include <vector>

#include "engine/image.h"
#include "model/events/records.h"
#include "ui/base_layout.h"
#include "ui/widgets/text_view.h"

// How much each win counts in a daily league.
class DailyLeagueMultiplierLayout final : public BaseLayout {
 public:
  enum class Look { PLAIN, SELECTED, LOST };

  void SetMultiplier(int multiplier);
  void SetLook(Look look);

 private:
  Child<Node> trUnselected{this, "BgUnselected"}, trSelected{this, "BgSelected"}, trLose{this, "BgLose"};
  Child<TextView> textView{this, "Text"};
};

// The ladder of them, or a part of it, in a HorizontalGroup.
class DailyLeagueMultipliersLayout final : public BaseLayout {
 public:
  using Multipliers = std::span<const Ref<DailyLeagueEvent::Multiplier>>;

  void Show(Multipliers multipliers, int selected);
  DailyLeagueMultiplierLayout& Get(int index) const { return *mCells[size_t(index)]; }
  int GetCount() const { return int(mCells.size()); }

 private:
  std::vector<Handle<DailyLeagueMultiplierLayout>> mCells;
};
