#pragma once

class Node;

// A row of the demonstration's ranking.
struct SamplePlayer {
  const char *hero, *name, *club, *score;
};

void AddPlayerRow(Node& list, int rank, const SamplePlayer& player, bool isMine = false);
