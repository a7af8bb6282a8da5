#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/collectables/forward.h"
#include "base/collections/id_map.h"
#include "base/event.h"
#include "base/object.h"

namespace qs::collectables {

// A kind of card boxes.
class BoxTier final {
 public:
  mutable Event<> Updated;

  int Id() const;
  int AssetId() const;
  const std::string& Name() const;
  bool IsLiveOps() const;
  std::optional<std::int64_t> TradePrice() const;  // in duplicate points
  std::int64_t QualifyingBet() const;
  std::int64_t Multiplier() const;
  const std::string& TradeDescription() const;
  const std::string& AssetBundleUrl() const;

  void Update(std::shared_ptr<api::collectables::IBoxTierConfiguration> configuration);

 private:
  std::shared_ptr<api::collectables::IBoxTierConfiguration> _configuration;
};

using BoxTierList = std::vector<std::shared_ptr<BoxTier>>;

// How many unopened boxes of one tier the player has.
class BoxTierCount final {
 public:
  explicit BoxTierCount(int id) : Id(id) {}

  mutable Event<int> Updated;

  const int Id;  // of the tier
  int Count() const { return _count; }

  // Returns whether the count changed.
  bool Update(int count);
  void Increment() { Update(_count + 1); }
  // Never goes below 0. Returns false if there was no box.
  bool TryDecrement(int amount);

 private:
  int _count = 0;
};

class BoxCountCollection final {
 public:
  mutable Event<> Updated;

  std::vector<std::shared_ptr<BoxTierCount>> Counts() const { return _counts.Values(); }

  void IncrementBoxTier(int tierId);
  void DecrementBoxTier(int tierId, int openedBoxes);
  // These are all boxes that the player has.
  void Update(const std::vector<std::shared_ptr<api::collectables::IUnopenedCollectableBox>>& boxes);

 private:
  std::shared_ptr<BoxTierCount> GetOrCreate(int tierId);

  collections::IdMap<std::shared_ptr<BoxTierCount>> _counts;
};

}  // namespace qs::collectables
