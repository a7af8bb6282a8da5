#pragma once

#include <memory>
#include <optional>

#include "api/shared/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/rewards/reward_types.h"

namespace qs::account {
class IUserFlagsModel;
class IUserService;
}  // namespace qs::account
namespace qs::app {
class IServerTimeProvider;
}
namespace qs::missions {
class IMissionsModel;
struct Objective;
}  // namespace qs::missions
namespace qs::rewards {
class IAllocatedItemsModel;
class IUncollectedRewardsModel;
}  // namespace qs::rewards

namespace qs::collectables {

// A mission whose rewards are two items announces the event: one lasts as long as the event, the other multiplies its
// rewards. The event runs while the player has both.
class LabOverdriveModel final : public Model, public ILabOverdriveModel {
 public:
  using Interfaces = TypeList<ILabOverdriveModel>;

  void Initialize() override;
  void Reset() override { OfferPopupAgain(); }

  LabOverdriveState State() const override { return _state; }
  TimeSpan OverdriveDuration() const override;
  std::optional<LabOverdriveEventData> LabEventData() const override { return _event; }
  std::shared_ptr<missions::Mission> PersistentLabOverdriveMission() const override { return _persistentMission; }

  // Not yet collected: they start the event.
  rewards::UncollectedRewardSeq GetLabOverdriveStartItems() const;
  // The mission's first, which grants them. Null without a mission.
  std::shared_ptr<missions::Objective> StartObjective() const;

  void LabOverdriveActivationPopupShown() { _state = LabOverdriveState::IntroShown; }
  void ErrorOnOverdriveStart() { ChangeState(LabOverdriveState::Inactive); }
  void LabOverdriveEndPopupShown() { _state = LabOverdriveState::EndShown; }
  void LabOverdriveEndAccepted() { ChangeState(LabOverdriveState::Inactive); }
  // The popup has closed before the player answered.
  void OfferPopupAgain();

 private:
  void OnAccountChanged();
  void OnMissionsUpdated();
  Task<> AnnounceEvent();
  std::optional<LabOverdriveEventData> ReadAnnouncement() const;
  void Withdraw();
  void OnItemsUpdated();
  std::shared_ptr<const api::shared::IAllocatedItem> FindRunning(const char* description) const;
  void ChangeState(LabOverdriveState state);

  account::IUserFlagsModel& _flags = Inject<account::IUserFlagsModel>();
  account::IUserService& _account = Inject<account::IUserService>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  rewards::IAllocatedItemsModel& _items = Inject<rewards::IAllocatedItemsModel>();
  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();

  LabOverdriveState _state = LabOverdriveState::Inactive;
  std::optional<LabOverdriveEventData> _event;
  std::shared_ptr<missions::Mission> _activationMission;
  std::shared_ptr<missions::Mission> _persistentMission;
};

}  // namespace qs::collectables
