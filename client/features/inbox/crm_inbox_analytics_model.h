/*
 * Turns what happens in the inbox into named analytics events with uniform details. Each public
 * method makes a single logging call and keeps no state, so the calls need no order here. The
 * private helpers build the details that several events share, which keeps the offer events alike
 * and the opened and closed events comparable.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::inbox {

// Analytics events for the inbox, its items and their popups.
class CrmInboxAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  // An item was shown inside the inbox.
  void LogCrmInboxShown(const std::string& offerId) {
    LogEventWithLocation("crm_inbox_crm_shown", "crm_inbox", Offer(offerId));
  }
  void LogCrmInboxButtonClicked() { LogEvent("crm_inbox_button_clicked"); }
  void LogCrmInboxOpened(int unseenCount, int totalCount) {
    LogEvent("feature_view_opened", InboxView(unseenCount, totalCount));
  }
  void LogCrmInboxClosed(int unseenCount, int totalCount) {
    LogEvent("feature_view_closed", InboxView(unseenCount, totalCount));
  }
  // The id is a number here, but the details carry it as text: 42 is logged as "42".
  void LogCrmInvalidConfig(int crmId) {
    LogEvent("crm_invalid_configuration", {.ItemType = "crm_id", .ItemId = std::to_string(crmId)});
  }

  void LogCrmPopupReceived(const std::string& offerId) { LogEvent("crm_received", Offer(offerId)); }
  void LogCrmPopupShown(const std::string& offerId) { LogEvent("crm_shown", Offer(offerId)); }
  void LogCrmPopupClosed(const std::string& offerId) { LogEvent("crm_closed", Offer(offerId)); }

 private:
  static analytics::EventDetails Offer(const std::string& offerId) {
    return {.ItemType = "offer_id", .ItemId = offerId};
  }
  // Both counts travel in the argument fields: with 3 unseen items out of 10, ArgumentChange is 3
  // and ArgumentNewValue is 10. So ArgumentChange is not a difference here.
  static analytics::EventDetails InboxView(int unseenCount, int totalCount) {
    return {.ItemType = "view_name",
            .ItemId = "crm_inbox_view",
            .ArgumentType = "item_count",
            .ArgumentChange = unseenCount,
            .ArgumentNewValue = totalCount};
  }
};

}  // namespace qs::inbox
