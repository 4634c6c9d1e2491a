#pragma once

#include <string>
#include <utility>
#include <vector>

struct GameSocketDataType;

// Counts the traffic of the game socket by message, and writes it to the log every second; for whoever tunes
// it. Does nothing unless NETWORK_STATISTICS_LOG_ENABLED is on. Adding is allowed from any thread.
class GameSocketNetStatisticsManager {
 public:
  void AddSentData(const GameSocketDataType* dataType, int size, int count);  // bytes of one, and how many
  void AddReceivedData(const GameSocketDataType* dataType, int size);
  void WriteLog();
  void Reset();

 private:
  struct Traffic {
    int count = 0, size = 0;
  };
  // In the order in which the types first came.
  struct Direction : Traffic {
    void Add(const GameSocketDataType* dataType, int size, int count);
    std::string Describe() const;
    std::vector<std::pair<const GameSocketDataType*, Traffic>> byType;
  };
  Direction mSent, mReceived;
};
