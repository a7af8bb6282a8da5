/*
 * Builds the missions screen's model from the current state of the mission, game, reward and
 * wallet models. Create starts with an empty model and runs one step per kind of mission; a step
 * that lacks something it needs returns early and leaves its part unset. Objectives on offer pass
 * through MakeActiveObjective, which also resolves the playable games. For daily, premium and
 * chase missions the resulting pointer is also the key under which AddTimedObjective stores a
 * countdown, so the same instance must go into both places.
 */
#include "client/features/missions/screen/impl/missions_view_model_factory.h"

#include <algorithm>
#include <utility>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "client/core/app/application_model.h"
#include "client/core/app/feature_flags.h"
#include "client/core/app/feature_flags_model.h"
#include "client/features/collectables/lab_overdrive_model.h"
#include "client/features/lobby/data/lobby_tiles_provider.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/mission_chase_model.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/mission_reward_multiplier.h"
#include "client/features/missions/missions_model.h"
#include "client/features/missions/persistence_extensions.h"
#include "client/features/missions/timers/persistence_mission_timer_view_models.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/slots/current_game_session.h"
#include "client/features/slots/game_model.h"
#include "client/features/wallet/trade/diamond_trade_model.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::missions {
namespace {

using rewards::WrappedRewardExtension;
using rewards::WrappedRewardType;
using wallet::DiamondTradeActionType;
using wallet::TradingLocations;

// What a locked premium mission promises.
const std::vector kLockedPremiumMissionSupportedRewardTypes{WrappedRewardType::Coins, WrappedRewardType::Gems,
                                                            WrappedRewardType::Zarnel, WrappedRewardType::NormalShards,
                                                            WrappedRewardType::SpecialShards};

// Counts objectives, not progress within one: a chase with two of five completed gives {2, 5}. The
// running and the expired chase both use it.
MissionChaseProgressViewModel ProgressOf(const Mission& chase) {
  return {chase.CompletedObjectiveCount(), chase.TotalObjectiveCount()};
}

}  // namespace

MissionsViewModel MissionsViewModelFactory::Create() const {
  MissionsViewModel model;
  model.AreMissionsAvailable = _missions.MissionsReceived().Value();
  // Both results go into variables first, so the premium step runs whatever the daily step
  // returns. Moving the calls into the && would skip it after a false.
  const bool isDailyCompleted = AddDailyMissions(model);
  const bool isPremiumCompleted = AddPremiumMission(model);
  model.AreAnyMissionsCompleted = isDailyCompleted && isPremiumCompleted;
  AddMissionChase(model);
  AddExpiredMissionChase(model);
  model.MultiplierRewardTypes = MissionRewardMultipliersHelper::GetMissionRewardMultipliers(_charms);
  // Appends to the same list as the persistence step after it, so the overdrive mission comes
  // first there.
  AddLabOverdriveMission(model);
  AddPersistenceMissions(model);
  AddFrenzyMission(model);
  return model;
}

bool MissionsViewModelFactory::AddDailyMissions(MissionsViewModel& model) const {
  bool isAnyCompleted = false;
  for (const auto& mission : _missions.DailyMissions()) {
    // The premium mission is in the same list and has its own step.
    if (!MissionExtensions::IsDailyMission(mission)) continue;
    const auto objective = MissionExtensions::GetCurrentObjective(mission);
    // No current objective means that the mission is finished. This is noted before the games are
    // checked, so a finished mission counts even without any.
    if (!objective) isAnyCompleted = true;
    if (!objective || mission->GameIds.empty()) continue;
    const auto active = MakeActiveObjective(*mission, objective);
    // The ids may all fail to resolve, and an objective without a game to play is not listed.
    if (active->Games.empty()) continue;
    model.ActiveObjectives.push_back(active);
    AddTimedObjective(model, active);
  }
  return isAnyCompleted;
}

