#include "ui/widgets/view_disabler.h"

#include "engine/image.h"
#include "engine/node.h"
#include "engine/shine.h"

REGISTER(ViewDisabler, Component);

void ViewDisabler::SetGrey(bool isGrey) {
  GetNode().Walk([isGrey](Node& node) {
    Image* image = node.GetComponent<Image>();
    if (!image) return;
    image->SetGrey(isGrey ? 1 : 0);
    if (Shine* shine = node.GetComponent<Shine>()) shine->SetEnabled(!isGrey);
  });
}
