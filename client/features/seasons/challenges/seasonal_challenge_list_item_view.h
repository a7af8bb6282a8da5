#pragma once

#include <memory>
#include <vector>

#include "client/features/missions/active_objective.h"
#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/features/rewards/strips/rewards_infinite_scroll_view.h"
#include "client/gui/widgets/progress_bar_with_text.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"

namespace qs::seasons {

struct SeasonalChallengeData;

using SeasonalChallengeMilestone = std::shared_ptr<missions::SeasonalChallengeObjective>;

// Groups the rewards of all milestones by their type. Each kind of reward pack is a group of its own, after the others.
std::vector<std::vector<std::shared_ptr<rewards::IReward>>> GroupRewards(const SeasonalChallengeData& challenge);

// A milestone of a challenge, with a button to claim its rewards.
class MilestoneRewardView final : public Component {
 public:
  Event<SeasonalChallengeMilestone, Vector3> ClaimRewardButtonClicked;  // with the world position of the button

  Ref<Button> ClaimRewardButton{"_claimRewardButton"};
  Ref<rewards::RewardsInfiniteScrollView> RewardsScrollView{"_rewardsScrollView"};
  Ref<GameObject> CollectedImage{"_collectedImage"};
  Ref<GameObject> HighlightImage{"_highlightImage"};
  Ref<GameObject> ClaimVfx{"_claimVfx"};

  void SetMilestone(SeasonalChallengeMilestone milestone);
  // For a challenge with fewer milestones than its template has places.
  void Hide();

 private:
  void OnCreated() override;

  SeasonalChallengeMilestone _milestone;
};

class MilestoneRewardContainer final : public Component {
 public:
  Ref<rewards::RewardsListView> RewardsList{"_rewardsListView"};
};

// The rewards of a completed challenge.
class SeasonalChallengeListItemCompletedView final : public Component {
 public:
  Ref<Text> ObjectiveNameText{"_completedObjectiveNameText"};
  TemplateRef<MilestoneRewardContainer> RewardContainerTemplate{"_rewardContainerTemplate"};
  Ref<GameObject> RewardListContainer{"_rewardListContainer"};

  void SetSeasonalChallenge(const SeasonalChallengeData& challenge);

 private:
  std::vector<Handle<MilestoneRewardContainer>> _rewardContainers;
};

class SeasonalChallengeListItemView final : public Component {
 public:
  Event<SeasonalChallengeMilestone, Vector3> ClaimRewardButtonClicked;

  Ref<Animator> ProgressAnimator{"_progressAnimator"};
  Ref<GameObject> ClaimButtonsContainer{"_claimButtonsContainer"};
  Ref<GameObject> BottomLineContainer{"_bottomLineContainer"};
  Ref<SeasonalChallengeListItemCompletedView> CompletedView{"_completedView"};
  Ref<widgets::ProgressBarWithSumAmountText> ObjectiveProgressBar{"_objectiveProgressBar"};
  RefList<MilestoneRewardView> MilestoneRewards{"_milestoneRewards"};
  Ref<Text> ObjectiveNameText{"_objectiveNameText"};

  void SetSeasonalChallenge(const SeasonalChallengeData& challenge);
  void SetClaimButtonInteractability(bool isInteractable);
  // The animator forgets its state while the item is hidden.
  void SetProgressAnimator() { ProgressAnimator->SetBool("IsComplete", _isCompleted); }
  void ShowBottomLine(bool isShown) { BottomLineContainer->SetActive(isShown); }

 private:
  void OnCreated() override;

  bool _isCompleted = false;
};

}  // namespace qs::seasons
