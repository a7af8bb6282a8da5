/*
 * Checks that mock payloads hold the kind of reward they are made for, and that the last id of the
 * mock uncollected rewards equals their number.
 */
#include "client/features/rewards/reveal/reward_pack_mock_creator.h"

#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "client/features/rewards/reward_extensions.h"

namespace qs::rewards {
namespace {

using Creator = RewardPackMockCreator;

TEST(RewardPackMockCreatorTest, PutsIntoThePacksWhatTheRevealShallShow) {
  const auto holds = [](const Creator::Payload& payload, auto isOfKind) {
    return RewardSeq(payload->GetAllRewardsFromRewardPacks()).Any(isOfKind);
  };
  // The helper takes a sequence, so a single reward is wrapped into one.
  const auto isWildcard = [](const auto& reward) { return RewardExtensions::HasWildcardsRewards({reward}); };
  // Repeated because the contents may differ from call to call, and one lucky draw would prove
  // little.
  for (int i = 0; i < 50; ++i) {
    EXPECT_TRUE(holds(Creator::CreateRewardPacksPayloadWithWildCard(), isWildcard));
    EXPECT_TRUE(holds(Creator::CreateRewardPacksPayloadWithZappyWin(), RewardExtensions::IsCoinZappyWin));
    EXPECT_TRUE(holds(Creator::CreateRewardPacksPayloadWithZappyNearMiss(), RewardExtensions::IsCoinZappyNearMiss));
    const auto gold = Creator::CreateRewardPackPayload("reward_pack_gold");
    EXPECT_EQ(gold->Collections().at(0).Key, "reward_pack_gold");
    EXPECT_EQ(gold->GetAllRewardsFromRewardPacks().at(0)->Type, RewardType::Coins);
    const auto waiting = Creator::CreateRandomUncollectedRewards(RewardSourceType::Crm);
    // Holds when ids count from 1: three rewards end with id 3.
    EXPECT_EQ(waiting.back()->UncollectedRewardId, std::ssize(waiting));
  }
}

}  // namespace
}  // namespace qs::rewards
