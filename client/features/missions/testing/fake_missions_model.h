/*
 * Serves missions from public fields that the test fills in directly. Requests return finished
 * results and leave the fields alone, so a change shows only once the test makes it. The promise
 * versions of getting and retrying wrap the task versions.
 */
#pragma once

#include "base/promise_bridge.h"
#include "client/features/missions/missions_model.h"

namespace qs::missions {

// A test fills the lists and raises the events itself. Every request succeeds at once and changes nothing.
class FakeMissionsModel : public IMissionsModel {
 public:
  const MissionList& DailyMissions() const override { return Daily; }
  // All is independent of Daily: a mission meant for both lists must be added to both.
  const MissionList& AllMissions() const override { return All; }
  collections::IBindableProperty<DateTime>& MissionsExpirationTime() override { return ExpirationTime; }
  collections::IBindableProperty<bool>& ShouldShowLoader() override { return ShowsLoader; }
  collections::IBindableProperty<bool>& MissionsReceived() override { return HasMissions; }

  Task<> GetMissions() override { return Task<>::FromResult(); }
  // The call is virtual, so a subclass that overrides GetMissions changes this promise too.
  std::shared_ptr<IPromise<>> GetMissionsPromise() override { return ToPromise(GetMissions()); }
  void UpdateActiveMissions() override {}
  void OutdateBy(Task<>) override {}
  bool AreOutdated() const override { return IsOutdated; }
  std::shared_ptr<IPromise<>> ReplayMission(const std::string&, int) override {
    return ToPromise(Task<>::FromResult());
  }
  Task<> RetryMission(const std::string&) override { return Task<>::FromResult(); }
  std::shared_ptr<IPromise<>> RetryMissionPromise(const std::string& id) override {
    return ToPromise(RetryMission(id));
  }

  MissionList Daily;
  MissionList All;
  collections::MutableBindableProperty<DateTime> ExpirationTime;
  collections::MutableBindableProperty<bool> ShowsLoader;
  // Starts true, so a new fake reports missions as received while both lists are still empty.
  collections::MutableBindableProperty<bool> HasMissions{true};
  bool IsOutdated = false;
};

}  // namespace qs::missions
