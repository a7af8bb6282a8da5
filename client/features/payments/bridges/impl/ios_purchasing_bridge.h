#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/features/payments/kit/purchasing_client.h"
#include "engine/native/native_library.h"

namespace qs::payments {

// The store of an iPhone. CreatePurchasingClientFor does not use it yet, because the application has no native library
// for iOS. The library answers through plain functions, so only the bridge created last receives answers.
class IosPurchasingNativeBridge final : public IPurchasingNativeBridge {
 public:
  // JSON texts, which may be null.
  using NativeEmptyResultHandler = void (*)(const char* jsonError);
  using NativeResultHandler = void (*)(const char* jsonResult, const char* jsonError);

  explicit IosPurchasingNativeBridge(const std::shared_ptr<IAppStoreNativeCallbacks>& callbacks);

  void Init() override;
  void Fetch(const std::vector<std::string>& productIds) override;
  void Purchase(const std::string& productId) override { _purchase(productId.c_str()); }
  void Finish(const std::string& transactionId) override { _finish(transactionId.c_str()); }
  void Finish(const std::vector<std::string>& transactionIds) override;
  void Resync() override { _resync(); }
  void CheckForUnfinishedTransactions() override { _checkForUnfinishedTransactions(); }
  int LogLevel() const override { return _logLevel; }
  void SetLogLevel(int level) override { _logLevel = level; }

 private:
  static constexpr const char* kLibrary = "Purchasing";

  // The handlers receive the answers to: init, fetch, purchase, finish, resync and the finish of several.
  NativeFunction<void(NativeEmptyResultHandler, NativeResultHandler, NativeResultHandler, NativeEmptyResultHandler,
                      NativeResultHandler, NativeEmptyResultHandler)>
      _init{kLibrary, "init"};
  NativeFunction<void(const char* const*, std::int32_t)> _fetch{kLibrary, "fetch"};
  NativeFunction<void(const char*)> _purchase{kLibrary, "purchase"};
  NativeFunction<void(const char*)> _finish{kLibrary, "finish"};
  NativeFunction<void(const char* const*, std::int32_t)> _batchFinish{kLibrary, "batchFinish"};
  NativeFunction<void()> _resync{kLibrary, "resync"};
  NativeFunction<void()> _checkForUnfinishedTransactions{kLibrary, "checkForUnfinishedTransactions"};
  int _logLevel = 0;
};

}  // namespace qs::payments
