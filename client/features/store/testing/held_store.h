/*
 * Logs what the code under test asks of the store and hands back promises and purchases that stay
 * pending until the test settles them through the public fields. A new call replaces the field, so
 * keep a copy of an earlier promise that is still needed.
 */
#pragma once

#include "base/promise.h"
#include "base/text.h"
#include "client/features/payments/store/store_product.h"
#include "client/features/store/testing/held_purchase.h"
#include "client/features/store/testing/idle_store_model.h"

namespace qs::store {

// The test ends each reload and each purchase.
class HeldStore : public IdleStoreModel {
 public:
  std::shared_ptr<IPromise<>> ReloadCatalog(std::vector<std::string> types, std::vector<std::string>) override {
    // The types become one entry: {"general", "orbs"} is logged as "general,orbs". The second list
    // is ignored.
    Reloaded.push_back(Join(types, ","));
    return Reload = Make<Promise<>>();
  }
  Processor GetPurchaseProcessor(std::shared_ptr<payments::StoreProduct> product) override {
    Sold = product->ProductId();
    return Purchase = Make<HeldPurchase>();
  }

  std::vector<std::string> Reloaded;
  std::shared_ptr<Promise<>> Reload;
  std::string Sold;
  std::shared_ptr<HeldPurchase> Purchase;
};

}  // namespace qs::store
