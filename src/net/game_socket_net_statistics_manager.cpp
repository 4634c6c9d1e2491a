/*
 * Sums messages and bytes for each direction, in total and by message type. Adds are carried to
 * the main thread, so the sums need no lock. WriteLog writes both directions and then resets them,
 * so each entry shows only the traffic since the one before.
 */
#include "net/game_socket_net_statistics_manager.h"

#include <algorithm>

#include "core/device/logger.h"
#include "core/device/main_thread.h"
#include "core/device/project_settings.h"
#include "model/game_socket_types.h"
#include "model/known.h"
#include "model/value_type.h"

void GameSocketNetStatisticsManager::Direction::Add(const GameSocketDataType* dataType, int bytes,
                                                    int times) {
  auto entry =
      std::find_if(byType.begin(), byType.end(), [&](auto& known) { return known.first == dataType; });
  // A new type goes to the end, which keeps the order of arrival. The insert may move the items,
  // so its result replaces the old iterator.
  if (entry == byType.end()) entry = byType.insert(entry, {dataType, {}});
  // The total and the type's own entry grow alike: 2 messages of 50 bytes add 2 and 100 to both.
  for (Traffic* traffic : {static_cast<Traffic*>(this), &entry->second}) {
    traffic->count += times;
    traffic->size += times * bytes;
  }
}

std::string GameSocketNetStatisticsManager::Direction::Describe() const {
  std::string text;
  for (const auto& [dataType, traffic] : byType) {
    text += std::string("\n") + dataType->classType->name + ": " + std::to_string(traffic.count) + " - " +
            std::to_string(traffic.size);
  }
  return text;
}

void GameSocketNetStatisticsManager::AddSentData(const GameSocketDataType* dataType, int size, int count) {
  if (!ProjectSettings::NETWORK_STATISTICS_LOG_ENABLED || count <= 0) return;
  MainThread::Invoke([=, this] { mSent.Add(dataType, size, count); });
}

void GameSocketNetStatisticsManager::AddReceivedData(const GameSocketDataType* dataType, int size) {
  if (!ProjectSettings::NETWORK_STATISTICS_LOG_ENABLED) return;
  MainThread::Invoke([=, this] { mReceived.Add(dataType, size, 1); });
}

void GameSocketNetStatisticsManager::WriteLog() {
  if (!ProjectSettings::NETWORK_STATISTICS_LOG_ENABLED) return;
  L::E("\nSent: ", mSent.count, " - ", mSent.size, "   ___   Received: ", mReceived.count, " - ",
       mReceived.size, mSent.Describe(), "\n", mReceived.Describe());
  Reset();
}

// Empties the lists of types too, so their order starts anew after each log entry.
void GameSocketNetStatisticsManager::Reset() { mSent = mReceived = {}; }
