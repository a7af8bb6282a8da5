/*
 * Chooses the purchasing client for a platform and wires its parts together. Android and Amazon
 * get their own object factory and Java bridge, and everything else gets a client that answers
 * with NotSupported.
 */
#include "client/features/payments/bridges/purchasing_client_factory.h"

#include "base/log/log.h"
#include "client/features/payments/bridges/impl/java_purchasing_bridge.h"
#include "client/features/payments/bridges/impl/store_object_factories.h"
#include "client/features/payments/kit/app_store_native_callbacks.h"

namespace qs::payments {
namespace {

// The answers come at once, before the call returns. Purchase has no callback, so it reports
// through OnPurchaseComplete.
class MissingPurchasingClient final : public Object, public IPurchasingClient {
 public:
  void Init(Callback completed) override { completed(NotSupported()); }
  void Fetch(std::vector<std::string>, qs::Callback<const AppStoreProducts&, const AppStoreErrorPtr&> completed,
             bool) override {
    completed({}, NotSupported());
  }
  void Purchase(const std::string&) override { OnPurchaseComplete(nullptr, nullptr, NotSupported()); }
  void Finish(const std::string&, Callback completed) override { completed(NotSupported()); }
  void Resync(Callback completed) override { completed(NotSupported()); }
  void CheckForUnfinishedTransactions() override {}

 private:
  static AppStoreErrorPtr NotSupported() {
    return std::make_shared<AppStoreError>("There is no store on this device.", ErrorType::NotSupported);
  }
};

// The callbacks come first because the bridge needs them in its constructor, and the client then
// gets both. The log level is set before anyone can use the client.
template <class Factory, class Bridge>
std::shared_ptr<IPurchasingClient> ConnectStore() {
  constexpr int kLogEverything = 0;
  const auto callbacks = Make<AppStoreNativeCallbacks>(std::make_shared<Factory>());
  const auto bridge = std::make_shared<Bridge>(callbacks);
  bridge->SetLogLevel(kLogEverything);
  return CreatePurchasingClient(bridge, callbacks);
}

}  // namespace

std::shared_ptr<IPurchasingClient> CreatePurchasingClientFor(device::Platform platform) {
  try {
    if (platform == device::Platform::Android) {
      return ConnectStore<GoogleStoreObjectFactory, GooglePurchasingNativeBridge>();
    }
    if (platform == device::Platform::Amazon) {
      return ConnectStore<AmazonStoreObjectFactory, AmazonPurchasingNativeBridge>();
    }
  } catch (const JavaException& failure) {
    Log::Warn(nullptr, "The store cannot be reached: {0}", failure);
  }
  return Make<MissingPurchasingClient>();
}

}  // namespace qs::payments
