#include "game_server/match_host.h"

#include <iostream>
#include <thread>

#include "game_server/orders.h"

// The game server as a program. Orders come in lines on its input, reports go out in lines; it ends with its input.
int main() {
  std::string line;
  std::getline(std::cin, line);
  const Ref<GameServerSetup> setup = FromJson<GameServerSetup>(line);
  if (!setup) {
    std::cerr << "The first line has to be a setup\n";
    return 2;
  }
  MatchHost server(*setup, [](const GameServerReport& report) { std::cout << ToJson(report) << std::endl; });

  bool isEnding = false;
  std::thread reading([&] {
    for (std::string order; std::getline(std::cin, order);) {
      server.Post([&server, order] {
        if (const Ref<MatchOrder> read = FromJson<MatchOrder>(order)) server.Obey(*read);
      });
    }
    server.Post([&] { isEnding = true; });
  });
  while (!isEnding) server.Work();
  reading.join();
}
