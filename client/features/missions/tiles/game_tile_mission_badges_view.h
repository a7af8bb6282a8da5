#pragma once

#include <memory>
#include <string>

#include "client/features/persistence_missions/persistence_reward_view.h"
#include "engine/scene/fields.h"
#include "engine/scene/game_object.h"

namespace qs::missions {

struct Mission;
class MissionAssetsConfig;

// The badge of a daily mission, with the mission's icon.
class GameTileDailyMissionBadgeView final : public Component {
 public:
  Ref<GameObject> DailyMissionBadge{"_dailyMissionBadge"};
  Ref<GameObject> DailyMissionBadgeIconContainer{"_dailyMissionBadgeIconContainer"};

  void SetDailyMissionsBadge(bool isShown) { DailyMissionBadge->SetActive(isShown); }
  // The assets may be null.
  void SetDailyMissionsBadge(bool isShown, const std::string& assetName, const MissionAssetsConfig* assets);
};

// The badge of a persistence mission, with the reward that completes it.
class GameTilePersistenceMissionBadgeView final : public Component {
 public:
  Ref<GameObject> PersistenceIconContainer{"_persistenceIconContainer"};  // the whole badge
  Ref<GameObject> PersistenceIconBackgroundSmall{"_persistenceIconBackgroundSmall"};
  Ref<GameObject> PersistenceIconBackgroundBig{"_persistenceIconBackgroundBig"};  // next to a daily badge
  Ref<persistence_missions::PersistenceRewardView> PersistenceReward{"_persistenceReward"};
  Ref<GameObject> PersistenceMoreRewardsIndicator{"_persistenceMoreRewardsIndicator"};

  void SetPersistenceBadge(bool isShown) { PersistenceIconContainer->SetActive(isShown); }
  // Hides the badge if the mission is null or completed, or has no reward to show.
  void ConfigurePersistenceMissionsBadge(bool hasOpenDailyMission, const std::shared_ptr<Mission>& mission);
};

// The badges on a lobby tile that show which missions can be played in its game.
class GameTileMissionBadgesView final : public Component {
 public:
  Ref<GameTileDailyMissionBadgeView> DailyMissionBadge{"_dailyMissionBadgeView"};
  Ref<GameTilePersistenceMissionBadgeView> PersistenceMissionBadge{"_persistenceMissionBadgeView"};
  Ref<GameObject> PremiumMissionBadge{"_premiumMissionBadgeView"};
  Ref<GameObject> MissionChaseBadge{"_missionChaseBadgeView"};

  void HideAllBadges();
  void SetPersistenceBadge(bool isShown) { PersistenceMissionBadge->SetPersistenceBadge(isShown); }
  void ConfigurePersistenceMissionsBadge(bool hasOpenDailyMission, const std::shared_ptr<Mission>& mission) {
    PersistenceMissionBadge->ConfigurePersistenceMissionsBadge(hasOpenDailyMission, mission);
  }
  void SetDailyMissionsBadge(bool isShown, const std::string& assetName, const MissionAssetsConfig* assets) {
    DailyMissionBadge->SetDailyMissionsBadge(isShown, assetName, assets);
  }
  void SetPremiumMissionBadge(bool isShown) { PremiumMissionBadge->SetActive(isShown); }
  void SetMissionChaseBadge(bool isShown) { MissionChaseBadge->SetActive(isShown); }
};

}  // namespace qs::missions
