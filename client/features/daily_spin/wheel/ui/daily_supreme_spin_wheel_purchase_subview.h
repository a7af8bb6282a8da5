#pragma once

#include <cstdint>
#include <string>

#include "client/gui/views/sub_view.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::daily_spin {

struct PurchaseViewModel {
  std::int64_t CurrentCoinAmount;  // what the player has just won
  std::int64_t WinUpToCoinAmount;  // the most that the supreme wheel can make of it
};

// Offers a spin of the supreme wheel. It has a presenter of its own, which shows the price.
class DailySupremeSpinWheelPurchaseSubView final : public views::SubView {
 public:
  // Both buttons are off after a press, until EnableButtons.
  Event<> ContinueClicked;
  Event<> PurchaseClicked;

  Ref<Button> ContinueButton{"_continueButton"};
  Ref<Button> PurchaseButton{"_purchaseButton"};
  Ref<Text> CollectCoinAmount{"_collectCoinAmountText"};
  Ref<Text> WinUpToCoinAmount{"_winUpToCoinAmountText"};
  Ref<Text> Price{"_priceText"};

  void Initialize() override;

  void Configure(const PurchaseViewModel& model);
  void SetPrice(std::string price) { Price->SetText(std::move(price)); }
  void EnableButtons() { SetButtonsInteractable(true); }

 private:
  void SetButtonsInteractable(bool interactable);
  void OnContinueClicked();
  void OnPurchaseClicked();
};

}  // namespace qs::daily_spin
