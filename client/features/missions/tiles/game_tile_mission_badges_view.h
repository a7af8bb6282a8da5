#pragma once

#include <memory>
#include <string>

#include "engine/scene/component.h"

namespace qs::missions {

struct Mission;
class MissionAssetsConfig;

// The badges on a lobby tile that show which missions can be played in its game.
class GameTileMissionBadgesView : public Component {
 public:
  virtual void HideAllBadges() = 0;
  virtual void SetPersistenceBadge(bool isShown) = 0;
  // The mission may be null.
  virtual void ConfigurePersistenceMissionsBadge(bool hasOpenDailyMission, const std::shared_ptr<Mission>& mission) = 0;
  // The assets may be null.
  virtual void SetDailyMissionsBadge(bool isShown, const std::string& assetName, const MissionAssetsConfig* assets) = 0;
  virtual void SetPremiumMissionBadge(bool isShown) = 0;
  virtual void SetMissionChaseBadge(bool isShown) = 0;
};

}  // namespace qs::missions
