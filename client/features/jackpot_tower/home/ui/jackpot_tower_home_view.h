#pragma once

#include "client/features/jackpot_tower/home/jackpot_tower_rewards_display_view.h"
#include "client/features/jackpot_tower/home/ui/jackpot_tower_auto_select_button_view.h"
#include "client/features/jackpot_tower/home/ui/jackpot_tower_game_view.h"
#include "client/features/jackpot_tower/home/ui/jackpot_tower_home_floors_display.h"
#include "client/features/jackpot_tower/popups/jackpot_tower_exit_without_reward_view.h"
#include "client/features/jackpot_tower/popups/jackpot_tower_orb_odds_info_popup.h"
#include "client/gui/views/closable_view.h"

namespace qs::jackpot_tower {

// The tower with the rewards that the player has gathered, the list of floors, and the panels over them.
class JackpotTowerHomeView final : public views::BaseClosableView {
 public:
  Event<int> DoorClicked;  // by a tap or by auto-select; carries the door's position on its floor
  Event<> InfoButtonClicked;
  Event<rewards::RewardList> ExitClicked;  // carries the gathered rewards
  Event<> LeaveClicked;                    // by a player without rewards, who has confirmed it

  Ref<JackpotTowerGameView> Game{"_gameView"};
  Ref<JackpotTowerRewardsDisplayView> Rewards{"_rewardsDisplayView"};
  Ref<JackpotTowerExitWithoutRewardView> ExitWithoutReward{"_exitWithoutRewardView"};
  Ref<JackpotTowerHomeFloorsDisplayView> Floors{"_floorsDisplayView"};
  Ref<JackpotTowerAutoSelectButtonView> AutoSelectButton{"_autoSelectButtonView"};
  Ref<Button> InfoButton{"_infoButton"};
  Ref<GameObject> InputBlocker{"_inputBlocker"};
  Ref<JackpotTowerOrbOddsInfoPopup> OrbOddsInfo{"_orbOddsInfoPopup"};
  Setting<float> RewardFlightDuration{"_selectedDoorRewardCollectionDuration", 0.8f};  // in seconds
  Setting<float> RewardFlightScale{"_selectedExitRewardCollectionTargetScale", 0.3f};  // at its end
  Asset<JackpotTowerFloorItemProvider> FloorItems{"_floorItemProvider"};

  void Initialize() override;
  void OnBackButtonPressed() override;

  // The player can do nothing meanwhile, except stop auto-select.
  void SetInputBlocker(bool isActive);
  void ContinueAutoSelect();

  // Opens all doors and moves the reward behind the picked one to the gathered ones.
  Task<> ShowSelectedDoorRewards(JackpotTowerGameView::SelectDoorResponse answer, int keyNumber,
                                 CancellationToken token);
  Task<> MoveToNextFloor(std::shared_ptr<api::reward_tower::IFloor> nextFloor, CancellationToken token);
};

}  // namespace qs::jackpot_tower
