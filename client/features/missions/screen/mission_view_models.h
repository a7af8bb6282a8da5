#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/features/missions/active_objective.h"
#include "client/features/missions/tiles/game_tile_mission_view_models.h"
#include "client/features/missions/timers/mission_timer_view_models.h"
#include "client/features/rewards/wrapped_reward_extension.h"
#include "client/features/wallet/trade/diamond_trade_buttons_view_model.h"

// What the missions screen shows. Each record owns its objective's game icons and, unless told otherwise, its
// countdown.
namespace qs::missions {

struct Mission;
class MissionRewardMultiplier;

struct PremiumMissionViewModel {
  bool IsDiamondTradeAvailable() const { return DiamondTradeButtonsViewModel.has_value(); }
  void Dispose() const { CurrentObjective->Dispose(); }

  std::shared_ptr<ActiveObjective> CurrentObjective;
  rewards::WrappedRewardList Rewards;
  bool IsLocked = false;
  std::optional<wallet::DiamondTradeButtonsViewModel> DiamondTradeButtonsViewModel;  // the offer to unlock it
};

struct MissionChaseViewModel {
  void Dispose() const {
    CurrentObjective->Dispose();
    TimerViewModel->Dispose();
  }

  std::string MissionDescription;
  rewards::WrappedRewardList MissionRewards;
  MissionChaseProgressViewModel MissionProgress;
  std::shared_ptr<ActiveObjective> CurrentObjective;
  std::shared_ptr<MissionChaseTimerViewModel> TimerViewModel;
};

struct ExpiredMissionChaseViewModel {
  bool IsDiamondTradeAvailable() const { return DiamondTradeButtonsViewModel.has_value(); }
  bool IsResettableWithDiamonds() const {
    return DiamondTradeButtonsViewModel && DiamondTradeButtonsViewModel->UserIsAbleToPerformTradeAction;
  }
  void Dispose() const { TimerViewModel->Dispose(); }

  rewards::WrappedRewardList MissionRewards;
  MissionChaseProgressViewModel MissionChaseProgress;
  std::optional<wallet::DiamondTradeButtonsViewModel> DiamondTradeButtonsViewModel;  // the offer to revive it
  std::shared_ptr<ExpiredMissionChaseTimerViewModel> TimerViewModel;
};

struct PersistenceMissionViewModel {
  void Dispose() const {
    CurrentObjective->Dispose();
    if (TimerViewModel) TimerViewModel->Dispose();
  }

  std::shared_ptr<Mission> PersistenceMission;
  std::shared_ptr<ActiveObjective> CurrentObjective;  // the last completed one if only its rewards are left
  std::vector<std::shared_ptr<GameInfo>> GamesInfo;
  bool HasAnyUncollectedRewards = false;
  std::shared_ptr<IMissionTimerViewModel> TimerViewModel;  // may be null
};

struct FrenzyMissionViewModel {
  void Dispose() const { ActiveObjective->Dispose(); }

  std::shared_ptr<missions::ActiveObjective> ActiveObjective;
  rewards::WrappedRewardList Rewards;
};

using TimedObjectiveTimers =
    std::map<std::shared_ptr<ActiveObjective>, std::shared_ptr<TimedMissionObjectiveTimerViewModel>>;

// Everything that the screen shows at once.
struct MissionsViewModel {
  // Frenzy and persistence missions do not count.
  bool HasActiveMissions() const;
  // Does not dispose the countdowns of timed objectives and of an expired chase; the presenter does.
  void Dispose() const;

  bool AreMissionsAvailable = false;
  std::vector<std::shared_ptr<ActiveObjective>> ActiveObjectives;  // of the daily missions
  TimedObjectiveTimers TimedMissionObjectiveViewModels;
  std::optional<PremiumMissionViewModel> PremiumMission;
  std::optional<MissionChaseViewModel> MissionChase;
  std::optional<FrenzyMissionViewModel> FrenzyMission;
  std::optional<ExpiredMissionChaseViewModel> ExpiredMissionChase;
  std::vector<std::shared_ptr<const MissionRewardMultiplier>> MultiplierRewardTypes;
  bool AreAnyMissionsCompleted = false;
  std::vector<PersistenceMissionViewModel> PersistenceMissions;
};

}  // namespace qs::missions
