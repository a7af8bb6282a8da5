/*
 * Fills one place of the card: the index counts from 0 but the label from 1, and a collected stamp
 * draws a random picture.
 */
#include "client/features/piggybank/shop/piggy_bank_shop_popup_stamps_item_view.h"

#include <string>

namespace qs::piggybank {

void PiggyBankShopPopupStampsItemView::InitialiseView(int index, bool isCollected) {
  if (isCollected) StampImage->SetSprite(Icons->GetRandom());
  NumberLabel->SetText(std::to_string(index + 1));
  _isCollected = isCollected;
  UpdateView();
}

void PiggyBankShopPopupStampsItemView::UpdateView() {
  if (_isCollected) StampAnimator->SetTrigger("Idle");
}

}  // namespace qs::piggybank
