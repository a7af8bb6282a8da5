/*
 * Declares the views of one-currency bars: a common interface for the presenter, a base class that
 * does the work through its balance component, and two empty derived types that tell coins from
 * diamonds.
 */
#pragma once

#include <cstdint>

#include "client/features/collectables/collectables_animation_target_definition.h"
#include "client/gui/views/sub_view.h"

namespace qs::topbar {

// The small bar of a popup that pays out one currency. It counts up as the rewards land.
class ISingleCurrencyTopbarView : public virtual views::ISubView {
 public:
  // Raised when the balance has finished counting.
  virtual Event<>& IncrementalAnimationFinished() = 0;
  virtual const collectables::CollectablesAnimationTargetDefinition& GetCollectablesAnimationTargetDefinition()
      const = 0;
  // Sets the starting value, from which UpdateBalance counts on.
  virtual void InitializeCurrency(std::int64_t balance) = 0;
  virtual void UpdateBalance(std::int64_t balance) = 0;
};

class ICoinsTopbarView : public virtual ISingleCurrencyTopbarView {};
// Adds no methods: LandOnBalance tests for this type to choose diamonds as the item that flies to
// the bar.
class IDiamondsTopbarView : public virtual ISingleCurrencyTopbarView {};

// The interface is inherited virtually, so a concrete view that reaches it by two paths has one
// copy of it, which this class implements.
class SingleCurrencyTopbarView : public views::SubView, public virtual ISingleCurrencyTopbarView {
 public:
  Record<collectables::CollectablesAnimationTargetDefinition> AnimationTarget{"_animationTargetDefinition"};
  Ref<widgets::BaseIncrementalCurrencyComponent> Balance{"_balance"};
  Ref<GameObject> TopBarContainer{"_topBarContainer"};

  Event<>& IncrementalAnimationFinished() override { return Balance->AnimationFinished; }
  const collectables::CollectablesAnimationTargetDefinition& GetCollectablesAnimationTargetDefinition() const override {
    return *AnimationTarget;
  }
  void InitializeCurrency(std::int64_t balance) override;
  void UpdateBalance(std::int64_t balance) override { Balance->IncrementTo(balance); }

  void SetTopbarActive(bool isActive);
};

class CoinsTopbarView final : public SingleCurrencyTopbarView, public ICoinsTopbarView {};
class DiamondsTopbarView final : public SingleCurrencyTopbarView, public IDiamondsTopbarView {};

}  // namespace qs::topbar
