/*
 * Puts the widgets of four templates into states and gives them values to look at. Three of the
 * functions find their widgets by path below the opened screen and call the widgets' own setters;
 * the fourth plays an animation on the screen's root. GetPart throws when a node or its component
 * isn't there, so a path that no longer fits its template is noticed as soon as the sample is
 * shown. The table at the end enters the functions as samples.
 */
#include "engine/image.h"
#include "engine/rectangle.h"
#include "engine/skeletal_animation.h"
#include "engine/tween.h"
#include "model/collection/hero_records.h"
#include "model/collection/item_records.h"
#include "ui/sample.h"
#include "ui/samples/demonstration.h"
#include "ui/widgets/angle_view.h"
#include "ui/widgets/badge_view.h"
#include "ui/widgets/carousel_view.h"
#include "ui/widgets/character_layout.h"
#include "ui/widgets/color_picker_view.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/drag_drop_item_view.h"
#include "ui/widgets/drag_drop_slot_view.h"
#include "ui/widgets/dropdown.h"
#include "ui/widgets/increase_decrease_view.h"
#include "ui/widgets/input_field.h"
#include "ui/widgets/main_button.h"
#include "ui/widgets/pivot_view.h"
#include "ui/widgets/popup_view.h"
#include "ui/widgets/price_layout.h"
#include "ui/widgets/progress_bar.h"
#include "ui/widgets/selection_view.h"
#include "ui/widgets/switch.h"
#include "ui/widgets/tab_view.h"
#include "ui/widgets/text_area.h"

// The states of the kit that a layout doesn't say.

