#include "features/rewards/confirm_buy.h"

#include "core/tools/string_key.h"
#include "ui/alert_dialog.h"

void ConfirmBuy(Action buy) {
  AlertDialog::Show(GetString(StringKey::SHOP_FRAGMENT_PURCHASE_ALERT_TITLE),
                    GetString(StringKey::SHOP_FRAGMENT_PURCHASE_ALERT_APPROVEMENT_MESSAGE))
      .SetNegativeButton(GetString(StringKey::GLOBAL_BUTTON_NO))
      .SetPositiveButton(GetString(StringKey::GLOBAL_BUTTON_YES), std::move(buy));
}
