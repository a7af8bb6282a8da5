#pragma once

#include <functional>

#include "client/features/missions/progress_pack/mission_progress_pack_model.h"

// What the pack's popups receive. Each function is called when its popup closes.
namespace qs::missions {

struct MissionProgressPackExpiredPayload {
  std::function<void()> OnClose;
};

struct MissionProgressPackPaymentCompletedPayload {
  std::function<void()> OnCompleted;
};

struct MissionProgressPackUncollectedRewardsPayload {
  rewards::UncollectedRewardList Rewards;
  std::function<void()> OnCompleted;
};

}  // namespace qs::missions
