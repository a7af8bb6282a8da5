#pragma once

#include <cstdint>
#include <string>

#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/text.h"

namespace qs::wallet {

// Asks whether the player wants to spend diamonds.
class DiamondTradeConfirmationPopup : public views::BaseClosableView {
 public:
  Event<> AcceptTrade;

  Ref<Button> ConfirmButton{"_confirmButton"};
  Ref<Text> CostText{"_costText"};  // in the template, a pattern for the cost: "Spend {0}?"
  Ref<widgets::Localizable> BalanceText{"_balanceText"};
  Ref<GameObject> DisclaimerFooter{"_disclaimerFooter"};

  void Initialize() override;

  void SetupView(std::int64_t cost, std::int64_t balance);
  void SetDisclaimerFooter(bool isEnabled) { DisclaimerFooter->SetActive(isEnabled); }

 private:
  std::string _costPattern;
};

// For skipping the wait for a hold-and-spin bonus.
class DiamondTradeConfirmationBonusPopup final : public DiamondTradeConfirmationPopup {};

}  // namespace qs::wallet
