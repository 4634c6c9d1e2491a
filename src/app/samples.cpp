#include "app/samples.h"

#include <map>

#include "engine/image.h"
#include "engine/keyboard.h"
#include "engine/label.h"
#include "engine/layout.h"
#include "engine/node.h"
#include "engine/scroll_view.h"
#include "engine/template.h"
#include "engine/tween.h"
#include "model/character.h"
#include "model/hero_records.h"
#include "model/hooks.h"
#include "model/item_records.h"
#include "model/manager_hooks.h"
#include "model/user_records.h"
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

void SignInSamplePlayer() {
  if (ModelHooks::sSignedInUser()) return;
  ModelHooks::sSignedInUser = [] {
    static User user;
    user.id = 1;
    user.username = "Lena";
    user.inventory = std::make_shared<Inventory>();
    return &user;
  };
  ManagerHooks::sCharacterByItems = [](const std::vector<Ref<Item>>&) {
    auto character = std::make_shared<Character>();
    character->hero = std::make_shared<Hero>();
    character->hero->key = "hero_default";
    character->heroLevel = std::make_shared<HeroLevel>();
    character->heroLevel->level = 3;
    character->heroLevel->strength = character->heroLevel->agility = character->heroLevel->flair = 300;
    return character;
  };
}

void PlaySampleInput(const std::string& scene) {
  struct Hold {
    float from, to;  // seconds
    KeyStroke key;
  };
  static const std::map<std::string, std::vector<Hold>> PLAYS = {
      // Runs up to the ball, the last steps in a sprint, and shoots it into the goal.
      {"GamePlayTestScene",
       {{1.1f, 3, {.key = Key::RIGHT}}, {1.8f, 2, {.letter = 's'}}, {2.05f, 2.6f, {.letter = 'x'}}}},
  };
  auto play = PLAYS.find(scene);
  if (play == PLAYS.end()) return;
  Node& hand = Node::Create("Hand");
  hand.SurviveSceneChanges();
  for (const Hold& hold : play->second) {
    Tween::After(hand, hold.from, [&hold] { Keyboard::FeedDown(hold.key); });
    Tween::After(hand, hold.to, [&hold] { Keyboard::FeedUp(hold.key); });
  }
}

void FillWithSamples(const std::string& name, Node& screen) {
  auto found = SAMPLES.find(name);
  if (found != SAMPLES.end()) found->second(screen);
}
