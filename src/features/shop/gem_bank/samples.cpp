#include "features/samples/sample_rewards.h"
#include "features/samples/sample_shop.h"
#include "features/shop/gem_bank/gem_bank_dialog.h"
#include "model/known.h"
#include "model/shop/records.h"
#include "ui/base_activity.h"
#include "ui/sample.h"

namespace {

void ShowBank(int gem) {
  FillSampleCatalogue();
  FillSamplePresents();
  known.userGemBank = MakeSampleGemBank(gem);
  GemBankDialog::Show(*BaseController::GetCurrentActivity());
}

const Sample SAMPLES[] = {{"GemBankDialog", [] { ShowBank(60); }},
                          {"GemBankDialogFull", [] { ShowBank(150); }}};

}  // namespace
