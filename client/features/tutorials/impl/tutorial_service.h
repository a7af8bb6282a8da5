/*
 * Declares the tutorial service that the game uses unless the mock is configured. It works with
 * the tutorial API, the data router and the persistent store, and keeps a single flag of its own
 * in memory. Read and Increment take a string key, so one pair of helpers can serve several
 * counters.
 */
#pragma once

#include <string>

#include "base/container.h"
#include "client/features/tutorials/tutorial_service.h"

namespace qs::api::tutorial {
class ITutorialApi;
}
namespace qs::app {
class IPersistentStoreModel;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::tutorials {

class TutorialService final : public Object, public ITutorialService {
 public:
  TutorialService();

  // Has nothing to do, whereas the mock publishes its configuration here.
  void Init() override {}
  void IncrementStarBeenOpenedCount() override;
  void IncrementSlotPlayCount() override;
  std::int64_t GetStarsBeenOpenedCount() override;
  std::int64_t GetSlotPlayCount() override;
  int GetIncrementedSessionCount() override;
  int GetSessionCount() override;
  void SetTutorialSeenStatusForEvent(TutorialEvent step, bool isSeen) override;
  bool GetTutorialSeenStatusOfEvent(TutorialEvent step) override;
  void SetTutorialIsSeen() override;
  void ClearSavedData() override;

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  std::int64_t Read(const std::string& key);
  std::int64_t Increment(const std::string& key);

  // These references are resolved during construction, so the services must be available in the
  // container by then.
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  api::tutorial::ITutorialApi& _api = Inject<api::tutorial::ITutorialApi>();
  app::IPersistentStoreModel& _store = Inject<app::IPersistentStoreModel>();
  bool _isTutorialSeen = false;  // the backend's value
};

}  // namespace qs::tutorials
