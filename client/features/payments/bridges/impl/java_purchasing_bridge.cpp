/*
 * Creates the Java purchasing object of the Google or Amazon store and connects its callback
 * interface to the native callbacks. Calls go to Java by method name, and answers come back
 * through a table that maps each Java callback name to a forwarder. These names are plain strings
 * that the C++ compiler cannot check, so they must match the Java classes exactly.
 */
#include "client/features/payments/bridges/impl/java_purchasing_bridge.h"

#include <utility>

#include "base/not_implemented_exception.h"
#include "client/core/device/java_calls.h"

namespace qs::payments {
namespace {

using Callbacks = std::shared_ptr<IAppStoreNativeCallbacks>;
using Text = IAppStoreNativeCallbacks::Text;

// Forwards a Java method with one or two JSON texts, any of which may be null.
auto Forward(const Callbacks& callbacks, void (IAppStoreNativeCallbacks::*answer)(Text)) {
  // The callbacks are captured by value, so each forwarder shares ownership of them and they live
  // at least as long as the forwarder. The signature of the answer selects the overload:
  // InitComplete takes one text, FetchComplete two.
  return [=](const JavaArguments& texts) { (*callbacks.*answer)(texts.at(0).As<Text>()); };
}
auto Forward(const Callbacks& callbacks, void (IAppStoreNativeCallbacks::*answer)(Text, Text)) {
  return [=](const JavaArguments& texts) { (*callbacks.*answer)(texts.at(0).As<Text>(), texts.at(1).As<Text>()); };
}

}  // namespace

JavaPurchasingBridge::JavaPurchasingBridge(const std::string& javaClass, JavaInterface callback)
    : _purchasing([&] {
        // _purchasing is const, so it has to be built within the initializer. A JavaException from
        // here leaves the constructor, and CreatePurchasingClientFor catches it.
        IJavaBridge& java = qs::Platform::Get<IJavaBridge>();
        return java.New(javaClass, device::AndroidComponentsProvider::CurrentActivity(),
                        java.Implement(std::move(callback)));
      }()) {}

GooglePurchasingNativeBridge::GooglePurchasingNativeBridge(Callbacks callbacks)
    : JavaPurchasingBridge(
          "com.orvane.android.purchasing.Purchasing",
          {.Name = "com.orvane.android.purchasing.PurchasingCallback",
           .Methods = {{"initComplete", Forward(callbacks, &IAppStoreNativeCallbacks::InitComplete)},
                       {"fetchComplete", Forward(callbacks, &IAppStoreNativeCallbacks::FetchComplete)},
                       {"purchaseComplete", Forward(callbacks, &IAppStoreNativeCallbacks::PurchaseComplete)},
                       {"finishComplete", Forward(callbacks, &IAppStoreNativeCallbacks::FinishComplete)},
                       {"batchFinishComplete", Forward(callbacks, &IAppStoreNativeCallbacks::BatchFinishComplete)},
                       {"resyncComplete", Forward(callbacks, &IAppStoreNativeCallbacks::ResyncComplete)}}}) {}

void GooglePurchasingNativeBridge::Purchase(const std::string& productId) {
  // The activity is asked for anew at each purchase, because Android may have replaced the one
  // that was current at construction.
  _purchasing.Call("purchase", device::AndroidComponentsProvider::CurrentActivity(), productId);
}

void GooglePurchasingNativeBridge::Finish(const std::vector<std::string>& transactionIds) {
  // This has its own answer, batchFinishComplete, while a single transaction is answered through
  // finishComplete.
  _purchasing.Call("batchFinish", transactionIds);
}

// The Java names differ from Google's, for example onPurchasingComplete for purchaseComplete.
// There is no entry for a batch, since finishing several transactions throws before it reaches
// Java.
AmazonPurchasingNativeBridge::AmazonPurchasingNativeBridge(Callbacks callbacks)
    : JavaPurchasingBridge(
          "com.orvane.amazon.Purchasing",
          {.Name = "com.orvane.amazon.PurchasingCallback",
           .Methods = {{"onInitComplete", Forward(callbacks, &IAppStoreNativeCallbacks::InitComplete)},
                       {"onFetchComplete", Forward(callbacks, &IAppStoreNativeCallbacks::FetchComplete)},
                       {"onPurchasingComplete", Forward(callbacks, &IAppStoreNativeCallbacks::PurchaseComplete)},
                       {"onFinishComplete", Forward(callbacks, &IAppStoreNativeCallbacks::FinishComplete)},
                       {"onResyncComplete", Forward(callbacks, &IAppStoreNativeCallbacks::ResyncComplete)}}}) {}

void AmazonPurchasingNativeBridge::Purchase(const std::string& productId) { _purchasing.Call("purchase", productId); }

void AmazonPurchasingNativeBridge::Finish(const std::vector<std::string>&) {
  throw NotImplementedException("This store finishes one transaction at a time.");
}

}  // namespace qs::payments
