#pragma once

#include <stdexcept>
#include <string>

#include "core/controller/telling.h"
#include "engine/node.h"
#include "model/mediator_socket_types.h"

struct Player;

// What the functions that fill screens with samples share.
template <class T>
T& GetPart(Node& node, const char* path) {
  Node* found = node.FindBelow(path);
  T* component = found ? found->GetComponent<T>() : nullptr;
  if (!component) throw std::runtime_error(node.GetPath() + " has no " + path);
  return *component;
}

// A player with a hero, whose id says who it is: 1 is the samples' own. In no team yet.
Ref<Player> MakeSamplePlayer(int id);

template <class Message>
void HearFromMediator(const MediatorSocketDataType* type, const Message& message) {
  const auto received = std::make_shared<Message>(message);
  TellMessage(type, Ref<BaseMediatorSocketData>(received));
}

struct SamplePlayer {
  const char *hero, *name, *club, *score;
};

void AddPlayerRow(Node& list, int rank, const SamplePlayer& player, bool isMine = false);

void FillGallery(Node& screen);
void FillGalleryTools(Node& screen);
void FillHeroOnBall(Node& screen);
void FillMainFragment(Node& screen);
void FillMatchEventText(Node& screen);
void FillRedCardLayout(Node& screen);
void FillScoreBoardLayout(Node& screen);
void FillScoreLayout(Node& screen);
void FillSelectCountryDialog(Node& screen);
