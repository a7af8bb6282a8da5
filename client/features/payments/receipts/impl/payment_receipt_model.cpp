/*
 * Keeps the payments whose receipt the player has yet to see. Each fetch replaces the list, drops
 * what was already marked as seen and then raises UnseenPaymentsReceived, while
 * UpdatePaymentAsSeen takes out single entries. The pending flag spans the fetch and outlasts most
 * failures, so others can hold back until the list is known. With the feature flag off, nothing is
 * fetched or shown.
 */
#include "client/features/payments/receipts/impl/payment_receipt_model.h"

#include <algorithm>
#include <utility>

#include "api/init/records.h"
#include "api/payments/records.h"
#include "api/shared/records.h"
#include "base/log/log.h"
#include "client/core/app/feature_flags_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_groups.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/network/data_router.h"
#include "client/core/utils/engine/virtual_engine.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/receipts/impl/mock_payment_receipt_service.h"
#include "client/features/slots/unified_player.h"
#include "engine/device/device.h"

namespace qs::payments {
namespace {

constexpr const char* kFlag = "off_platform_unified_payment_receipt";
constexpr const char* kBundleGroup = assets::AssetGroups::PaymentReceipt;
constexpr const char* kBundleName = "paymentreceipt";

}  // namespace

PaymentReceiptModel::PaymentReceiptModel() {
  Inject<utils::IVirtualEngine>().OnPause += {this, &PaymentReceiptModel::OnPause};
}

void PaymentReceiptModel::Initialize() {
  const auto fetch = [this](const auto&) { Spawn(GetUnseenPayments(false)); };
  _dataRouter.Subscribe<api::init::IInitData>({this, fetch});
  _dataRouter.Subscribe<api::payments::IUnseenPaymentsMessage>({this, fetch});
}

void PaymentReceiptModel::Reset() {
  // _hasFailed is left out on purpose: if it were cleared here, a failure after the restart would
  // count as the first and offer yet another restart.
  _unseenPayments.clear();
  _seen.clear();
  _isPaymentReceiptCallPending = false;
}

void PaymentReceiptModel::OnPause(bool isPaused) {
  if (!isPaused) Spawn(GetUnseenPayments(false));
}

bool PaymentReceiptModel::IsFeatureEnabled() const { return _flags.IsFeatureEnabled(kFlag); }

bool PaymentReceiptModel::ShouldShowPaymentReceipt() const {
  // Unseen payments stay in the list while a slot is being played, so they can be shown
  // afterwards.
  return IsFeatureEnabled() && !_unseenPayments.empty() && !_slotPlayer.IsPlaying();
}

Task<> PaymentReceiptModel::GetUnseenPayments(bool isInBackground) {
  // With the feature off this becomes false, so nobody waits for a fetch that does not run.
  _isPaymentReceiptCallPending = IsFeatureEnabled();
  if (!_isPaymentReceiptCallPending) co_return;
  try {
    auto answer = co_await _payments.GetUnseenPayments();
    // The editor also makes the real request and only swaps the answer, so a failing backend still
    // leads to the catch blocks.
    if (_device.Facts.IsEditor) answer = MockPaymentReceiptService::GetUnseenPayments();
    if (answer->User) _dataRouter.Publish<api::shared::IPlayer>(answer->User);
    _unseenPayments = answer->Payment;
  } catch (const OperationCancelledException&) {
    co_return;  // by a soft restart, which fetches again
  } catch (...) {
    const auto error =
        errors::AppChargeError::AppChargeUnseenPaymentsLoadFailed().CloneWithException(std::current_exception());
    // A background failure leaves _hasFailed alone, so the next failure in the foreground can
    // still offer a restart. The pending flag stays true.
    if (isInBackground) {
      _errors.ReportNewRelicHandledException(error, errors::ErrorSeverity::Silent);
    } else if (std::exchange(_hasFailed, true)) {
      // The restart has not helped, and another one would lock the player out. The rewards no longer wait for a
      // receipt.
      _isPaymentReceiptCallPending = false;
      _errors.ReportNewRelicHandledException(error, errors::ErrorSeverity::Silent);
    } else {
      // First failure in a row: exchange returned false, so the player is offered a restart. A
      // second one gets true and takes the branch above, unless a successful fetch has reset the
      // flag in between.
      _errors.Report(error, _restarts.RestartAction());
    }
    co_return;
  }
  _hasFailed = false;
  // If the answer lists A and B and A is in _seen, only B remains. This and the pending flag come
  // before the event, so that listeners find the final state.
  std::erase_if(_unseenPayments, [this](const auto& each) { return _seen.contains(each->TransactionId); });
  _isPaymentReceiptCallPending = false;
  UnseenPaymentsReceived();
}

Task<> PaymentReceiptModel::UpdatePaymentAsSeen(std::string transactionId) {
  if (!IsFeatureEnabled()) co_return;
  if (_device.Facts.IsEditor) {
    co_await MockPaymentReceiptService::UpdateUnseenPayment();
  } else {
    // If this throws, the id is not added to _seen and the payment stays in the list. The editor
    // branch leaves _seen alone, so its sample receipt returns with the next fetch.
    co_await _payments.UpdateUnseenPayments({transactionId});
    _seen.insert(transactionId);
  }
  // Searched only after the wait, because a fetch may have replaced the list meanwhile. An earlier
  // iterator could dangle, and the payment may already be gone.
  const auto found =
      std::ranges::find(_unseenPayments, transactionId, [](const auto& each) { return each->TransactionId; });
  if (found != _unseenPayments.end()) _unseenPayments.erase(found);
}

void PaymentReceiptModel::DownloadBundle() {
  if (IsFeatureEnabled()) Spawn(Download());
}

Task<> PaymentReceiptModel::Download() {
  try {
    co_await _bundles.DownloadAssetBundle(kBundleGroup, kBundleName);
  } catch (...) {
    // Failure ends here with a warning, since this only fetches ahead of need. LoadFeatureBundle
    // hands its errors to the caller instead.
    Log::Warn(this, "Failed to download asset bundle: Group - {0} Name - {1}", kBundleGroup, kBundleName);
  }
}

Task<> PaymentReceiptModel::LoadFeatureBundle(ProgressSink progress, CancellationToken token) {
  return _bundles.LoadBundle(kBundleGroup, kBundleName, std::move(progress), std::move(token));
}

}  // namespace qs::payments
