#include "client/features/shop/webstore/impl/app_charge_web_checkout_command.h"

#include "api/payments/records.h"
#include "base/parse_number.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/shop/webstore/impl/app_charge_model.h"
#include "client/features/shop/webstore/impl/app_charge_service.h"

namespace qs::shop {
namespace {

// 0, which the backend refuses, if there is no such record or its id is not a number.
template <class Record>
int NumberOf(const std::shared_ptr<Record>& record) {
  return record ? TryParseNumber<int>(record->Id).value_or(0) : 0;
}

}  // namespace

void AppChargeWebCheckoutCommand::Execute(const crm::CrmStoreProduct& product) {
  Spawn(Checkout(NumberOf(product.Catalog), NumberOf(product.Product), product.OfferId,
                 TokenSourceUtils::Renew(_checkout)));
}

void AppChargeWebCheckoutCommand::Dispose() { TokenSourceUtils::Destroy(_checkout); }

Task<> AppChargeWebCheckoutCommand::Checkout(int catalogId, int productId, std::string offerId,
                                             CancellationToken token) {
  try {
    OpenBrowser(co_await _model.CheckoutAppChargeUrl(catalogId, productId, std::move(offerId), std::move(token)));
  } catch (...) {
    _errors.Report(errors::AppChargeError::AppChargeCheckoutError().CloneWithException(std::current_exception()));
  }
}

void AppChargeWebCheckoutCommand::OpenBrowser(const std::string& url) {
  try {
    _service.OpenInBrowser(url);
  } catch (...) {
    _model.CancelRedirect();  // the player cannot return from a browser that did not open
    throw;
  }
}

}  // namespace qs::shop
