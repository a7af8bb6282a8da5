#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/payments/cards/impl/adyen.h"
#include "client/features/payments/cards/impl/meridial_app_store_product_fetcher.h"

namespace qs::payments {

// Presents card payments as a platform's store. Nothing has to be consumed or reported again, so finishing and
// resyncing succeed at once.
class AdyenPurchasingNativeBridge final : public Object, public IPurchasingNativeBridge, public IAppStoreEventNotifier {
 public:
  AdyenPurchasingNativeBridge(std::shared_ptr<Adyen> adyen, std::shared_ptr<const IStoreReader> store)
      : _adyen(std::move(adyen)), _productFetcher(std::move(store)) {}

  void Init() override;
  void Fetch(const std::vector<std::string>& productIds) override;
  void Purchase(const std::string& productId) override;
  void Finish(const std::string&) override { OnFinishComplete(nullptr); }
  void Finish(const std::vector<std::string>&) override { OnBatchFinishComplete({}); }
  void Resync() override { OnResyncComplete(nullptr); }
  void CheckForUnfinishedTransactions() override { Resync(); }
  int LogLevel() const override { return _logLevel; }
  void SetLogLevel(int level) override;

 private:
  const std::shared_ptr<Adyen> _adyen;
  const MeridialAppStoreProductFetcher _productFetcher;
  int _logLevel = 0;
};

}  // namespace qs::payments
