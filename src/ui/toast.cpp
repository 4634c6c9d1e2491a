/*
 * Shows one toast at a time by way of a static handle: Show destroys the former one, then creates,
 * fills and starts the next, which destroys itself when its fade is over.
 */
#include "ui/toast.h"

#include "engine/rectangle.h"

REGISTER(Toast, View);

void Toast::Show(const std::string& message) {
  if (sToast) sToast->Destroy();
  sToast = CreatePrefab<Toast>(nullptr, true);
  sToast->SetMessage(message);
  sToast->StartShowAnimation();
}

void Toast::SetMessage(const std::string& message) {
  Post([this, message] { tvMessage->SetText(message); }, false);
}

void Toast::PrepareUi() {
  View::PrepareUi();
  GetNode().GetComponent<Canvas>()->SetSortingOrder(10000);
}

void Toast::StartShowAnimation() {
  Post(
      [this] {
        Node& content = *rtContent;
        float y = content.GetRectangle()->GetAnchoredPosition().y;
        Tween::AnchoredY(content, y + 50, 4).Ease(Ease::OUT_QUINT);
        Tween::Alpha(*cgContent, 1, 0.1f).From(0.3f).Ease(Ease::OUT_EXPO);
        Tween::Scale(content, 1, 0.1f).From(Vec2{0.7f, 0.7f}).Ease(Ease::OUT_EXPO);
        // Waits 3 seconds and fades for 1, so it ends together with the rise, which takes 4.
        Tween::Alpha(*cgContent, 0, 1).Delay(DURATION).Ease(Ease::LINEAR).OnComplete([this] { Destroy(); });
      },
      false);
}
