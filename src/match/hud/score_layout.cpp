/*
 * Registers the goal banner as a controller and defines its static handle.
 */
#include "match/hud/score_layout.h"

REGISTER(ScoreLayout, BaseController);

Handle<ScoreLayout> ScoreLayout::instance;
