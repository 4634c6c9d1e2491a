#include "ui/base_layer.h"

REGISTER(BaseLayer, BaseController);

ListenerList<BaseLayer> BaseLayer::sActiveLayers;

bool BaseLayer::IsInputInterceptorLayerAvailable() {
  return sActiveLayers.AnyFromNewest([](BaseLayer& layer) { return layer.IsInterceptInput(); });
}

void BaseLayer::OnAwake() {
  BaseController::OnAwake();
  sActiveLayers.Add(*this);
}

void BaseLayer::OnDestroyed() {
  BaseController::OnDestroyed();
  sActiveLayers.Remove(*this);
}
