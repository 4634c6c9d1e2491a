#include "model/collection/skin_records.h"

#include <algorithm>
#include <cctype>

#include "model/account/user_records.h"
#include "model/collection/item_records.h"
#include "model/known.h"
#include "model/record_table.h"
#include "model/shop/product_types.h"

RECORD_TABLE(DesignPiece, SkinPiece, Skin, SkinExport)

void KeepPlaceable(Pivot& pivot, int& size, int& angle) {
  pivot = {std::clamp(pivot.x, -1.f, 1.f), std::clamp(pivot.y, -1.f, 1.f)};
  size = std::clamp(size, MIN_DESIGN_SIZE, MAX_DESIGN_SIZE);
  angle = std::clamp(angle, -MAX_DESIGN_ANGLE, MAX_DESIGN_ANGLE);
}

bool IsDesignColor(std::string_view text) {
  if (text.starts_with('#')) text.remove_prefix(1);
  return text.size() == 6 &&
         std::ranges::all_of(text, [](char digit) { return std::isxdigit(uint8_t(digit)); });
}

Ref<SkinPiece> SkinPiece::CreateEmpty() {
  auto piece = std::make_shared<SkinPiece>();
  piece->storeItemId = -1;
  piece->priceType = PriceType::FREE;
  return piece;
}

Text SkinPiece::GetKey(int number) const {
  if (key.IsNull()) return {};
  const int count = variantCount > 1 ? variantCount : layerCount;
  return count > 1 ? Text(key + "_" + std::to_string(std::clamp(number, 1, count))) : key;
}

// ---- Designs

Ref<Skin> Skin::Create(const Text& property) {
  Ref<Skin> skin = FromJson<Skin>(property);
  if (skin) skin->KeepWithinLimits();
  return skin;
}

void Skin::KeepWithinLimits() {
  for (Ref<SkinPiece>* piece : {&border, &pattern, &icon}) {
    if (!*piece || (*piece)->key.empty()) {
      *piece = nullptr;
      continue;
    }
    (*piece)->layerCount = std::clamp((*piece)->layerCount, 1, MAX_LAYERS);
    (*piece)->variantCount = std::max((*piece)->variantCount, 1);
  }
  KeepPlaceable(patternPivot, patternSize, patternAngle);
  KeepPlaceable(iconPivot, iconSize, iconAngle);
  std::erase_if(colors, [](const auto& slot) { return !IsDesignColor(slot.second); });
  if (!IsDesignColor(avatarColor)) avatarColor = {};
  if (avatar.size() > 4 * MAX_AVATAR_LENGTH) avatar = {};  // a character has up to four bytes
}

void Skin::SetPiece(Ref<SkinPiece>& place, const Ref<SkinPiece>& piece) {
  preDesignedKey = {};
  place = piece && !piece->key.empty() ? piece : nullptr;
}

void Skin::SetPreDesigned(const PreDesignedSkin* skin) {
  preDesignedKey = skin ? skin->key : Text();
  border = pattern = icon = nullptr;
}

Text Skin::GetColor(const char* layer, int slot, Colors& defaults) const {
  auto chosen = colors.find(GetSlotKey(layer, slot));
  return chosen == colors.end() ? Text(defaults[std::clamp(slot, 0, MAX_LAYERS)]) : chosen->second;
}

float Skin::GetTotalPrice() const {
  float total = 0;
  for (const Ref<SkinPiece>& piece : {border, pattern, icon}) total += piece ? piece->price : 0;
  return total;
}

Ref<InventoryItem> Skin::GetInventoryItem() const {
  return GetInventory() ? GetInventory()->GetInventoryItemById(inventoryItemId) : nullptr;
}

void Skin::Fill(const Skin& other) {
  const int mine = inventoryItemId;
  *this = other;
  inventoryItemId = mine;
}

// ---- Ready-made pictures

bool PreDesignedSkin::IsMyCountry() const {
  const User* user = GetUser();
  Ref<Country> country = user ? user->GetCountry() : nullptr;
  if (!country || country->countryCode.empty()) return false;
  std::string prefix = "skin_";
  for (char letter : country->countryCode) prefix += char(std::tolower(uint8_t(letter)));
  return key.starts_with(prefix);
}
