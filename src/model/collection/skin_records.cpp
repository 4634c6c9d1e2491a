#include "model/collection/skin_records.h"

#include <cctype>

#include "model/account/user_records.h"
#include "model/known.h"
#include "model/record_table.h"

RECORD_TABLE(SkinPiece, Skin, SkinExport)

bool PreDesignedSkin::IsMyCountry() const {
  const User* user = GetUser();
  Ref<Country> country = user ? user->GetCountry() : nullptr;
  if (!country || country->countryCode.empty()) return false;
  std::string prefix = "skin_";
  for (char letter : country->countryCode) prefix += char(std::tolower(uint8_t(letter)));
  return key.starts_with(prefix);
}
