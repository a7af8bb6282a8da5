/*
 * Declares the two items of a mission chase, one for a chase in play and one for a chase that has
 * expired. Both keep the timer view model they listen to, and both react to the same event in
 * opposite ways: the first switches to its started look, the second withdraws its offer.
 * Initialize has to run before any of this takes effect.
 */
#pragma once

#include "client/features/missions/screen/items/base_mission_list_item_view.h"
#include "client/features/missions/timers/mission_chase_progress_view.h"
#include "client/features/rewards/strips/rewards_infinite_scroll_view.h"
#include "client/features/wallet/trade/diamond_trade_buttons_item_view.h"
#include "client/gui/widgets/progress_bar.h"

namespace qs::missions {

// Forward declarations are enough here because the items hold the timers through shared_ptr. Code
// that uses their members needs the full types.
class ExpiredMissionChaseTimerViewModel;
class MissionChaseTimerViewModel;

// A mission chase with its current objective.
class MissionChaseListItemView final : public BaseMissionListItemView, public virtual IMissionChaseListItemView {
 public:
  Ref<widgets::ProgressBar> ObjectiveProgress{"_objectiveProgress"};
  Ref<Text> MissionDescription{"_missionDescription"};
  Ref<Text> StartSpinningText{"_startSpinningText"};  // until the chase starts
  Ref<rewards::RewardsInfiniteScrollView> MissionRewardsScrollView{"_missionRewardsScrollView"};
  Ref<rewards::RewardsInfiniteScrollView> ObjectiveRewardsScrollView{"_objectiveRewardsScrollView"};
  Ref<MissionTimerView> MissionTimer{"_missionTimer"};
  Ref<MissionChaseProgressView> MissionChaseProgress{"_missionChaseProgressView"};

  void Initialize(const MissionChaseViewModel& chase) override;

 private:
  // The event only ever leads to the started look. Going back to the waiting look takes another
  // Initialize.
  void OnMissionDurationOverResetDuration() { ShowStarted(true); }
  void ShowStarted(bool isStarted);

  // Null until the first Initialize, and kept afterwards so that the next one can unsubscribe from
  // it.
  std::shared_ptr<MissionChaseTimerViewModel> _timer;
};

// A chase whose time ran out. The player can revive it with diamonds if there is an offer and enough time.
class ExpiredMissionChaseListItemView final : public BaseMissionListItemView,
                                              public virtual IExpiredMissionChaseListItemView {
 public:
  Ref<rewards::RewardsInfiniteScrollView> MissionRewardsScrollView{"_missionRewardsScrollView"};
  Ref<MissionChaseProgressView> ProgressWithoutDiamonds{"_progressWithoutDiamonds"};
  Ref<MissionChaseProgressView> ProgressWithDiamonds{"_progressWithDiamonds"};
  Ref<wallet::DiamondTradeButtonsItemView> DiamondTradeButtons{"_diamondTradeButtonsItemView"};
  // ShowOffer activates one of the two layouts and deactivates the other, so they never show
  // together once it has run.
  Ref<GameObject> LayoutWithoutDiamonds{"_layoutWithoutDiamonds"};
  Ref<GameObject> LayoutWithDiamonds{"_layoutWithDiamonds"};

  void Initialize(const ExpiredMissionChaseViewModel& chase) override;

 private:
  // Withdraws the offer while the item stays on screen. The progress is already set in the other
  // layout, so switching is all that is needed.
  void OnMissionDurationOverResetDuration() { ShowOffer(false); }
  void ShowOffer(bool isOffered);

  std::shared_ptr<ExpiredMissionChaseTimerViewModel> _timer;
};

}  // namespace qs::missions
