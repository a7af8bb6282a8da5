#pragma once

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/callback.h"
#include "client/features/rewards/reward_types.h"

namespace qs::rewards {

// The packs of one kind.
struct RewardPackCollection {
  std::string Key;  // the asset id of the packs
  std::vector<std::shared_ptr<api::shared::IRewardPackReward>> Packs;
};

// The place of a pack in a payload. The default is the first pack.
struct RewardPacksPayloadIndex {
  int RarityIndex = 0;      // which collection
  int RewardPackIndex = 0;  // which pack in that collection

  std::string ToString() const;
  friend bool operator==(const RewardPacksPayloadIndex&, const RewardPacksPayloadIndex&) = default;
};

// Reward packs in reveal order: grouped by kind, the most common first and the rarest last.
//
// Packs that were just collected look after themselves: if the payload is dropped before anybody has taken them over,
// because the player has left the screen that asked for them, what they hold is counted all the same.
class RewardPacksPayload {
 public:
  using Index = RewardPacksPayloadIndex;

  // Logs and skips rewards that are not packs.
  explicit RewardPacksPayload(const RewardSeq& rewards, bool rewardsOnOrientationChange = false);
  // Takes only the packs.
  explicit RewardPacksPayload(const UncollectedRewardSeq& rewards);
  ~RewardPacksPayload() {
    Withheld.clear();
    _onDropped();
  }
  RewardPacksPayload(const RewardPacksPayload&) = delete;
  RewardPacksPayload& operator=(const RewardPacksPayload&) = delete;

  // Call it before you show what the packs hold. You then count it yourself.
  void TakeOver() const { _onDropped = nullptr; }
  void CountUnlessTakenOver(Action count) { _onDropped = std::move(count); }

  // A new kind goes to the end, whatever its rarity.
  void AddReward(std::shared_ptr<api::shared::IRewardPackReward> pack);

  const std::vector<RewardPackCollection>& Collections() const { return _collections; }
  // An index must be that of a pack, here and below.
  const std::shared_ptr<api::shared::IRewardPackReward>& operator[](Index index) const;

  // Both return nullopt at the last pack. The count does not include the current pack.
  std::optional<Index> TryGetNextIndex(Index current) const;
  std::optional<int> TryGetRemainingRewardPacksCount(Index current) const;
  // Both look at the pack at `start` and all later ones.
  std::vector<std::shared_ptr<IReward>> GetAllRewardsFromRewardPacks(Index start = {}) const;
  bool ShouldActivateSuperAnimation(Index start = {}) const;

  // True if the packs are revealed from a portrait game, so the collection animation spans an orientation change.
  bool RewardsOnOrientationChange;
  // Until these are destroyed, the counters leave out what the packs hold. Whoever counts the contents clears them
  // first.
  mutable std::vector<std::shared_ptr<void>> Withheld;

 private:
  std::vector<std::shared_ptr<api::shared::IRewardPack>> PacksFrom(Index start) const;

  std::vector<RewardPackCollection> _collections;
  mutable Action _onDropped;
};

}  // namespace qs::rewards
