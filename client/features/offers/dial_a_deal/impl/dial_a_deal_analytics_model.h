/*
 * Gives the dial's screen one logging method for each thing the player does there. The public
 * methods fix the name of the action or button and pass the rest to LogView or LogClick, which
 * build the event. The caller passes the same location for opening and closing if the two events
 * are to match.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::wallet {
class ICoinWalletModel;
}

namespace qs::offers {

// The packs count from 1.
class DialADealAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  void LogDialADealViewOpened(const std::string& location) { LogView("feature_view_opened", location); }
  void LogDialADealViewClosed(const std::string& location) { LogView("feature_view_closed", location); }
  void LogDialADealIncreaseButtonClicked(std::int64_t offerIndex) { LogClick("increase", offerIndex); }
  void LogDialADealDecreaseButtonClicked(std::int64_t offerIndex) { LogClick("decrease", offerIndex); }
  void LogDialADealBuyButtonClicked(std::int64_t offerIndex) { LogClick("buy", offerIndex); }

 private:
  void LogView(const char* action, const std::string& location);
  void LogClick(const char* button, std::int64_t offerIndex);

  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
};

}  // namespace qs::offers
