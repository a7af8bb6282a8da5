/*
 * Logs taps on the get-more button together with the player's diamonds balance.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"
#include "client/features/wallet/trade/diamond_trade_analytics_model.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::wallet {

class DiamondTradeAnalyticsModel final : public analytics::AbstractAnalyticsModel, public IDiamondTradeAnalyticsModel {
 public:
  void LogGetMoreClicked(const std::string& location) override {
    // Reports the displayed balance, which can differ from the server's while a display is held
    // back.
    LogEventWithLocation(
        "get_more_button_clicked", location,
        {.ArgumentType = "diamonds_balance", .ArgumentNewValue = _wallets.DisplayBalance(CurrencyType::Diamonds)});
  }
  // The prefix tells the two sources apart: the location "premium_mission" is logged as
  // "urv_premium_mission".
  void LogGetMoreClickedFromUrv(const std::string& location) override { LogGetMoreClicked("urv_" + location); }

 private:
  IWalletsModel& _wallets = Inject<IWalletsModel>();
};

}  // namespace qs::wallet
