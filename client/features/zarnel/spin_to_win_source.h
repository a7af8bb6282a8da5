#pragma once

#include "api/shared/forward.h"

namespace qs::zarnel {

// Whether the reward was won by a spin, beside its coins.
constexpr bool IsSpinToWin(api::shared::RewardSourceType source) {
  using enum api::shared::RewardSourceType;
  return source == SpinToWin || source == SpinToWinSeasonal || source == SpinToWinDaily || source == SpinToWinMini;
}

}  // namespace qs::zarnel
