/*
 * Declares the bridges that pass the client's store calls to a Java object. The base class holds
 * that object and makes the calls that are the same for both stores, while the subclasses supply
 * the Java class with its callback names and differ in how they purchase and finish several
 * transactions.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/payments/kit/purchasing_client.h"
#include "engine/native/java_bridge.h"

namespace qs::payments {

// What the Java classes of both stores have in common.
class JavaPurchasingBridge : public IPurchasingNativeBridge {
 public:
  void Init() override { _purchasing.Call("init"); }
  void Fetch(const std::vector<std::string>& productIds) override { _purchasing.Call("fetch", productIds); }
  void Finish(const std::string& transactionId) override { _purchasing.Call("finish", transactionId); }
  void Resync() override { _purchasing.Call("resync"); }
  // There is no separate Java call for this, so the answer arrives as that of a resync.
  void CheckForUnfinishedTransactions() override { Resync(); }
  int LogLevel() const override { return _logLevel; }
  // Java gets the level only here. LogLevel returns the local copy without asking Java.
  void SetLogLevel(int level) override {
    _logLevel = level;
    _purchasing.Call("setLogLevel", level);
  }

 protected:
  JavaPurchasingBridge(const std::string& javaClass, JavaInterface callback);

  const JavaObject _purchasing;

 private:
  int _logLevel = 0;
};

class GooglePurchasingNativeBridge final : public JavaPurchasingBridge {
 public:
  explicit GooglePurchasingNativeBridge(std::shared_ptr<IAppStoreNativeCallbacks> callbacks);

  void Purchase(const std::string& productId) override;
  using JavaPurchasingBridge::Finish;
  // This override would hide the inherited Finish for a single transaction without the
  // using-declaration above.
  void Finish(const std::vector<std::string>& transactionIds) override;
};

class AmazonPurchasingNativeBridge final : public JavaPurchasingBridge {
 public:
  explicit AmazonPurchasingNativeBridge(std::shared_ptr<IAppStoreNativeCallbacks> callbacks);

  void Purchase(const std::string& productId) override;
  using JavaPurchasingBridge::Finish;
  // Throws NotImplementedException: this store finishes one transaction at a time.
  void Finish(const std::vector<std::string>& transactionIds) override;
};

}  // namespace qs::payments
