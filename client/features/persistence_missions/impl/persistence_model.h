#pragma once

#include <optional>
#include <set>
#include <string>
#include <vector>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/persistence_missions/persistence_model.h"

namespace qs::app {
class IServerTimeProvider;
}
namespace qs::collectables {
class ILabOverdriveModel;
}
namespace qs::missions {
class IMissionsModel;
}
namespace qs::rewards {
class IUncollectedRewardsModel;
}

namespace qs::persistence_missions {

class PersistenceModel final : public Model, public IPersistenceModel {
 public:
  PersistenceModel();

  const std::vector<MissionPtr>& AllActivePersistenceMissions() const override { return _active; }
  collections::IBindableProperty<MissionPtr>& CurrentPersistenceMission() override { return _current; }
  void ReportMissionCompleted(MissionPtr mission) override;

  void SetCurrentGameId(int gameId) override;
  void SetCurrentGameClosed() override { _current.ResetValue(); }
  void ResetCurrentPersistenceGame() override { _gameId.reset(); }

  void Reset() override;

 private:
  void Refresh();
  void ChooseFor(int gameId);
  bool IsPaid(const MissionPtr& mission) const;

  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  collectables::ILabOverdriveModel& _labOverdrive = Inject<collectables::ILabOverdriveModel>();
  rewards::IUncollectedRewardsModel& _rewards = Inject<rewards::IUncollectedRewardsModel>();

  std::vector<MissionPtr> _active;
  collections::ResettableMutableBindableProperty<MissionPtr> _current;
  std::set<std::string> _paid;  // the missions that were completed and collected at the last SetCurrentGameId
  bool _lacksRewards = false;   // the bar's mission has completed an objective since the rewards were fetched
  std::optional<int> _gameId;   // of the open game, or of the last one until the lobby opens
};

}  // namespace qs::persistence_missions
