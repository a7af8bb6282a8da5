/*
 * Keeps the player's missions up to date from two directions. A fetch replaces the whole list,
 * compares it with the old one to report progress, and derives the daily missions, the expiration
 * time and the alarms from it. A push instead swaps single objectives inside the cached missions.
 * Alarms lead back into the same paths: one fetches again before the time frame ends, others
 * select the active missions anew when a mission starts or ends. The loader is shown around
 * fetches and for a moment when a mission expires.
 */
#include "client/features/missions/impl/missions_model.h"

#include <algorithm>
#include <iterator>
#include <optional>
#include <utility>

#include "api/shared/records.h"
#include "base/log/log.h"
#include "base/promise_bridge.h"
#include "base/scope_guard.h"
#include "client/core/app/ab_experiments.h"
#include "client/core/app/application_model.h"
#include "client/core/app/catch_up.h"
#include "client/core/app/time_manager.h"
#include "client/features/missions/impl/missions_service.h"
#include "client/features/missions/mission_extensions.h"

namespace qs::missions {
namespace {

using api::missions::IMissionProgressPush;

constexpr double kMinutesToCallBeforeExpiration = 1;
constexpr TimeSpan kMinimumLoaderPresentationDuration(1000 * TimeSpan::kTicksPerMillisecond);

// Returns null if no item matches.
template <class T, class Predicate>
std::shared_ptr<T> FirstOrNull(const std::vector<std::shared_ptr<T>>& items, Predicate matches) {
  const auto found = std::ranges::find_if(items, matches);
  return found == items.end() ? nullptr : *found;
}

// The predicate refers to the id without copying it, so the string must outlive it. The callers
// here pass it straight into a search.
auto HasInstanceId(const std::string& id) {
  return [&id](const auto& item) { return item->InstanceId == id; };
}

// True only for the step into Completed. An objective that was completed before gives false, so
// its completion is not announced twice.
bool HasJustCompleted(const Objective& cached, const Objective& updated) {
  using enum MissionObjectiveStatusType;
  return cached.Status != Completed && updated.Status == Completed;
}

std::shared_ptr<Objective> FindObjective(const MissionList& missions, const std::string& id) {
  for (const auto& mission : missions) {
    if (auto objective = MissionExtensions::GetObjectiveById(mission, id)) return objective;
  }
  return nullptr;
}

// Copies the values of targets or limits by position. Returns false if the push lacks some of them.
template <class Counter, class Pushed>
bool CopyValues(const std::optional<std::vector<Pushed>>& pushed, const std::vector<Counter>& counters) {
  // Values copied before a gap stay copied. With three counters and two pushed values, the first
  // two are updated, the third keeps its old value and the result is false.
  for (std::size_t i = 0; i < counters.size(); ++i) {
    if (!pushed || i >= pushed->size()) return false;
    counters[i]->Value = (*pushed)[i]->Value;
  }
  return true;
}

std::shared_ptr<Objective> WithProgress(const Objective& cached, api::missions::IMissionObjective& pushed) {
  // The cached objective must stay as it was, because the caller compares against it and reports
  // it as the old state. This needs Clone to copy the counters too, since CopyValues writes
  // through their pointers.
  const auto updated = cached.Clone();
  const bool hasTargets = CopyValues(pushed.Targets, updated->Targets);
  const bool hasLimits = CopyValues(pushed.Limits, updated->Limits);
  if (!hasTargets || !hasLimits) {
    Log::Warn(nullptr, "The pushed objective {0} lacks some of its targets or limits", pushed.InstanceId);
  }
  updated->Status = pushed.Status;
  // An untimed objective ignores a pushed time, and a timed one keeps its own if the push brings
  // none.
  if (cached.IsTimedObjective && pushed.CompletionTime && updated->MissionCompletionTime) {
    updated->MissionCompletionTime->UpdateCompletionTime(*pushed.CompletionTime);
  }
  return updated;
}

void UpdateCompletionEnd(const std::shared_ptr<Mission>& mission, IMissionProgressPush& push) {
  // The callers pass on the result of a search, which is null when there is no mission of that
  // kind.
  if (!mission) return;
  const auto pushed = FirstOrNull(push.Missions, HasInstanceId(mission->InstanceId));
  if (pushed && pushed->CompletionTime && pushed->CompletionTime->EndTs) {
    mission->CompletionEndTime = pushed->CompletionTime->EndTs;
  }
}

bool IsFromMissionChase(const std::shared_ptr<rewards::IUncollectedReward>& reward) {
  return reward->Source == rewards::RewardSourceType::MissionChaseMission;
}

}  // namespace

void MissionsModel::Initialize() {
  // Until this event brings a time frame other than 0, GetMissions returns without sending a
  // request.
  _service.GetMissionsTimeFrameUpdated += {this, [this](int minutes) { _timeFrameMinutes = minutes; }};
  _service.MissionProgressUpdated += {this, &MissionsModel::OnMissionUpdated};
}

void MissionsModel::Reset() {
  // This does not cancel the request. It only lets the next call of GetMissions start a fetch of
  // its own instead of joining the old one.
  _runningFetch.reset();
  _trade.reset();
  _timeFrameMinutes = 0;
  _expirationTime.Set(DateTime::kMin);
  _dailyMissions.clear();
  _allMissions.clear();
  _missionsReceived.ResetValue();
  _shouldShowLoader.Set(false);
  // These four are all the callbacks that this class sets alarms for. A new one must be added here
  // too, or it could fire after the reset.
  _timeManager.RemoveAlarm({this, &MissionsModel::DisableLoader});
  _timeManager.RemoveAlarm({this, &MissionsModel::GetMissionsTimeFrameExpired});
  _timeManager.RemoveAlarm({this, &MissionsModel::UpdateActiveMissionsCalledByFirstExpiredMission});
  _timeManager.RemoveAlarm({this, &MissionsModel::UpdateActiveMissions});
}

Task<> MissionsModel::GetMissions() {
  const DateTime callTime = DateTime::UtcNow();
  // Callers that arrive during a fetch share its outcome, including its failure, and cause no
  // second request.
  if (_runningFetch) co_return co_await _runningFetch->GetTask();
  _shouldShowLoader.Set(true);
  // No request goes out before the init data has come, and the loader is left showing for a later
  // call to finish.
  if (_timeFrameMinutes == 0) co_return;

  const Task<> fetch = Fetch();
  // Waiting for the end instead of the result lets the loader be taken down after a failure too.
  // Result then hands the failure to the caller.
  co_await fetch.Ended();
  ScheduleDisableLoader(callTime);
  fetch.Result();
}

std::shared_ptr<IPromise<>> MissionsModel::GetMissionsPromise() { return ToPromise(GetMissions()); }

void MissionsModel::OutdateBy(Task<> trade) { _trade = std::move(trade); }

std::shared_ptr<IPromise<>> MissionsModel::ReplayMission(const std::string& missionInstanceId, int missionTemplateId) {
  return ToPromise(_service.ReplayMission(missionInstanceId, missionTemplateId));
}

Task<> MissionsModel::RetryMission(const std::string& missionInstanceId) {
  return _service.RetryMission(missionInstanceId);
}

std::shared_ptr<IPromise<>> MissionsModel::RetryMissionPromise(const std::string& missionInstanceId) {
  return ToPromise(RetryMission(missionInstanceId));
}

Task<> MissionsModel::Fetch() {
  // Set before the first suspension, so that a call made while the request is under way finds it
  // and joins.
  const auto fetch = _runningFetch = std::make_shared<CompletionSource<>>();
  fetch->GetTask().Ignore();  // usually no caller joins, and a failure must not count as unobserved then
  const ScopeGuard forget([&] {
    if (_runningFetch == fetch) _runningFetch.reset();  // after a soft restart, a newer fetch may be running
  });
  try {
    ApplyFetchedMissions((co_await _service.GetMissions()).Missions, *fetch);
  } catch (...) {
    // The callers that joined learn of the failure from the completion source, the one that
    // started the fetch from the rethrow. The cached missions stay, unlike after a failure in
    // ApplyFetchedMissions.
    fetch->TrySetException(std::current_exception());
    throw;
  }
}

// A failure here reaches the callers that joined the fetch, but not the one that started it.
void MissionsModel::ApplyFetchedMissions(MissionList fetched, const CompletionSource<>& fetch) {
  try {
    // The next fetch comes one minute before the time frame ends, but no sooner than in one
    // minute: a frame of 10 gives 9 minutes, frames of 2 and 1 both give 1.
    const double minutes = std::max(_timeFrameMinutes - kMinutesToCallBeforeExpiration, 1.0);
    // Done before the missions are processed, so the next fetch is scheduled even if a step below
    // throws.
    RestartAlarm(TimeSpan::FromMinutes(minutes), {this, &MissionsModel::GetMissionsTimeFrameExpired});
    // Must run before the list is replaced, because it compares the fetched missions with the old
    // _allMissions. Listeners of its events therefore still find the old list in AllMissions.
    ProcessUpdatedMissions(fetched);
    _allMissions = std::move(fetched);
    // A trade that is still running keeps the missions marked as outdated until a later fetch
    // finds it done.
    if (_trade && _trade->IsDone()) _trade.reset();
    FindActiveMissions();
    fetch.TrySetResult();
    _missionsReceived.Set(true);
    RaiseMissionsUpdated();
  } catch (...) {
    OnGetMissionsFailed();
    fetch.TrySetException(std::current_exception());
  }
}

// Reports the progress that no push has delivered.
void MissionsModel::ProcessUpdatedMissions(const MissionList& fetched) {
  constexpr auto progressOf = &MissionExtensions::CalculateMissionItemProgress;
  std::vector<UpdatedObjectiveEventPayload> changes;
  ObjectiveList completed;
  for (const auto& mission : _allMissions) {
    const auto successor = FirstOrNull(fetched, HasInstanceId(mission->InstanceId));
    // Objectives are paired by position, so a mission whose number of objectives has changed
    // cannot be compared. Missions that are gone from the response are passed over as well.
    if (!successor || successor->Objectives.size() != mission->Objectives.size()) continue;
    for (std::size_t i = 0; i < mission->Objectives.size(); ++i) {
      const auto& cached = mission->Objectives[i];
      const auto& updated = successor->Objectives[i];
      if (progressOf(cached) == progressOf(updated) && cached->Status == updated->Status) continue;
      changes.push_back({cached, updated});
      // A completed objective is thus in both lists, once as a change and once as a completion.
      if (HasJustCompleted(*cached, *updated)) completed.push_back(updated);
    }
  }
  // The updates go out before the completions here, while MergeObjectives raises them the other
  // way round.
  if (!changes.empty()) ObjectivesUpdated(changes);
  if (!completed.empty()) ObjectivesCompleted(completed);
}

void MissionsModel::OnGetMissionsFailed() {
  _dailyMissions.clear();
  _allMissions.clear();
  _missionsReceived.Set(false);
  GetMissionsFailed();
}

void MissionsModel::OnMissionUpdated(const std::shared_ptr<IMissionProgressPush>& push) {
  // Comes first, so that listeners of the events below already read the new progress from the
  // cached missions.
  MergeObjectives(*push);
  UpdateCompletionEnd(FirstOrNull(_allMissions, MissionExtensions::IsMissionChase), *push);
  UpdateCompletionEnd(FirstOrNull(_allMissions, MissionExtensions::IsProgressPack), *push);
  // One reward from the mission chase is enough to pass on the whole list, including rewards from
  // other sources.
  if (push->Rewards && std::ranges::any_of(push->Rewards->Rewarded, IsFromMissionChase)) {
    MissionRewarded(push->Rewards->Rewarded);
  }
  RaiseMissionsUpdated();
  CalculateExpirationTime();
}

void MissionsModel::MergeObjectives(IMissionProgressPush& push) {
  if (!push.Objectives) return;
  ObjectiveList updated;
  ObjectiveList completed;
  for (const auto& pushed : *push.Objectives) {
    const auto cached = FindObjective(_allMissions, pushed->InstanceId);
    // An objective that the cache does not know is ignored; the push never adds one.
    if (!cached) continue;
    updated.push_back(WithProgress(*cached, *pushed));
    if (HasJustCompleted(*cached, *updated.back())) {
      completed.push_back(updated.back());
    } else if (cached->Status == MissionObjectiveStatusType::Completed) {
      _catchUp.ShowBalances();  // a fetch has told of it before this push brought the coins, so none will fly
    }
  }

  std::vector<UpdatedObjectiveEventPayload> changes;
  // The swap waits until each pushed objective has been compared with its cached state. An
  // objective that appears in several missions is replaced in each, with one change reported for
  // every place.
  for (const auto& objective : updated) {
    for (const auto& mission : _allMissions) {
      const auto place = std::ranges::find_if(mission->Objectives, HasInstanceId(objective->InstanceId));
      // The exchange puts the new objective in place and yields the old one, so the payload reads
      // old, then new. The daily list shares these mission objects and shows the change as well.
      if (place != mission->Objectives.end()) changes.push_back({std::exchange(*place, objective), objective});
    }
  }
  if (!completed.empty()) ObjectivesCompleted(completed);
  if (!changes.empty()) ObjectivesUpdated(changes);
}

void MissionsModel::RaiseMissionsUpdated() {
  // Two events let some listeners prepare before the others read the result, so their order
  // matters.
  MissionsUpdatedPreprocess();
  MissionsUpdatedPostprocess();
}

void MissionsModel::UpdateActiveMissions() {
  FindActiveMissions();
  RaiseMissionsUpdated();
}

void MissionsModel::FindActiveMissions() {
  const MissionList running = RunningMissions(_allMissions);
  MissionList daily;
  if (app::PremiumMissionExperiment::IsPremiumMissionEnabled(_abTests)) {
    // At most one premium mission is taken, and it goes to the front. While it runs,
    // CalculateExpirationTime therefore uses its end time ahead of the daily missions'.
    if (const auto premium = FirstOrNull(running, MissionExtensions::IsPremiumMission)) daily.push_back(premium);
  }
  std::ranges::copy_if(running, std::back_inserter(daily), MissionExtensions::IsDailyMission);

  // Ends are searched among the running missions, starts among all of them. Both callbacks come
  // back to this method, which sets the alarm for the next such moment.
  SetTimerForFirst(&Mission::EndTime, running, {this, &MissionsModel::UpdateActiveMissionsCalledByFirstExpiredMission});
  SetTimerForFirst(&Mission::StartTime, _allMissions, {this, &MissionsModel::UpdateActiveMissions});
  _dailyMissions = std::move(daily);
  // Reads _dailyMissions, so it has to follow the assignment.
  CalculateExpirationTime();
}

MissionList MissionsModel::RunningMissions(const MissionList& missions) const {
  MissionList running;
  for (const auto& mission : missions) {
    if (MissionExtensions::IsMissionAvailable(mission, _application.ServerTime())) running.push_back(mission);
  }
  return running;
}

void MissionsModel::CalculateExpirationTime() {
  // The full list serves as a fallback only if there are no daily missions but there is a mission
  // chase.
  const bool usesAll = _dailyMissions.empty() && std::ranges::any_of(_allMissions, MissionExtensions::IsMissionChase);
  const MissionList running = RunningMissions(usesAll ? _allMissions : _dailyMissions);
  // Takes the first running mission in list order, not the one that ends soonest. If none is
  // running, the current server time marks the missions as already expired.
  _expirationTime.Set(running.empty() ? _application.ServerTime() : running.front()->EndTime);
}

// Sets the alarm to the first whole second after the nearest moment that is still ahead. If that moment is less than
// a second away, the alarm stays as it is.
void MissionsModel::SetTimerForFirst(DateTime Mission::* moment, const MissionList& missions, const Action& alarm) {
  const DateTime now = _application.ServerTime();
  std::optional<DateTime> nearest;
  for (const auto& mission : missions) {
    const DateTime time = (*mission).*moment;
    if (time > now && (!nearest || time < *nearest)) nearest = time;
  }
  // A moment 5.4 seconds ahead gives 5 whole seconds and an alarm after 6, when the moment has
  // passed. One that is 0.4 seconds ahead gives 0 and sets nothing.
  const std::int64_t seconds = nearest ? (*nearest - now).Ticks() / TimeSpan::kTicksPerSecond : 0;
  if (seconds >= 1) RestartAlarm(TimeSpan((seconds + 1) * TimeSpan::kTicksPerSecond), alarm);
}

void MissionsModel::RestartAlarm(TimeSpan delay, const Action& alarm) {
  // Without the removal, repeated calls would leave several alarms for the same callback.
  _timeManager.RemoveAlarm(alarm);
  _timeManager.AddAlarm(delay, alarm);
}

// Keeps the loader from flickering after a quick response.
void MissionsModel::ScheduleDisableLoader(DateTime callTime) {
  // If a newer fetch is running, the loader is left for that one to take down.
  if (_runningFetch || !_shouldShowLoader.Value()) return;
  const TimeSpan elapsed = DateTime::UtcNow() - callTime;
  if (elapsed >= kMinimumLoaderPresentationDuration) return DisableLoader();
  // After a response in 300 milliseconds, for example, the loader stays for another 700.
  RestartAlarm(kMinimumLoaderPresentationDuration - elapsed, {this, &MissionsModel::DisableLoader});
}

// Nobody awaits this fetch. Its response sets the alarm again in ApplyFetchedMissions, which keeps
// the refresh going.
void MissionsModel::GetMissionsTimeFrameExpired() { Spawn(GetMissions()); }

void MissionsModel::UpdateActiveMissionsCalledByFirstExpiredMission() {
  // No request is sent here. The loader covers the change for one second while the active missions
  // are selected again from the cache.
  _shouldShowLoader.Set(true);
  _timeManager.AddAlarm(kMinimumLoaderPresentationDuration, {this, &MissionsModel::DisableLoader});
  UpdateActiveMissions();
}

void MissionsModel::DisableLoader() {
  // ScheduleDisableLoader also calls this directly, and an alarm set earlier must not fire later
  // and hide the loader of a new fetch.
  _timeManager.RemoveAlarm({this, &MissionsModel::DisableLoader});
  _shouldShowLoader.Set(false);
}

}  // namespace qs::missions
