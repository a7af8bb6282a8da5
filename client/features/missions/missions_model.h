#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/shared/forward.h"
#include "base/collections/bindable_property.h"
#include "base/promise.h"
#include "base/task.h"
#include "base/time.h"

namespace qs::missions {

struct Mission;
struct Objective;
struct UpdatedObjectiveEventPayload;

using MissionList = std::vector<std::shared_ptr<Mission>>;
using ObjectiveList = std::vector<std::shared_ptr<Objective>>;

// The player's missions. The model fetches them again on a timer and merges the progress that the backend pushes.
// Progress replaces an objective with a new object, so identify missions and objectives by their InstanceId.
class IMissionsModel {
 public:
  virtual ~IMissionsModel() = default;

  // Raised in this order after every change. Models listen to the first and presenters to the second, so that the
  // presenters find the models up to date.
  Event<> MissionsUpdatedPreprocess;
  Event<> MissionsUpdatedPostprocess;
  // A fetched list could not be applied, and both lists are now empty. Not raised for a failed request.
  Event<> GetMissionsFailed;

  // A push raises these two in this order, after the objectives were replaced. A fetch raises them in the opposite
  // order, while the lists still hold the old missions.
  Event<const ObjectiveList&> ObjectivesCompleted;
  Event<const std::vector<UpdatedObjectiveEventPayload>&> ObjectivesUpdated;
  // All rewards of a push, if one of them comes from a mission chase.
  Event<const std::vector<std::shared_ptr<api::shared::IUncollectedReward>>&> MissionRewarded;

  // Both lists last as long as the model, and their contents change. A caller may keep the reference, but no iterator
  // across an event or a co_await.

  // The running premium mission, if there is one, then the running daily missions.
  virtual const MissionList& DailyMissions() const = 0;
  // The missions of the last fetch, including those that have ended or not started yet.
  virtual const MissionList& AllMissions() const = 0;

  // The end of the first daily mission. Without one: the end of the first running mission if there is a mission chase,
  // otherwise the time of the last update.
  virtual collections::IBindableProperty<DateTime>& MissionsExpirationTime() = 0;
  // True during a fetch and when a mission ends, for at least a second.
  virtual collections::IBindableProperty<bool>& ShouldShowLoader() = 0;
  // True once a fetched list has been applied.
  virtual collections::IBindableProperty<bool>& MissionsReceived() = 0;

  // Fetches all missions. Concurrent callers share one request; those who joined it resume before the update events.
  // Sends nothing until the init data has arrived.
  virtual Task<> GetMissions() = 0;
  virtual std::shared_ptr<IPromise<>> GetMissionsPromise() = 0;
  // Works out which missions are running now, and raises the update events.
  virtual void UpdateActiveMissions() = 0;

  // Call this with a trade that changes a mission, as soon as it has begun. The missions are outdated until a fetch
  // that began after its end has succeeded. Sell nothing for them meanwhile: the backend may have sold it already.
  virtual void OutdateBy(Task<> trade) = 0;
  virtual bool AreOutdated() const = 0;

  // These change the mission only on the backend; call GetMissions afterwards.
  virtual std::shared_ptr<IPromise<>> ReplayMission(const std::string& missionInstanceId, int missionTemplateId) = 0;
  virtual Task<> RetryMission(const std::string& missionInstanceId) = 0;
  virtual std::shared_ptr<IPromise<>> RetryMissionPromise(const std::string& missionInstanceId) = 0;
};

}  // namespace qs::missions
