/*
 * Turns the icon in steps, one on every fifth update, so its speed follows the frame rate.
 */
#include "ui/widgets/circular_progress_bar.h"

#include "engine/node.h"

REGISTER(CircularProgressBar, BaseTemplateController);

void CircularProgressBar::OnUpdate() {
  if (++mAnimFrameCounter % 5 == 0) rtIcon->SetRotation(rtIcon->GetRotation() - 30);
}
