#pragma once

#include "core/controller/telling.h"
#include "model/socket_data.h"

struct Player;
struct User;

// What the samples of several features share, and tests that need a player who has come some way.

// A signed-in player and a catalogue, for screens that show what the managers hold. It comes before the screen.
void FillWorldWithSamples();
// The same with a hero of medium strength, who can play.
void SignInSamplePlayer();
// Players are in the league that their id says, in a season that runs.
void StartSampleSeason();

// A player with a hero, whose id says who it is: 1 is the samples' own. In no team yet.
Ref<Player> MakeSamplePlayer(int id);
// The same as an account. Two of three are in a club.
Ref<User> MakeSampleUser(int id);
// The design that player wears where all are equally strong, as a skin's property.
const char* GetSampleSkin(int playerId);

// What the backend answers.
template <class Request, class Response>
void HearFromBackend(const Ref<Response>& response, const Ref<Request>& request) {
  response->success = true;
  response->SetRequest(request);
  TellAnswer(response);
}
template <class Request, class Response>
void HearFromBackend(const Ref<Response>& response) {
  HearFromBackend(response, std::make_shared<Request>());
}

template <class Message>
void HearFromMediator(const MediatorSocketDataType* type, const Message& message) {
  const auto received = std::make_shared<Message>(message);
  TellMessage(type, Ref<BaseMediatorSocketData>(received));
}
