/*
 * Places a layer by fractions of the design's width: at 200 wide, pivot 0.25 lands at 50, and size
 * 100 gives scale 2.
 */
#include "ui/widgets/layer_placement.h"

void PlaceLayer(ViewTarget layer, float designWidth, Pivot pivot, int angle, int size) {
  const float OWN_SIZE = 50;
  SetAnchoredPosition(layer, designWidth * pivot.x, designWidth * pivot.y);
  layer->SetRotation(float(angle));
  layer->SetScale(float(size) / OWN_SIZE);
}
