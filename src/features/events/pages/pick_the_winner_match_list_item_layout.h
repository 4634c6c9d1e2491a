#pragma once

#include "model/events/pick_the_winner_records.h"
#include "ui/base_list_item_layout.h"
#include "ui/widgets/addressable_image_view.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/price_layout.h"

// One way that a match can end: who wins, what that pays, and the button to say so.
class PickTheWinnerOutcomeLayout final : public BaseController {
 public:
  void SetTeam(const PickTheWinnerTeam* team);  // null for a draw
  void Refresh(const PickTheWinnerMatch& match, PickTheWinnerMatchResult outcome, int gems);
  void SetActions(const Action& onWatch, const Action& onClaim);

 private:
  OptionalChild<AddressableImageView> ivIcon{this, "Icon"};
  OptionalChild<TextView> tvName{this, "Name"}, tvScore{this, "Score"};
  Child<Node> trCrown{this, "CrownIcon"}, trTick{this, "TickIcon"};
  Child<DefaultButton> btnWatch{this, "WatchButton"}, btnClaim{this, "ClaimButton"};
  Child<PriceLayout> priceLayout{this, "PriceLayout"};
};

// A match of others whose winner the player guesses, before it starts and for an ad.
class PickTheWinnerMatchListItemLayout final : public BaseListItemLayout {
 public:
  static inline const Event<Ref<PickTheWinnerMatch>> EVENT_CLAIM_REWARD;
  static inline const Event<Ref<PickTheWinnerMatch>, PickTheWinnerMatchResult> EVENT_GUESS_MATCH;

  void SetData(const Ref<PickTheWinnerMatch>& match);

 private:
  void Refresh();
  void RefreshStatus();

  Child<AddressableImageView> ivWinStatusBg{this, "MatchWinStatusBg"};
  Child<TextView> tvStatus{this, "StatusBar/Text"};
  Child<Image> imgStatus{this, "StatusBar/Icon"};
  Child<PickTheWinnerOutcomeLayout> home{this, "Home"}, draw{this, "Draw"}, away{this, "Away"};

  Ref<PickTheWinnerMatch> mMatch;
  PickTheWinnerMatchStatus mMatchStatus{};  // that is shown
};
