/*
 * Sends the receipts of new and of resumed purchases to the payments backend, and turns its
 * answers into transactions for the app store. Both paths claim the transaction in the ledger,
 * compare the account there with the one signed in, and check for a signature before a request
 * goes out. The player's data is published only if the account is still the same after the answer.
 * Failures of the request are logged as an event in both paths, but a new purchase rethrows the
 * original failure, and a resumed one throws the translated failure. The ledger has to be claimed
 * before the request, because it supplies the payer and, for a resumed purchase, the intent.
 */
#include "client/features/payments/service/impl/receipt_verifier.h"

#include <algorithm>

#include "api/payments/client.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/time_format.h"
#include "client/core/account/user_service.h"
#include "client/core/device/application_context.h"
#include "client/core/network/api_exception.h"
#include "client/core/network/data_router.h"
#include "client/core/network/meridial_error.h"
#include "client/features/payments/ledger/ledger.h"
#include "client/features/payments/payment_exception.h"
#include "client/features/payments/service/impl/payment_service_events.h"
#include "client/features/payments/service/impl/verified_transactions.h"
#include "client/features/payments/service/intent_id_provider.h"
#include "client/features/payments/store/store_product.h"
#include "engine/waits.h"

namespace qs::payments {
namespace {

using api::payments::PaymentsProvider;

// A provider outside the three named cases is sent to the backend as Unknown, and not refused
// here.
PaymentsProvider ProviderOf(const AppStoreTransaction& transaction) {
  switch (transaction.ReceiptProvider) {
    case AppStoreReceiptProvider::AppStore:
      return PaymentsProvider::AppStore;
    case AppStoreReceiptProvider::GooglePlay:
      return PaymentsProvider::GooglePlay;
    case AppStoreReceiptProvider::Amazon:
      return PaymentsProvider::Amazon;
    default:
      return PaymentsProvider::Unknown;
  }
}

// With any other error, the backend may accept the receipt the next time.
bool IsRefusedForGood(int errorCode) {
  using network::MeridialError;
  // A code from this list makes LogEventVerifyTransactionFailed build an
  // AppStoreReceiptVerificationException. Any other code gives an
  // AppStorePaymentVerificationException, which also carries the transaction id.
  constexpr int kFinalErrors[] = {
      MeridialError::TransactionParamsAreInvalid, MeridialError::TransactionVerificationFailed,
      MeridialError::GivenPaymentProviderIsNotSupported, MeridialError::CouldNotFindProductWithGivenProductId,
      MeridialError::DuplicateTransaction};
  return std::ranges::count(kFinalErrors, errorCode) > 0;
}

// Turns an empty string into an absent value, so that an optional field is either absent or has
// content: "" becomes nullopt, and "abc" stays "abc".
std::optional<std::string> Present(const std::string& text) {
  return text.empty() ? std::nullopt : std::optional(text);
}

// Fills what both requests have in common.
template <class PaymentRequest>
PaymentRequest RequestFor(const AppStoreProduct* product, const AppStoreTransaction& transaction) {
  PaymentRequest request;
  request.ProviderId = static_cast<int>(ProviderOf(transaction));
  // The product may be null. The request then goes out with an empty currency, and
  // VerifyTransaction sets the amount to 0.
  request.Currency = product ? product->LocalizedCurrencyCode : "";
  request.TransactionId = transaction.TransactionId;
  request.PurchasedAt = FormatDateTime(DateTime::UtcNow(), "s");
  request.ReceiptSignature = Present(transaction.ReceiptSignature);
  request.ReceiptData = Present(transaction.Receipt);
  return request;
}

PaymentException OtherAccountPaid(const std::string& transactionId) {
  return {PaymentError::VerifyTransaction, "Another game account has paid for " + transactionId};
}

// A payment that the backend says nothing of may not have been credited, so it has to stay unfinished.
PaymentException NothingSaidOf(const std::string& transactionId) {
  return {PaymentError::VerifyTransaction, "The answer says nothing of the payment " + transactionId};
}

// Collects the transactions from the four places where the answer can hold them, in a fixed order:
// payments, payment, upsale payments, upsale payment. With t1 among the payments and t2 as the
// upsale payment, the result is t1, t2. One request can thus deliver several purchases, or none.
BaseTransactions DeliveredBy(api::payments::IPaymentsConsumedData& answer) {
  BaseTransactions delivered;
  const auto add = [&](const std::shared_ptr<api::payments::ITransaction>& transaction) {
    // ResumedTransaction reads the ids through the pointer in its constructor, so a null entry has
    // to be skipped here.
    if (transaction) delivered.push_back(std::make_shared<ResumedTransaction>(transaction));
  };
  for (const auto& each : answer.Payments) add(each);
  add(answer.Payment);
  for (const auto& each : answer.UpsalePayments) add(each);
  add(answer.UpsalePayment);
  return delivered;
}

}  // namespace

Task<std::shared_ptr<const AppStoreBaseTransaction>> ReceiptVerifier::VerifyTransaction(
    std::shared_ptr<const AppStoreProduct> product, std::shared_ptr<const AppStoreTransaction> transaction) {
  // The reference stays valid across each co_await, because the coroutine holds the transaction by
  // a shared pointer of its own.
  const std::string& transactionId = transaction->TransactionId;
  Log::Debug(this, "VerifyTransaction started:" + transactionId);
  // Taken before the first co_await and held until the end, so the request and the log name the
  // same product even if another purchase is set in the provider meanwhile.
  const auto purchased = _intentIdProvider.IntentProduct();
  if (!purchased) {
    const std::string message = "Attempt to verify a purchase without a product, transaction id " + transactionId +
                                ", product id " + transaction->ProductId;
    Log::Warn(this, message);
    throw PaymentException(PaymentError::VerifyTransaction, message);
  }
  _events.LogEventVerifyTransactionStarted(transactionId);
  // Stays outside the try block, because ValidateTransaction logs its own failure event. Inside,
  // one missing signature would be reported twice.
  co_await ValidateTransaction(transaction);

  auto request = RequestFor<api::payments::CreatePaymentRequest>(product.get(), *transaction);
  request.Amount = product ? static_cast<float>(product->LocalizedPrice.ToDouble()) : 0;
  request.ProductId = purchased->ProductId();
  request.CatalogId = purchased->CatalogId();
  request.OfferId = purchased->OfferId();
  request.IntentId = _intentIdProvider.GetIntentId();
  // Besides comparing the accounts, this call claims the transaction in the ledger, so it has to
  // come before CreatePayment.
  if (IsOfAnotherAccount(*transaction)) throw OtherAccountPaid(transactionId);

  // Kept for the comparison after the answer, since the player can change accounts while the
  // request is under way.
  const std::string account = _user.GameAccountId();
  try {
    const auto created = co_await _paymentsApi.CreatePayment(std::move(request));
    // One of the four is enough for the answer to count. {"payment": {}} passes, as does an answer
    // with nothing but upsale offers, while {} and a null answer throw. The throw is inside the
    // try block, so it is logged like a failed request.
    if (!created || (!created->Payment && !created->UpsalePayment && created->UpsaleOffers.empty() && !created->User)) {
      throw NothingSaidOf(transactionId);
    }
    Log::Debug(this, "VerifyTransaction success:" + purchased->ProductId());
    _events.LogEventVerifyTransactionSuccess(transactionId);
    if (account == _user.GameAccountId()) {
      if (created->User) _dataRouterService.Publish<api::shared::IPlayer>(created->User);
      _dataRouterService.Publish<network::RecordList<api::payments::IUpsaleWheelMultiplier>>(
          created->UpsaleWheelMultipliers);
    }
    co_return std::make_shared<PaymentTransactionData>(*transaction, created);
  } catch (...) {
    Log::Debug(this, "VerifyTransaction failed:{0}", std::current_exception());
    LogEventVerifyTransactionFailed(transactionId, std::current_exception());
    // Passes on the original failure. The translated one that LogEventVerifyTransactionFailed
    // returns serves only the event here.
    throw;
  }
}

Task<BaseTransactions> ReceiptVerifier::VerifyResumedTransaction(
    std::shared_ptr<const AppStoreProduct> product, std::shared_ptr<const AppStoreTransaction> transaction) {
  const std::string& transactionId = transaction->TransactionId;
  if (IsOfAnotherAccount(*transaction)) throw OtherAccountPaid(transactionId);
  // Returns what the ledger knows of this purchase. The product, catalog, offer and intent come
  // from this entry and not from the intent provider, which may already hold a later purchase.
  const LedgerEntry entry = _ledger.Claim(ReportOf(*transaction));
  Log::Debug(this, "VerifyResumedTransaction started: transactionId" + transactionId +
                       ", productId:" + transaction->ProductId);
  _events.LogEventVerifyTransactionStarted(transactionId);
  co_await ValidateTransaction(transaction);

  const std::string account = _user.GameAccountId();
  try {
    auto request = RequestFor<api::payments::ConsumePaymentRequest>(product.get(), *transaction);
    // The ledger holds the catalog's product id, such as "coins". Without one, the store's own id,
    // such as "store.coins", has to do.
    request.ProductId = entry.ProductId.value_or(transaction->ProductId);
    request.CatalogId = entry.CatalogId;
    request.OfferId = entry.OfferId;
    request.IntentId = entry.IntentId;
    const auto consumed = co_await _paymentsApi.ProcessUnconsumedPayment(std::move(request));
    // Only a null answer is refused here. An answer without transactions gives an empty list, so
    // the caller has to look for its transaction in the result.
    if (!consumed) throw NothingSaidOf(transactionId);
    if (consumed->User && account == _user.GameAccountId()) {
      _dataRouterService.Publish<api::shared::IPlayer>(consumed->User);
    }
    Log::Debug(this, "VerifyResumedTransaction success:" + transactionId);
    _events.LogEventVerifyTransactionSuccess(transactionId);
    co_return DeliveredBy(*consumed);
  } catch (...) {
    Log::Debug(this, "VerifyResumedTransaction failed:" + transactionId);
    // Throws the translated failure, so the type tells the caller whether the backend refused the
    // receipt for good.
    std::rethrow_exception(LogEventVerifyTransactionFailed(transactionId, std::current_exception()));
  }
}

// Decides whether a transaction belongs to the purchase in progress, and claims it in the ledger
// either way. It is awaited if the caller expects one and the ledger has no entry under its id. An
// empty id cannot be looked up, so it counts as new.
bool ReceiptVerifier::Claim(const AppStoreTransaction& transaction, bool isExpected) {
  const std::string& id = transaction.TransactionId;
  // The ledger has to be read before the claim below, which reports this very id to it.
  const bool isAwaited = isExpected && (id.empty() || !_ledger.Read(id));
  LedgerEntry report = ReportOf(transaction);
  // Only an awaited transaction gets the current intent. An earlier purchase that turns up now
  // would otherwise be tied to the wrong one.
  if (isAwaited) report.IntentId = _intentIdProvider.GetIntentId();
  _ledger.Claim(report);
  return isAwaited;
}

// Asks by means of a claim, so the call also reports the transaction to the ledger. If the entry
// names no payer, the result is false. With "ada" in the entry and "ben" signed in, it is true.
bool ReceiptVerifier::IsOfAnotherAccount(const AppStoreTransaction& transaction) {
  const auto payer = _ledger.Claim(ReportOf(transaction)).GameAccountId;
  return payer && payer != _user.GameAccountId();
}

void ReceiptVerifier::NoteListed(const std::vector<std::string>& productIds) { _ledger.NoteListed(productIds); }

// Google Play gives a pending payment no id.
LedgerEntry ReceiptVerifier::ReportOf(const AppStoreTransaction& transaction) const {
  // An empty id is reported as absent for a pending payment only. In any other status the id is
  // passed on as it is, even if it is empty.
  const bool isPending = transaction.TransactionStatus == AppStoreTransactionStatus::Pending;
  return {.StoreProductId = transaction.ProductId,
          .TransactionId = isPending ? Present(transaction.TransactionId) : transaction.TransactionId,
          .GameAccountId = Present(_user.GameAccountId())};
}

// Google Play signs every receipt.
Task<> ReceiptVerifier::ValidateTransaction(std::shared_ptr<const AppStoreTransaction> transaction) {
  // Ends at once if there is a signature or the platform is not Android. Otherwise the task fails
  // after the short wait.
  if (!transaction->ReceiptSignature.empty() || _application.Platform() != device::Platform::Android) co_return;
  co_await RealDelay(TimeSpan::FromMilliseconds(10));
  Log::Debug(this, "VerifyTransaction failed:" + transaction->TransactionId);
  const PaymentException failure(PaymentError::UnknownError, "Missing Signature");
  _events.LogEventVerifyTransactionFailed(transaction->TransactionId, std::make_exception_ptr(failure));
  throw failure;
}

std::exception_ptr ReceiptVerifier::LogEventVerifyTransactionFailed(const std::string& transactionId,
                                                                    const std::exception_ptr& failure) const {
  Log::Debug(this, "OnVerificationFailed > transaction.:" + transactionId);
  const auto* refusal = As<network::ApiException>(failure);
  // A failure that is no ApiException counts as code 0. Both exceptions below keep the original
  // failure as their cause, along with its message.
  const int code = refusal ? refusal->ErrorCode : 0;
  const std::string message = MessageOf(failure);
  const auto reported =
      IsRefusedForGood(code)
          ? std::make_exception_ptr(AppStoreReceiptVerificationException(message, code, failure))
          : std::make_exception_ptr(AppStorePaymentVerificationException(message, code, transactionId, failure));
  _events.LogEventVerifyTransactionFailed(transactionId, reported);
  return reported;
}

}  // namespace qs::payments
