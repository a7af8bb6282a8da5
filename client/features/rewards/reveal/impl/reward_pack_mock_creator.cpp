/*
 * Builds random rewards, wraps them in packs and wraps the packs in payloads. Single rewards come
 * from CreateRandomValueReward, and MakePack puts a list of them into one pack. The payload
 * functions differ in how many packs they make and in what they add to them. Random excludes its
 * upper bound, so the limits in the calls are one higher than the largest result.
 */
#include "client/features/rewards/reveal/reward_pack_mock_creator.h"

#include <algorithm>
#include <iterator>
#include <string_view>
#include <utility>

#include "base/random_number_generator.h"
#include "client/features/rewards/make_reward.h"
#include "client/features/rewards/packs/reward_pack_id.h"

namespace qs::rewards {
namespace {

using RewardPtr = std::shared_ptr<IReward>;
using PackPtr = std::shared_ptr<api::shared::IRewardPackReward>;

constexpr int kYearInSeconds = 31'536'000;
// CreateRandomValueRewards takes a prefix of this table, so the order decides how often a type
// turns up: the box appears only when all nine entries are taken. The repeated collectible can
// give up to three separate rewards in one list. An entry needs a case in CreateRandomValueReward,
// or the lists would contain null.
constexpr RewardType kRewardTypes[] = {
    RewardType::Coins,
    RewardType::Gems,
    RewardType::Zarnel,
    RewardType::AllocatedItem,
    RewardType::ExtraZarnelBonus,
    RewardType::LiveopsCollectible,
    RewardType::LiveopsCollectible,
    RewardType::LiveopsCollectible,
    RewardType::CollectablesBox,
};

// Below `end`.
int Random(int start, int end) { return RandomNumberGenerator::RandomNumber(start, end); }
bool Roll() { return Random(0, 2) == 1; }

PackPtr MakePack(std::string_view assetId, std::vector<RewardPtr> rewards, bool isSpecial) {
  const auto pack = std::make_shared<api::shared::RewardPack>();
  // The asset id doubles as the name.
  pack->AssetId = pack->Name = assetId;
  pack->Rewards = std::move(rewards);
  pack->SpecialAnimation = isSpecial;
  return MakeReward<api::shared::RewardPackReward>(RewardType::RewardPack, pack, Random(100, 2000));
}

// The result is a bronze pack with three entries: two random packs nested inside it, and `reward`
// last. Screens that show it therefore meet packs within packs.
PackPtr MakePackWith(RewardPtr reward, bool isSpecial) {
  return MakePack(RewardPackId::Bronze,
                  {RewardPackMockCreator::CreateRewardPackReward(), RewardPackMockCreator::CreateRewardPackReward(),
                   std::move(reward)},
                  isSpecial);
}

RewardPtr MakeWildcard() {
  const auto box = std::make_shared<api::shared::CollectablesBoxAward>();
  box->Wildcard = true;
  // Gives 100 to 5199 shards.
  box->WildcardShardAmount = Random(100, 5200);
  return MakeReward<api::shared::CollectablesBoxReward>(RewardType::CollectablesBox, box);
}

// Win and near miss share this code and differ only in the label's internal name.
RewardPackMockCreator::Payload MakeZappyPayload(const char* label) {
  const auto item = std::make_shared<api::shared::AllocatedItem>();
  item->ItemType = api::shared::AllocatedItemType::Label;
  item->InternalName = label;
  item->SecondsToExpire = kYearInSeconds;
  std::vector<RewardPtr> packs{
      MakePackWith(MakeReward<api::shared::AllocatedItemReward>(RewardType::AllocatedItem, item), Roll())};
  // Adds one to eight packs behind the labelled one, so the payload holds two to nine in all.
  std::generate_n(std::back_inserter(packs), Random(1, 9), RewardPackMockCreator::CreateRewardPackReward);
  return std::make_shared<RewardPacksPayload>(packs);
}

}  // namespace

PackPtr RewardPackMockCreator::CreateRewardPackReward() {
  // The size of the list is the excluded bound, so each index drawn is valid.
  return MakePack(RewardPackId::All[Random(0, std::size(RewardPackId::All))], CreateRandomValueRewards(), Roll());
}

std::vector<PackPtr> RewardPackMockCreator::CreateRewardPackRewards() {
  std::vector<PackPtr> packs;
  std::generate_n(std::back_inserter(packs), Random(1, 10), CreateRewardPackReward);
  return packs;
}

std::vector<RewardPtr> RewardPackMockCreator::CreateRandomValueRewards() {
  std::vector<RewardPtr> rewards;
  // Random(1, 10) yields at most 9, the length of the table, so the range may reach its end but
  // not pass it. A draw of 4 gives coins, gems, zarnel and an allocated item. If the table gets
  // shorter, this bound must shrink with it.
  std::transform(kRewardTypes, kRewardTypes + Random(1, 10), std::back_inserter(rewards), CreateRandomValueReward);
  return rewards;
}

RewardPtr RewardPackMockCreator::CreateRandomValueReward(RewardType type) {
  switch (type) {
    case RewardType::AllocatedItem: {
      const auto item = std::make_shared<api::shared::AllocatedItem>();
      item->ExpireTime = DateTime(Random(1, 1000));
      return MakeReward<api::shared::AllocatedItemReward>(type, item);
    }
    case RewardType::Coins:
    case RewardType::ExtraZarnelBonus:
    case RewardType::Zarnel:
    case RewardType::Gems:
      return MakeReward<api::shared::ValueReward>(type, Random(1000, 2'000'000));
    case RewardType::CollectablesBox:
      return MakeReward<api::shared::CollectablesBoxReward>(type,
                                                            std::make_shared<api::shared::CollectablesBoxAward>());
    case RewardType::LiveopsCollectible:
      return MakeReward<api::shared::LiveOpsCollectibleReward>(type,
                                                               std::make_shared<api::shared::LiveOpsCollectible>());
    // RewardPack ends up here too, since packs are made by CreateRewardPackReward.
    default:
      return nullptr;
  }
}

RewardPackMockCreator::Payload RewardPackMockCreator::CreateRewardPacksPayload() {
  return std::make_shared<RewardPacksPayload>(RewardSeq(CreateRewardPackRewards()));
}

// The asset id is used as given, without a check against RewardPackId::All, and the pack never
// gets the special animation.
RewardPackMockCreator::Payload RewardPackMockCreator::CreateRewardPackPayload(const std::string& assetId) {
  return std::make_shared<RewardPacksPayload>(RewardSeq{MakePack(assetId, CreateRandomValueRewards(), false)});
}

RewardPackMockCreator::Payload RewardPackMockCreator::CreateRewardPacksPayloadWithWildCard() {
  std::vector<RewardPtr> packs;
  // The lambda runs once for each of the five packs, so each has its own wildcard box with its own
  // amount.
  std::generate_n(std::back_inserter(packs), 5, [] { return MakePackWith(MakeWildcard(), false); });
  return std::make_shared<RewardPacksPayload>(packs);
}

RewardPackMockCreator::Payload RewardPackMockCreator::CreateRewardPacksPayloadWithZappyWin() {
  return MakeZappyPayload("coin_zappy");
}

RewardPackMockCreator::Payload RewardPackMockCreator::CreateRewardPacksPayloadWithZappyNearMiss() {
  return MakeZappyPayload("near_miss_coin_zappy");
}

std::vector<std::shared_ptr<IUncollectedReward>> RewardPackMockCreator::CreateRandomUncollectedRewards(
    RewardSourceType source) {
  // Packs and plain rewards have different pointer types; both convert to RewardPtr here, so that
  // one loop can wrap them.
  std::vector<RewardPtr> items;
  std::ranges::copy(CreateRewardPackRewards(), std::back_inserter(items));
  std::ranges::copy(CreateRandomValueRewards(), std::back_inserter(items));
  std::vector<std::shared_ptr<IUncollectedReward>> rewards;
  // The ids run on across both groups: after three packs, the first plain reward gets id 4. Each
  // item is moved out, which leaves `items` with null pointers that nothing reads afterwards.
  for (int id = 0; auto& each : items) {
    const auto reward = std::make_shared<api::shared::UncollectedReward>();
    reward->UncollectedRewardId = ++id;
    reward->Source = source;
    reward->LinkedId = "xxx";  // matches no mission
    reward->Item = std::move(each);
    rewards.push_back(reward);
  }
  return rewards;
}

}  // namespace qs::rewards
