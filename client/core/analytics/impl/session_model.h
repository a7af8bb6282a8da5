/*
 * Keeps the session count in memory beside the persistent store and writes each change to both.
 */
#pragma once

#include "base/container.h"
#include "client/core/analytics/session_model.h"
#include "client/core/wiring/model.h"

namespace qs::app {
class IPersistentStoreModel;
}
namespace qs::device {
class IApplicationContext;
}

namespace qs::analytics {

class SessionModel final : public Model, public ISessionModel {
 public:
  std::int64_t SessionCount() override;
  // Adds to the cached count without reading the store, so SessionCount must have run first: 6
  // becomes 7.
  void IncrementSessionCount() override { Store(_sessionCount + 1); }

 private:
  std::int64_t CountThisSession();
  void Store(std::int64_t count);

  app::IPersistentStoreModel& _persistentStore = Inject<app::IPersistentStoreModel>();
  device::IApplicationContext& _applicationContext = Inject<device::IApplicationContext>();
  std::int64_t _sessionCount = 0;  // 0: not counted yet
};

}  // namespace qs::analytics
