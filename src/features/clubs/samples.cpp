#include "core/controller/ears.h"
#include "core/tools/date_utils.h"
#include "features/clubs/club_badge_fragment.h"
#include "features/clubs/club_fragment.h"
#include "features/clubs/club_mails_dialog.h"
#include "features/clubs/create_club_dialog.h"
#include "features/clubs/search_club_fragment.h"
#include "features/main_screen/main_fragment.h"
#include "features/samples/sample_world.h"
#include "model/account/user_records.h"
#include "model/clubs/requests.h"
#include "model/clubs/responses.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/collection/requests.h"
#include "model/known.h"
#include "model/shop/records.h"
#include "model/start/config_records.h"
#include "ui/base_activity.h"
#include "ui/sample.h"
#include "ui/widgets/popup_view.h"

namespace {

BaseActivity& GetActivity() { return *BaseController::GetCurrentActivity(); }

// Name, country, words, people, trophies, rank; the badge's shape, pattern and icon, and its colours.
const struct {
  const char* name;
  int country;
  const char* description;
  int people, trophies, rank, shape, pattern, icon;
  const char *rim, *ground, *second, *mark;
} CLUBS[] = {
    {"Harbour FC", 11, "Old friends, new goals. We train on Sundays.", 18, 48210, 12, 1, 1, 8, "#FFC629",
     "#E5484D", "#C22F3B", "#FFFFFF"},
    {"Spark United", 23, "Fast feet, no fear.", 24, 61480, 7, 2, 3, 2, "#FFFFFF", "#3A1C78", "#6A3BD0",
     "#FFE14A"},
    {"Foundry 1912", 21, "We've been kicking since the old days.", 30, 58905, 9, 1, 4, 4, "#C9D3E8",
     "#39435C", "#55617F", "#FF9F1A"},
    {"North Lions", 12, "Roar first, kick later. Level 10 and up.", 17, 40320, 21, 4, 2, 3, "#0B2D66",
     "#2E86FF", "#7AC4FF", "#FFFFFF"},
    {"<color=#FF7AC8>Sakura</color> 桜", 18, "一期一会。毎晩八時に、提灯の下で。初心者も大歓迎です！", 22,
     37150, 26, 10, 8, 20, "#FFFFFF", "#12275A", "#2B5FB8", "#FFE14A"},
    {"النيل FC", 9, "الكرة للجميع، تعالوا والعبوا معنا كل مساء", 9, 12640, 148, 7, 7, 5, "#0F4D20", "#2FA84F",
     "#8DE07A", "#FFFFFF"},
    {"<b>Tags & Co</b>", 0,
     "<size=90>One hundred letters are quite a lot for one line, so that the last of them have to be "
     "cut</size>",
     5, 6010, 302, 9, 6, 7, "#FFFFFF", "#FF7AA2", "#FFB3CB", "#B3202D"},
};

// After these come others of the same names, with badges of their own.
Ref<Club> MakeClub(int id) {
  const auto& row = CLUBS[size_t(id - 1) % std::size(CLUBS)];
  const int round = (id - 1) / int(std::size(CLUBS));
  auto turn = [round](const char* key, int number, int count) {
    return key + std::to_string((number - 1 + 3 * round) % count + 1);
  };
  auto club = std::make_shared<Club>();
  club->id = id;
  club->name = row.name;
  club->countryId = row.country;
  club->description = row.description;
  club->requiredTrophies = 800 + 100 * (id % 7);
  club->type = ClubType::INVITE_ONLY->id;
  club->clubRank = std::make_shared<ClubRank>();
  club->clubRank->userCount = row.people;
  club->clubRank->totalTrophy = row.trophies;
  club->clubLeaderboard = std::make_shared<ClubLeaderboard>();
  club->clubLeaderboard->rank = row.rank;
  const Ref<ClubBadge> badge = ClubBadge::CreateDefault();
  badge->border->key = turn("club_badge_shape_", row.shape, 10);
  badge->pattern->key = turn("club_badge_pattern_", row.pattern, 12);
  badge->icon->key = turn("club_badge_icon_", row.icon, 30);
  badge->borderColor1 = row.rim;
  badge->patternColor1 = row.ground;
  badge->patternColor2 = row.second;
  badge->iconColor1 = row.mark;
  club->clubBadge = std::make_shared<InventoryItem>();
  club->clubBadge->property = ToJson(*badge);
  return club;
}

List<Ref<Club>> MakeClubs(int first, int count) {
  List<Ref<Club>> clubs;
  for (int id = first; id < first + count; id++) clubs.push_back(MakeClub(id));
  return clubs;
}

// The first is the owner, two are admins. With a rank of my own I am among them.
Ref<Club> MakeWholeClub(const ClubMemberType* myType) {
  const Ref<Club> club = MakeClub(1);
  for (int id = myType ? 1 : 2; id <= 12; id++) {
    auto member = std::make_shared<ClubMember>();
    member->user = MakeSampleUser(id);
    member->user->rankedTrophy = 4210 - 290 * id;
    member->type = id == 1 ? myType->id : std::min(id - 2, ClubMemberType::MEMBER->id);
    club->clubMembers.push_back(member);
  }
  if (!myType) club->isRequestExists = false;
  if (myType != ClubMemberType::OWNER) return club;
  for (int id = 10; id <= 12; id++) {
    auto request = std::make_shared<ClubRequest>();
    request->id = 700 + id;
    request->senderUser = MakeSampleUser(id);
    request->answerStatus = id == 11 ? AnswerStatus::ACCEPT : AnswerStatus::NONE;
    club->clubRequests.push_back(request);
  }
  return club;
}

Ref<GetClubBadgeItemsResponse> MakeStore() {
  auto store = std::make_shared<GetClubBadgeItemsResponse>();
  int id = 9500;
  auto sell = [&](ItemType type, const std::string& key, int count) {
    for (int i = 1; i <= count; i++) {
      auto item = std::make_shared<Item>();
      item->id = ++id;
      item->type = type;
      item->key = key + std::to_string(i);
      known.items.AddUnlisted(item);
      auto offer = store->storeItems.emplace_back(std::make_shared<StoreItem>());
      offer->id = id;
      offer->itemId = id;
      offer->price = float(20 * ((i + 1) / 3));
      offer->priceType = offer->price > 0 ? PriceType::GEM : PriceType::FREE;
    }
  };
  sell(ItemType::CLUB_BADGE_BORDER, "club_badge_shape_", 10);
  sell(ItemType::CLUB_BADGE_BASE, "club_badge_pattern_", 12);
  sell(ItemType::CLUB_BADGE_AVATAR, "club_badge_icon_", 30);
  return store;
}

// The backend, as far as these screens ask it.
class SampleClubs final : public BaseController {
 public:
  void Hear(Ears& on) override {
    on([](const Ref<GetClubRequest>& request) {
      auto response = std::make_shared<GetClubResponse>();
      response->club = sClub;
      Answer(response, request);
    });
    on([](const Ref<GetSuggestedClubsRequest>& request) {
      auto response = std::make_shared<GetSuggestedClubsResponse>();
      response->clubs = MakeClubs(2, 20);
      Answer(response, request);
    });
    on([](const Ref<GetClubInvitationsRequest>& request) {
      auto response = std::make_shared<GetClubInvitationResponse>();
      for (int id = 2; id <= 4; id++) {
        auto invitation = response->clubInvitations.emplace_back(std::make_shared<ClubInvitation>());
        invitation->id = 800 + id;
        invitation->club = MakeClub(id);
        invitation->answerStatus = id == 3 ? AnswerStatus::REJECT : AnswerStatus::NONE;
      }
      Answer(response, request);
    });
    on([](const Ref<GetClubMailsRequest>& request) {
      auto response = std::make_shared<GetClubMailsResponse>();
      if (sClub) response->clubNotices = sMails;
      Answer(response, request);
    });
    on([](const Ref<GetClubBadgeItemsRequest>& request) { Answer(MakeStore(), request); });
  }

