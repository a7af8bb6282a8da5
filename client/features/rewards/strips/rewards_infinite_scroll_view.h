#pragma once

#include <cstddef>
#include <memory>
#include <vector>

#include "client/features/rewards/item_views/reward_view_provider.h"
#include "client/features/rewards/strips/combined_reward.h"
#include "client/features/rewards/strips/current_reward_indicator_view.h"
#include "engine/motion/easing.h"
#include "engine/motion/sequence.h"

namespace qs::rewards {

// Shows rewards in the space of one item: like rewards are combined, and several items scroll past one after another.
class RewardsInfiniteScrollView final : public Component {
 public:
  using BaseRewards = std::vector<std::shared_ptr<api::shared::IBaseReward>>;

  Event<> StepComplete;  // all items have been shown once

  Ref<RectTransform> RewardsParent{"_rewardsParent"};  // with a horizontal layout; this is what moves
  Ref<GameObject> IndicatorParent{"_indicatorParent"};
  Asset<RewardViewProvider> RewardViews{"_rewardViewProvider"};
  TemplateRef<CurrentRewardIndicatorView> IndicatorTemplate{"_indicatorTemplate"};
  Setting<float> AnimationDuration{"_animationDuration", 1.5f};
  Setting<float> WaitDuration{"_waitDuration", 1};  // before each move
  Setting<float> InitialWaitDuration{"_initialWaitDuration", 2};
  Setting<Easing> Ease{"_ease", Easing::OutCubic};

  // Set these before SetRewards.
  bool PlayInLoop = true;                   // if false, it stops at the last item
  bool UseQuantityForCollectables = false;  // boxes show how many cards they hold

  // Keeps what it shows if the list is empty. A strip that is used again for something else needs Clear first.
  void SetRewards(const WrappedRewardList& rewards, IRewardView::Multiplier multiplier = nullptr);
  // Also shows the amounts before a boost.
  void SetRewardsWithBaseRewards(const WrappedRewardList& rewards, const BaseRewards& baseRewards);
  void Clear();

  void PlayRewardAnimation();
  void ResetRewardAnimation();
  void StartDelayedInfiniteScroll();
  // Ends all movement.
  void Dispose();

  int GroupedRewardCount() const;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnDestroyed() override { Dispose(); }

  bool HasSeveral() const { return _combined.size() > 1; }
  void RemoveItems();
  Handle<GameObject> MakeItem(const CombinedReward& reward, const IRewardView::Multiplier& multiplier);
  void StartScroll();
  void LightIndicator(std::size_t index);
  static void LabelItem(const GameObject& item, WrappedRewardType type, const BaseRewards& baseRewards);

  std::vector<CombinedReward> _combined;
  // One for each combined reward. If there are several, a copy of the first follows, so that the jump back is not seen.
  std::vector<Handle<GameObject>> _items;
  std::vector<Handle<CurrentRewardIndicatorView>> _indicators;
  std::size_t _currentIndicator = 0;
  Tween _scroll;
  Tween _pendingStart;
};

}  // namespace qs::rewards