bool MissionsViewModelFactory::AddPremiumMission(MissionsViewModel& model) const {
  const auto& all = _missions.DailyMissions();
  const auto found = std::ranges::find_if(all, MissionExtensions::IsPremiumMission);
  // A missing premium mission counts as not completed, and so does one without usable games.
  if (found == all.end()) return false;
  const MissionPtr mission = *found;
  const auto objective = MissionExtensions::GetCurrentObjective(mission);
  if (!objective) return true;
  if (mission->GameIds.empty()) return false;
  const auto active = MakeActiveObjective(*mission, objective);
  if (active->Games.empty()) return false;

  const bool isLocked = MissionExtensions::IsLockedPremiumMission(mission);
  // A locked mission advertises the supported rewards of all its objectives together with an offer
  // to unlock it. An unlocked one shows just the current objective's rewards and no offer.
  model.PremiumMission = {.CurrentObjective = active,
                          .Rewards = isLocked ? MissionExtension::GetAllRewardsByType(
                                                    mission->Objectives, kLockedPremiumMissionSupportedRewardTypes)
                                              : WrappedRewardExtension::ToWrappedRewards(objective->Rewards),
                          .IsLocked = isLocked,
                          .DiamondTradeButtonsViewModel = isLocked ? OfferPremiumMission() : std::nullopt};
  AddTimedObjective(model, active);
  return false;
}

void MissionsViewModelFactory::AddMissionChase(MissionsViewModel& model) const {
  const MissionPtr chase = _missionChase.CurrentMissionChase();
  // The opposite of the expiry test in AddExpiredMissionChase, so a chase is shown either as
  // running or as expired.
  if (!chase || _missionChase.HasMissionChaseExpired()) return;
  const auto objective = MissionExtensions::GetCurrentObjective(chase);
  if (!objective || chase->GameIds.empty()) return;
  const auto active = MakeActiveObjective(*chase, objective);
  if (active->Games.empty()) return;

  // The rewards are those of the whole chase, while the objective is only its current step.
  model.MissionChase = {.MissionDescription = chase->Name,
                        .MissionRewards = WrappedRewardExtension::ToWrappedRewards(chase->Rewards),
                        .MissionProgress = ProgressOf(*chase),
                        .CurrentObjective = active,
                        .TimerViewModel = Make<MissionChaseTimerViewModel>(
                            _timeManager, _serverTime, _missions.MissionsExpirationTime().Value(),
                            chase->CompletionEndTime, chase->CompletionDuration)};
  AddTimedObjective(model, active);
}

void MissionsViewModelFactory::AddExpiredMissionChase(MissionsViewModel& model) const {
  const MissionPtr chase = _missionChase.CurrentMissionChase();
  // Neither a current objective nor games are needed here, because an expired chase shows only its
  // rewards, its progress and the offer to try again.
  if (!chase || !_missionChase.HasMissionChaseExpired()) return;
  model.ExpiredMissionChase = {
      .MissionRewards = WrappedRewardExtension::ToWrappedRewards(chase->Rewards),
      .MissionChaseProgress = ProgressOf(*chase),
      .DiamondTradeButtonsViewModel = OfferMissionChase(*chase),
      .TimerViewModel = Make<ExpiredMissionChaseTimerViewModel>(
          _timeManager, _serverTime, _missions.MissionsExpirationTime().Value(), chase->CompletionDuration)};
}

void MissionsViewModelFactory::AddFrenzyMission(MissionsViewModel& model) const {
  const auto& all = _missions.AllMissions();
  // Only the first such mission is used; further ones are ignored.
  const auto found = std::ranges::find_if(all, MissionExtensions::IsMissionFrenzy);
  if (found == all.end()) return;
  const auto objective = MissionExtensions::GetCurrentObjective(*found);
  if (!objective) return;
  // The game ids are not tested beforehand, so a mission assigned to all games gets through with
  // an empty id list.
  const auto active = MakeActiveObjective(**found, objective);
  if (active->Games.empty()) return;
  model.FrenzyMission = {active, WrappedRewardExtension::ToWrappedRewards(objective->Rewards)};
}

