#pragma once

#include <memory>
#include <vector>

#include "client/features/rewards/item_views/reward_view_provider.h"
#include "client/features/rewards/wrapped_reward_extension.h"
#include "client/gui/views/root_view.h"
#include "engine/assets/asset_field.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/scroll_view.h"

namespace qs::rewards {

class IUncollectedRewardsView : public virtual views::IRootView {
 public:
  Event<Vector3> CollectButtonPressed;  // the claim button's world position

  virtual void ConfigureView(std::shared_ptr<charms::UncollectedRewardsViewModel> viewModel) = 0;
  virtual void SetProgressSpinnerStatus(bool isShown) = 0;
  // A claim disables its button. After a failed one, the player must be able to try again.
  virtual void AllowAnotherClaim() = 0;
};

// How wide the popup is for up to a number of rewards.
struct RewardsViewConfiguration {
  Setting<int> MaximumRewardsCount{"MaximumRewardsCount"};
  Setting<float> RewardsViewWidth{"RewardsViewWidth"};
  Setting<bool> EnableScroll{"EnableScroll"};
};

// The base of every popup that lists rewards above a claim button. The rewards fade in one after another, one item for
// each kind:
//
//   class SeasonRewardsView final : public rewards::UncollectedRewardsView {};
class UncollectedRewardsView : public views::RootView, public virtual IUncollectedRewardsView {
 public:
  static constexpr float AnimationDuration = 0.2f;  // of one item
  static constexpr float MinRightmostNormalisedPosition = 0.95f;
  static constexpr float MinLeftmostNormalisedPosition = 0.05f;

  Asset<RewardViewProvider> RewardViews{"_rewardViewProvider"};
  Ref<RectTransform> RewardsContainer{"_rewardsContainer"};
  Ref<CanvasGroup> Background{"_rewardsBackground"};
  RecordList<RewardsViewConfiguration> LandscapeConfigurations{"_landscapeConfigurations"};
  RecordList<RewardsViewConfiguration> PortraitConfigurations{"_portraitConfigurations"};
  Ref<RectTransform> MainContainerRectTransform{"_mainContainer"};
  Ref<ScrollView> ScrollArea{"_scrollArea"};
  Ref<GameObject> LeftScrollEdge{"_leftScrollEdge"};
  Ref<GameObject> RightScrollEdge{"_rightScrollEdge"};
  Ref<Button> ClaimButton{"_claimButton"};
  Ref<GameObject> ProgressSpinner{"_progressSpinner"};
  Setting<bool> StartShowViewManually{"_startShowViewManually"};  // the subclass calls StartShowView

  void Initialize() override;
  void Dispose() override;
  void ConfigureView(std::shared_ptr<charms::UncollectedRewardsViewModel> viewModel) override;
  void SetProgressSpinnerStatus(bool isShown) override;
  void AllowAnotherClaim() override;

 protected:
  // Fades in the rewards.
  void StartShowView();

  // Called for each canvas group that will fade in.
  virtual void ConfigureRewardView(WrappedRewardType type, CanvasGroup& group);
  virtual void HandleClaimButtonClick();

 private:
  void OnLateUpdate() override;
  void AddRewardView(const WrappedRewardList& rewards, const IRewardView::ViewModel& viewModel);
  void ApplyLayout();
  Routine ShowRewards();
  Routine ScrollToEnd();

  std::vector<Handle<CanvasGroup>> _items;  // in the order in which they appear
  RoutineHandle _showcase;
  bool _usesScrollEdges = false;
  bool _isPresenting = false;  // items are still fading in, and the view scrolls along
  bool _isDisposed = false;
};

}  // namespace qs::rewards
