#pragma once

#include "client/features/fly_ins/animation_target_definition.h"
#include "client/features/zarnel/wheel/ui/zarnel_wheel_view.h"
#include "client/gui/views/root_view.h"
#include "engine/motion/animator.h"

namespace qs::zarnel {

// The prizes that were won.
class ZarnelWheelClaimRewardView final : public Component {
 public:
  Ref<Button> ClaimButton{"ClaimButton"};
  RefList<ZarnelWheelSegmentItem> RewardContainers{"RewardContainers"};
  Record<effects::AnimationTargetDefinition> CurrencyAnimationTarget{"CurrencyAnimationTarget"};
};

// The screen on which the wheel spins once. Its only way out is to claim the prizes.
class ZarnelWheelSpinView final : public views::RootView {
 public:
  static constexpr std::size_t MaxRewardsSupported = 2;

  // The animator raises Launch and Win when those animations have ended. The last three are also its bools.
  static constexpr AnimatorHash Launch = "Launch";
  static constexpr AnimatorHash Spin = "Spin";
  static constexpr AnimatorHash Win = "Win";
  static constexpr AnimatorHash Claim = "Claim";

  Event<Vector3> ClaimButtonClicked;  // the button's position
  Event<> OnSpinButtonClicked;
  Event<> WheelSpinFinished;  // the wheel turns until it is told what it has won

  Ref<Animator> ScreenAnimator{"_animator"};
  Ref<ZarnelWheelView> Wheel{"_zarnelWheel"};
  TemplateRef<ZarnelWheelClaimRewardView> ClaimRewardViewTemplate{"_claimRewardViewTemplate"};
  Asset<rewards::RewardViewProvider> RewardViews{"_rewardViewProvider"};  // for the prizes that were won

  void Initialize() override;

  // The wheel can spin once it has its prizes and the launch animation has ended.
  void ShowWheel(ZarnelWheelRings rings);

  // Where coins and gems fly in a portrait game. Without it, they fly to the top bar.
  RectTransform* CurrencyTarget() const {
    return ClaimRewardViewTemplate.Original().CurrencyAnimationTarget->RectTransform.Get();
  }

 private:
  void OnLaunched();
  void OnSpinTriggered();
  void OnWheelSpinFinished() { WheelSpinFinished(); }
  void OnWheelTargetReached(const ZarnelWheelView::Rewards& won);
  void ShowClaimRewardView();
  void OnClaimButtonClicked();

  bool _isLaunched = false;
  bool _hasPrizes = false;
  ZarnelWheelView::Rewards _wonRewards;
  Handle<ZarnelWheelClaimRewardView> _claimRewardView;
};

}  // namespace qs::zarnel