void MissionsViewModelFactory::AddPersistenceMissions(MissionsViewModel& model) const {
  for (const MissionPtr& mission : _missions.AllMissions()) {
    if (!PersistenceExtensions::IsPersistenceMission(mission)) continue;
    if (!MissionExtensions::IsMissionAvailable(mission, _application.ServerTime())) continue;
    const auto rewards =
        PersistenceExtensions::FilterByPersistenceMission(_uncollectedRewards.UncollectedRewards(), mission);
    // Passed as a function so that a timer is made only for a mission that is really added. The
    // captured references hold because it is called before AddPersistenceMission returns.
    AddPersistenceMission(model, mission, rewards, [&] {
      return Make<PersistenceMissionTimerViewModel>(_timeManager, _serverTime, mission->EndTime);
    });
  }
}

void MissionsViewModelFactory::AddLabOverdriveMission(MissionsViewModel& model) const {
  if (_labOverdrive.State() != collectables::LabOverdriveState::Active) return;
  const auto event = _labOverdrive.LabEventData();
  // The end time is checked here because the timer function below dereferences it.
  if (!event || !event->EndTime) return;
  MissionPtr mission;
  if (!LabOverdriveMissionExtensions::TryGetPersistentLabOverdriveMission(_missions.AllMissions(), mission)) return;
  const auto rewards =
      LabOverdriveMissionExtensions::FilterByLabOverdriveMission(_uncollectedRewards.UncollectedRewards(), mission);
  AddPersistenceMission(model, mission, rewards,
                        [&] { return Make<LabOverdriveMissionTimerViewModel>(_alarms, _serverTime, *event->EndTime); });
}

// A finished mission stays listed while it has rewards to collect, represented by its last
// completed objective. Once they are collected it drops out. The template can be defined in this
// file because its callers are here too.
template <class MakeTimer>
void MissionsViewModelFactory::AddPersistenceMission(MissionsViewModel& model, const MissionPtr& mission,
                                                     const rewards::UncollectedRewardSeq& uncollected,
                                                     MakeTimer makeTimer) const {
  // Only asks whether there is a first element; the rewards themselves are not stored.
  const bool hasUncollectedRewards = uncollected.begin() != uncollected.end();
  auto objective = MissionExtensions::GetCurrentObjective(mission);
  if (!objective && hasUncollectedRewards) {
    objective = PersistenceExtensions::GetLastCompletedObjectiveFromMission(mission);
  }
  if (!objective) return;
  const auto active = MakeActiveObjective(*mission, objective);
  // Unlike the other kinds, the mission is added even if none of its games could be resolved.
  model.PersistenceMissions.push_back({.PersistenceMission = mission,
                                       .CurrentObjective = active,
                                       .GamesInfo = active->Games,
                                       .HasAnyUncollectedRewards = hasUncollectedRewards,
                                       .TimerViewModel = makeTimer()});
}

void MissionsViewModelFactory::AddTimedObjective(MissionsViewModel& model, const ActiveObjectivePtr& objective) const {
  const auto& time = objective->Objective->MissionCompletionTime;
  // All three are needed: the flag, a completion time and its duration. Otherwise the objective
  // simply has no entry in the map.
  if (!objective->IsTimedObjective || !time || !time->Duration) return;
  model.TimedMissionObjectiveViewModels[objective] =
      TimedMissionObjectivesExtensions::GetTimerViewModelForTimedMissionObjective(*objective->Objective, _serverTime,
                                                                                  _timeManager);
}

