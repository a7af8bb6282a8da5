/*
 * Writes the engagement flow's events through the shared analytics base class, and takes from the
 * coin wallet the balance that two of them carry; callers pass just the ids of the popup and the
 * button.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"
#include "client/features/offers/engagement_extension_analytics_model.h"

namespace qs::wallet {
class ICoinWalletModel;
}

namespace qs::offers {

class EngagementExtensionAnalyticsModel final : public analytics::AbstractAnalyticsModel,
                                                public IEngagementExtensionAnalyticsModel {
 public:
  void LogLowOnCoinsPopupShown(std::string itemId) override;
  void LogLowOnCoinsPopupClosed() override;
  void LogZarnelMilestonesViewOpened() override;
  void LogLowOnCoinsPopupButtonClicked(std::string itemId, std::string buttonId) override;

 private:
  wallet::ICoinWalletModel& _coins = Inject<wallet::ICoinWalletModel>();
};

}  // namespace qs::offers
