#pragma once

#include "engine/image.h"
#include "model/collection/hero_records.h"
#include "ui/base_adapter.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/text_view.h"

// What the rows of heroes and of accessories have in common. Their screen sets the flags of what they show before they
// hear of it.
template <class ListItem>
class CharacterRow : public BaseListItemLayout {
 public:
  static inline const Event<Ref<ListItem>> EVENT_SELECTED;  // by a tap

  void SetData(const Ref<ListItem>& item);
  void Select();
  const Ref<ListItem>& GetItem() const { return mItem; }

  void Hear(Ears& on) override;
  void SetListeners() override;
  void PrepareUi() override;
  void OnEnabled() override;

 protected:
  virtual void Refresh();
  void RefreshMarks();
  void ShowCards(bool isVisible);

  Ref<ListItem> mItem;

 private:
  void PulseNew();

  Child<View> vThis{this, ""};
  Child<Image> imgBg{this, "Bg"}, imgBand{this, "Band"}, imgLock{this, "Lock"}, imgEquipped{this, "Equipped"};
  Child<TextView> tvRarity{this, "Rarity"}, tvCardCount{this, "CardCount"};
  Child<Node> trSelected{this, "Selected"}, trNotClaimed{this, "NotClaimed"};
  Child<Node> trExclusiveFlag{this, "ExclusiveFlag"}, trNew{this, "New"};
};

class HeroListItemLayout final : public CharacterRow<HeroListItem> {
 public:
  void PrepareUi() override;

 private:
  void Refresh() override;

  Child<HeroImageLayout> ivHero{this, "Hero"};
  Child<TextView> tvLevel{this, "Level/Text"};
  Child<Node> trLevel{this, "Level"}, rtUpgrade{this, "Upgrade"};
};

class AccessoryListItemLayout final : public CharacterRow<AccessoryListItem> {
 private:
  void Refresh() override;

  Child<AddressableImageView> ivAccessory{this, "Accessory"};
};

// Before those that a level of the player unlocks.
class LevelListItemLayout final : public BaseListItemLayout {
 public:
  void SetData(int level) { tvLevel->SetText(std::to_string(level)); }

 private:
  Child<TextView> tvLevel{this, "LevelText"};
};

class CharacterListAdapter final : public BaseAdapter {
 public:
  explicit CharacterListAdapter(std::vector<CharacterListItem>& items) : mItems(items) {}

  int GetCount() const override { return int(mItems.size()); }
  void Clear() override { mItems.clear(); }
  std::string GetViewPrefabName(int dataIndex) override;
  float GetViewSize(CellScroller& scroller, int dataIndex) override;
  void BindView(Cell& cell, int dataIndex) override;

 private:
  std::vector<CharacterListItem>& mItems;
};
