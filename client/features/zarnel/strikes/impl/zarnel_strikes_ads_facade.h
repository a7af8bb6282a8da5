#pragma once

#include <memory>
#include <string>

#include "base/container.h"

namespace qs::app {
class IApplicationModel;
class IPersistentStoreModel;
}  // namespace qs::app
namespace qs::missions {
struct Mission;
}

namespace qs::zarnel {

// An objective of the strikes is to watch an ad. After one, the next must wait; a restart doesn't shorten that. The
// mission may be null.
class ZarnelStrikesAdsFacade final : public Object {
 public:
  static constexpr int MinutesUntilAdButtonIsEnabled = 30;

  bool IsAdsCoolingDown(const std::shared_ptr<const missions::Mission>& mission) const;
  void AddMissionEntryToPersistentStore(const std::shared_ptr<const missions::Mission>& mission);
  void RemoveMissionEntryFromPersistentStore();
  // Removes an entry that has no effect any more.
  void RemovePersistantMissionEntryIfApplicable(const std::shared_ptr<const missions::Mission>& mission);

 private:
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  app::IApplicationModel& _application = Inject<app::IApplicationModel>();
};

}  // namespace qs::zarnel
