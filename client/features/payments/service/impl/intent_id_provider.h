#pragma once

#include "base/object.h"
#include "client/features/payments/service/intent_id_provider.h"

namespace qs::payments {

class IntentIdProvider final : public Object, public IIntentIdProvider {
 public:
  std::shared_ptr<StoreProduct> IntentProduct() const override { return _product; }
  void SetIntentProduct(std::shared_ptr<StoreProduct> product) override { _product = std::move(product); }
  std::optional<std::string> GetIntentId() const override { return _intentId; }
  void SetIntentId(const std::optional<std::string>& id) override;

 private:
  std::shared_ptr<StoreProduct> _product;
  std::optional<std::string> _intentId;
};

}  // namespace qs::payments
