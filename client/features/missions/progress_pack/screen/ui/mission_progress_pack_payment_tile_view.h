#pragma once

#include <cstdint>
#include <string>

#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"

namespace qs::missions {

struct MissionProgressPackPaymentViewModel {
  bool HasPaidForProgressPack = false;
  bool HasUncollectedRewards = false;
  std::string ProductPrice;  // empty if the store has not loaded the product
  std::int64_t TotalCoinRewardsAmount = 0;
};

// Sells the pack. Once it is paid for, claims the rewards of all completed objectives.
class MissionProgressPackPaymentTileView final : public views::SubView {
 public:
  Event<> BuyButtonClicked;
  Event<> ClaimButtonClicked;
  Event<> CloseProgressPackViewInitiated;
  Event<> UpperPopupClosed;

  Ref<Button> BuyButton{"_buyButton"};
  Ref<Button> ClaimButton{"_claimButton"};
  Ref<GameObject> DisabledFooter{"_disabledFooter"};
  Ref<GameObject> BuyTexts{"_buyTextContainer"};
  Ref<GameObject> ClaimTexts{"_claimTextContainer"};
  Ref<Text> Price{"_priceText"};
  Ref<widgets::Localizable> TotalCoins{"_totalCoinsText"};  // its key has a placeholder for the amount

  void Initialize() override;

  // Does not enable a button that was pressed.
  void Configure(const MissionProgressPackPaymentViewModel& payment);
  void EnableBuyButton() { BuyButton->Interactable = true; }
  void InitiateCloseProgressPackView() { CloseProgressPackViewInitiated(); }
  void OnUpperPopupClosed() {
    ClaimButton->Interactable = true;  // for the next objectives
    UpperPopupClosed();
  }

 private:
  void OnBuyButtonClick();
  void OnClaimButtonClick();
};

}  // namespace qs::missions
