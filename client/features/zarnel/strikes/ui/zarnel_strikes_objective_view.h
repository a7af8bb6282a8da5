/*
 * Declares the row for one objective, which shows its progress, an ad button, a claim button or a
 * completed mark. The row decides nothing about claims or ads: it raises events, and its owner
 * answers by applying new data, changing a button's availability or playing the collect animation.
 */
#pragma once

#include "client/features/rewards/item_views/rewards_list_view.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/text.h"

namespace qs::missions {
struct Objective;
}

namespace qs::zarnel {

// An objective of the day, with its rewards.
class ZarnelStrikesObjectiveView final : public Component {
 public:
  static constexpr AnimatorHash Out = "Out";
  static constexpr AnimatorHash IsCompleted = "isCompleted";

  Event<> OnClaimButtonClicked;
  Event<> OnWatchAdClicked;

  Ref<rewards::RewardsListView> Rewards{"_rewardsListView"};
  Ref<widgets::BaseProgressBar> ProgressBar{"_progressBar"};
  Ref<Text> Description{"_descriptionText"};
  Ref<Text> Title{"_nameText"};
  Ref<Button> ClaimButton{"_claimButton"};
  Ref<Button> WatchAdButton{"_watchAdButton"};
  Ref<GameObject> ClaimButtonPanel{"_claimButtonPanel"};
  Ref<GameObject> ClaimEffectPanel{"_claimEffectPanel"};
  Ref<GameObject> ProgressPanel{"_progressPanel"};
  Ref<GameObject> CompletedPanel{"_completedPanel"};
  Ref<CanvasGroup> MainGroup{"_mainCanvasGroup"};
  Ref<Animator> RowAnimator{"_animator"};
  // The time from the Out trigger to the completed state. A timer measures it, not the animator,
  // so it should fit the length of the clip.
  Setting<float> OutSeconds{"_outAnimationDuration", 1.2f};

  // The objective must not be null, as its fields are read directly.
  void ApplyObjectiveData(const std::shared_ptr<const missions::Objective>& objective, bool hasUncollectedReward);
  // Does not call back if the row is removed meanwhile.
  void PlayCollectAnimation(Action onFinished);
  // Changes whether the button reacts, not whether it is visible; visibility follows from the
  // objective's state.
  void SetCollectAvailability(bool isAvailable) { ClaimButton->Interactable = isAvailable; }
  void SetWatchAdAvailability(bool isAvailable) { WatchAdButton->Interactable = isAvailable; }
  Vector3 ButtonClaimPosition() const { return ClaimButton->Rect().Position(); }

 private:
  void OnCreated() override;
  void SetCompletedState(bool isInProgress, bool hasUncollectedReward);

  // Taken from the last objective applied. It matters while the row is in progress and has no
  // effect afterwards.
  bool _hasAds = false;
};

}  // namespace qs::zarnel
