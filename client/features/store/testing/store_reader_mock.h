/*
 * Answers catalog queries with a fixed price list, so that store screens can be filled without a
 * backend. GetProductsFromCatalog ignores the name and builds its products through Sell on each
 * call, so two calls return different objects with equal contents. Lookups by id, posters and
 * sales end in Refuse.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/payments/records.h"
#include "base/not_implemented_exception.h"
#include "client/features/payments/store/store.h"

namespace qs::store {

// Has the same six products in every catalog. Every other question throws.
class StoreReaderMock final : public payments::IStoreReader {
 public:
  using ProductPtr = std::shared_ptr<payments::StoreProduct>;
  using Text = std::string;
  using OptionalText = std::optional<std::string>;

  payments::StoreProducts GetProductsFromCatalog(const Text&) const override {
    // The numbers are the bonus percentage, the old amount and the amount. The percentage is set
    // as given and not worked out from the amounts: product_3 has 30 beside 5,000 and 102,000.
    return {Sell("product_0", "0.01$", 0, 1'000, 1'000),
            Sell("product_1", "0.99$", 10, 2'000, 3'000, Badge::MostPopular),
            Sell("product_2", "1.99$", 20, 5'000, 19'999),
            Sell("product_3", "5.99$", 30, 5'000, 102'000),
            Sell("product_4", "10.99", 40, 7'000, 1'050'000),
            Sell("product_5", "100.99$", 50, 100'000, 200'000'000, Badge::BestValue)};
  }

  const std::vector<Text>& StoreProductsIds() const override { return _storeProductsIds; }
  const Text& CurrencyCode() const override { return _currencyCode; }

  ProductPtr GetProductWithStoreAndCatalogId(const Text&, const OptionalText&) const override { Refuse(); }
  ProductPtr GetProductWithProductAndCatalogId(const Text&, const OptionalText&) const override { Refuse(); }
  ProductPtr GetProduct(const Text&) const override { Refuse(); }
  ProductPtr GetStoreProduct(const Text&) const override { Refuse(); }
  payments::StoreProducts GetStoreProducts(const std::vector<Text>&) const override { Refuse(); }
  std::shared_ptr<api::payments::IPoster> GetPosterFromCatalog(const Text&) const override { Refuse(); }
  std::shared_ptr<api::payments::ISale> GetSaleForCatalog(const Text&) const override { Refuse(); }

 private:
  // One value instead of two flags, so a product cannot be both the most popular and the best
  // value.
  enum class Badge { None, MostPopular, BestValue };

  static ProductPtr Sell(Text name, const Text& price, int bonusPercent, int oldAmount, int amount,
                         Badge badge = Badge::None) {
    auto product = std::make_shared<api::payments::Product>();
    product->Name = std::move(name);
    product->CoinBonusAmountPercent = bonusPercent;
    product->OldGameAmount = oldAmount;
    product->GameAmount = amount;
    product->MostPopular = badge == Badge::MostPopular;
    product->BestValue = badge == Badge::BestValue;
    // The record must be complete here, because it is moved into the store product and the local
    // pointer is empty afterwards.
    auto sold = Make<payments::StoreProduct>(std::move(product), "");
    // The price stays text; nothing here parses it or adds a currency sign.
    sold->Update(price, "USD", 0);
    return sold;
  }

  // Being noreturn, it lets the overrides above end without a return statement although they
  // promise a value.
  [[noreturn]] static void Refuse() { throw NotImplementedException("The mock has only lists of products"); }

  // Both stay empty. The products carry their own currency, which Sell sets.
  const std::vector<Text> _storeProductsIds;
  const Text _currencyCode;
};

}  // namespace qs::store
