/*
 * Connects two kinds of store purchase to the payments service. Each processor gives its base
 * class the server's product and supplies Buy; the crm one adds the catalog and offer id, unwraps
 * store errors and can log a success.
 */
#include "client/features/store/impl/transaction_processors.h"

#include "api/payments/records.h"
#include "client/features/crm/crm_analytics_model.h"
#include "client/features/crm/crm_store_product.h"
#include "client/features/payments/kit/app_store_error.h"
#include "client/features/payments/payments_service.h"
#include "client/features/payments/store/store_product.h"

namespace qs::store {
namespace {

std::shared_ptr<api::payments::IProduct> ServerProductOf(const std::shared_ptr<payments::StoreProduct>& product) {
  // Shares ownership with the store product while pointing at its server record, so the store
  // product lives as long as this pointer does. The product must not be null.
  return {product, &product->Server()};
}

}  // namespace

// The base class is initialised before _storeProduct, so product is still intact when
// ServerProductOf reads it.
DefaultTransactionProcessor::DefaultTransactionProcessor(payments::IPaymentsService& paymentsService,
                                                         std::shared_ptr<payments::StoreProduct> product)
    : BaseTransactionProcessor(paymentsService, ServerProductOf(product)), _storeProduct(std::move(product)) {}

BaseTransactionProcessor::PurchaseTask DefaultTransactionProcessor::Buy() {
  return PaymentsService().PurchaseProductAsync(_storeProduct, {});
}

// The product must not be null: its Product is read for the base class before the pointer is moved
// into _crmProduct.
CrmTransactionProcessor::CrmTransactionProcessor(payments::IPaymentsService& paymentsService,
                                                 std::shared_ptr<const crm::CrmStoreProduct> product,
                                                 crm::CrmAnalyticsModel& analytics, bool logPurchaseSuccess)
    : BaseTransactionProcessor(paymentsService, product->Product),
      _crmProduct(std::move(product)),
      _analytics(analytics),
      _logPurchaseSuccess(logPurchaseSuccess) {}

BaseTransactionProcessor::PurchaseTask CrmTransactionProcessor::Buy() {
  try {
    // Awaited inside the try block, since otherwise a failure of the purchase would pass by the
    // catch below.
    co_return co_await PaymentsService().PurchaseProductAsync(Product(), _crmProduct->Catalog, nullptr,
                                                              _crmProduct->OfferId);
  } catch (const Exception& failure) {
    // A wrapped error of the store would hide that the player cancelled.
    if (As<payments::AppStoreError>(failure.Inner())) std::rethrow_exception(failure.Inner());
    throw;
  }
}

void CrmTransactionProcessor::OnPaymentSuccess(const payments::PaymentResult& result) {
  // Logs the id from the payment's result, before the base class handles the success.
  if (_logPurchaseSuccess) _analytics.LogSpecialOfferPurchased(result.ProductId);
  BaseTransactionProcessor::OnPaymentSuccess(result);
}

}  // namespace qs::store
