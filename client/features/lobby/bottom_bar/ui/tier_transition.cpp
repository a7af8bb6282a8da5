/*
 * Shows the player's tier in a popup that closes when its animation ends. The animator reports the
 * end by name, the view passes it on as TransitionFinished, and the presenter runs the payload
 * action and closes the view.
 */
#include "client/features/lobby/bottom_bar/ui/tier_transition.h"

#include "base/format.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/motion/animator_controller.h"

namespace qs::lobby {
namespace {

constexpr const char* kTransitionFinished = "TransitionFinished";

// The popup has no close button, so its skeleton needs an animation that ends.
const bool kTransitionEnds = FinishSkeleton<TierTransitionView>([](TierTransitionView& view) {
  const auto controller = Make<AnimatorController>();
  const auto oneSecond = Make<AnimationClip>();
  // Playing leads to state 1, Finished, whose handler has the name that Initialize listens for.
  // Without that handler, this controller would never report the end.
  controller->Layers.push_back(
      {.States = {{.Name = "Playing", .Clip = oneSecond, .Transitions = {{.To = 1, .ExitTime = 1}}},
                  {.Name = "Finished", .Clip = oneSecond, .Handlers = {{kTransitionFinished}}}}});
  view.TransitionAnimator->Controller = controller;
});

}  // namespace

void TierTransitionView::Initialize() {
  RootView::Initialize();
  TransitionAnimator->AddListener(kTransitionFinished, {this, &TierTransitionView::OnAnimationFinished});
}

void TierTransitionView::Configure(int tierLevel) { TierLevelText->SetText(Format("Tier {0}", tierLevel)); }

void TierTransitionPresenter::Initialize() {
  const auto tier = _tierRewardsModel.CurrentTier().Value();  // null if the backend sent no tiers
  // TierIndex counts from 0, so index 2 shows as Tier 3. Without a tier the text is Tier 1.
  View().Configure(tier ? tier->TierIndex + 1 : 1);
  View().TransitionFinished += {this, &TierTransitionPresenter::OnTransitionFinished};
}

void TierTransitionPresenter::OnTransitionFinished() {
  // The action runs before this view is asked to close, and SetPayload must have supplied it by
  // then.
  _onClose();
  CloseView();
}

}  // namespace qs::lobby
