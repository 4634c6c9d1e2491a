#include "ui/base_layer.h"

REGISTER(BaseLayer, BaseController);

ListenerList<BaseLayer> BaseLayer::sActiveLayers;

BaseLayer* BaseLayer::GetInputInterceptor() {
  BaseLayer* newest = nullptr;
  sActiveLayers.AnyFromNewest([&](BaseLayer& layer) {
    if (layer.IsInterceptInput()) newest = &layer;
    return newest != nullptr;
  });
  return newest;
}

void BaseLayer::OnAwake() {
  BaseController::OnAwake();
  sActiveLayers.Add(*this);
}

void BaseLayer::OnDestroyed() {
  BaseController::OnDestroyed();
  sActiveLayers.Remove(*this);
}
