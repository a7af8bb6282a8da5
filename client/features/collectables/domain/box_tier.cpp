/*
 * Reads a box tier through the configuration it holds, and keeps a count of unopened boxes for
 * each tier. BoxTier has no configuration until its first Update, so that call must come before
 * any getter. In BoxCountCollection a change goes first to the count of its tier, which tells its
 * own listeners, and then the collection raises its own event.
 */
#include "client/features/collectables/domain/box_tier.h"

#include <algorithm>
#include <set>
#include <utility>

#include "api/collectables/records.h"
#include "base/log/log.h"

namespace qs::collectables {

using api::collectables::IBoxTierConfiguration;
using api::collectables::IUnopenedCollectableBox;

int BoxTier::Id() const { return _configuration->Id; }
int BoxTier::AssetId() const { return _configuration->AssetId; }
const std::string& BoxTier::Name() const { return _configuration->PublicName; }
bool BoxTier::IsLiveOps() const { return _configuration->IsLiveOps; }
std::optional<std::int64_t> BoxTier::TradePrice() const { return _configuration->TradePrice; }
std::int64_t BoxTier::QualifyingBet() const { return _configuration->QualifyingBet; }
std::int64_t BoxTier::Multiplier() const { return _configuration->Multiplier; }
const std::string& BoxTier::TradeDescription() const { return _configuration->TradeDescription; }
const std::string& BoxTier::AssetBundleUrl() const { return _configuration->AssetBundleUrl; }

void BoxTier::Update(std::shared_ptr<IBoxTierConfiguration> configuration) {
  _configuration = std::move(configuration);
  Updated();
}

bool BoxTierCount::Update(int count) {
  if (std::exchange(_count, count) == count) return false;
  Updated(count);
  return true;
}

bool BoxTierCount::TryDecrement(int amount) {
  if (_count < 1) {
    Log::Warn(this, "Cannot decrement box count that is already zero. Id: {0}", Id);
    return false;
  }
  // An amount above the count still succeeds: 2 boxes less 5 leave 0.
  _count = std::max(_count - amount, 0);
  Updated(_count);
  return true;
}

void BoxCountCollection::IncrementBoxTier(int tierId) {
  GetOrCreate(tierId)->Increment();
  Updated();
}

void BoxCountCollection::DecrementBoxTier(int tierId, int openedBoxes) {
  const auto count = _counts.Find(tierId);
  if (!count) return Log::Warn(this, "User doesn't have any boxes with tier id {0} to decrement!", tierId);
  // A tier that drops to 0 stays in the map; the full list in Update is what removes it.
  if (count->TryDecrement(openedBoxes)) Updated();
}

void BoxCountCollection::Update(const std::vector<std::shared_ptr<IUnopenedCollectableBox>>& boxes) {
  bool hasChanged = false;
  std::set<int> listed;
  for (const auto& box : boxes) {
    listed.insert(box->TierId);
    // Asked before GetOrCreate adds the tier. A new tier with 0 boxes changes no count, yet the
    // collection has changed.
    hasChanged |= !_counts.Contains(box->TierId);
    hasChanged |= GetOrCreate(box->TierId)->Update(box->BoxCount);
  }
  // Counts() returns a copy, so removing from the map does not disturb this loop.
  for (const auto& count : Counts()) {
    if (listed.contains(count->Id)) continue;
    count->Update(0);  // its listeners may outlive it
    _counts.Remove(count->Id);
    hasChanged = true;
  }
  if (hasChanged) Updated();
}

std::shared_ptr<BoxTierCount> BoxCountCollection::GetOrCreate(int tierId) {
  if (!_counts.Contains(tierId)) _counts.Set(tierId, std::make_shared<BoxTierCount>(tierId));
  return _counts.Find(tierId);
}

}  // namespace qs::collectables
