#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "api/collectables/forward.h"
#include "api/shared/forward.h"
#include "base/seq.h"
#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

// One kind of reward that a pack can contain, with its chance.
struct RewardDropRate {
  virtual ~RewardDropRate() = default;

  // 0 if the backend sent none.
  float Chance() const { return Chances.empty() ? 0 : Chances.front(); }

  RewardType Type = RewardType::Unknown;
  std::vector<float> Chances;  // fractions of 1; only the first one counts
};

struct AllocatedItemRewardDropRate final : RewardDropRate {
  static constexpr std::string_view ZarnelBoostKey = "zarnel_multiplier";
  static constexpr std::string_view LabelKey = "label";

  // A label is a zappy, a coin jackpot. Unknown for any type without a constant here.
  api::shared::AllocatedItemType ItemType = api::shared::AllocatedItemType::Unknown;
  std::string RewardPackAssetId;  // of the pack that can contain it
};

struct CollectableItemRewardDropRate final : RewardDropRate {
  api::collectables::ItemCategory ItemCategory{};
};

struct LiveOpsCollectibleItemRewardDropRate final : RewardDropRate {
  std::string EventInternalName;
};

struct CurrencyDropRate : RewardDropRate {
  static constexpr std::string_view CharmsFragmentSuffix = "_fragment";

  std::string CurrencyType;
};

// The fragment of a charm.
struct ShardsSummonDropRate final : CurrencyDropRate {};

// The odds of one reward pack.
struct RewardPackRewardDropRates {
  int Id = 0;
  std::string AssetId;
  std::string Name;
  // Converts the backend's answer at each iteration. Throws at a reward that the client does not know.
  Seq<std::shared_ptr<const RewardDropRate>> DropRates;
};

using RewardPackDropRatesList = std::vector<std::shared_ptr<const RewardPackRewardDropRates>>;

}  // namespace qs::rewards
