/*
 * Runs the shop, CRM, piggy bank and resumption processors against a scripted payments service and
 * checks which listener fires, with what and in which order. The fixture hooks the success,
 * failure and cancel events of a processor and writes them into one log. A test starts a payment,
 * completes the pending purchase or resumption by hand, and finds the outcome in the log straight
 * away. Before a further payment the pending answer has to be replaced with a fresh one, because
 * the old one is already settled.
 */
#include "client/features/store/impl/transaction_processors.h"

#include <gmock/gmock.h>

#include "client/core/errors/error.h"
#include "client/features/crm/crm_store_product.h"
#include "client/features/crm/testing/crm_analytics.h"
#include "client/features/payments/kit/app_store_error.h"
#include "client/features/payments/payment_exception.h"
#include "client/features/store/testing/scripted_payments.h"

namespace qs::store {
namespace {

using payments::AppStoreError;
using payments::ErrorType;
using testing::ElementsAre;
using testing::IsEmpty;

// The stored exception has exactly the type T, so pass the concrete class. Through a reference to
// a base class it would be sliced, and the processors could no longer tell the kinds of failure
// apart.
template <class T>
std::exception_ptr Failure(T failure) {
  return std::make_exception_ptr(std::move(failure));
}

class TransactionProcessors : public testing::Test {
 protected:
  std::shared_ptr<IStoreTransactionProcessor> ForShop() {
    return Listen(Make<DefaultTransactionProcessor>(*_payments, Make<payments::StoreProduct>(_product, "c1")));
  }
  // With the flag set, an analytics event is recorded before success is reported. Without it none
  // is recorded.
  std::shared_ptr<IStoreTransactionProcessor> ForCrm(bool logPurchaseSuccess = false) {
    auto product = std::make_shared<crm::CrmStoreProduct>(
        crm::CrmStoreProduct{.Product = _product, .Catalog = _catalog, .OfferId = "7"});
    return Listen(Make<CrmTransactionProcessor>(*_payments, product, _container->Get<crm::CrmAnalyticsModel>(),
                                                logPurchaseSuccess));
  }
  // The callback writes into the same log as the listeners, which makes its place after the
  // success event visible.
  std::shared_ptr<IStoreTransactionProcessor> ForPiggyBank() {
    return Listen(Make<CatalogTransactionProcessor>(*_payments, _product, _catalog,
                                                    [this] { _outcomes.push_back("piggy bank emptied"); }));
  }
  // The listeners capture the fixture by raw pointer, so a processor must not report after the
  // fixture is gone. The number of analytics events is read at the moment of the callback, which
  // shows whether an event came earlier.
  std::shared_ptr<IStoreTransactionProcessor> Listen(std::shared_ptr<IStoreTransactionProcessor> processor) {
    processor->OnSuccess += [this](std::shared_ptr<const TransactionResult> result) {
      _outcomes.push_back("bought " + result->ProductType + Format(" after {0} events", _analytics->Events.size()));
      _result = result;
    };
    // Keeps the details of the latest failure only. Cancellations leave them as they are.
    processor->OnFail += [this](const errors::Error& error) {
      _outcomes.push_back(error.Description);
      _metadata = error.Metadata();
      _cause = error.Exception();
    };
    processor->OnCancel += [this] { _outcomes.push_back("cancelled"); };
    return processor;
  }

  // Empties the log as it reads it, so each check sees just what happened since the previous one.
  std::vector<std::string> TakeOutcomes() { return std::exchange(_outcomes, {}); }
  // The fresh purchase has to be in place before the payment starts, since that is the one the
  // processor waits for. Joining the outcomes exposes a double report: it would read "cancelled
  // and cancelled" and match no case.
  std::string FailOf(const std::shared_ptr<IStoreTransactionProcessor>& processor, std::exception_ptr failure) {
    _payments->Purchase = {};
    processor->ProcessPayment();
    _payments->Purchase.TrySetException(std::move(failure));
    return Join(TakeOutcomes(), " and ");
  }

