/*
 * Gives daily and premium mission tiles one shared set of widgets and one shared implementation of
 * their common interface calls. The base class holds the widgets and the helpers, the template in
 * the middle adds the interface and answers its common methods, and the two final classes add how
 * a mission is turned into content. A change in the base or in the template therefore reaches both
 * kinds of tile.
 */
#pragma once

#include <vector>

#include "client/features/missions/tiles/game_tile_mission_view_models.h"
#include "client/features/missions/tiles/game_tile_missions_view.h"
#include "client/features/missions/timers/mission_timer_view.h"
#include "client/features/rewards/strips/rewards_infinite_scroll_view.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "client/gui/widgets/localizable.h"
#include "engine/ui/button.h"

namespace qs::missions {

// What the panels of daily and premium missions have in common.
class GameTileMissionProperties : public Component {
 public:
  Ref<widgets::Localizable> MissionDescriptionText{"MissionDescriptionText"};
  Ref<widgets::BaseProgressBar> CurrentObjectiveProgressBar{"CurrentObjectiveProgressBar"};
  Ref<GameObject> MissionPanel{"MissionPanel"};
  Ref<GameObject> MissionIconContainer{"MissionIconContainer"};
  Ref<rewards::RewardsInfiniteScrollView> RewardsScrollView{"_rewardsInfiniteScrollView"};
  // Optional, so a panel may lack it; ShowTimer tests it before use and then does nothing.
  Ref<MissionTimerView> TimedMissionObjectiveTimer{"_timedMissionObjectiveTimer", Presence::Optional};

 protected:
  // Shows the text of the next open objective, or that of the mission once no objective is left.
  void ShowDescription(const Mission& mission);
  void ShowTimer(const GameTileTimedObjectiveViewModel& objective);
};

// Implements what both interfaces ask for.
template <class Interface>
class GameTileMissionsPanel : public GameTileMissionProperties, public Interface {
 public:
  // Forwards to the base class, which does not depend on the interface, so the code that handles
  // the timer exists once for both panels.
  void ConfigureTimedObjective(const GameTileTimedObjectiveViewModel& objective) override { ShowTimer(objective); }
  void ToggleMissionPanel(bool isShown) override { MissionPanel->SetActive(isShown); }
  void ResetRewardAnimation() override { RewardsScrollView->ResetRewardAnimation(); }
  void PlayRewardAnimation() override { RewardsScrollView->PlayRewardAnimation(); }
  void Dispose() override { RewardsScrollView->Dispose(); }
};

class GameTileDailyMissionsView final : public GameTileMissionsPanel<IGameTileDailyMissionsView> {
 public:
  void ConfigureDailyMission(const std::shared_ptr<Mission>& mission, const MissionAssetsConfig* assets,
                             const std::shared_ptr<const MissionRewardMultiplier>& multiplier) override;
};

// While the mission is locked, it shows what all its objectives would bring.
class GameTilePremiumMissionsView final : public GameTileMissionsPanel<IGameTilePremiumMissionsView> {
 public:
  // The filter for the strip of a locked mission. An unlocked mission shows the rewards of its
  // objective without it.
  static const std::vector<rewards::WrappedRewardType> LockedPremiumMissionSupportedRewardTypes;

  Ref<Button> InfoButton{"_infoButton"};
  Ref<GameObject> LockedRewardHeader{"_lockedRewardHeader"};
  // Takes turns with CurrentObjectiveProgressBar: when there is a current objective, configuring
  // the mission activates one of the two and deactivates the other.
  Ref<widgets::BaseProgressBar> PremiumObjectiveProgressBar{"premiumObjectiveProgressBar"};  // while it is locked

  void ConfigurePremiumMission(const std::shared_ptr<Mission>& mission) override;

 private:
  // Connects the info button once, on creation, so configuring the panel again does not add
  // further handlers.
  void OnCreated() override;
  void OnInfoClicked() { ShowInfoPopUp(); }
};

}  // namespace qs::missions
