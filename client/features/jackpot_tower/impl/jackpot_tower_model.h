#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/reward_tower/forward.h"
#include "api/shared/forward.h"
#include "base/cancellation.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/jackpot_tower/jackpot_tower_model.h"

namespace qs::account {
class ICurrenciesModel;
class IUserService;
}  // namespace qs::account
namespace qs::api::reward_tower {
class IRewardTowerApi;
}
namespace qs::app {
class IFeatureFlagsModel;
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::errors {
class IErrorReporter;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::jackpot_tower {

// The player's run in the tower, as the backend last described it. He picks a door on each floor. Behind a right one is
// a reward and the way up; behind a wrong one he pays for another try, or gives up the run with its rewards.
class JackpotTowerModel final : public Model, public IJackpotTowerModel {
 public:
  using SelectDoorResponse = std::shared_ptr<api::reward_tower::ISelectDoorResponse>;
  using TowerFloor = std::shared_ptr<api::reward_tower::IFloor>;

  void Initialize() override;
  void Reset() override;

  bindings::IMutableBindableProperty<JackpotTowerStatus>& Status() override { return _status; }
  TimeSpan TimeRemaining() const override;
  bool ShouldDisplayIndicator() const override;

  bool FeatureFlagEnabled() const;

  // These are null before the first answer.
  const std::shared_ptr<api::reward_tower::ITowerSetInfo>& TowerSetInfo() const { return _towerSetInfo; }
  const std::shared_ptr<api::reward_tower::ITowerInfo>& TowerInfo() const { return _towerInfo; }
  const std::shared_ptr<api::reward_tower::IUserInfo>& UserInfo() const { return _userInfo; }

  // From the bottom to the top; empty before the first answer.
  std::vector<TowerFloor> GetFloors() const;
  // 1 for the bottom floor, 0 while no run is in progress.
  int CurrentFloorIndex() const;
  // Null if there is no such floor.
  TowerFloor CurrentFloor() const;

  // Nullopt if no further run becomes free during the event.
  std::optional<DateTime> NextFreeEntry() const;
  // Whether that time has come. The tower must then be fetched again before it shows how to enter.
  bool IsFreeEntryDue() const;

  // In diamonds.
  std::int64_t PaidEntryCost() const;
  std::int64_t FloorRetryCost() const { return _floorRetryCost; }

  // The player's keys are his balance of this currency. It is empty if the tower has none.
  std::string CurrentCollectableCurrency() const;
  std::int64_t SpecialKeyCount() const;
  // Decides which picture each key gets. A player sees the same ones in a tower on each visit.
  std::string SpecialKeyShuffleSeed() const;

  // Never throws: a failure is reported and hides the tower.
  Task<> Startup();
  // Fetches the tower again without hiding it meanwhile.
  Task<> CatchUp();
  // These throw if the request fails, and then leave the tower as it was. An answer without data counts as a failure,
  // except for CollectRewards. If the backend says that there is no tower, fetching it ends the event.
  Task<> Refresh(CancellationToken token = {});
  // Asks for the tower if the request fails, because the player may have paid for a run all the same.
  Task<> UnlockTower();
  bool IsUnlocking() const { return _runningUnlocks > 0; }
  Task<> CollectRewards(CancellationToken token = {});
  bool IsCollecting() const { return _runningCollects > 0; }
  Task<> GiveUp(CancellationToken token = {});
  // The status stays as it is, even if the answer completes the run, so that the screen can show the result first.
  Task<SelectDoorResponse> SelectDoor(CancellationToken token = {});
  Task<> RetryFloor(CancellationToken token = {});

  // Ends the event now. Call it when the backend no longer knows the player's tower.
  void Expire();

 private:
  using TowerResponse = std::shared_ptr<api::reward_tower::ITowerRewardResponse>;

  // Returns null if the backend has no tower for the player.
  Task<TowerResponse> Fetch(CancellationToken token = {});
  void Apply(const TowerResponse& answer);
  void Apply(std::shared_ptr<api::reward_tower::ITowerSetInfo> towerSetInfo,
             std::shared_ptr<api::reward_tower::ITowerInfo> towerInfo,
             std::shared_ptr<api::reward_tower::IUserInfo> userInfo);
  void ApplyPick(const SelectDoorResponse& answer);
  void Publish(const std::shared_ptr<api::shared::IPlayer>& player);
  // Whether the client knows of an event that has not ended.
  bool IsEventRunning() const { return _towerSetInfo && _status.Value() != JackpotTowerStatus::Expired; }
  void OnTimeChanged(float);

  api::reward_tower::IRewardTowerApi& _api = Inject<api::reward_tower::IRewardTowerApi>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  account::ICurrenciesModel& _currencies = Inject<account::ICurrenciesModel>();
  account::IUserService& _user = Inject<account::IUserService>();
  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  app::IServerTimeProvider& _clock = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();

  bindings::BindableProperty<JackpotTowerStatus> _status{JackpotTowerStatus::FeatureFlagDisabled};
  std::int64_t _floorRetryCost = 0;
  int _runningUnlocks = 0;
  int _runningCollects = 0;
  std::shared_ptr<api::reward_tower::ITowerSetInfo> _towerSetInfo;
  std::shared_ptr<api::reward_tower::ITowerInfo> _towerInfo;
  std::shared_ptr<api::reward_tower::IUserInfo> _userInfo;
};

}  // namespace qs::jackpot_tower
