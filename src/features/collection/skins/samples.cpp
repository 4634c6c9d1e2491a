#include "core/controller/listeners.h"
#include "core/controller/telling.h"
#include "features/collection/skins/set_skin_avatar_dialog.h"
#include "features/collection/skins/skin_code_dialogs.h"
#include "features/collection/skins/skin_fragment.h"
#include "features/collection/skins/skin_options_popups.h"
#include "features/match/hud/score_layout.h"
#include "features/samples/sample_match.h"
#include "features/samples/sample_world.h"
#include "model/account/requests.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/requests.h"
#include "model/known.h"
#include "model/match/map_types.h"
#include "model/match/records.h"
#include "model/match/types.h"
#include "model/shop/product_types.h"
#include "model/shop/records.h"
#include "model/start/responses.h"
#include "ui/alert_dialog.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

const struct {
  ItemType type;
  std::vector<const char*> keys;
  const char* properties;
} KINDS[] = {
    {ItemType::SKIN_BASE, {"skin_pattern_halves", "skin_pattern_checks"}, ""},
    {ItemType::SKIN_BASE,
     {"skin_pattern_stripes", "skin_pattern_zigzag", "skin_pattern_dots", "skin_pattern_sun",
      "skin_pattern_scales", "skin_pattern_bolt", "skin_pattern_cross"},
     R"({"layerCount": 2})"},
    {ItemType::SKIN_BORDER,
     {"skin_border_dashes", "skin_border_studs", "skin_border_teeth", "skin_border_hearts",
      "skin_border_stars"},
     ""},
    {ItemType::SKIN_BORDER, {"skin_border_lines", "skin_border_rope"}, R"({"layerCount": 2})"},
    {ItemType::SKIN_AVATAR,
     {"skin_icon_crown", "skin_icon_star", "skin_icon_heart", "skin_icon_fire", "skin_icon_skull",
      "skin_icon_rocket"},
     ""},
    {ItemType::SKIN_AVATAR, {"skin_icon_target"}, R"({"layerCount": 3})"},
    {ItemType::SKIN_AVATAR, {"skin_icon_hero"}, R"({"variantCount": 6})"},
    {ItemType::SKIN_PRE_DESIGNED,
     {"skin_de", "skin_fr", "skin_tr", "skin_jp", "skin_br", "skin_us", "skin_se", "skin_ng", "skin_kr"},
     ""},
};

// The workshop of a player with some skins. The first is worn.
void ShowTab(SkinFragment::Tab tab, int ownedCount = 4) {
  auto data = std::make_shared<GetInitDataResponse>();
  auto store = std::make_shared<GetSkinItemsResponse>();
  auto add = [&](ItemType type, const char* key) {
    auto item = data->items.emplace_back(std::make_shared<Item>());
    item->id = int(data->items.size());
    item->type = type;
    item->key = key;
    return item;
  };
  const int skinId = add(ItemType::SKIN, "skin")->id;
  for (const auto& [type, keys, properties] : KINDS) {
    for (const char* key : keys) {
      const Ref<Item> item = add(type, key);
      item->properties = properties;
      auto offer = store->storeItems.emplace_back(std::make_shared<StoreItem>());
      offer->id = 20000 + item->id;
      offer->itemId = item->id;
      offer->priceType = PriceType::COIN;
      offer->price = float(100 + 50 * (item->id % 9));
    }
  }
  for (int i = 1; i <= ownedCount; i++) {
    auto entry = GetInventory()->inventoryItems.emplace_back(std::make_shared<InventoryItem>());
    entry->id = 1000 + i;
    entry->itemId = skinId;
    entry->count = 1;
    entry->isEquipped = i == 1;
    entry->property = GetSampleSkin(i);
  }
  HearFromBackend<GetInitDataRequest>(data);
  auto& page = BaseController::GetCurrentActivity()->StartFragment<SkinFragment>();
  // There are no servers; this is in their place.
  Tween::After(page, 0.2f, [&page, store, tab] {
    BaseController::sAllControllers.ForEach([](BaseUtilityController& controller) {
      if (auto* alert = dynamic_cast<AlertDialog*>(&controller)) alert->Hide();
    });
    HearFromBackend<GetSkinItemsRequest>(store);
    page.Find<TabView>("Tab").SetSelectedIndex(tab);
  });
}

// Somebody's design, which has just been imported.
void ShowDesign(SkinFragment::Tab tab) {
  ShowTab(tab);
  Tween::After(*BaseController::GetCurrentActivity(), 0.5f, [] {
    auto imported = std::make_shared<GetCustomSkinPropertyResponse>();
    imported->property = GetSampleSkin(1);
    HearFromBackend<GetCustomSkinPropertyRequest>(imported);
  });
}

// A goal in a match of equals: skins on the pitch and on the banner.
void ShowGoal() {
  CreateSampleMatch(*MapType::LEAGUE_EQUAL_3V3);
  auto& banner = BaseController::CreatePrefab<ScoreLayout>(&BaseController::GetCurrentActivity()->GetNode());
  const Ref<Player> scorer = GetMatch()->matchPlayers[1]->player;
  const Ref<Score> score = GetMatch()->AddScore(Team::BLUE, Team::RED, *GetMatch()->matchPlayers[1], nullptr);
  Tween::After(banner, 5, [&banner, score, scorer] {
    Tell(&GameListener::OnGameGoal, score);
    banner.Show(score, scorer);
  });
}

BaseActivity& GetActivity() { return *BaseController::GetCurrentActivity(); }
Ref<Skin> MakeSkin() { return Skin::Create(GetSampleSkin(1)); }

void OpenInventoryMenu() {
  ShowTab(SkinFragment::TAB_INVENTORY);
  Tween::After(GetActivity(), 0.5f, [] {
    auto& button = BaseController::GetCurrentFragment()->Find<View>("InventoryLayout/Buttons/OptionsButton");
    SkinInventoryOptionsPopup::Show(button, MakeSkin());
  });
}

const Sample SAMPLES[] = {
    {"SkinFragment", [] { ShowDesign(SkinFragment::TAB_PATTERN); }},
    {"SkinFragmentNew", [] { ShowTab(SkinFragment::TAB_PATTERN, 0); }},
    {"SkinFragmentBorder", [] { ShowDesign(SkinFragment::TAB_BORDER); }},
    {"SkinFragmentIcon", [] { ShowDesign(SkinFragment::TAB_ICON); }},
    {"SkinFragmentPreDesigned", [] { ShowTab(SkinFragment::TAB_PRE_DESIGNED); }},
    {"SkinFragmentInventory", [] { ShowTab(SkinFragment::TAB_INVENTORY); }},
    {"SkinInventoryOptionsPopup", OpenInventoryMenu},
    {"ExportSkinDialog", [] { ExportSkinDialog::Show(GetActivity(), *MakeSkin()); }},
    {"ImportSkinDialog", [] { ImportSkinDialog::Show(GetActivity()); }},
    {"SetSkinAvatarDialog", [] { SetSkinAvatarDialog::Show(GetActivity(), MakeSkin()); }},
    {"GoalOfEquals", ShowGoal},
};

}  // namespace
