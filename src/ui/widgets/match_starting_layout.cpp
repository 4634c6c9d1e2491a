/*
 * Slides a panel with up to three steps over a dimmed screen, and sends the subclass's events when
 * it appears and goes. mIsVisible guards both ways, so a repeated Show or Hide neither restarts
 * the tweens nor sends its event twice.
 */
#include "ui/widgets/match_starting_layout.h"

#include "ui/widgets/check_box.h"
#include "ui/widgets/text_view.h"

REGISTER(MatchStartingLayout, BaseController);

namespace {

const float HIDDEN_X = 1000, SHOWN_X = -30, SHOW_SECONDS = 0.5f;

}  // namespace

void MatchStartingLayout::PrepareUi() {
  BaseController::PrepareUi();
  // Takes effect because mIsVisible begins as true: the node is switched off and the hide event is
  // sent.
  Hide();
}

void MatchStartingLayout::SetLines(const Lines& lines) {
  const auto& [doneCount, texts] = lines;
  for (int i = 0; i < 3; i++) {
    const std::string line = "Step" + std::to_string(i + 1);
    const bool isShown = i < int(texts.size());
    Find<Node>(line).SetActive(isShown);
    if (!isShown) continue;
    // With three texts and a doneCount of 1, the first line is ticked, the second shows its
    // progress circle and the third waits. A doneCount of 3 leaves no circle.
    Find<CheckBox>(line + "/CheckBox").SetChecked(i < doneCount);
    Find<TextView>(line + "/Text").SetString(texts[size_t(i)]);
    Find<Node>(line + "/CircularProgressBar").SetActive(i == doneCount);
  }
}

void MatchStartingLayout::Show() {
  if (std::exchange(mIsVisible, true)) return;
  GetNode().SetActive(true);
  Tween::Alpha(*imgDimBg, 0.7f, SHOW_SECONDS).From(0).Ease(Ease::OUT_QUINT);
  Tween::AnchoredX(rtProgressPanel->GetNode(), SHOWN_X, SHOW_SECONDS).From(HIDDEN_X).Ease(Ease::OUT_QUINT);
  SendEvent(GetShowEvent());
}

void MatchStartingLayout::Hide() {
  if (!std::exchange(mIsVisible, false)) return;
  GetNode().SetActive(false);
  SendEvent(GetHideEvent());
}
