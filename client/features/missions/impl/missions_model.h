/*
 * Declares the model that owns the cached missions and tells the rest of the client about their
 * changes. The list of all missions is the source; the daily missions and the expiration time are
 * derived from it and have to be computed again when it is replaced. Fetches, pushes and alarms
 * are the inputs, and bindable properties and the events of IMissionsModel are the outputs.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>

#include "api/missions/forward.h"
#include "base/completion_source.h"
#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/missions/missions_model.h"

namespace qs::app {
class IABTestModel;
class IApplicationModel;
class ICatchUp;
class ITimeManager;
}  // namespace qs::app

namespace qs::missions {

class IMissionsService;

class MissionsModel final : public Model, public IMissionsModel {
 public:
  void Initialize() override;
  void Reset() override;

  // This and AllMissions return the live list by reference. A fetch, a failure or a reset changes
  // it, so a caller that suspends in between should copy what it needs.
  const MissionList& DailyMissions() const override { return _dailyMissions; }
  const MissionList& AllMissions() const override { return _allMissions; }
  collections::IBindableProperty<DateTime>& MissionsExpirationTime() override { return _expirationTime; }
  collections::IBindableProperty<bool>& ShouldShowLoader() override { return _shouldShowLoader; }
  collections::IBindableProperty<bool>& MissionsReceived() override { return _missionsReceived; }

  Task<> GetMissions() override;
  std::shared_ptr<IPromise<>> GetMissionsPromise() override;
  void UpdateActiveMissions() override;
  void OutdateBy(Task<> trade) override;
  // True from OutdateBy until a fetch is applied that finds the trade done, or until Reset.
  bool AreOutdated() const override { return _trade.has_value(); }
  std::shared_ptr<IPromise<>> ReplayMission(const std::string& missionInstanceId, int missionTemplateId) override;
  Task<> RetryMission(const std::string& missionInstanceId) override;
  std::shared_ptr<IPromise<>> RetryMissionPromise(const std::string& missionInstanceId) override;

 private:
  Task<> Fetch();
  // Takes the list by value because it ends up being moved into _allMissions.
  void ApplyFetchedMissions(MissionList fetched, const CompletionSource<>& fetch);
  void ProcessUpdatedMissions(const MissionList& fetched);
  void OnGetMissionsFailed();
  void OnMissionUpdated(const std::shared_ptr<api::missions::IMissionProgressPush>& push);
  void MergeObjectives(api::missions::IMissionProgressPush& push);
  void RaiseMissionsUpdated();

  void FindActiveMissions();
  MissionList RunningMissions(const MissionList& missions) const;
  void CalculateExpirationTime();
  // The member pointer lets one search serve both StartTime and EndTime.
  void SetTimerForFirst(DateTime Mission::* moment, const MissionList& missions, const Action& alarm);
  void RestartAlarm(TimeSpan delay, const Action& alarm);
  void ScheduleDisableLoader(DateTime callTime);

  // Alarm callbacks
  void GetMissionsTimeFrameExpired();
  void UpdateActiveMissionsCalledByFirstExpiredMission();
  void DisableLoader();

  IMissionsService& _service = Inject<IMissionsService>();
  app::IApplicationModel& _application = Inject<app::IApplicationModel>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();
  app::IABTestModel& _abTests = Inject<app::IABTestModel>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();

  MissionList _allMissions;
  // Holds the premium mission first, if its experiment is on, and then the daily ones. Its entries
  // are the same objects as in _allMissions, so a merged push shows in both lists.
  MissionList _dailyMissions;
  // Measured in server time. It holds the end of the first running mission, the server time at the
  // moment of calculation if none is running, and kMin after a reset.
  collections::MutableBindableProperty<DateTime> _expirationTime;
  collections::MutableBindableProperty<bool> _shouldShowLoader;
  // Becomes true once a fetched list is in place and false when applying one has failed. Reset
  // clears the value instead of setting it to false.
  collections::ResettableMutableBindableProperty<bool> _missionsReceived;
  int _timeFrameMinutes = 0;                          // 0 until the init data arrives
  std::shared_ptr<CompletionSource<>> _runningFetch;  // what further callers of GetMissions wait for
  std::optional<Task<>> _trade;                       // the latest one whose result is not fetched yet
};

}  // namespace qs::missions
