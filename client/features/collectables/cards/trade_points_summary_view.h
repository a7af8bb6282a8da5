#pragma once

#include <cstdint>

#include "base/task.h"
#include "client/gui/views/base_view.h"
#include "engine/motion/clip_player.h"
#include "engine/ui/text.h"

namespace qs::collectables {

// The player's trade points, at the end of a summary.
class TradePointsSummaryView final : public views::BaseView {
 public:
  Ref<Text> TradePointsText{"_tradePointsText"};
  Ref<ClipPlayer> FadeIn{"_animation"};
  Setting<float> AnimationTime{"_animationTime", 0.8f};

  // Also shows the view.
  void SetTradePoints(std::int64_t points);
  bool HasTradingPoints() const { return _hasTradingPoints; }
  // Completes when the points are fully shown.
  Task<> PlayFadeInAnimation();

 private:
  bool _hasTradingPoints = false;
};

}  // namespace qs::collectables
