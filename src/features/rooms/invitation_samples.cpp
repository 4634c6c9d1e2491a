/*
 * Opens the two dialogs with made-up people. The invitation dialog gets a single invitation, for a
 * party or a lobby; the invite dialog sends its usual request, which SampleFriends answers on the
 * spot from the same activity.
 */
#include "core/controller/ears.h"
#include "features/rooms/invitation_dialog.h"
#include "features/rooms/invite_dialog.h"
#include "features/samples/sample_world.h"
#include "model/account/user_records.h"
#include "model/clubs/records.h"
#include "model/collection/item_records.h"
#include "model/collection/item_types.h"
#include "model/friends/requests.h"
#include "model/friends/responses.h"
#include "model/friends/types.h"
#include "model/known.h"
#include "net/servers.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

BaseActivity& GetActivity() { return *BaseController::GetCurrentActivity(); }

// Their heroes go into the catalogue.
Ref<User> MakeUser(int id, List<Ref<Item>>& heroes) {
  const Ref<Player> player = MakeSamplePlayer(id);
  const Ref<Item> hero = player->items[0];
  // The hero takes the user's id, so each user has an own entry in the catalogue, and the
  // inventory item below points to it by the same number.
  hero->id = id;
  hero->type = ItemType::HERO;
  heroes.push_back(hero);
  auto entry = std::make_shared<InventoryItem>();
  entry->itemId = id;
  entry->level = 3;
  entry->isEquipped = true;
  auto user = std::make_shared<User>();
  user->id = id;
  user->username = player->username;
  user->level = player->level;
  user->countryId = player->countryId;
  user->leagueId = player->leagueId;
  user->inventory = std::make_shared<Inventory>();
  user->inventory->inventoryItems = {entry};
  // Goes from 1 to 4 and is never 0: id 4 gives 4, id 5 gives 3, id 7 gives 1.
  user->onlineStatus = UserOnlineStatus(4 - id % 4);
  user->isPartyInvitationSent = id == 3;
  // Ids 3, 6, 9 and 12 stay without a club, so that rows with and without one are seen. Of the
  // others, 5, 7 and 11 get the first name, 2, 4, 8 and 10 the second.
  if (id % 3 == 0) return user;
  user->clubMember = std::make_shared<ClubMember>();
  user->clubMember->club = std::make_shared<Club>();
  user->clubMember->club->name = id % 2 ? "Harbour FC" : "Spark United";
  return user;
}

// The backend, as far as the dialog asks it.
struct SampleFriends : BaseController {
  void Hear(Ears& on) override {
    on([](const Ref<GetFriendsRequest>& request) {
      auto response = std::make_shared<GetFriendsResponse>();
      response->success = true;
      List<Ref<Item>> heroes;
      for (int id = 2; id <= 12; id++) response->friends.push_back(MakeUser(id, heroes));
      // Before the answer is told, so that the heroes are known when the rows are made.
      known.items.Set(heroes);
      // The dialog listens for answers to its own newest request, so the answer has to carry it.
      response->SetRequest(request);
      TellAnswer(response);
    });
  }
};
REGISTER(SampleFriends, BaseController);

template <class Invitation>
void ShowInvitation() {
  StartSampleSeason();
  auto invitation = std::make_shared<Invitation>();
  invitation->senderPlayer = MakeSamplePlayer(3);
  invitation->senderPlayer->club = std::make_shared<Club>();
  invitation->senderPlayer->club->name = "Harbour FC";
  InvitationDialog::Show(GetActivity(), List<Ref<Invitation>>{invitation});
}

const Sample SAMPLES[] = {
    {"InvitationDialog", ShowInvitation<PartyInvitation>},
    {"InvitationDialogLobby", ShowInvitation<LobbyInvitation>},
    {"InviteDialog",
     [] {
       StartSampleSeason();
       // Added before the dialog opens, or its first request would find nobody to answer.
       GetActivity().GetNode().AddComponent<SampleFriends>();
       InviteDialog::Show(GetActivity());
     }},
};

}  // namespace
