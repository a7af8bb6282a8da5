#pragma once

#include <vector>

#include "client/features/persistence_missions/bars/ui/milestone_progress.h"
#include "client/features/persistence_missions/bars/ui/persistence_bar_state.h"
#include "client/features/persistence_missions/bars/ui/persistence_bar_timer.h"
#include "client/features/persistence_missions/bars/ui/persistence_bar_tooltip_view.h"
#include "client/features/persistence_missions/bars/ui/persistence_reward_complete_animation_set_up.h"
#include "client/gui/effects/graphics/follow_path.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "engine/ui/event_trigger.h"

namespace qs::missions {
struct Mission;
}

namespace qs::persistence_missions {

// What the big and the little bar of a mission have in common: a row of milestones, one an objective, and a fill that
// covers the whole row.
class PersistenceBar : public Component {
 public:
  static constexpr AnimatorHash TimeUp = "TimeUp";
  static constexpr AnimatorHash Completed = "Completed";
  static constexpr AnimatorHash RewardCollection = "RewardCollection";  // ends in the event OnRewardCollected
  static constexpr AnimatorHash OnRewardCollected = "OnRewardCollected";
  static constexpr AnimatorHash NoRewards = "NoRewards";
  static constexpr AnimatorHash IsProgressing = "IsProgressing";
  static constexpr AnimatorHash BarInRewardsOnly = "In_RewardsOnly";

  Event<> BarClick;

  Ref<GameObject> PersistenceWidget{"_persistenceWidget"};
  Ref<widgets::BaseProgressBar> ObjectiveProgress{"_objectiveProgress"};
  Ref<rewards::RewardsListView> RewardView{"_rewardView"};
  Ref<GameObject> MoreRewardsIndicator{"_moreRewardsIndicator"};
  TemplateRef<PersistenceInGameListItemProperties> FinalMilestoneTemplate{"_persistenceFinalMilestoneTemplate"};
  TemplateRef<PersistenceInGameListItemProperties> MilestoneTemplate{"_persistenceMilestoneTemplate"};
  Ref<GameObject> MilestoneParent{"_persistenceMilestoneParent"};
  Ref<GameObject> RewardsIndicatorPanel{"_rewardsIndicatorPanel"};
  Ref<Text> RewardsCount{"_rewardsCount"};
  Ref<Animator> BarAnimator{"_barAnimator"};

  PersistenceBarState State = PersistenceBarState::Initial;
  float TargetFill = 0;

  virtual void Reset();
  // Creates the row of milestones.
  virtual void InstantiateMilestoneList(const missions::Mission& mission);
  // Shows the objective's top reward as that of the whole bar.
  void SetReward(const missions::Objective& objective);
  void UpdateUncollectedRewards(int count);

 protected:
  void OnCreated() override;
  void OnUpdate(float seconds) override;

  std::vector<PersistenceMilestoneBar> Milestones;  // in the mission's order

 private:
  virtual void OnTargetReached() {}
  virtual bool ShowsProgress() const { return true; }
  void ClearMilestones();

  FillAnimation _fill;
};

class PersistenceLittleBar final : public PersistenceBar {
 public:
  static constexpr float MinimumPercentageAnimation = 0.07f;
  static constexpr AnimatorHash IsLocked = "IsLocked";

  Ref<Button> BarButton{"_button"};

  // Shows whether the bet is too low.
  void SetLocked(bool isLocked) { BarAnimator->SetBool(IsLocked, isLocked); }

 private:
  void OnCreated() override;
  // A fill that is too small to be seen is not animated.
  bool ShowsProgress() const override { return TargetFill > MinimumPercentageAnimation; }
};

class PersistenceBigBar final : public PersistenceBar {
 public:
  static constexpr AnimatorHash Replay = "Replay";
  static constexpr AnimatorHash OnRewardCollectionAnimSetUp = "OnRewardCollectionAnimSetUp";

  Event<> BarDrag;  // a swipe to the right
  Event<> CollectButtonClicked;
  Event<> CheckMilestoneCompleted;  // the fill has reached its target

  Ref<Button> CollectButton{"_collectButton"};
  Ref<PersistenceBarTooltipView> ToolTip{"_persistenceBarToolTip"};
  Ref<PersistenceBarTimer> BarTimer{"_persistenceBarTimer"};
  Ref<PersistenceRewardCompleteAnimationSetUp> RewardAnimation{"_rewardCompleteAnimScript"};
  Ref<effects::FollowPath> RewardPath{"_rewardFollowPath"};
  // The last milestone's panels, which belong to the bar.
  Ref<GameObject> ObjectiveInProgressPanel{"_objectiveInProgressPanel"};
  Ref<GameObject> ObjectiveLockedPanel{"_objectiveLockedPanel"};
  Ref<EventTrigger> Touches{"_events", Presence::Optional};

  void Reset() override;
  void InstantiateMilestoneList(const missions::Mission& mission) override;
  std::size_t MilestoneCount() const { return Milestones.size(); }
  PersistenceMilestoneBar* FindMilestone(int index);  // null if there is none
  void SetCollectable(bool isCollectable);
  // Lets the milestone's reward fly.
  void FlyReward(int index);

 private:
  void OnCreated() override;
  void OnTargetReached() override { CheckMilestoneCompleted(); }
};

}  // namespace qs::persistence_missions
