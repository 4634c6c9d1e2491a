#include "features/tutorial/tutorial_manager.h"

REGISTER_MANAGER(TutorialManager);
