#pragma once

#include <string>

class Node;

// Somebody to play as, while nobody can sign in: a name and a hero of medium strength.
void SignInSamplePlayer();

// Plays a little in a scene of which a picture is taken, if there is something to play.
void PlaySampleInput(const std::string& scene);

// Fills a template that was opened alone with something to look at. Those without a function of their own
// stay as they are.
void FillWithSamples(const std::string& name, Node& screen);