  static inline Ref<Club> sClub;
  static inline List<Ref<ClubMail>> sMails;

 private:
  template <class Response, class Request>
  static void Answer(const Ref<Response>& response, const Ref<Request>& request) {
    InvokeOnMainThread([=] { HearFromBackend(response, request); });
  }
};
REGISTER(SampleClubs, BaseController);

void Begin(const ClubMemberType* myType) {
  SignInSamplePlayer();
  StartSampleSeason();
  GetUser()->countryId = 11;
  GetUser()->rankedTrophy = 2865;
  GetUser()->unreadClubNoticeCount = 2;
  GetUser()->unreadClubInvitationCount = 3;
  known.config->clubMaxMember = 30;
  known.config->createClubPrice = 100;
  SampleClubs::sClub = MakeWholeClub(myType);
  SampleClubs::sMails = EMPTY;
  if (myType) known.club = SampleClubs::sClub;
  Node::Create("Server", &GetActivity().GetNode()).AddComponent<SampleClubs>();
}

// My own club, or that of others.
std::function<void()> OpenClub(const ClubMemberType* myType, int tab = 0) {
  return [=] {
    Begin(myType);
    ClubFragment::Start(MakeClub(1));
    Tween::After(GetActivity(), 0.5f, [=] {
      if (tab) BaseController::GetCurrentFragment()->Find<TabView>("Tab").SetSelectedIndex(tab);
    });
  };
}

void OpenMemberMenu() {
  OpenClub(ClubMemberType::OWNER)();
  Tween::After(GetActivity(), 0.7f, [] {
    auto& page = *BaseController::GetCurrentFragment();
    auto* row = dynamic_cast<BaseController*>(page.Find<RecyclerView>("MemberList").GetCell(3));
    ClubMemberPopup::Show(row->Find<TextView>("Username"), page.GetNode(), *GetClub(), 4);
  });
}

std::function<void()> OpenSearch(int tab) {
  return [=] {
    Begin(nullptr);
    auto& page = GetActivity().StartFragment<SearchClubFragment>();
    Tween::After(page, 0.2f, [&page, tab] { page.Find<TabView>("Tab").SetSelectedIndex(tab); });
  };
}

std::function<void()> OpenForm(bool isForUpdate) {
  return [=] {
    OpenSearch(0)();
    if (isForUpdate) known.club = MakeWholeClub(ClubMemberType::OWNER);
    CreateClubDialog::Show(GetActivity(), isForUpdate);
  };
}

std::function<void()> OpenMails(bool isEmpty) {
  return [=] {
    OpenClub(ClubMemberType::OWNER)();
    const char* const MAILS[] = {"Cup night on Friday at eight!\nWho's in?", "Welcome, Rico.",
                                 "We've passed 48 000 trophies. Well done, everybody.",
                                 "New badge! How do you like it?"};
    for (int i = 0; i < 4 && !isEmpty; i++) {
      auto mail = SampleClubs::sMails.emplace_back(std::make_shared<ClubMail>());
      mail->user = MakeSampleUser(i == 2 ? 2 : 3);
      mail->message = MAILS[i];
      mail->createDate = DateUtils::GetEpochTimeSec() - 7200 - i * 86400;
      mail->isRead = i > 1;
    }
    ClubMailsDialog::Show(GetActivity());
  };
}

// The workshop with a badge under way. With a colour being chosen, if that is wanted.
std::function<void()> OpenEditor(ClubBadgeFragment::Tab tab, bool isColorOpen = false) {
  return [=] {
    Begin(ClubMemberType::OWNER);
    auto design = std::make_shared<Item>();
    design->id = 9499;
    design->type = ItemType::CLUB_BADGE;
    known.items.AddUnlisted(design);
    for (int id = 1; id <= 4; id++) {
      auto entry = GetInventory()->inventoryItems.emplace_back(MakeClub(id)->clubBadge);
      entry->id = id;
      entry->itemId = design->id;
    }
    auto& page = GetActivity().StartFragment<ClubBadgeFragment>();
    Tween::After(page, 0.5f, [=, &page] {
      const Ref<ClubBadge>& badge = page.Find<ClubBadgeLayout>("PreviewContainer/ClubBadgeLayout").GetData();
      badge->borderColor1 = "#FFC629";
      badge->patternColor1 = "#1E56D8";
      badge->patternColor2 = "#7AC4FF";
      badge->patternAngle = 20;
      badge->patternSize = 60;
      badge->iconColor1 = "#FFFFFF";
      page.Find<TabView>("Tab").SetSelectedIndex(tab);
      SendEvent(DesignPage::EVENT_DESIGN_CHANGED);
    });
    if (!isColorOpen) return;
    Tween::After(page, 0.8f, [&page] {
      page.Find<ColorPickerView>("PatternLayout/Colors/ColorPickerView").Show(Color::Rgb(0x1E56D8));
      page.Find<Node>("PatternLayout/Colors/List").SetActive(false);
    });
  };
}

std::function<void()> OpenMainScreen(bool hasClub) {
  return [=] {
    Begin(hasClub ? ClubMemberType::OWNER : nullptr);
    GetActivity().StartFragment<MainFragment>();
  };
}

const Sample SAMPLES[] = {
    {"ClubFragment", OpenClub(ClubMemberType::OWNER)},
    {"ClubFragmentRequests", OpenClub(ClubMemberType::OWNER, 1)},
    {"ClubFragmentMember", OpenClub(ClubMemberType::MEMBER)},
    {"ClubFragmentStranger", OpenClub(nullptr)},
    {"ClubDialog",
     [] {
       Begin(nullptr);
       ClubDialog::Show(MakeClub(1));
     }},
    {"ClubMemberPopup", OpenMemberMenu},
    {"SearchClubFragment", OpenSearch(0)},
    {"SearchClubFragmentInvitations", OpenSearch(1)},
    {"CreateClubDialog", OpenForm(false)},
    {"CreateClubDialogUpdate", OpenForm(true)},
    {"ClubMailsDialog", OpenMails(false)},
    {"ClubMailsDialogEmpty", OpenMails(true)},
    {"SendClubMailDialog",
     [] {
       OpenMails(false)();
       SendClubMailDialog::Show(GetActivity());
     }},
    {"ClubBadgeFragment", OpenEditor(ClubBadgeFragment::TAB_PATTERN)},
    {"ClubBadgeFragmentBorder", OpenEditor(ClubBadgeFragment::TAB_BORDER)},
    {"ClubBadgeFragmentIcon", OpenEditor(ClubBadgeFragment::TAB_ICON)},
    {"ClubBadgeFragmentInventory", OpenEditor(ClubBadgeFragment::TAB_INVENTORY)},
    {"ClubBadgeFragmentColor", OpenEditor(ClubBadgeFragment::TAB_PATTERN, true)},
    {"MainFragmentClub", OpenMainScreen(true)},
    {"MainFragmentNoClub", OpenMainScreen(false)},
};

}  // namespace
