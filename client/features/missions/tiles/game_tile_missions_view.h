#pragma once

#include <memory>

#include "base/event.h"

// The panels that show a game's mission on its expanded lobby tile. Configuring a panel also shows it.
namespace qs::missions {

struct GameTileMissionChaseMissionViewModel;
struct GameTileMissionChaseObjectiveViewModel;
struct GameTileTimedObjectiveViewModel;
struct Mission;
class MissionAssetsConfig;
class MissionRewardMultiplier;

class IGameTileMissionsView {
 public:
  virtual ~IGameTileMissionsView() = default;

  virtual void ConfigureTimedObjective(const GameTileTimedObjectiveViewModel& objective) = 0;
  virtual void ToggleMissionPanel(bool isShown) = 0;
  // The panel can be configured again afterwards.
  virtual void Dispose() = 0;
};

class IGameTileDailyMissionsView : public IGameTileMissionsView {
 public:
  virtual void ResetRewardAnimation() = 0;
  virtual void PlayRewardAnimation() = 0;
  // The assets and the multiplier may be null.
  virtual void ConfigureDailyMission(const std::shared_ptr<Mission>& mission, const MissionAssetsConfig* assets,
                                     const std::shared_ptr<const MissionRewardMultiplier>& multiplier) = 0;
};

class IGameTilePremiumMissionsView : public IGameTileMissionsView {
 public:
  Event<> ShowInfoPopUp;

  virtual void ResetRewardAnimation() = 0;
  virtual void PlayRewardAnimation() = 0;
  virtual void ConfigurePremiumMission(const std::shared_ptr<Mission>& mission) = 0;
};

class IGameTileMissionChaseView : public IGameTileMissionsView {
 public:
  virtual void StartPanelSwapAnimation() = 0;
  virtual void StopPanelSwapAnimation() = 0;
  virtual void ConfigureMissionChase(const GameTileMissionChaseMissionViewModel& mission,
                                     const GameTileMissionChaseObjectiveViewModel& objective) = 0;
};

}  // namespace qs::missions
