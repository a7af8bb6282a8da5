#pragma once

#include <set>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/payments/receipts/payment_receipt_model.h"

namespace qs {
class IDevice;
}
namespace qs::app {
class IFeatureFlagsModel;
class IRestartManager;
}  // namespace qs::app
namespace qs::assets {
class IAssetBundlesProviderModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::network {
class IDataRouterService;
}
namespace qs::slots {
class IUnifiedPlayer;
}

namespace qs::payments {

class IPaymentsService;

// Fetches the payments at every start, after every pause, and when the backend announces one.
class PaymentReceiptModel final : public Model, public IPaymentReceiptModel {
 public:
  PaymentReceiptModel();

  void Initialize() override;
  void Reset() override;

  bool ShouldShowPaymentReceipt() const override;
  bool IsPaymentReceiptCallPending() const override { return _isPaymentReceiptCallPending; }
  const Payments& UnseenPayments() const override { return _unseenPayments; }
  void FetchUnseenPayments() override { Spawn(GetUnseenPayments(true)); }
  Task<> UpdatePaymentAsSeen(std::string transactionId) override;
  void DownloadBundle() override;
  Task<> LoadFeatureBundle(ProgressSink progress, CancellationToken token) override;

 private:
  bool IsFeatureEnabled() const;
  void OnPause(bool isPaused);
  Task<> GetUnseenPayments(bool isInBackground);
  Task<> Download();

  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  assets::IAssetBundlesProviderModel& _bundles = Inject<assets::IAssetBundlesProviderModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  IDevice& _device = Inject<IDevice>();
  IPaymentsService& _payments = Inject<IPaymentsService>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  slots::IUnifiedPlayer& _slotPlayer = Inject<slots::IUnifiedPlayer>();

  Payments _unseenPayments;
  std::set<std::string> _seen;  // an answer that was already on its way may still list them
  bool _isPaymentReceiptCallPending = false;
  bool _hasFailed = false;  // the last fetch; kept at a restart, which is what the player was offered
};

}  // namespace qs::payments
