/*
 * Joins a backend product with the price that the platform's store reports for it. The constructor
 * fixes the record, the catalog id and the upsale product, while the price starts out absent and
 * comes from Update or, for a replaced product, from KeepPriceOf.
 */
#include "client/features/payments/store/store_product.h"

#include "api/payments/records.h"

namespace qs::payments {
namespace {

std::optional<std::string> PresentId(const std::string& id) { return id.empty() ? std::nullopt : std::optional(id); }

}  // namespace

StoreProduct::StoreProduct(std::shared_ptr<api::payments::IProduct> product, const std::string& catalogId,
                           std::shared_ptr<StoreProduct> upsaleProduct)
    : _product(std::move(product)), _catalogId(PresentId(catalogId)), _upsaleProduct(std::move(upsaleProduct)) {}

StoreProduct::~StoreProduct() = default;

const std::string& StoreProduct::ProductId() const { return _product->ProductId; }

// Without a store id of its own, a product is sold under its product id.
const std::string& StoreProduct::StoreProductId() const {
  return IsPricePoint() ? _product->StoreProductId : _product->ProductId;
}

bool StoreProduct::IsPricePoint() const { return !_product->StoreProductId.empty(); }

void StoreProduct::Update(const std::string& priceText, const std::string& currencyCode, const Decimal& price) {
  _isAvailable = true;
  _localizedPriceString = priceText;
  _priceLocalized = std::make_shared<api::payments::IPrice>(api::payments::Price{
      .Amount = static_cast<float>(price.ToDouble()), .Currency = currencyCode, .DisplayString = priceText});
}

void StoreProduct::KeepPriceOf(const StoreProduct& former) {
  _isAvailable = former._isAvailable;
  _localizedPriceString = former._localizedPriceString;
  // Both products now share one price object. Update makes a new object instead of changing this
  // one, so pricing one product leaves the other alone.
  _priceLocalized = former._priceLocalized;
}

void StoreProduct::SetOfferId(const std::string& offerId) {
  _offerId = PresentId(offerId);
  if (_upsaleProduct) _upsaleProduct->SetOfferId(offerId);
}

// The base is initialized before _offer, so it gets a copy of the pointer; moving it there would
// leave _offer null.
UpsaleOffer::UpsaleOffer(std::shared_ptr<api::payments::IUpsaleOffer> offer)
    : StoreProduct(offer, {}), _offer(std::move(offer)) {}

}  // namespace qs::payments
