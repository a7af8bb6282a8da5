#pragma once

#include <cstdint>
#include <string>

#include "client/features/daily_spin/daily_respin_model.h"
#include "client/features/wallet/trade/diamond_trade_buttons_item_view.h"
#include "client/gui/views/sub_view.h"

namespace qs::daily_spin {

// Sells a respin for diamonds. It has a presenter of its own, which buys the respin.
class DailyRespinConfirmationSubview final : public views::SubView {
 public:
  Event<> RespinConfirmed;     // a respin was bought
  Event<> CollectBonusFailed;  // it was not, and an error popup says so
  Event<bool> LoadingUpdated;  // whether the backend's response is awaited
  Event<wallet::DiamondTradeActionType, bool> ShowDiamondConfirmationPopup;  // with NeedsToWaitForCollection
  Event<std::string> GetMoreClicked;                                         // with the trade's location

  RefList<GameObject> RespinElements{"_respinElements"};
  Ref<wallet::DiamondTradeButtonsItemView> TradeButtons{"_diamondTradeButtons"};
  // Whether the coins of the last spin are collected here before the wheel can turn again.
  Setting<bool> NeedsToWaitForCollection{"_needsToWaitForCollection"};

  void Initialize() override;

  void Configure(DailyRespinState state, bool shouldShowDiamonds, std::int64_t respinCost, bool hasEnoughBalance);
  // A spin of the supreme wheel hides the offer.
  void ChangeSupremeStatus(bool isSupremeSpin);
  void SetRespinButtonAvailable() { TradeButtons->ToogleInteractable(!IsCollecting()); }
  void SetRespinButtonDisabled() { TradeButtons->ToogleInteractable(false); }
  // Whether the coins are being collected, after which this screen closes. A respin can no longer be bought here.
  bool IsCollecting() const { return NeedsToWaitForCollection && _state == DailyRespinState::RespinAvailable; }

  void StartCollectRespinBonus() { LoadingUpdated(true); }
  void TriggerRespinConfirmed();
  void EndCollectRespinBonus(bool isSuccess);

 private:
  void ShowRespinElements();
  void OnBuyClicked(wallet::DiamondTradeActionType action);

  DailyRespinState _state = DailyRespinState::NotAvailable;
  bool _shouldShowDiamonds = false;
  bool _isSupremeSpin = false;
};

}  // namespace qs::daily_spin
