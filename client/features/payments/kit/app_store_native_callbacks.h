#pragma once

#include <memory>

#include "base/object.h"
#include "client/features/payments/kit/purchasing_client.h"

namespace qs::payments {

// Reads the JSON texts of a native store on the main thread and raises what they say. An unreadable answer is raised
// as an error, because somebody is waiting for it.
class AppStoreNativeCallbacks final : public Object, public IAppStoreNativeCallbacks, public IAppStoreEventNotifier {
 public:
  explicit AppStoreNativeCallbacks(std::shared_ptr<const IAppStoreObjectFactory> factory);

  void InitComplete(Text jsonError) override;
  void FetchComplete(Text jsonProducts, Text jsonError) override;
  void PurchaseComplete(Text jsonPayment, Text jsonError) override;
  void FinishComplete(Text jsonError) override;
  void BatchFinishComplete(Text jsonError) override;
  void ResyncComplete(Text jsonPayments, Text jsonError) override;

 private:
  AppStoreErrorPtr ReadError(const Text& json) const;
  // An error that the store itself reports is kept.
  template <class Record>
  Record Read(Record (IAppStoreObjectFactory::*create)(const std::string&) const, const Text& json,
              AppStoreErrorPtr& error) const;

  const std::shared_ptr<const IAppStoreObjectFactory> _factory;
};

}  // namespace qs::payments
