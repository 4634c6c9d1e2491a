/*
 * Registers the layout for the large match text as a controller.
 */
#include "match/hud/match_event_text_animation_layout.h"

REGISTER(MatchEventTextAnimationLayout, BaseController);

void MatchEventTextAnimationLayout::Show(BaseActivity&, const std::string&) {}