  const std::shared_ptr<Container> _container = Make<Container>();
  const std::shared_ptr<ScriptedPayments> _payments = Make<ScriptedPayments>();
  // Needs the container, so it must stay declared after it: members are initialised in order of
  // declaration.
  const std::shared_ptr<analytics::RecordingAnalytics> _analytics = crm::BindCrmAnalytics(*_container);
  const std::shared_ptr<api::payments::IProduct> _product =
      api::Read<api::payments::Product>(R"({"product_id": "p1", "product_type": "bundle"})");
  const std::shared_ptr<api::payments::ICatalog> _catalog =
      api::Read<api::payments::Catalog>(R"({"catalog_id": "c1"})");

  std::vector<std::string> _outcomes;
  std::shared_ptr<const TransactionResult> _result;
  std::vector<std::string> _metadata;
  std::exception_ptr _cause;
};

TEST_F(TransactionProcessors, TellACancellationFromAFailure) {
  // The message matters as well as the type. ActionFailed with "busy" counts as a cancellation,
  // but with this text it means that the shop is unavailable. The older billing text does the same
  // for PurchaseClientNotReady.
  constexpr const char* kNoBilling = "Billing service unavailable on device.";
  constexpr const char* kOldBilling = "Google Play In-app Billing API version is less than 3";
  const auto storeError = [](ErrorType type, const char* message = "busy") {
    return Failure(AppStoreError(message, type));
  };
  // Only the CRM processor recognises a user's cancellation inside such a wrapper; the others
  // report a failed payment. An earlier pending payment inside it is recognised by all three.
  const auto wrapped = [](std::exception_ptr inner) {
    return Failure(payments::PaymentException(payments::PaymentError::ProcessPurchase, "outer", inner));
  };
  const struct {
    std::exception_ptr Failure;
    std::string Outcome;
    std::string OutcomeForCrm;  // if it differs
  } cases[] = {
      {storeError(ErrorType::UserCancelled), "cancelled", ""},
      {storeError(ErrorType::ActionFailed), "cancelled", ""},
      {storeError(ErrorType::ActionFailed, kNoBilling), "ERROR_PAYMENT_SHOP_NOT_AVAILABLE_ANDROID", ""},
      {storeError(ErrorType::PurchaseClientNotReady, kOldBilling), "ERROR_PAYMENT_SHOP_NOT_AVAILABLE_ANDROID", ""},
      {storeError(ErrorType::PurchaseClientNotReady), "ERROR_PAYMENT_PURCHASE_CLIENT_NOT_READY", ""},
      {storeError(ErrorType::PaymentNotAllowed), "ERROR_PAYMENT_DISABLED", ""},
      {storeError(ErrorType::ItemAlreadyOwned), "ERROR_GENERIC", ""},
      {storeError(ErrorType::Unknown), "ERROR_PAYMENT_FAILED", ""},
      {Failure(payments::AppStoreReceiptVerificationException("refused", 4)), "ERROR_PAYMENT_NOT_CONSUMED", ""},
      {Failure(payments::PaymentPendingException("later")), "cancelled", ""},
      {wrapped(storeError(ErrorType::UserCancelled)), "ERROR_PAYMENT_FAILED", "cancelled"},
      {wrapped(Failure(Exception("offline"))), "ERROR_PAYMENT_FAILED", ""},
      {wrapped(Failure(payments::EarlierPaymentPendingException("kiosk"))), "ERROR_PAYMENT_NOT_CONSUMED", ""},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(FullTextOf(each.Failure));
    EXPECT_EQ(FailOf(ForShop(), each.Failure), each.Outcome);
    EXPECT_EQ(FailOf(ForPiggyBank(), each.Failure), each.Outcome);
    EXPECT_EQ(FailOf(ForCrm(), each.Failure), each.OutcomeForCrm.empty() ? each.Outcome : each.OutcomeForCrm);
  }
  // These come from the last run of the loop, the CRM processor with the wrapped pending payment.
  // The cause is the outer exception as it was thrown, not the inner one.
  EXPECT_THAT(_metadata, ElementsAre("p1"));
  EXPECT_EQ(MessageOf(_cause), "outer");

  // A required resumption takes precedence over the store's own error: the first case, a plain
  // user cancellation, now becomes a failure. A cancelled operation still ends as a cancellation.
  _payments->SetResumptionRequired(true);
  EXPECT_EQ(FailOf(ForShop(), cases[0].Failure), "ERROR_PAYMENT_RESUMPTION_INCOMPLETE");
  EXPECT_EQ(FailOf(ForShop(), Failure(OperationCancelledException())), "cancelled") << "by a soft restart";
}

TEST_F(TransactionProcessors, ReportAPurchaseAfterItsEventAndBeforeTheCallback) {
  const auto buy = [this](const std::shared_ptr<IStoreTransactionProcessor>& processor) {
    processor->ProcessPayment();
    // Nothing may be reported while the payment is still pending.
    EXPECT_THAT(TakeOutcomes(), IsEmpty());
    _payments->Purchase.TrySetResult(
        std::make_shared<const payments::PaymentResult>(payments::PaymentResult{.ProductId = "p1", .OfferId = "7"}));
    // Prepares the next purchase. The first one uses the answer that the scripted service starts
    // with.
    _payments->Purchase = {};
    return TakeOutcomes();
  };
  EXPECT_THAT(buy(ForShop()), ElementsAre("bought bundle after 0 events"));
  EXPECT_THAT(buy(ForPiggyBank()), ElementsAre("bought bundle after 0 events", "piggy bank emptied"));
  EXPECT_THAT(buy(ForCrm()), ElementsAre("bought bundle after 0 events"));
  EXPECT_THAT(buy(ForCrm(true)), ElementsAre("bought bundle after 1 events"));
  // The shop buys by product alone. The piggy bank goes through the catalog with an empty offer
  // id, hence the trailing space, and CRM passes its offer id.
  EXPECT_THAT(_payments->TakeCalls(),
              ElementsAre("buy p1", "buy p1 of c1 for offer ", "buy p1 of c1 for offer 7", "buy p1 of c1 for offer 7"));
  EXPECT_EQ(_result->ProductId, "p1");
  EXPECT_EQ(_result->OfferId, "7");
  EXPECT_EQ(_result->UpsaleOffer, nullptr);
  // Without an upsale the optional is unset, which is different from an empty list.
  EXPECT_FALSE(_result->UpsaleAwards);
}

TEST_F(TransactionProcessors, OfferOnlyAnUpsaleThatFillsTheReels) {
  payments::PaymentResult result;
  // Each number is the count of possible enhancements of one award. An offer needs three awards
  // with at least three enhancements each: the first fails on its 2, the second has four awards,
  // and both the third and fourth fit.
  for (const std::vector<int>& enhancements : {std::vector{3, 2, 3}, {3, 3, 3, 3}, {3, 4, 3}, {3, 3, 3}}) {
    auto offer = std::make_shared<api::payments::UpsaleOffer>();
    for (const int count : enhancements) {
      auto award = std::make_shared<api::payments::UpsaleAward>();
      // The entries stay at their default value, since only their number counts here.
      award->PossibleEnhancements.resize(static_cast<std::size_t>(count));
      offer->UpsaleAwards.push_back(award);
    }
    result.UpsaleOffers.push_back(Make<payments::UpsaleOffer>(offer));
  }
  const auto processor = ForShop();
  processor->ProcessPayment();
  _payments->Purchase.TrySetResult(std::make_shared<const payments::PaymentResult>(result));
  // The first fitting offer wins, index 2, and it is handed on as the same object.
  EXPECT_EQ(_result->UpsaleOffer, result.UpsaleOffers[2]);
}

TEST_F(TransactionProcessors, LiveUntilTheOutcomeAndNoLonger) {
  auto processor = ForShop();
  const std::weak_ptr<IStoreTransactionProcessor> watched = processor;
  // The listener holds the processor that holds the listener, so the processor can be freed only
  // if it drops its listeners. It must do so even when a listener throws.
  processor->OnSuccess +=
      [processor](const std::shared_ptr<const TransactionResult>&) { throw Exception("a listener"); };
  processor->ProcessPayment();
  // A second start while the first is pending must not buy again, so a single call is recorded.
  processor->ProcessPayment();
  processor = nullptr;
  EXPECT_THAT(_payments->TakeCalls(), ElementsAre("buy p1"));
  EXPECT_FALSE(watched.expired());

  _payments->Purchase.TrySetResult(std::make_shared<const payments::PaymentResult>());
  EXPECT_THAT(TakeOutcomes(), ElementsAre("bought bundle after 0 events"));
  // The fixture's listener was added first and has logged the success before the other one threw.
  // The cycle is broken all the same.
  EXPECT_TRUE(watched.expired());

  const std::weak_ptr<IStoreTransactionProcessor> abandoned = [this] {
    auto next = ForShop();
    // Builds the same kind of cycle on the cancel event, which never fires here.
    next->OnCancel += [next] {};
    _payments->Purchase = {};
    next->ProcessPayment();
    return next;
  }();
  EXPECT_FALSE(abandoned.expired());
  // Replacing the pending purchase destroys it without an outcome. That too must make the
  // processor let go of its listeners.
  _payments->Purchase = {};
  EXPECT_TRUE(abandoned.expired()) << "the payments service can no longer answer";
}

TEST_F(TransactionProcessors, ReportOneOfTheResumedPurchases) {
  const std::string done = R"("transaction_id": "t1", "transaction_was": true)";
  const std::string news = R"("transaction_id": "t2")";
  const std::string unknown = R"({"type": "payment", "transaction_id": " ", "product_type": "unknown"})";
  // A new receipt is preferred over a completed one, and among completed ones the first counts. An
  // empty transaction id is accepted, but an unknown product ahead of a good receipt spoils the
  // whole batch. A sale is reported as "upsale_wheel" with its awards and is not marked as
  // resumed.
  const struct {
    std::string Receipts;
    std::string Outcome;
  } cases[] = {
      {"", "No Payment Receipt Found"},
      {unknown + R"(, {"type": "payment", "product_type": "coins", )" + news + "}", "No Valid Payment Receipt Found"},
      {R"({"type": "other", "product_type": "coins", )" + news + "}", "No Valid Payment Receipt Found"},
      {R"({"type": "payment", "transaction_id": "", "product_type": "coins"})", "coins resumed"},
      {R"({"type": "payment", "product_type": "coins", )" + done +
           R"(}, {"type": "payment", "product_type": "gems", )" + news + "}",
       "gems resumed"},
      {R"({"type": "payment", "product_type": "coins", )" + done + R"(}, {"type": "sale", )" + done + "}",
       "coins resumed again"},
      {R"({"type": "sale", "awards_info": [{}], )" + news + "}", "upsale_wheel with 1 awards"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Receipts);
    _payments->Resume = {};
    // Nobody here keeps the processor, so it must stay alive by itself until the answer arrives.
    Listen(Make<ResumptionProcessor>(*_payments))->ProcessPayment();
    payments::ResumeResult result;
    result.DeliveredReceipts =
        *api::Read<std::vector<std::shared_ptr<api::payments::ITransaction>>>("[" + each.Receipts + "]");
    _payments->Resume.TrySetResult(std::make_shared<const payments::ResumeResult>(std::move(result)));

    const auto outcomes = TakeOutcomes();
    // Exactly one outcome is due however many receipts came in. The assertion also guards the
    // access to the first element below.
    ASSERT_EQ(outcomes.size(), 1u);
    // All receipt problems share this one text, so the cause tells them apart.
    if (outcomes[0] == "ERROR_PAYMENT_RESUMPTION_INCOMPLETE") {
      EXPECT_EQ(MessageOf(_cause), each.Outcome);
    } else {
      std::string text = _result->ProductType + (_result->IsResumedPurchase ? " resumed" : "") +
                         (_result->AlreadyCompleted ? " again" : "");
      if (_result->UpsaleAwards) text += Format(" with {0} awards", _result->UpsaleAwards->size());
      EXPECT_EQ(text, each.Outcome);
    }
  }

  // An error of the service itself is reported as a failed payment, not as an incomplete
  // resumption.
  _payments->Resume = {};
  Listen(Make<ResumptionProcessor>(*_payments))->ProcessPayment();
  _payments->Resume.TrySetException(Failure(Exception("offline")));
  EXPECT_THAT(TakeOutcomes(), ElementsAre("ERROR_PAYMENT_FAILED"));
}

}  // namespace
}  // namespace qs::store
