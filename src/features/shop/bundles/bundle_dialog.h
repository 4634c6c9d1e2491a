#pragma once

#include "engine/canvas.h"
#include "ui/tabbed_offers_dialog.h"

class BaseActivity;
struct BaseRewardResponse;
struct Bundle;

// The offers that are there for the player now. Looking at one may start its clock.
class BundleDialog final : public TabbedOffersDialog {
 public:
  BundleDialog();

  static void Show(BaseActivity& activity, int bundleId = NONE);  // at once
  static void ShowQueued(BaseActivity& activity,
                         int bundleId = NONE);  // when the dialogs before it have closed

  void Hear(Ears& on) override;
  void PrepareUi() override;

 private:
  bool FillTab(OfferTabLayout& tab, int id) override;
  bool FillPage(Node& page, int id) override;
  void HandleLook(int id, bool isFirst) override;
  Ref<Bundle> FindBundle(int id) const;
  void Refresh();
  void SetOutOfSight(const BaseRewardResponse& response, bool isOutOfSight);

  Child<GroupFader> fader{this, ""};
  Child<Node> trLight{this, "Panel/Ground/Light"};

  std::vector<Ref<Bundle>> mBundles;
};
