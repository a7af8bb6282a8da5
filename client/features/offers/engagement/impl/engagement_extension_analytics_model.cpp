/*
 * Reports the popups shown to a player who is low on coins, and what he does in them, as analytics
 * events. The shown and closed events carry the server's balance, read at the moment of the call,
 * so it may differ from the balance on the screen.
 */
#include "client/features/offers/engagement/impl/engagement_extension_analytics_model.h"

#include <utility>

#include "client/features/wallet/wallet_model.h"

namespace qs::offers {
namespace {

constexpr const char* kPopupType = "popup_type";
constexpr const char* kBalance = "balance";

}  // namespace

void EngagementExtensionAnalyticsModel::LogLowOnCoinsPopupShown(std::string itemId) {
  LogEvent("loc_popup_shown", {.ItemType = kPopupType,
                               .ItemId = std::move(itemId),
                               .ArgumentType = kBalance,
                               .ArgumentNewValue = _coins.ServerBalance().Value()});
}

void EngagementExtensionAnalyticsModel::LogLowOnCoinsPopupClosed() {
  LogEvent("loc_popup_closed", {.ArgumentType = kBalance, .ArgumentNewValue = _coins.ServerBalance().Value()});
}

void EngagementExtensionAnalyticsModel::LogZarnelMilestonesViewOpened() {
  LogEventWithLocation("ui_rewards_shown_topbar", "loc_zarnel_milestones");
}

void EngagementExtensionAnalyticsModel::LogLowOnCoinsPopupButtonClicked(std::string itemId, std::string buttonId) {
  // The popup takes the item id, as in the shown event, so the button's id goes into the
  // additional data.
  LogEvent("loc_popup_clicked", {.ItemType = kPopupType,
                                 .ItemId = std::move(itemId),
                                 .ArgumentType = "button_clicked",
                                 .AdditionalData = std::move(buttonId)});
}

}  // namespace qs::offers
