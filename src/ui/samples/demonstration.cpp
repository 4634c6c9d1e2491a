/*
 * Fills a demonstration screen and the overlays that are shown on top of it with fixed content.
 * AddPlayerRow makes one row of a ranking and serves the gallery's sample too. PutBehind lays a
 * filled demonstration under an overlay, and the overlays' own functions call it before they set
 * their texts. The table at the end enters it all as samples.
 */
#include "ui/samples/demonstration.h"

#include "engine/image.h"
#include "engine/label.h"
#include "engine/layout.h"
#include "engine/node.h"
#include "engine/scroll_view.h"
#include "engine/template.h"
#include "ui/alert_dialog.h"
#include "ui/sample.h"
#include "ui/toast.h"

// The rank must be 1 or more. Up to 3 it picks the medal at rank - 1, so that rank 2 takes
// medal_silver; from 4 on the medal's node is left as the template has it.
void AddPlayerRow(Node& list, int rank, const SamplePlayer& player, bool isMine) {
  Node& row = Templates::Instantiate("DemonstrationRow", &list);
  GetPart<Label>(row, "Rank").SetText(std::to_string(rank));
  GetPart<Image>(row, "Face").SetSpriteName(player.hero);
  GetPart<Label>(row, "Name").SetText(player.name);
  GetPart<Label>(row, "Club").SetText(player.club);
  GetPart<Label>(row, "Score").SetText(player.score);
  const char* const medals[] = {"medal_gold", "medal_silver", "medal_bronze"};
  if (rank <= 3) {
    Image& medal = GetPart<Image>(row, "Medal");
    medal.SetSpriteName(medals[rank - 1]);
    medal.GetNode().SetActive(true);
    GetPart<Label>(row, "Rank").SetColor(Color::Rgb(0x3A2A00));
  }
  if (!isMine) return;
  row.GetComponent<Image>()->SetSpriteName("row_mine");
  GetPart<Label>(row, "Name").SetColor(Color::Rgb(0xFFE14A));
}

namespace {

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
    Image& picture = GetPart<Image>(node, "Face");
    picture.SetSpriteName(face.hero);
    picture.SetGrey(face.isLocked);
    node.FindBelow("Lock")->SetActive(face.isLocked);
  }

  // Several scripts, one of them written from right to left, and emoji stand together here, so
  // that one look shows how the labels draw them.
  const SamplePlayer players[] = {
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
  for (const SamplePlayer& player : players) {
    // The fifth row, Lena's, is marked as the player's own.
    AddPlayerRow(content, rank, player, rank == 5);
    rank++;
  }
  // The rebuild comes first, so that the position is set on a list whose rows are laid out.
  Layout::Rebuild(screen);
  GetPart<ScrollView>(screen, "Ranking/List").SetScrollPosition(190);
}

// Something for an overlay to lie on.
void PutBehind(Node& overlay) {
  Node& behind = Templates::Instantiate("Demonstration", overlay.GetParent());
  // As the first child of their common parent it comes before the overlay, and so lies behind it
  // where siblings are drawn in order.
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
  // This toast comes from its template and not from Toast::Show, so the message and the animation
  // have to be started here.
  toast.SetMessage("Your team is ready");
  toast.StartShowAnimation();
}

// These functions take a Node&, which selects the constructor that opens the template first. The
// progress dialog needs no content of its own, so PutBehind alone is its sample.
const Sample DEMONSTRATIONS[] = {
    {"AlertDialog", Alert},
    {"Demonstration", Demonstration},
    {"ProgressDialog", PutBehind},
    {"Toast", ToastMessage},
};

}  // namespace
