#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/payments/forward.h"
#include "base/decimal.h"
#include "base/object.h"

namespace qs::payments {

class UpsaleOffer;

// A product of the backend's catalog, with what the platform's store says about it.
class StoreProduct : public Object {
 public:
  // An empty catalog id counts as absent.
  StoreProduct(std::shared_ptr<api::payments::IProduct> product, const std::string& catalogId,
               std::shared_ptr<StoreProduct> upsaleProduct = nullptr);
  ~StoreProduct() override;

  // The backend's record. Its StoreProductId can be empty: use the one below.
  api::payments::IProduct& Server() const { return *_product; }
  const std::string& ProductId() const;
  // The id under which the platform's store sells it.
  const std::string& StoreProductId() const;
  // Whether the product has a price point of its own in the platform's store.
  bool IsPricePoint() const;

  // Absent for an offer that follows a purchase.
  const std::optional<std::string>& CatalogId() const { return _catalogId; }
  // False until the platform's store has priced the product.
  bool IsProductAvailable() const { return _isAvailable; }
  const std::optional<std::string>& LocalizedPriceString() const { return _localizedPriceString; }
  const std::shared_ptr<api::payments::IPrice>& PriceLocalized() const { return _priceLocalized; }
  void Update(const std::string& priceText, const std::string& currencyCode, const Decimal& price);
  void KeepPriceOf(const StoreProduct& former);

  // The product that is offered after this one. May be null.
  const std::shared_ptr<StoreProduct>& UpsaleProduct() const { return _upsaleProduct; }
  // Attached by a purchase.
  std::vector<std::shared_ptr<UpsaleOffer>> UpsaleOffers;

  // The offer under which it is being bought, if any.
  const std::optional<std::string>& OfferId() const { return _offerId; }
  // Also sets it on the upsale product. An empty id counts as absent.
  void SetOfferId(const std::string& offerId);

 private:
  const std::shared_ptr<api::payments::IProduct> _product;
  const std::optional<std::string> _catalogId;
  const std::shared_ptr<StoreProduct> _upsaleProduct;
  bool _isAvailable = false;
  std::optional<std::string> _localizedPriceString;
  std::shared_ptr<api::payments::IPrice> _priceLocalized;
  std::optional<std::string> _offerId;
};

// An offer that follows a purchase.
class UpsaleOffer final : public StoreProduct {
 public:
  explicit UpsaleOffer(std::shared_ptr<api::payments::IUpsaleOffer> offer);

  api::payments::IUpsaleOffer& Offer() const { return *_offer; }

 private:
  const std::shared_ptr<api::payments::IUpsaleOffer> _offer;
};

}  // namespace qs::payments
