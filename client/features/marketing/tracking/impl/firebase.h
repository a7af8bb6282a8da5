#pragma once

#include <string>
#include <vector>

#include "base/container.h"
#include "base/task.h"
#include "client/features/marketing/tracking/firebase.h"
#include "engine/native/java_value.h"

namespace qs::marketing {

class IAnalyticsCollectionPermissionProvider;

// Collects analytics as far as the player allows. A phone without Google's services has no provider, and then every
// installation has the same id.
class Firebase final : public Object, public IFirebase {
 public:
  Firebase();

  Task<std::string> GetAppInstanceId() override;
  // Firebase's own id of this installation. It gets a new one after the deletion.
  Task<std::string> GetInstanceId();
  Task<> DeleteInstanceId();

 private:
  void SetCollectionEnabled(bool isEnabled);
  // Passes a listener to the provider's method. Completes with the texts that the listener gets, of which the last one
  // is an error.
  Task<std::vector<std::string>> Ask(const std::string& method, const std::string& listener,
                                     const std::string& callback);
  Task<std::string> AskForId(std::string method, std::string listener, std::string callback);

  IAnalyticsCollectionPermissionProvider& _permission = Inject<IAnalyticsCollectionPermissionProvider>();
  JavaObject _provider;
};

}  // namespace qs::marketing
