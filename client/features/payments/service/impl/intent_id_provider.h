/*
 * Holds the state of one purchase between the calls that set its product and intent id and the
 * call that makes its ledger entry.
 */
#pragma once

#include "base/container.h"
#include "client/features/payments/service/intent_id_provider.h"

namespace qs::account {
class IUserService;
}

namespace qs::payments {

class IntentIdProvider final : public Object, public IIntentIdProvider {
 public:
  std::shared_ptr<StoreProduct> IntentProduct() const override { return _product; }
  void SetIntentProduct(std::shared_ptr<StoreProduct> product) override;
  // Empty until the first successful SetIntentId; after that it holds a value, because the setter
  // rejects an empty one.
  std::optional<std::string> GetIntentId() const override { return _intentId; }
  void SetIntentId(const std::optional<std::string>& id) override;
  LedgerEntry Entry() const override;

 private:
  account::IUserService& _user = Inject<account::IUserService>();
  std::shared_ptr<StoreProduct> _product;
  std::optional<std::string> _intentId;
  std::string _gameAccountId;
};

}  // namespace qs::payments
