#include "core/localize.h"

#include <algorithm>

#include "core/listener_list.h"
#include "core/localization_manager.h"
#include "core/string_key.h"
#include "engine/label.h"

REGISTER(Localize, Component).Set("key", &Localize::SetKey).Needs<Label>();

namespace {
ListenerList<Localize> sShown;
}

void Localize::SetKey(const std::string& key) {
  if (std::find(StringKey::ALL.begin(), StringKey::ALL.end(), key) == StringKey::ALL.end()) {
    throw LayoutError("there is no text key " + key);
  }
  mKey = key;
  if (sShown.Contains(*this)) Refresh();
}

void Localize::Created() {
  sShown.Add(*this);
  Refresh();
}

void Localize::Destroyed() { sShown.Remove(*this); }

void Localize::RefreshAll() {
  sShown.ForEach([](Localize& text) { text.Refresh(); });
}

// Without a text the label keeps what its layout says.
void Localize::Refresh() {
  Text text = LocalizationManager::Get(mKey);
  if (!text.IsNull()) GetNode().GetComponent<Label>()->SetText(text);
}
