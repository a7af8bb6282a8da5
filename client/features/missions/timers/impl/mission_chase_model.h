/*
 * Remembers the active mission chase and answers whether it can still be played for time. The
 * chase is replaced on missions updates, but expiry is compared with the server time on each call,
 * so the answer can change between two updates.
 */
#pragma once

#include <memory>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/missions/mission_chase_model.h"

namespace qs::app {
class IApplicationModel;
class ITimeManager;
}  // namespace qs::app

namespace qs::missions {

class IMissionsModel;

class MissionChaseModel final : public Model, public IMissionChaseModel {
 public:
  void Initialize() override;
  void Reset() override;

  std::shared_ptr<Mission> CurrentMissionChase() const override { return _current; }
  bool HasMissionChaseExpired() const override;
  bool HasValidMissionChase() const override { return _current && !HasMissionChaseExpired(); }

 private:
  void OnMissionsUpdated();
  std::shared_ptr<Mission> FindActiveMissionChase() const;
  void RefreshMissions();

  IMissionsModel& _missions = Inject<IMissionsModel>();
  app::IApplicationModel& _application = Inject<app::IApplicationModel>();
  app::ITimeManager& _timeManager = Inject<app::ITimeManager>();

  // Null until an update finds an active chase, and again after Reset.
  std::shared_ptr<Mission> _current;
};

}  // namespace qs::missions