namespace {

// What can be set at once comes first; focus, a pressed button, an open dropdown and a popup
// follow in a delayed step.
void FillGallery(Node& screen) {
  GetPart<DefaultButton>(screen, "Disabled").SetEnable(false);
  GetPart<Switch>(screen, "Off").SetStatus(false);
  GetPart<BadgeView>(screen, "Shop/BadgeView").SetCount(3);
  GetPart<BadgeView>(screen, "Balls/BadgeView").SetCount(2);
  GetPart<ProgressBar>(screen, "Left/Progress").SetValues(450, 1000);
  GetPart<SelectionView>(screen, "Stepper").SetItems({"1 v 1", "2 v 2", "3 v 3"}, 2);
  GetPart<TabView>(screen, "Tabs").SetSelectedIndex(0);
  GetPart<InputField>(screen, "Middle/Name").SetText("Lena");
  GetPart<Dropdown>(screen, "Regions").SetData({"Europe", "Asia", "America"}, 0);
  GetPart<PriceLayout>(screen, "Coins/PriceLayout").SetData(PriceType::COIN, "450");
  GetPart<PriceLayout>(screen, "Gems/PriceLayout").SetData(PriceType::GEM, "20");
  struct Card {
    const char* name;
    float owned, needed;
  } cards[] = {{"Morso", 12, 20}, {"Axi", 5, 20}, {"Tik", 10, 10}, {"Sola", 2, 4}};
  // The cards show bars at different stages: 12 of 20 is filled in part, 10 of 10 is full.
  for (const Card& card : cards) {
    GetPart<ProgressBar>(*screen.FindBelow(card.name), "ProgressBar").SetValues(card.owned, card.needed);
  }
  Node& rows = *screen.FindBelow("Rows");
  // Rank 1 brings a medal with it; rank 12 has none, but its row is marked as the player's own.
  AddPlayerRow(rows, 1, {"hero_sola_3", "Mirela", "North Harbour", "4 210"});
  AddPlayerRow(rows, 12, {"hero_default_1", "Lena", "North Harbour", "2 865"}, true);

  // What only a finger does.
  Tween::After(screen, 0.2f, [&screen] {
    // This runs 0.2 seconds later, not while the screen is still being filled.
    GetPart<InputField>(screen, "Middle/Name").SetFocused(true);
    PointerEvent event;
    Node& pressed = *screen.FindBelow("Pressed");
    GetPart<DefaultButton>(screen, "Buttons/Pressed").SetOnClickAction([] {});
    event.position = pressed.GetPosition().XY();
    // The press is sent at the button's own position and no release follows it, so nothing here
    // ends the pressed state.
    Pointer::Send(pressed, &PressHandler::OnPointerDown, event);
    // The dropdown is called directly, with itself as the argument, instead of being sent a
    // pointer event.
    GetPart<Dropdown>(screen, "Regions").OnClick(GetPart<Dropdown>(screen, "Regions"));
    PopupView::Show(*screen.FindBelow("Slots"), "Win matches,<br>fill your slots", 0, false);
  });
}

void FillGalleryTools(Node& screen) {
  // The first part of the path tells nodes of one name apart: Buttons/Grey and Small/Grey are two
  // buttons.
  GetPart<DefaultButton>(screen, "Buttons/Grey").SetEnable(false);
  GetPart<DefaultButton>(screen, "Small/Grey").SetEnable(false);
  GetPart<PriceLayout>(screen, "Price/PriceLayout").SetData(PriceType::GEM, "20");
  GetPart<MainButton>(screen, "Tiles/Events").SetLocked(true);
  GetPart<TextArea>(screen, "Message").SetText("Good game!\nOne more match tomorrow, same time?");
  InputField& locked = GetPart<InputField>(screen, "Locked");
  locked.SetText("Not now");
  locked.SetEnable(false);
  GetPart<ColorPickerView>(screen, "Picker").Show(Color::Rgb(0xD94F9B));
  GetPart<PivotView>(screen, "Place").SetPivot(0.4f, -0.3f, false);
  GetPart<AngleView>(screen, "Angle").SetAngle(45);
  // Two ways to fill a bar: a percentage as it is, 72, or a value against its maximum, 3 of 10.
  GetPart<ProgressBar>(screen, "Percent").SetPercentage(72, true);
  GetPart<ProgressBar>(screen, "Right/Small").SetValues(3, 10);
  GetPart<IncreaseDecreaseView>(screen, "Number").SetCurrentValue(12);

  std::vector<Ref<Item>> items;
  for (const char* key : {"hero_tik_3", "hero_sola_6", "hero_axi_1"}) {
    // Only the key is set; the other fields of the item keep their defaults.
    auto item = std::make_shared<Item>();
    item->key = key;
    items.push_back(item);
  }
  GetPart<CarouselView>(screen, "Carousel").SetData(items);

  for (const char* name : {"Slot1", "Slot2", "Slot3"}) {
    // Static, because the slots are given its address, which must stay valid after this function
    // has returned. One listener serves all three slots, and a drop makes it do nothing.
    static struct : DragDropSlotView::Listener {
      void OnDrop(DragDropSlotView& slot, DragDropItemView& item) override {}
    } sQuiet;
    GetPart<DragDropSlotView>(screen, name).SetDropListener(&sQuiet);
    GetPart<DragDropSlotView>(screen, name).SetChangeParentOfDraggingItemWhenDrop(true);
  }
  for (const char* key :
       {"emoji_lol_1", "emoji_cool_1", "emoji_angry_1", "emoji_sad_1", "emoji_shocked_1", "emoji_lol_2"}) {
    // No template describes these nodes, so their parts and their size are given here. The key is
    // both the node's name and its sprite's.
    Node& node = Node::Create(key, screen.FindBelow("Shelf/List/Content"));
    node.AddComponent<Image>().SetSpriteName(key);
    node.AddComponent<DragDropItemView>();
    node.GetRectangle()->SetSizeDelta({170, 170});
  }
}

void FillHeroOnBall(Node& screen) {
  auto hero = std::make_shared<Hero>();
  // The key has no number at its end, unlike the sprite names in the other samples; the 3 goes to
  // SetHero as an argument of its own.
  hero->key = "hero_sola";
  GetPart<CharacterLayout>(screen, "CharacterLayout").SetHero(hero, 3, false, false);
}

// Plays idle, open and shine in turn: the second and the third are each started by the completion
// of the one before. The callbacks hold the component by reference, so it has to live for as long
// as they may run.
void OpenChest(Node& screen) {
  auto& chest = *screen.GetComponent<SkeletalAnimation>();
  chest.Play("idle").OnComplete(
      [&chest] { chest.Play("open").OnComplete([&chest] { chest.Continue("shine", true); }); });
}

// The names must be those of templates, since Sample opens the template of that name and hands its
// root to the function.
const Sample GALLERY[] = {
    {"ChestOpening", OpenChest},
    {"Gallery", FillGallery},
    {"GalleryTools", FillGalleryTools},
    {"HeroOnBall", FillHeroOnBall},
};

}  // namespace
