/*
 * Stores the time extensions from the moment a reward is collected until someone marks them
 * handled. Mission and item events feed the list, and readers get it by reference.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/rewards/allocated_items/allocated_items_time_extension_model.h"

namespace qs::app {
class IServerTimeProvider;
}
namespace qs::missions {
class IMissionsModel;
struct Objective;
}  // namespace qs::missions

namespace qs::rewards {

class IAllocatedItemsModel;

class AllocatedItemsTimeExtensionModel final : public Model, public IAllocatedItemsTimeExtensionModel {
 public:
  void Initialize() override;
  void Reset() override { _extensions.clear(); }

  // This is the live list, which grows and shrinks with the calls below. Copy the shared pointer
  // before anything that may change it.
  const std::vector<std::shared_ptr<AllocatedItemTimeExtension>>& TimeExtensions() const override {
    return _extensions;
  }
  void AllocatedItemsCollected(const RewardSeq& rewards) override;
  void MarkTimeExtensionHandled(std::shared_ptr<AllocatedItemTimeExtension> extension) override;

 private:
  void OnObjectivesCompleted(const std::vector<std::shared_ptr<missions::Objective>>& objectives);
  void OnItemsUpdated();

  IAllocatedItemsModel& _items = Inject<IAllocatedItemsModel>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  // New entries go to the end, which keeps the oldest first. Two separate collections can leave
  // two entries for one item.
  std::vector<std::shared_ptr<AllocatedItemTimeExtension>> _extensions;
};

}  // namespace qs::rewards
