/*
 * Switches the mission badges of a game tile on and off and fills in their icon and reward.
 */
#include "client/features/missions/tiles/game_tile_mission_badges_view.h"

#include "client/features/missions/mission.h"
#include "client/features/missions/tiles/mission_icon.h"

namespace qs::missions {

void GameTileDailyMissionBadgeView::SetDailyMissionsBadge(bool isShown, const std::string& assetName,
                                                          const MissionAssetsConfig* assets) {
  SetDailyMissionsBadge(isShown);
  // The icon is replaced even when the badge is hidden, so a later call with only the flag shows
  // the newest one.
  ShowMissionIcon(*DailyMissionBadgeIconContainer, assetName, assets);
}

void GameTilePersistenceMissionBadgeView::ConfigurePersistenceMissionsBadge(bool hasOpenDailyMission,
                                                                            const std::shared_ptr<Mission>& mission) {
  bool hasMoreRewards = false;
  const bool isOpen = mission && mission->ProgressStatus() != MissionObjectiveStatusType::Completed;
  // The order of the tests matters: a null or completed mission never reaches the reward view,
  // which also fills in hasMoreRewards.
  const bool isShown = isOpen && PersistenceReward->SetPersistenceReward(mission, hasMoreRewards, false);
  SetPersistenceBadge(isShown);
  // A hidden badge keeps its old backgrounds and indicator, as the next successful call sets all
  // three again.
  if (!isShown) return;
  PersistenceIconBackgroundSmall->SetActive(!hasOpenDailyMission);
  PersistenceIconBackgroundBig->SetActive(hasOpenDailyMission);
  PersistenceMoreRewardsIndicator->SetActive(hasMoreRewards);
}

void GameTileMissionBadgesView::HideAllBadges() {
  SetMissionChaseBadge(false);
  SetPremiumMissionBadge(false);
  DailyMissionBadge->SetDailyMissionsBadge(false);
  SetPersistenceBadge(false);
}

}  // namespace qs::missions
