/*
 * Registers a sample of the reveal screen during static initialization, with a callback that
 * builds its payload from mock packs.
 */
#include "client/features/rewards/reveal/reward_pack_mock_creator.h"
#include "client/features/rewards/reveal/ui/reward_packs_reveal_payload.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::rewards {

const bool kRevealSample = views::ViewSample::Add(
    views::ViewDefinitions::RewardPacksReveal, {.Payload = [] {
      auto packs = RewardPackMockCreator::CreateRewardPacksPayload();
      // Read before packs is moved into the payload below.
      auto rewards = packs->GetAllRewardsFromRewardPacks();
      return views::Payload(std::make_shared<const RewardPacksRevealPayload>(
          RewardPacksRevealPayload{.RewardPacksPayload = std::move(packs), .TotalRewards = std::move(rewards)}));
    }});

}  // namespace qs::rewards
