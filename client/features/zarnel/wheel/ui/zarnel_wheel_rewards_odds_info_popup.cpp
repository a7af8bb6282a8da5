/*
 * Adds up the chances of equal prizes over both rings and lays them out as a table. The popup
 * picks the container that fits the number of rings. That container collects the odds, creates
 * enough rows and then fills each column from the top, independently of the others, so the prizes
 * in a row have nothing to do with each other.
 */
#include "client/features/zarnel/wheel/ui/zarnel_wheel_rewards_odds_info_popup.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "api/shared/records.h"
#include "base/ordered_map.h"

namespace qs::zarnel {
namespace {

using rewards::RewardType;

constexpr RewardType kValueTypes[] = {RewardType::Coins, RewardType::Gems, RewardType::CollectablesBox,
                                      RewardType::AllocatedItem};

// Coins, gems, boosts and boxes are keyed by type and then by number, packs by name. Equal keys
// add up: 500 coins at 0.05 and again at 0.1 become one entry of 0.15.
struct ZarnelWheelOdds {
  OrderedMap<RewardType, OrderedMap<std::int64_t, float>> Values;
  OrderedMap<std::string, float> Packs;

  void Add(const api::shared::IRandomisedReward& entry);
};

// Leaves out what the table has no column for.
void ZarnelWheelOdds::Add(const api::shared::IRandomisedReward& entry) {
  const auto* reward = entry.Reward.get();
  const auto chance = static_cast<float>(entry.Chance.ToDouble());
  if (const auto* item = dynamic_cast<const api::shared::IAllocatedItemReward*>(reward)) {
    const auto seconds = item->Value ? item->Value->GetSecondsToExpire() : std::nullopt;
    // A boost without a duration is left out, as there would be nothing to show for it.
    if (seconds) Values[RewardType::AllocatedItem][*seconds] += chance;
  } else if (const auto* box = dynamic_cast<const api::shared::ICollectablesBoxReward*>(reward)) {
    // Boxes count by their number of wildcard shards; one without a wildcard is left out.
    if (box->Value && box->Value->Wildcard) Values[reward->Type][box->Value->WildcardShardAmount] += chance;
  } else if (const auto* pack = dynamic_cast<const api::shared::IRewardPackReward*>(reward)) {
    const std::string name = pack->Value ? pack->Value->Name : "";
    // Packs without a name share a single entry, whatever they contain.
    Packs[name.empty() ? ZarnelWheelRewardsOddsContainer::DefaultRewardPack : name] += chance;
  } else if (const auto* amount = dynamic_cast<const api::shared::IValueReward*>(reward)) {
    if (reward->Type == RewardType::Coins || reward->Type == RewardType::Gems) {
      Values[reward->Type][amount->Value] += chance;
    }
  }
}

template <class Key>
std::vector<std::pair<Key, float>> MostLikelyFirst(const OrderedMap<Key, float>& odds) {
  std::vector<std::pair<Key, float>> sorted(odds.begin(), odds.end());
  // The stable sort keeps prizes with equal chances in the order of the map.
  std::ranges::stable_sort(sorted, std::greater(), &std::pair<Key, float>::second);
  return sorted;
}

}  // namespace

void ZarnelWheelRewardsOddsContainer::ConfigureRewardsOddsInfo(const ZarnelWheelRings& rings) {
  Owner().SetActive(true);
  ZarnelWheelOdds odds;
  for (const auto& each : rings.Outer) odds.Add(*each);
  for (const auto& each : rings.Inner) odds.Add(*each);

  // Between two seasons of cards, a wheel holds none.
  if (CardsHeading) CardsHeading->SetActive(!odds.Values[RewardType::CollectablesBox].empty());

  // The longest column sets the number of rows. This keeps the row iterators below in range, as
  // they are advanced without a check.
  std::size_t rowCount = std::max(OddsInfoRowItemCount, odds.Packs.size());
  for (const auto& [type, values] : odds.Values) rowCount = std::max(rowCount, values.size());
  std::vector<ZarnelWheelOddsInfoItem*> rows;
  while (rows.size() < rowCount) rows.push_back(&RowTemplate.Create(&*Rows));

  for (const RewardType type : kValueTypes) {
    auto row = rows.begin();
    for (const auto& [value, chance] : MostLikelyFirst(odds.Values[type])) (*row++)->SetOdds(type, value, chance);
  }
  auto row = rows.begin();
  for (const auto& [name, chance] : MostLikelyFirst(odds.Packs)) (*row++)->SetRewardPackOdds(name, chance);
}

void ZarnelWheelRewardsOddsInfoPopup::ConfigureRewardsOddsInfo(const ZarnelWheelRings& rings) {
  // Both are hidden first, because the container that is configured switches itself on.
  SingleTierContainer->Owner().SetActive(false);
  TwoTierContainer->Owner().SetActive(false);
  const auto& active = rings.IsTwoTier() ? TwoTierContainer : SingleTierContainer;
  active->ConfigureRewardsOddsInfo(rings);
  active->CloseButton->Clicked += {this, &ZarnelWheelRewardsOddsInfoPopup::Close};
}

}  // namespace qs::zarnel
