/*
 * Keeps the product and intent id of the current purchase and builds the ledger entry from them.
 */
#include "client/features/payments/service/impl/intent_id_provider.h"

#include <utility>

#include "base/exception.h"
#include "client/core/account/user_service.h"
#include "client/features/payments/store/store_product.h"
#include "engine/log/engine_log.h"

namespace qs::payments {

void IntentIdProvider::SetIntentProduct(std::shared_ptr<StoreProduct> product) {
  _product = std::move(product);
  // The account id is read when the product is set, so the entry names the account of that moment.
  // Clearing the product leaves it unchanged.
  if (_product) _gameAccountId = _user.GameAccountId();
}

void IntentIdProvider::SetIntentId(const std::optional<std::string>& id) {
  // Throws before the assignment, so the earlier id is kept.
  if (!id) {
    const std::string message = "'SetIntentId' was called but no valid id was provided";
    WriteToEngineLog(LogKind::Warning, message);
    throw InvalidOperationException(message);
  }
  _intentId = id;
}

LedgerEntry IntentIdProvider::Entry() const {
  // Needs a product: _product is dereferenced without a check.
  return {.ProductId = _product->ProductId(),
          .StoreProductId = _product->StoreProductId(),
          .IntentId = _intentId,
          .OfferId = _product->OfferId(),
          .CatalogId = _product->CatalogId(),
          .GameAccountId = _gameAccountId.empty() ? std::nullopt : std::optional(_gameAccountId),
          .IsUnreported = true};
}

}  // namespace qs::payments
