/*
 * Declares the segments of the two wheels, whose Configure methods write one prize or multiplier
 * into the labels that the template provides.
 */
#pragma once

#include <cstdint>

#include "engine/ui/text.h"

namespace qs::daily_spin {

class DailySpinWheelSegment final : public Component {
 public:
  // Takes the amount only when the segment is no jackpot.
  Ref<Text> Amount{"_amount"};
  Ref<Text> JackpotAmount{"_jackpotAmount"};
  Ref<GameObject> JackpotHighlight{"_jackpotHighlight"};

  void Configure(std::int64_t amount, bool isJackpot);
};

class SupremeSpinWheelMultiplierSegment final : public Component {
 public:
  static constexpr const char* AmountText = "x{0:N0}";

  Ref<Text> Amount{"_amount"};

  void Configure(std::int64_t multiplier);
};

}  // namespace qs::daily_spin
