#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "base/cancellation.h"
#include "base/event.h"
#include "base/ordered_map.h"
#include "base/task.h"
#include "base/time.h"
#include "client/features/payments/payment_result.h"

namespace qs::payments {

class IStoreReader;
class StoreProduct;

// Purchases for real money. One purchase at a time.
class IPaymentsService {
 public:
  using Texts = std::vector<std::string>;

  virtual ~IPaymentsService() = default;

  Event<const PaymentResult&> OnPurchasedProduct;
  Event<const std::string&> PurchaseRecovered;  // a product id
  Event<> PurchaseDeferred;                     // one was bought, but has to be resumed

  // These belong to the platform's store. The first two have a product id.
  virtual Event<const std::string&>& PaymentPending() = 0;
  virtual Event<const std::string&>& OnPaymentFailed() = 0;
  virtual Event<bool>& ResumptionRequiredChanged() = 0;

  virtual IStoreReader& StoreReader() = 0;
  // Whether the present game account has a purchase to resume.
  virtual bool IsResumptionRequired() const = 0;
  virtual bool IsInitializing() const = 0;
  virtual void SetInactivePurchaseLifespan(std::optional<TimeSpan> lifespan) = 0;

  // Callers share one run until it fails or the client restarts.
  virtual Task<> InitializeAsync(Texts catalogTypes, Texts tags, CancellationToken token = {}) = 0;
  virtual Task<std::shared_ptr<api::payments::ICatalogData>> ReloadCatalogsAsync(Texts catalogTypes, Texts tags,
                                                                                 CancellationToken token = {}) = 0;
  virtual Task<> LoadCatalogAsync(std::shared_ptr<api::payments::ICatalogData> catalogData,
                                  std::optional<std::string> specialProductId, Texts catalogTypes,
                                  CancellationToken token = {}) = 0;

  // Cancelling has no effect once the platform's store was asked for the payment.
  virtual Task<std::shared_ptr<const PaymentResult>> PurchaseProductAsync(
      std::shared_ptr<StoreProduct> product, OrderedMap<std::string, std::string> additionalData,
      CancellationToken token = {}) = 0;
  // Buys a product of a catalog that the caller supplies.
  virtual Task<std::shared_ptr<const PaymentResult>> PurchaseProductAsync(
      std::shared_ptr<api::payments::IProduct> item, std::shared_ptr<api::payments::ICatalog> catalog,
      std::shared_ptr<api::payments::ICatalog> upsaleCatalog, std::string offerId, CancellationToken token = {}) = 0;

  virtual Task<std::shared_ptr<const ResumeResult>> ResumeAsync(CancellationToken token = {}) = 0;
  virtual Task<> ResyncAsync() = 0;

  // Payments that the player has not been shown.
  virtual Task<std::shared_ptr<api::payments::IUnseenPaymentsResponse>> GetUnseenPayments(
      CancellationToken token = {}) = 0;
  virtual Task<> UpdateUnseenPayments(Texts transactionIds, CancellationToken token = {}) = 0;
};

}  // namespace qs::payments
