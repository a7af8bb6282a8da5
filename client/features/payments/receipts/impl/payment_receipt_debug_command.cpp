/*
 * Adds a debug command that sends a sample announcement of unseen payments through the data
 * router. PaymentReceiptModel subscribes to that message and answers it with a fetch.
 */
#include <utility>

#include "api/payments/records.h"
#include "client/core/debug/debug_command.h"
#include "client/core/debug/fake_push_notification_publisher.h"
#include "client/features/payments/receipts/impl/mock_payment_receipt_service.h"

namespace qs::payments {
namespace {

class PaymentReceiptDebugCommand final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    commands.Add("PublishUnseenPaymentsMessage", this, &PaymentReceiptDebugCommand::PublishUnseenPaymentsMessage,
                 {.Group = debug::groups::kPayments});
  }

 private:
  // Works once in each run of the program, because the console keeps its commands.
  void PublishUnseenPaymentsMessage() {
    using namespace api::payments;
    // The first call gets false and goes on, later ones get true and stop. The flag is set before
    // sending, so a failed attempt counts too.
    if (std::exchange(_isPublished, true)) return;
    // This sample is the announcement, a different file from SourceFileName, which holds the list
    // of payments.
    debug::FakePushNotificationPublisher::SendFakeDataFromJsonFile<UnseenPaymentsMessage, IUnseenPaymentsMessage>(
        _dataRouter, MockPaymentReceiptService::PathOf("unseen_payments.json"));
  }

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  bool _isPublished = false;
};

const debug::DebugCommandClass<PaymentReceiptDebugCommand> kCommands;

}  // namespace
}  // namespace qs::payments
