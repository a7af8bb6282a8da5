#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/root_view.h"
#include "engine/motion/animator.h"
#include "engine/ui/text.h"

namespace qs::rewards {
class ITierRewardsModel;
}

namespace qs::lobby {

// A short animation with the player's tier, played before a screen whose rewards depend on that tier.
class TierTransitionView final : public views::RootView {
 public:
  Event<> TransitionFinished;

  Ref<Text> TierLevelText{"_tierLevelText"};
  Ref<Animator> TransitionAnimator{"_animator"};

  void Initialize() override;
  void Configure(int tierLevel);

 private:
  void OnAnimationFinished() { TransitionFinished(); }
};

// The payload is an action to run when the animation ends.
class TierTransitionPresenter final : public views::BasePresenter<TierTransitionView>,
                                      public views::IPayloadReceiver<Action> {
 public:
  void SetPayload(Action onClose) override { _onClose = std::move(onClose); }
  void Initialize() override;

 private:
  void OnTransitionFinished();

  rewards::ITierRewardsModel& _tierRewardsModel = Inject<rewards::ITierRewardsModel>();
  Action _onClose;
};

}  // namespace qs::lobby
