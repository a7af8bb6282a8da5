/*
 * Ties the model behind IZarnelStrikesAsyncRewardsModel to the key "async_zs_reward_process",
 * which the shared base class receives.
 */
#pragma once

#include "client/features/zarnel/zarnel_strikes_model.h"

namespace qs::zarnel {

class ZarnelStrikesAsyncRewardsModel final : public app::BaseFeatureModel<IZarnelStrikesAsyncRewardsModel> {
 public:
  ZarnelStrikesAsyncRewardsModel() : BaseFeatureModel("async_zs_reward_process") {}
};

}  // namespace qs::zarnel
