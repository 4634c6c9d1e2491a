#pragma once

#include "features/collection/characters/character_fragment_cards_layout.h"
#include "features/collection/characters/character_fragment_panels.h"
#include "features/collection/characters/character_rows.h"
#include "ui/base_fragment.h"
#include "ui/recycler_view.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/rarity_tint.h"
#include "ui/widgets/tab_view.h"

// My heroes and what they wear. On each of three tabs one thing is chosen, which at first is the one that is worn; the
// hero in the middle shows all three.
//   1. The managers' list items are made anew by each refresh. What was chosen is found again by its id.
//   2. This screen sets their flags, and hears of each event before its rows and panels, which show them.
//   3. Another tab begins again with what is worn.
class CharacterFragment final : public BaseFragment, public TabView::OnTabSelectListener {
 public:
  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnResume() override;
  void OnTabSelect(int index) override;

 private:
  // One tab's things, its rows and the list that shows them.
  template <class ListItem>
  struct Shelf {
    std::vector<Ref<ListItem>> items;
    Ref<ListItem> selected;
    std::vector<CharacterListItem> rows;
    CharacterListAdapter adapter{rows};

    void Take(std::vector<Ref<ListItem>> newItems);
    void Select(const Ref<ListItem>& item);
    void SelectEquipped();
    void FillRows();
    Ref<Accessory> GetAccessory() const;
  };

  void RefreshAll();
  void RefreshTabs();
  void ShowTab();
  void ShowHero();
  void ShowAccessory(const Ref<AccessoryListItem>& item);
  void ShowPreview(bool isAnimate);
  void RefreshCenterButtons();
  void RefreshBg();
  void ShowLevels();
  void OpenUpgrade();
  void PulseNew();

  void HandleHeroSelected(const Ref<HeroListItem>& item);
  void HandleAccessorySelected(const Ref<AccessoryListItem>& item);
  void HandleHeroEquipped(const Ref<InventoryItem>& entry);
  void HandleAccessoryEquipped(const Ref<InventoryItem>& entry);
  void HandleAccessoryUnequipped(const Ref<InventoryItem>& entry);
  void MarkEquipped(const InventoryItem& changed, int equippedId);

  Child<TabView> tabView{this, "Tab"};
  Child<TextView> tvName{this, "Name"};
  Child<RarityTint> bg{this, "Bg"}, podium{this, "Figure/Fx"};
  Child<DefaultButton> btnSelect{this, "SelectButton"}, btnSelected{this, "SelectedButton"};
  Child<RecyclerView> rvHero{this, "HeroList"}, rvCollar{this, "CollarList"}, rvGlasses{this, "GlassesList"};
  Child<CharacterLayout> characterLayout{this, "CharacterLayout"};
  Child<CharacterFragmentStarsLayout> starsLayout{this, "Stars"};
  Child<CharacterFragmentCardsLayout> cardsLayout{this, "CardsLayout"};
  Child<CharacterFragmentPowerLayout> powerLayout{this, "PowerLayout"};
  Child<CharacterFragmentAccessoryPowerLayout> accessoryPowerLayout{this, "AccessoryPowerLayout"};
  Child<View> vPowerInfo{this, "PowerInfo"}, vCharacterLayout{this, "Touch"};
  Child<Node> trHeroNew{this, "Tab/Hero/New"}, trHeroUpgrade{this, "Tab/Hero/Upgrade"};
  Child<Node> trCollarNew{this, "Tab/Collar/New"}, trGlassesNew{this, "Tab/Glasses/New"};

  Shelf<HeroListItem> mHeroes;
  Shelf<AccessoryListItem> mCollars, mGlasses;
  int mSelectedTabIndex = 0;
};
