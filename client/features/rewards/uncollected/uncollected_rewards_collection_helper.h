#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/cancellation.h"
#include "base/promise.h"
#include "base/task.h"
#include "client/core/utils/collection_item_type.h"
#include "client/features/rewards/packs/reward_packs_payload.h"
#include "client/features/rewards/reward_types.h"
#include "client/features/rewards/uncollected/button_position.h"
#include "client/features/rewards/uncollected/collection_animation_reward.h"

namespace qs::effects {
class CurrencyCollectionAnimationUtility;
}
namespace qs::missions {
struct Mission;
struct Objective;
}  // namespace qs::missions

namespace qs::rewards {

struct UncollectedRewardsCollectionResult {
  // The packs among what was collected, to be revealed. If the player has left meanwhile, just drop them.
  std::shared_ptr<const RewardPacksPayload> Payload;

  bool IsRewardPackPayloadAvailable() const { return Payload != nullptr; }
};

// Collects rewards, flies them to their counters and updates the counters. Each user gets its own instance, because
// the helper keeps that user's filter:
//
//   _collection.SetFilteringBySourceType({RewardSourceType::Ads});
//   _collection.Collect(_collection.UncollectedRewards(), button.Rect().Position(), false)->Then(...);
class IUncollectedRewardsCollectionHelper {
 public:
  using Outcome = std::shared_ptr<IPromise<UncollectedRewardsCollectionResult>>;
  using Positions = std::map<effects::CollectionItemType, Vector3>;

  virtual ~IUncollectedRewardsCollectionHelper() = default;

  // The rewards that pass the filter at the time of reading; none until a filter is set. Every filter also drops the
  // collectibles of live-ops events that are over.
  virtual UncollectedRewardSeq UncollectedRewards() const = 0;
  virtual void SetUncollectedRewards(UncollectedRewardSeq rewards) = 0;
  virtual void SetFilteringBySourceType(Seq<RewardSourceType> sources) = 0;
  virtual void SetFilteringByMissionAndSourceType(std::shared_ptr<const missions::Mission> mission,
                                                  Seq<RewardSourceType> sources) = 0;
  virtual bool AreAllRewardsCollected(const missions::Objective& objective) const = 0;

  // Collects the plain rewards and starts their flights, then collects the packs and returns them for the reveal. The
  // outcome does not wait for the flights. After a failure the helper shows the error popup itself.
  //
  // In a sequential animation each currency starts at its own position; otherwise all start at that of Unknown.
  virtual Outcome Collect(UncollectedRewardSeq rewards, Positions positions, bool isSequentialAnimationNeeded,
                          bool skipRewardPackCollection) = 0;
  Outcome Collect(UncollectedRewardSeq rewards, Vector3 buttonPosition, bool skipRewardPackCollection) {
    return Collect(std::move(rewards), {{effects::CollectionItemType::Unknown, buttonPosition}}, false,
                   skipRewardPackCollection);
  }
  Outcome Collect(UncollectedRewardSeq rewards, bool skipRewardPackCollection) {
    return Collect(std::move(rewards), ButtonPositionUnavailable, skipRewardPackCollection);
  }
  // Collects those of the objective's rewards that pass the filter.
  virtual Outcome Collect(const missions::Objective& objective, Vector3 buttonPosition = ButtonPositionUnavailable) = 0;

  // These fetch the list, replace the filter and collect what passes it. A failed fetch shows no popup.
  virtual Outcome GetLatestUncollectedRewardsAndCollectRewardsFromSourceType(RewardSourceType source,
                                                                             bool skipRewardPackCollection) = 0;
  virtual Outcome RefreshAndCollectRewardsByLinkedId(std::string linkedId, bool skipRewardPackCollection) = 0;
  // Cancelling ends the wait, not the collection.
  virtual Task<UncollectedRewardsCollectionResult> RefreshAndCollectRewards(RewardSourceType source,
                                                                            Vector3 buttonPosition,
                                                                            Callback<float> progress,
                                                                            CancellationToken token,
                                                                            bool skipRewardPackCollection) = 0;

  // The rest is for rewards that are already collected.

  // The counters leave out what these rewards are worth, with the contents of packs, while the returned objects exist.
  // Synchronise the rewards afterwards.
  [[nodiscard]] virtual std::vector<std::shared_ptr<void>> Withhold(const RewardSeq& rewards) = 0;
  // With collectAllByType, each counter goes to its server balance; without, it rises by the rewards' amount.
  virtual void SynchroniseRewards(RewardSeq rewards, Vector3 buttonPosition, bool collectAllByType,
                                  bool doNotSyncBalance) = 0;
  void SynchroniseRewards(RewardSeq rewards, bool collectAllByType) {
    SynchroniseRewards(std::move(rewards), ButtonPositionUnavailable, collectAllByType, false);
  }
  // Orbs fly first, each from its own origin. The other rewards fly from the button.
  virtual void SynchroniseRewards(Seq<CollectionAnimationReward> rewards,
                                  Vector3 claimButtonPosition = ButtonPositionUnavailable) = 0;
  // Throws InvalidCastException if the reward has an origin but is not a pack.
  virtual void SynchroniseSingleOrb(const CollectionAnimationReward& orb) = 0;
  // Only the currencies; they fly one after another once the screen has turned.
  virtual void SynchroniseRewardsOnOrientationChange(RewardSeq rewards) = 0;
  // Hands items, collectibles, bonuses and wildcards to the models that own them.
  virtual void SynchroniseNonCurrencyRewards(RewardSeq rewards) = 0;
  // An orb's flight, for the caller to start.
  virtual std::shared_ptr<effects::CurrencyCollectionAnimationUtility> CreateCollectionAnimationUtility(
      const CollectionAnimationReward& orb) = 0;
};

}  // namespace qs::rewards
