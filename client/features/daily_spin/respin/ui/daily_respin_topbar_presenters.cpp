#include "client/features/daily_spin/respin/ui/daily_respin_topbar_presenters.h"

#include "client/features/fly_ins/collection_animation_model_extension.h"

namespace qs::daily_spin {

using effects::CollectionAnimationModelExtension;

void DailyRespinTopbarPresenter::Initialize() {
  _respin.RespinUpdate += {this, &DailyRespinTopbarPresenter::OnRespinUpdate};
  OnRespinUpdate({});
}

void DailyRespinTopbarPresenter::OnRespinUpdate(DailyRespinState) {
  View().Configure(_respin.RespinLeft(), _respin.IsRespinAvailable() || _respin.IsRespinReady());
}

void DailyRespinCoinsTopbarPresenter::Initialize() {
  _animations.AnimationCompleted += {this, &DailyRespinCoinsTopbarPresenter::OnCoinsLanded};
  _balance = _respin.GetDisplayBalance();
  View().InitializeCurrency(_balance);
  const auto& target = View().GetCollectablesAnimationTargetDefinition();
  CollectionAnimationModelExtension::RegisterCurrencyAnimationTargets(
      _animations, target.CollectionItemType, *target.RectTransform, *target.IncrementalCurrencyComponent);
}

// Only the first change is counted up: the later flights are those of other rewards.
void DailyRespinCoinsTopbarPresenter::OnCoinsLanded(std::int64_t, effects::CollectionItemType) {
  const std::int64_t balance = _respin.GetDisplayBalance();
  if (balance == _balance) return;
  _balance = balance;
  View().UpdateBalance(balance);
  _animations.AnimationCompleted -= {this, &DailyRespinCoinsTopbarPresenter::OnCoinsLanded};
}

void DailyRespinCoinsTopbarPresenter::Dispose() {
  if (HasView()) {  // a destroyed target does not need to be removed
    const auto& target = View().GetCollectablesAnimationTargetDefinition();
    if (target.RectTransform && target.IncrementalCurrencyComponent) {
      CollectionAnimationModelExtension::UnregisterCurrencyAnimationTargets(
          _animations, target.CollectionItemType, *target.RectTransform, *target.IncrementalCurrencyComponent);
    }
  }
  _animations.OnAnimationTargetsRemoved();
}

}  // namespace qs::daily_spin
