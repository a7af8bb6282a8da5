/*
 * Turns the opening and the closing of a receipt into analytics events that differ only in their
 * action name; both go through one private helper.
 */
#pragma once

#include "client/core/analytics/abstract_analytics_model.h"
#include "client/features/payments/receipts/payment_receipts_analytics_model.h"

namespace qs::payments {

class PaymentReceiptsAnalyticsModel final : public analytics::AbstractAnalyticsModel,
                                            public IPaymentReceiptsAnalyticsModel {
 public:
  void LogPaymentReceiptOpened(const std::string& location) override { Log("payment_receipt_opened", location); }
  void LogPaymentReceiptClosed(const std::string& location) override { Log("payment_receipt_closed", location); }

 private:
  void Log(std::string actionType, const std::string& location) {
    // The reward source is constant because receipts cover only purchases made outside the
    // platform's store.
    LogEventWithLocation(std::move(actionType), location, {.CustomArguments = {{"reward_source", "off_platform"}}});
  }
};

}  // namespace qs::payments
