/*
 * Switches the info popup between its explanations with and without stamps when it opens.
 */
#include "client/features/piggybank/shop/ui/piggy_bank_info_popup.h"

#include "client/features/piggybank/piggy_bank_stamps_model.h"

namespace qs::piggybank {

void PiggyBankInfoPopupView::SetupView(bool hasStamps) {
  // Both lists are set on every call, so a later call with the other value fully reverses this
  // one.
  for (const auto& each : ObjectsWithStamps) each->SetActive(hasStamps);
  for (const auto& each : ObjectsWithoutStamps) each->SetActive(!hasStamps);
}

void PiggyBankInfoPopupPresenter::Initialize() {
  BaseTutorialPresenter::Initialize();
  IgnoreBackButton = false;
  ViewAs<PiggyBankInfoPopupView>().SetupView(_stamps.IsAvailable());
}

}  // namespace qs::piggybank
