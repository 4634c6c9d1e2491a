#include "app/samples.h"

#include <map>

#include "engine/image.h"
#include "engine/label.h"
#include "engine/layout.h"
#include "engine/node.h"
#include "engine/scroll_view.h"
#include "engine/template.h"
#include "ui/alert_dialog.h"
#include "ui/toast.h"
#include "ui/widgets/badge_view.h"
#include "ui/widgets/default_button.h"
#include "ui/widgets/dropdown.h"
#include "ui/widgets/input_field.h"
#include "ui/widgets/popup_view.h"
#include "ui/widgets/price_layout.h"
#include "ui/widgets/progress_bar.h"
#include "ui/widgets/selection_view.h"
#include "ui/widgets/switch.h"
#include "ui/widgets/tab_view.h"

namespace {

template <class T>
T& Get(Node& node, const char* path) {
  Node* found = node.FindBelow(path);
  T* component = found ? found->GetComponent<T>() : nullptr;
  if (!component) throw std::runtime_error(node.GetPath() + " has no " + path);
  return *component;
}

struct Player {
  const char *hero, *name, *club, *score;
};

void AddRow(Node& list, int rank, const Player& player, bool isMine = false) {
  Node& row = Templates::Instantiate("DemonstrationRow", &list);
  Get<Label>(row, "Rank").SetText(std::to_string(rank));
  Get<Image>(row, "Face").SetSpriteName(player.hero);
  Get<Label>(row, "Name").SetText(player.name);
  Get<Label>(row, "Club").SetText(player.club);
  Get<Label>(row, "Score").SetText(player.score);
  if (!isMine) return;
  row.GetComponent<Image>()->SetSpriteName("row_mine");
  Get<Label>(row, "Name").SetColor(Color::Rgb(0xFFE14A));
}

void Demonstration(Node& screen) {
  struct Face {
    const char *node, *hero;
    bool isLocked;
  } faces[] = {
      {"Face1", "hero_axi_1", false},
      {"Face2", "hero_morso_3", false},
      {"Face3", "hero_tik_1", true},
      {"Face4", "hero_knox_1", true},
  };
  for (const Face& face : faces) {
    Node& node = *screen.FindBelow(face.node);
    Image& picture = Get<Image>(node, "Face");
    picture.SetSpriteName(face.hero);
    picture.SetGrey(face.isLocked);
    node.FindBelow("Lock")->SetActive(face.isLocked);
  }

  const Player players[] = {
      {"hero_sola_3", "Mirela", "North Harbour", "4 210"},
      {"hero_default_1", "Владимир", "Волжские кометы", "3 985"},
      {"hero_knox_3", "محمد 10", "نادي النجوم 2026", "3 640"},
      {"hero_axi_1", "小龙", "上海火花足球俱乐部", "3 120"},
      {"hero_default_3", "Lena 🦊⚽", "North Harbour", "2 865"},
      {"hero_tik_1", "Σοφία & Zoë 🇫🇷", "Les Étoiles filantes", "2 790"},
      {"hero_morso_1", "김민준 🥇", "서울 라이언스", "2 644"},
      {"hero_sola_1", "İpek Çağlayan", "Boğaz Martıları", "2 580"},
  };
  Node& content = *screen.FindBelow("Ranking/List/Content");
  int rank = 1;
  for (const Player& player : players) AddRow(content, rank++, player, rank == 6);
  Layout::Rebuild(screen);
  Get<ScrollView>(screen, "Ranking/List").SetScrollPosition(190);
}

void Gallery(Node& screen) {
  Get<DefaultButton>(screen, "Disabled").SetEnable(false);
  Get<Switch>(screen, "Off").SetStatus(false);
  Get<BadgeView>(screen, "Shop/BadgeView").SetCount(3);
  Get<BadgeView>(screen, "Balls/BadgeView").SetCount(2);
  Get<ProgressBar>(screen, "Left/Progress").SetValues(450, 1000);
  Get<SelectionView>(screen, "Stepper").SetItems({"1 v 1", "2 v 2", "3 v 3"}, 2);
  Get<TabView>(screen, "Tabs").SetSelectedIndex(0);
  Get<InputField>(screen, "Middle/Name").SetText("Lena");
  Get<Dropdown>(screen, "Regions").SetData({"Europe", "Asia", "America"}, 0);
  Get<PriceLayout>(screen, "Coins/PriceLayout").SetData(PriceType::COIN, "450");
  Get<PriceLayout>(screen, "Gems/PriceLayout").SetData(PriceType::GEM, "20");
  struct Card {
    const char* name;
    float owned, needed;
  } cards[] = {{"Morso", 12, 20}, {"Axi", 5, 20}, {"Tik", 10, 10}, {"Sola", 2, 4}};
  for (const Card& card : cards) {
    Get<ProgressBar>(*screen.FindBelow(card.name), "ProgressBar").SetValues(card.owned, card.needed);
  }
  Node& rows = *screen.FindBelow("Rows");
  AddRow(rows, 1, {"hero_sola_3", "Mirela", "North Harbour", "4 210"});
  AddRow(rows, 12, {"hero_default_1", "Lena", "North Harbour", "2 865"}, true);

  // What only a finger does.
  Tween::After(screen, 0.2f, [&screen] {
    Get<InputField>(screen, "Middle/Name").SetFocused(true);
    PointerEvent event;
    Node& pressed = *screen.FindBelow("Pressed");
    Get<DefaultButton>(screen, "Buttons/Pressed").SetOnClickAction([] {});
    event.position = pressed.GetPosition().XY();
    Pointer::Send(pressed, &PressHandler::OnPointerDown, event);
    Get<Dropdown>(screen, "Regions").OnClick(Get<Dropdown>(screen, "Regions"));
    PopupView::Show(*screen.FindBelow("Slots"), "Win matches to fill your slots", screen, 0, false);
  });
}

// Something for an overlay to lie on.
void PutBehind(Node& overlay) {
  Node& behind = Templates::Instantiate("Demonstration", overlay.GetParent());
  behind.SetSiblingIndex(0);
  Demonstration(behind);
}

void Alert(Node& screen) {
  PutBehind(screen);
  screen.GetComponent<AlertDialog>()
      ->SetTitle("Leave the party?")
      .SetMessage("Your friends will go on without you.")
      .SetPositiveButton("Stay")
      .SetNegativeButton("Leave");
}

void ToastMessage(Node& screen) {
  PutBehind(screen);
  auto& toast = *screen.GetComponent<Toast>();
  toast.SetMessage("Your team is ready");
  toast.StartShowAnimation();
}

// One short function a template.
const std::map<std::string, void (*)(Node&)> SAMPLES = {
    {"AlertDialog", Alert},        {"Demonstration", Demonstration}, {"Gallery", Gallery},
    {"ProgressDialog", PutBehind}, {"Toast", ToastMessage},
};

}  // namespace

void FillWithSamples(const std::string& name, Node& screen) {
  auto found = SAMPLES.find(name);
  if (found != SAMPLES.end()) found->second(screen);
}
