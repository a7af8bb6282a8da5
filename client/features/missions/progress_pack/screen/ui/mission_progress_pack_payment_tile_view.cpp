/*
 * Shows the pack's payment tile in one of three states and turns button presses into events. It
 * holds no payment state of its own: Configure derives what is visible from the view model.
 */
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_payment_tile_view.h"

#include "client/core/utils/currency_format_util.h"

namespace qs::missions {

void MissionProgressPackPaymentTileView::Initialize() {
  BuyButton->Clicked += {this, &MissionProgressPackPaymentTileView::OnBuyButtonClick};
  ClaimButton->Clicked += {this, &MissionProgressPackPaymentTileView::OnClaimButtonClick};
}

void MissionProgressPackPaymentTileView::Configure(const MissionProgressPackPaymentViewModel& payment) {
  const bool isPaid = payment.HasPaidForProgressPack;
  // Exactly one of the buy button, the claim button and the footer is active. Paid with nothing to
  // collect, for example, leaves the footer.
  BuyButton->Owner().SetActive(!isPaid);
  ClaimButton->Owner().SetActive(isPaid && payment.HasUncollectedRewards);
  DisabledFooter->SetActive(isPaid && !payment.HasUncollectedRewards);
  BuyTexts->SetActive(!isPaid);
  ClaimTexts->SetActive(isPaid);
  Price->SetText(payment.ProductPrice);
  // Translates its own key again, to put the new amount into the text.
  TotalCoins->Translate(TotalCoins->TranslationKey,
                        {utils::CurrencyFormatUtil::FormatWithShrunkValues(payment.TotalCoinRewardsAmount)});
}

// Both disable the button first: a listener may enable it again.
void MissionProgressPackPaymentTileView::OnBuyButtonClick() {
  BuyButton->Interactable = false;
  BuyButtonClicked();
}

void MissionProgressPackPaymentTileView::OnClaimButtonClick() {
  ClaimButton->Interactable = false;
  ClaimButtonClicked();
}

}  // namespace qs::missions
