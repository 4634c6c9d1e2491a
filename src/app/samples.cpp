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

namespace {

template <class T>
T& Get(Node& node, const char* path) {
  Node* found = node.FindBelow(path);
  T* component = found ? found->GetComponent<T>() : nullptr;
  if (!component) throw std::runtime_error(node.GetPath() + " has no " + path);
  return *component;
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

  struct Player {
    const char *hero, *name, *club, *score;
  } players[] = {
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
  for (const Player& player : players) {
    Node& row = Templates::Instantiate("DemonstrationRow", &content);
    Get<Label>(row, "Rank").SetText(std::to_string(rank++));
    Get<Image>(row, "Face").SetSpriteName(player.hero);
    Get<Label>(row, "Name").SetText(player.name);
    Get<Label>(row, "Club").SetText(player.club);
    Get<Label>(row, "Score").SetText(player.score);
  }
  Layout::Rebuild(screen);
  Get<ScrollView>(screen, "Ranking/List").SetScrollPosition(190);
  Node& mine = *content.GetChildren()[4];
  mine.GetComponent<Image>()->SetSpriteName("row_mine");
  Get<Label>(mine, "Name").SetColor(Color::Rgb(0xFFE14A));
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
    {"AlertDialog", Alert},
    {"Demonstration", Demonstration},
    {"ProgressDialog", PutBehind},
    {"Toast", ToastMessage},
};

}  // namespace

void FillWithSamples(const std::string& name, Node& screen) {
  auto found = SAMPLES.find(name);
  if (found != SAMPLES.end()) found->second(screen);
}
