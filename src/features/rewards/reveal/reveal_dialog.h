#pragma once

#include <functional>
#include <vector>

#include "engine/scroll_view.h"
#include "features/rewards/reveal/reveal_container.h"
#include "features/rewards/reveal/reward_light.h"
#include "features/rewards/reward_row.h"
#include "ui/base_activity.h"
#include "ui/dialog_queue_manager.h"
#include "ui/widgets/text_view.h"

// The moment in which rewards come out of what they were won in. The player has them already; this only shows them.
//
//   INITIAL      The container breathes. After a second without a touch a hand shows where to tap.
//   OPENING      A tap opens it. Further taps change nothing.
//   OPENED       The first reward comes by itself, then one with each tap, in the place of the one before. Where
//                members allow it, a finger that stays down brings them faster and faster.
//   ALL_REWARDS  After the last one, or Skip, all of them stand in a list, whose rows have their moments one after
//                another.
//   CLAIM        The last row is done, or the player didn't wait for it: the claim button closes the dialog.
//
// Haste loses nothing: each step ends what the one before has left unfinished, and none waits for a motion that may
// have been stopped. A member says what comes out, what its row is, and what it does its own way; its layout has no
// "Skip" or "Title" where there is none.
class RevealDialog : public BaseDialog {
 public:
  enum class Step { INITIAL, OPENING, OPENED, ALL_REWARDS, CLAIM };
  static constexpr float SHOW_HAND_DELAY = 1;  // seconds

  Step GetStep() const { return mStep; }

  void Hear(Ears& on) override;
  void BindViews() override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnUpdate() override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;

 protected:
  struct Ways {
    float rise = 600;                  // of what comes out, above "CardContainer"
    bool isHurried = false;            // a finger that stays down brings the next ones
    bool isClaimableWithList = false;  // who has seen the list needn't wait for its rows
  };
  explicit RevealDialog(const Ways& ways) : mWays(ways) {}

  // Queues a member, which nobody can cancel. There must be something to show.
  template <class T>
  static void Queue(BaseActivity& activity, int dialogQueueGroup, std::function<void(T&)> fill) {
    auto prepare = [fill = std::move(fill)](T& dialog) {
      dialog.SetCancelable(false, true);
      fill(dialog);
    };
    DialogQueueManager::GetInstance()->AddDialog<T>(activity, prepare, {}, dialogQueueGroup);
  }

  virtual int GetRewardCount() const = 0;
  virtual Node& CreateReward(Node& parent, int index) = 0;  // as it comes out
  virtual RewardRow& CreateRow(Node& content, int index) = 0;
  virtual int GetRowCount() const { return GetRewardCount(); }
  virtual void Claim() { Hide(); }

  void SetPack(const PackType& type);
  void SetBox(const BoxType& type);
  void BeginWithList();  // for what comes without a container

  void SetTitle(const char* one, const char* many);  // texts' keys

 private:
  void ShowCount();
  void ShowHand();
  void HideHand(bool isShowAfterDelay);
  void Open();
  void HandleOpened();
  bool AddRow();
  void ShowNextReward();
  void RetireReward();
  void Skip();
  void ShowAllRewards();
  void PlayNextRow();
  void HandleRowFinished(RewardRow* row);
  void ScrollTo(RewardRow* row);
  void Scroll(float place);  // canvas units from the list's start
  void ShowClaimState();
  void ShowClaimButton();

  Child<GroupFader> cgCount{this, "Count"}, cgFx{this, "Fx"}, cgRewardList{this, "RewardList"};
  Child<ScrollView> srRewardList{this, "RewardList"};
  Child<Node> trCardContainer{this, "CardContainer"}, rtHand{this, "Hand"};
  Child<GroupFader> cgHand{this, "Hand"};
  Child<RewardLight> light{this, "Back"};
  Child<Image> imgCountFace{this, "Count/Face"};
  Child<TextView> tvCount{this, "Count/Text"};
  Child<View> btnClaim{this, "ClaimButton"};
  OptionalChild<View> tvSkip{this, "Skip"};
  OptionalChild<TextView> tvTitle{this, "Title"};
  Handle<RevealContainer> mContainer;

  const Ways mWays;
  Step mStep = Step::INITIAL;
  int mShownCount = 0;  // of the rewards that have come out
  Handle<Node> mShownReward;
  std::vector<Handle<RewardRow>> mRows;
  size_t mPlayedRowCount = 0;
  bool mIsPointerDown = false;
  float mNextRewardDelay = 0;  // under a finger that stays down
  Tween mOpening, mScrolling;
};
