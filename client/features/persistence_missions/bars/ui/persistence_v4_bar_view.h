/*
 * Declares a bar that keeps the newest data apart from what it shows: _mission is replaced at
 * every update, while _objective waits for the celebration to end. The IMissionBar calls bring
 * data in, and OnUpdate and the animator's events move the state on. Configure has to come before
 * the first set-up with an objective, since CheckBet calls the function stored there.
 */
#pragma once

#include <string>

#include "client/features/persistence_missions/bars/ui/milestone_progress.h"
#include "client/features/persistence_missions/bars/ui/mission_bar.h"
#include "client/features/persistence_missions/bars/ui/persistence_bar_state.h"
#include "client/features/persistence_missions/bars/ui/persistence_bar_timer.h"
#include "client/features/persistence_missions/bars/ui/persistence_progress_tooltip.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "engine/ui/image.h"

namespace qs::persistence_missions {

// The bar of a mission with a map. It fills anew for each objective.
class PersistenceV4BarView final : public views::SubView, public IMissionBar {
 public:
  static constexpr AnimatorHash MilestoneReached = "MilestoneReached";  // also the event at the animation's end
  // An animation that is played directly by name, unlike the flags around it.
  static constexpr AnimatorHash BarInRewardsOnly = "In_RewardsOnly";
  static constexpr AnimatorHash NoRewards = "NoRewards";
  // Mirrors the state AnimatingProgress; OnUpdate keeps the two in step.
  static constexpr AnimatorHash IsProgressing = "IsProgressing";
  static constexpr AnimatorHash TimeUp = "TimeUp";  // hides the bar, which ends in the event OnHideBar
  // Set at set-up for any mission that is no longer active, so also for one that ran out of time
  // incomplete.
  static constexpr AnimatorHash Completed = "Completed";
  static constexpr AnimatorHash OnHideBar = "OnHideBar";

  // Raised at the animator's event OnHideBar, when the bar can be set up again.
  Event<> HideAnimationFinished;

  // At set-up, shown if the mission is active or rewards wait to be collected.
  Ref<GameObject> PersistenceWidget{"_persistenceWidget"};
  Ref<widgets::BaseProgressBar> ObjectiveProgress{"_objectiveProgress"};
  Ref<Button> CollectButton{"_collectButton"};
  Ref<GameObject> RewardsIndicatorPanel{"_rewardsIndicatorPanel"};
  Ref<Text> RewardsCount{"_rewardsCount"};
  Ref<PersistenceNotificationTooltipView> NotificationTooltip{"_persistenceBarToolTip"};
  Ref<GameObject> GenericRewardLockedIcon{"_genericRewardLockedIcon"};
  Ref<GameObject> GenericRewardCompletedIcon{"_genericRewardCompletedIcon"};
  Ref<GameObject> FinalObjectiveIcon{"_finalObjectiveIcon"};
  Ref<PersistenceBarTimer> BarTimer{"_persistenceBarTimer"};
  Ref<Animator> BarAnimator{"_barAnimator"};
  Ref<PersistenceProgressTooltip> ProgressTooltip{"_progressTooltip"};
  // Replace creates the mission's own icon and milestone animation under these two parents.
  Ref<GameObject> FinalRewardParent{"_finalRewardParent"};
  Ref<GameObject> CompleteMilestoneAnimationParent{"_completeMilestoneAnimationObjectTransform"};
  Asset<PersistenceProgressBarTemplateProvider> Templates{"_templateProvider"};
  Ref<Image> ProgressBarImage{"_progressBarImage"};
  Asset<Sprite> DefaultProgressBarSprite{"_defaultProgressBarSprite"};
  Asset<Sprite> LockedProgressBarSprite{"_lockedProgressBarSprite"};
  RefList<GameObject> LockedSceneObjects{"_lockedSceneObjects"};  // shown only while the bet is too low

  void Initialize() override;
  // Affects notifications built from now on; those already shown hold a copy of the former name.
  void SetGameName(std::string gameName) { _gameName = std::move(gameName); }
  PersistenceBarState State() const { return _state; }

  // The check is kept and run again at set-up, at each mission update and at each change of the
  // bet.
  void Configure(BetCheck doesQualifyForBet) override { _doesQualifyForBet = std::move(doesQualifyForBet); }
  void Reset() override;
  void SetupInitialState(MissionPtr mission, int uncollectedRewards, TimeSpan timeLeft) override;
  void ProcessPersistenceMissionUpdate(MissionPtr mission) override;
  void OnProgressChanged() override;
  void CompleteObjective() override;
  void CompleteMission() override;
  void OnTotalBetChanged() override;
  void OnUncollectedRewardsUpdated(int count) override;
  void OnTimeLeftChanged(TimeSpan timeLeft) override;
  void OnCanOpenPopupChanged(bool canOpenPopup) override;

 private:
  using ObjectivePtr = std::shared_ptr<missions::Objective>;

  void OnUpdate(float seconds) override;
  void OnTargetReached();
  void OnMilestoneReached();

  ObjectivePtr CurrentObjective() const;
  void UpdateProgress();
  void ShowFinalRewardIcon();
  void ShowProgressTooltip();
  void CheckBet();
  ObjectiveNotification NotificationOf(const ObjectivePtr& objective) const;

  BetCheck _doesQualifyForBet;
  std::string _gameName;
  // The newest data, null before the first set-up; UpdateProgress does nothing until then.
  MissionPtr _mission;
  ObjectivePtr _objective;  // the one that the bar shows: it follows the mission only when the milestone was celebrated
  PersistenceBarState _state = PersistenceBarState::Initial;
  FillAnimation _fill;
  // Where the fill is heading, from UpdateProgress. The bar itself may lag behind it.
  float _targetFill = 0;
  // The result of the last CheckBet, also true if there is no objective.
  bool _qualifiesForBet = false;
  bool _shouldHideTimer = false;
  // Keeps the time-up steps from running again until Reset.
  bool _isTimeUp = false;
  bool _isObjectiveCompleted = false;  // and not celebrated yet
  // Both are held so that the next set-up can destroy them before it creates new ones.
  Handle<GameObject> _finalReward;
  Handle<GameObject> _milestoneAnimation;
};

}  // namespace qs::persistence_missions
