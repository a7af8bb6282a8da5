#pragma once

#include <string>

#include "client/features/wallet/trade/diamond_trade_buttons_view_model.h"
#include "client/gui/widgets/get_more_currency_tooltip.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace qs::wallet {

// A button that spends diamonds, and one that offers to get more when the player has too few.
class DiamondTradeButtonsItemView final : public Component {
 public:
  Event<DiamondTradeActionType> ShowDiamondConfirmationPopup;
  Event<std::string> GetMoreClicked;  // with the action's location

  Ref<Button> UnlockButton{"_unlockButton"};
  Ref<Text> UnlockCost{"_unlockCost"};
  Ref<Button> NotEnoughButton{"_notEnoughButton"};
  Ref<Text> NotEnoughCost{"_notEnoughCost"};
  Ref<widgets::GetMoreCurrencyTooltip> Tooltip{"_getMoreTooltip"};

  // Leaves it to the caller's animation to show the right button.
  void SetUpAnimatedView(const DiamondTradeButtonsViewModel& model);
  // Also shows the button that applies.
  void SetupStaticView(const DiamondTradeButtonsViewModel& model);
  // Keeps the action type and the location of an earlier set-up.
  void SetupStaticView(const BasicDiamondTradeViewModel& model);
  void ToogleInteractable(bool isInteractable);
  // Removes the listeners of the buttons.
  void Dispose();

 private:
  void OnDisabled() override;
  void SetupView(bool hasEnough, const std::string& cost);
  void ShowButton(bool hasEnough);

  DiamondTradeActionType _actionType = {};
  std::string _actionLocation;
};

}  // namespace qs::wallet
