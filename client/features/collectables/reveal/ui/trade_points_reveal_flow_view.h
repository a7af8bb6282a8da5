#pragma once

#include <cstdint>
#include <deque>

#include "client/gui/widgets/incremental_currency_component.h"
#include "engine/motion/animator.h"

namespace qs::collectables {

// The player's trade points. Each gain is announced before it is counted up, one after another.
class TradePointsRevealFlowView final : public Component {
 public:
  Ref<widgets::IncrementalCurrencyComponent> Counter{"_tradePointsIncremetal"};
  Ref<Text> AddTradePointsText{"_addTradePointsText"};
  Ref<Animator> GainAnimator{"_animator"};
  Setting<float> AnimationTime{"_animationTime", 0.8f};
  Ref<GameObject> Group{"_tradePointsGroup"};

  void SetTradePoints(std::int64_t points, bool isShown);
  void AddTradePoints(std::int64_t points);

 private:
  void OnCreated() override;
  void AnnounceNextGain();
  void CountGain();
  void OnCounted();

  std::deque<std::int64_t> _gains;
  bool _isPlayingAnimation = false;
};

}  // namespace qs::collectables
