/*
 * Fills the tile panels of daily and premium missions from a mission's current objective. A
 * configure call switches the panel on, passes the objective's progress to a bar, replaces the
 * rewards in the scrolling strip and finally picks the description. A premium mission has a second
 * mode for while it is locked, with its own header, its own bar and the rewards of the entire
 * mission. Both configure calls dereference the mission, so it must not be null.
 */
#include "client/features/missions/tiles/ui/game_tile_mission_panels.h"

#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/mission_reward_multiplier.h"
#include "client/features/missions/tiles/mission_icon.h"

namespace qs::missions {
namespace {

// The comma expression runs both calls as a side effect of initializing this constant, whose own
// value is just the final true.
const bool kPanelsStandIn =
    (ComponentType::UseStandIn<IGameTileDailyMissionsView, GameTileDailyMissionsView>(),
     ComponentType::UseStandIn<IGameTilePremiumMissionsView, GameTilePremiumMissionsView>(), true);

}  // namespace

// The completed count doubles as the index of the next objective. With 3 objectives and 2
// completed it shows Objectives[2]; with 3 completed that index would be past the end, so the
// mission's own description is used instead. A mission without objectives counts as complete here
// (0 >= 0) and takes the same branch.
void GameTileMissionProperties::ShowDescription(const Mission& mission) {
  const int completed = mission.CompletedObjectiveCount();
  const bool isComplete = completed >= mission.TotalObjectiveCount();
  MissionDescriptionText->Translate(isComplete ? mission.TemplateDescription
                                               : mission.Objectives[static_cast<std::size_t>(completed)]->Description);
}

void GameTileMissionProperties::ShowTimer(const GameTileTimedObjectiveViewModel& objective) {
  if (TimedMissionObjectiveTimer) TimedMissionObjectiveTimer->Initialize(objective.TimedMissionObjectiveTimerViewModel);
}

void GameTileDailyMissionsView::ConfigureDailyMission(
    const std::shared_ptr<Mission>& mission, const MissionAssetsConfig* assets,
    const std::shared_ptr<const MissionRewardMultiplier>& multiplier) {
  MissionPanel->SetActive(true);
  ShowMissionIcon(*MissionIconContainer, mission->AssetName, assets);
  if (const auto objective = MissionExtensions::GetCurrentObjective(mission)) {
    CurrentObjectiveProgressBar->SetProgress(MissionExtensions::CalculateMissionItemProgress(objective));
    RewardsScrollView->Clear();
    RewardsScrollView->SetRewards(rewards::WrappedRewardExtension::ToWrappedRewards(objective->Rewards), multiplier);
  }
  ShowDescription(*mission);
}

const std::vector<rewards::WrappedRewardType> GameTilePremiumMissionsView::LockedPremiumMissionSupportedRewardTypes = {
    rewards::WrappedRewardType::Coins,         rewards::WrappedRewardType::Gems,
    rewards::WrappedRewardType::Zarnel,        rewards::WrappedRewardType::NormalShards,
    rewards::WrappedRewardType::SpecialShards, rewards::WrappedRewardType::CollectableBox};

void GameTilePremiumMissionsView::OnCreated() {
  InfoButton->Clicked += {this, &GameTilePremiumMissionsView::OnInfoClicked};
}

// The lock is read once and decides the header, the bar and the source of the rewards, so these
// three parts agree with each other.
void GameTilePremiumMissionsView::ConfigurePremiumMission(const std::shared_ptr<Mission>& mission) {
  MissionPanel->SetActive(true);
  const bool isLocked = MissionExtensions::IsLockedPremiumMission(mission);
  const auto objective = MissionExtensions::GetCurrentObjective(mission);
  LockedRewardHeader->SetActive(isLocked);
  if (objective) {
    CurrentObjectiveProgressBar->Owner().SetActive(!isLocked);
    PremiumObjectiveProgressBar->Owner().SetActive(isLocked);
    // Just the visible bar gets the progress; the hidden one keeps its old value until a later
    // call shows it.
    const auto& shown = isLocked ? PremiumObjectiveProgressBar : CurrentObjectiveProgressBar;
    shown->SetProgress(MissionExtensions::CalculateMissionItemProgress(objective));
  }
  // Clearing comes before the branches, so an unlocked mission that has no current objective is
  // left with an empty strip and not with the rewards of the previous mission.
  RewardsScrollView->Clear();
  if (isLocked) {
    // Collects from all objectives rather than the current one, limited to the listed reward
    // types.
    RewardsScrollView->SetRewards(
        MissionExtension::GetAllRewardsByType(mission->Objectives, LockedPremiumMissionSupportedRewardTypes));
  } else if (objective) {
    RewardsScrollView->SetRewards(rewards::WrappedRewardExtension::ToWrappedRewards(objective->Rewards));
  }
  ShowDescription(*mission);
}

}  // namespace qs::missions
