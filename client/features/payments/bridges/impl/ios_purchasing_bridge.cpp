/*
 * Passes calls to the native purchasing library and brings its answers back to the client. The
 * library takes bare function pointers, which cannot carry an object, so the constructor stores
 * the receiver in a global that the forwarders look up under a lock.
 */
#include "client/features/payments/bridges/impl/ios_purchasing_bridge.h"

#include <mutex>

namespace qs::payments {
namespace {

// The library answers on any thread, also after the client is gone.
std::mutex callbacksLock;
// Being weak, this does not keep the receiver alive, and late answers are dropped.
std::weak_ptr<IAppStoreNativeCallbacks> currentCallbacks;

// A native handler that forwards its texts.
template <auto kAnswer, class... Texts>
void ForwardIosAnswer(Texts... texts) {
  std::unique_lock lock(callbacksLock);
  // The strong pointer keeps the receiver alive during the call. The lock is released first, so
  // that an answer which creates a new bridge does not deadlock.
  const auto callbacks = currentCallbacks.lock();
  lock.unlock();
  if (callbacks) (*callbacks.*kAnswer)(texts ? IAppStoreNativeCallbacks::Text(texts) : std::nullopt...);
}

// The pointers borrow from the given strings and are valid only while those live unchanged.
std::vector<const char*> ToNativeTexts(const std::vector<std::string>& texts) {
  std::vector<const char*> pointers;
  for (const std::string& each : texts) pointers.push_back(each.c_str());
  return pointers;
}

}  // namespace

IosPurchasingNativeBridge::IosPurchasingNativeBridge(const std::shared_ptr<IAppStoreNativeCallbacks>& callbacks) {
  const std::lock_guard lock(callbacksLock);
  currentCallbacks = callbacks;
}

void IosPurchasingNativeBridge::Init() {
  using Answers = IAppStoreNativeCallbacks;
  _init(ForwardIosAnswer<&Answers::InitComplete>, ForwardIosAnswer<&Answers::FetchComplete>,
        ForwardIosAnswer<&Answers::PurchaseComplete>, ForwardIosAnswer<&Answers::FinishComplete>,
        ForwardIosAnswer<&Answers::ResyncComplete>, ForwardIosAnswer<&Answers::BatchFinishComplete>);
}

void IosPurchasingNativeBridge::Fetch(const std::vector<std::string>& productIds) {
  // The pointer array is a temporary that ends with this statement.
  _fetch(ToNativeTexts(productIds).data(), static_cast<std::int32_t>(productIds.size()));
}

void IosPurchasingNativeBridge::Finish(const std::vector<std::string>& transactionIds) {
  _batchFinish(ToNativeTexts(transactionIds).data(), static_cast<std::int32_t>(transactionIds.size()));
}

}  // namespace qs::payments
