#pragma once

#include <functional>
#include <memory>

#include "model/record.h"
#include "model/values.h"

// A message as the service hands it over. The system shows title and body; the data are the game's, texts only.
struct PushMessage : Record {
  using Data = Map<std::string, Text>;
  RECORD(PushMessage)
  FIELD(Text, title)
  FIELD(Text, body)
  FIELD(Data, data, EMPTY)
  FIELD(bool, isOpened)  // the player has tapped it, which brought the game to the front or started it
};

// A phone's messaging service, and the system's say in what is shown. It may answer on any thread.
class PushService {
 public:
  virtual ~PushService() = default;
  virtual void Start(std::function<void(const Ref<PushMessage>& message)> onMessage,
                     std::function<void(const std::string& token)> onToken) = 0;
  virtual void FetchToken(std::function<void(const Text& token)> done) = 0;  // null when there is none

  virtual bool IsAuthorized() const = 0;
  // Explains first what it is for.
  virtual void RequestPermission(std::function<void(bool isAuthorized)> done) = 0;
  // Android's own question whether messages may wake the game.
  virtual void AskToIgnoreBatteryOptimization() = 0;

  static std::unique_ptr<PushService> sInstance;  // here one that this machine plays: local_push_service.cpp
};