// The objective must not be null, as it is dereferenced here; the callers check that. The list of
// games may come out empty, and it is up to the caller whether that matters.
std::shared_ptr<ActiveObjective> MissionsViewModelFactory::MakeActiveObjective(
    const Mission& mission, std::shared_ptr<Objective> objective) const {
  auto active = std::make_shared<ActiveObjective>();
  active->Games = GetGames(mission);
  active->Progress = MissionExtensions::CalculateMissionItemProgress(objective);
  active->IconTemplateName = active->MissionAssetName = mission.AssetName;
  active->MissionType = mission.DisplayType.value_or("");
  active->IsTimedObjective = objective->IsTimedObjective;
  // Moved last, because the progress and the timed flag are read from this pointer above.
  active->Objective = std::move(objective);
  return active;
}

std::vector<std::shared_ptr<GameInfo>> MissionsViewModelFactory::GetGames(const Mission& mission) const {
  // A copy, since the mission is constant and the list may be replaced below.
  std::vector<int> ids = mission.GameIds;
  // The mission's own ids are then ignored in favour of every game the model lists.
  if (mission.GameAssignment == api::shared::GameAssignmentType::All) {
    ids.clear();
    for (const auto& each : _games.Games()) ids.push_back(each->GameId);
  }

  std::vector<std::shared_ptr<GameInfo>> games;
  for (const int id : ids) {
    const auto tile = _games.GetGameTileConfiguration(id);
    const auto game = _games.GetGame(id);
    // Both records are needed below. With ids 3, 7 and 9 and no tile for 7, the result holds 3 and
    // 9, in that order.
    if (!tile || !game) continue;
    // The reference is valid only until the next insertion, so it must not be kept beyond this
    // round of the loop.
    const auto& info = games.emplace_back(_container.Create<GameInfo>());
    info->GameId = id;
    info->IsCurrentGame = id == _currentGame.GameId();
    info->IsLocked = IsGameLocked(id);
    info->ZarnelRequired = tile->ZarnelRequired;
    info->GameName = game->DisplayName;
    info->SpriteSheetName = game->SpritesheetName;
    // Comes after the fields are filled in, the sprite sheet name among them.
    info->LoadAssets();
  }
  return games;
}

bool MissionsViewModelFactory::IsGameLocked(int gameId) const {
  const auto tile = _lobbyTiles.GetGameTile(gameId);
  // A game without a lobby tile counts as locked, as does one whose tile has any status other than
  // Enabled.
  return !tile || tile->Status() != lobby::GameTileStatus::Enabled;
}

MissionsViewModelFactory::TradeButtons MissionsViewModelFactory::OfferPremiumMission() const {
  const auto action = _diamondTrade.GetActionData(TradingLocations::PremiumMission);
  // No action data means no buttons. Otherwise the data itself says whether the player can pay.
  if (!action) return std::nullopt;
  return wallet::DiamondTradeButtonsViewModel{action->HasEnoughDiamonds, action->Cost,
                                              DiamondTradeActionType::PremiumMission, TradingLocations::PremiumMission};
}

MissionsViewModelFactory::TradeButtons MissionsViewModelFactory::OfferMissionChase(const Mission& chase) const {
  const auto& retry = chase.Retry;
  // An unset Enabled counts as off, and without a cost there is nothing to offer.
  if (!retry || !retry->Enabled.value_or(false) || !retry->Cost) return std::nullopt;
  if (!_featureFlags.IsFeatureEnabled(app::FeatureFlags::ShowDiamonds)) return std::nullopt;
  const std::int64_t cost = retry->Cost->Amount;
  // The exact amount is enough: with a cost of 50, a balance of 50 can pay and 49 cannot. The
  // offer is returned in both cases, and the flag tells them apart.
  const bool canPay = _wallets.DisplayBalance(wallet::CurrencyType::Diamonds) >= cost;
  return wallet::DiamondTradeButtonsViewModel{canPay, cost, DiamondTradeActionType::MissionChase,
                                              TradingLocations::MissionChase};
}

}  // namespace qs::missions
