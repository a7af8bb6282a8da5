#pragma once

#include <cstdint>
#include <string>

#include "base/collections/bindable_property.h"
#include "client/features/starscapes/minigame_available_notification.h"
#include "client/features/wallet/trade/diamond_trade_buttons_item_view.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/base_display_timer.h"
#include "engine/motion/animator.h"

namespace qs::lobby {

struct LobbyMiniGameViewModel {
  std::int64_t MiniGamesStackValue = 0;
  bool IsDiamondTradeValid = false;  // whether the player may skip the wait for diamonds
  wallet::DiamondTradeButtonsViewModel DiamondTradeButtonsViewModel;
};

// The panel of the hold-and-spin bonus: the countdown, the plays that are ready, and the buttons to skip the wait.
class LobbyMiniGamesView final : public views::SubView {
 public:
  Event<> EnabledChanged;  // raised when the panel's object becomes active
  Event<> MiniGameButtonClicked;
  Event<std::string> OpenDiamondShop;  // with the action's location
  Event<wallet::DiamondTradeActionType> ShowDiamondConfirmationPopup;

  Ref<starscapes::MinigameAvailableNotification> AvailableNotification{"_miniGameAvailableNotification"};
  Ref<widgets::BaseDisplayTimer> HoldAndSpinTimerDisplay{"_holdAndSpinTimerDisplay"};
  Ref<Button> MiniGameButton{"_miniGameButton"};
  Ref<Animator> MiniGameAnimator{"_miniGameAnimator"};
  Ref<wallet::DiamondTradeButtonsItemView> DiamondTradeButtons{"_diamondTradeButtons"};
  Ref<GameObject> Content{"_content", Presence::Optional};  // hidden while the player has no such bonus

  void Initialize() override;

  void UpdateHoldAndSpinTimerDisplay(TimeSpan timeLeft);
  void UpdateMiniGamesWidget(const LobbyMiniGameViewModel& model);
  collections::IBindableProperty<std::int64_t>& LastKnownMiniGamesQuantity() { return _lastKnownMiniGamesQuantity; }

 private:
  void OnEnabled() override { EnabledChanged(); }
  void OnTradeClicked(wallet::DiamondTradeActionType type) { ShowDiamondConfirmationPopup(type); }
  void OnGetMoreClicked(std::string location) { OpenDiamondShop(location); }
  void UpdateContent();

  collections::MutableBindableProperty<std::int64_t> _lastKnownMiniGamesQuantity;
  TimeSpan _timeLeft;
};

}  // namespace qs::lobby
