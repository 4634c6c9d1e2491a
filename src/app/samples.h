#pragma once

#include <string>

class Node;

// Fills a template that was opened alone with something to look at. Those without a function of their own
// stay as they are.
void FillWithSamples(const std::string& name, Node& screen);

// A signed-in player and a catalogue, for screens that show what the managers hold. It comes before the screen.
void FillWorldWithSamples();
