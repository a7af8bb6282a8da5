/*
 * Registers a sample of the uncollected rewards popup, filled with 1000 coins and one gold reward
 * pack and without a completion callback.
 */
#include "client/features/missions/progress_pack/mission_progress_pack_payloads.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::missions {

// The constant exists for its initializer: setting it at start-up makes the Add call, so no
// function has to be called.
const bool kProgressPackRewardsSample = views::ViewSample::Add(
    views::ViewDefinitions::MissionProgressPackUncollectedRewardsPopup, {.Payload = [] {
      return views::Payload(MissionProgressPackUncollectedRewardsPayload{
          .Rewards = {rewards::samples::Uncollected(rewards::samples::Coins(1000)),
                      rewards::samples::Uncollected(rewards::samples::Pack("reward_pack_gold"))}});
    }});

}  // namespace qs::missions
