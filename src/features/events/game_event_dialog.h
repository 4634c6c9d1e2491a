#pragma once

#include "ui/tabbed_offers_dialog.h"

class BaseFragment;
struct GameEvent;

// The window of the live events: a tab for each, and its page. It opens at what can be fetched, else at a league that can be
// joined.
class GameEventDialog final : public TabbedOffersDialog {
 public:
  static inline const Event<> EVENT_PLAY_NOW_CLICKED;  // on a page

  GameEventDialog();

  // When the dialogs before it have closed. Pages that it leads to open over it.
  static void Show(BaseFragment& page);

  void Hear(Ears& on) override;
  void PrepareUi() override;

 private:
  bool FillTab(OfferTabLayout& tab, int id) override;
  bool FillPage(Node& page, int id) override;
  void HandleLook(int id, bool isFirst) override;
  Ref<GameEvent> FindGameEvent(int id) const;
  void ChooseFirst();
  void Refresh();

  std::vector<Ref<GameEvent>> mGameEvents;
};
