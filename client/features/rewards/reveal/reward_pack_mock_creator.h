#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/rewards/packs/reward_packs_payload.h"

namespace qs::rewards {

// Makes up random reward packs, with which developers try the screens that show them. No backend has granted them.
struct RewardPackMockCreator {
  using Payload = std::shared_ptr<const RewardPacksPayload>;
  using PackReward = std::shared_ptr<api::shared::IRewardPackReward>;

  // Of any kind, with CreateRandomValueRewards inside.
  static PackReward CreateRewardPackReward();
  // One to nine packs.
  static std::vector<PackReward> CreateRewardPackRewards();
  // One to nine rewards; the first is always coins.
  static std::vector<std::shared_ptr<IReward>> CreateRandomValueRewards();
  // Null for a type that the mocks do not include.
  static std::shared_ptr<IReward> CreateRandomValueReward(RewardType type);

  static Payload CreateRewardPacksPayload();
  static Payload CreateRewardPackPayload(const std::string& assetId);
  static Payload CreateRewardPacksPayloadWithWildCard();
  static Payload CreateRewardPacksPayloadWithZappyWin();
  static Payload CreateRewardPacksPayloadWithZappyNearMiss();

  // Packs, then other rewards, with the ids 1, 2, 3 and so on.
  static std::vector<std::shared_ptr<IUncollectedReward>> CreateRandomUncollectedRewards(RewardSourceType source);
};

}  // namespace qs::rewards
