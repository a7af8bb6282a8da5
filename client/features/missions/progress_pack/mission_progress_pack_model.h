#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "base/cancellation.h"
#include "base/event.h"
#include "base/ordered_map.h"
#include "base/task.h"
#include "base/time.h"
#include "client/features/rewards/reward_types.h"

namespace qs::missions {

struct Mission;
struct Objective;

// The progress pack is a mission that the player buys. Each completed objective grants a token; once the pack is paid
// for, the backend trades a token for the objective's rewards.
class IMissionProgressPackModel {
 public:
  // By the token's id.
  using RewardsByToken = OrderedMap<std::int64_t, rewards::RewardList>;

  virtual ~IMissionProgressPackModel() = default;

  Event<> ProgressPackUpdated;
  Event<const std::shared_ptr<Objective>&> ObjectiveCompleted;

  // Null if there is none. A screen that shows the pack can outlive it.
  virtual std::shared_ptr<Mission> CurrentProgressPack() const = 0;
  virtual bool IsFeatureEnabled() const = 0;
  // The pack is running and fit to be shown.
  virtual bool HasValidProgressPack() const = 0;
  // It is valid, and there is still something to do or to collect.
  virtual bool ShouldShowProgressPack() const = 0;
  virtual bool IsProgressPackCompleted() const = 0;  // and all of its rewards are collected
  virtual bool HasReminderTime() const = 0;
  virtual bool ShouldShowReminder() const = 0;
  virtual bool HasPaidForProgressPack() const = 0;
  virtual bool IsVipPlayer() const = 0;

  virtual int UncollectedRewardsCount() const = 0;  // one for each objective, also before the player has paid
  virtual std::int64_t TotalCoinRewardsAmount() const = 0;
  virtual RewardsByToken GetRewardsForTradedMissionObjectives() const = 0;
  virtual bool HasMissionObjectiveAllocatedItem(std::int64_t tokenId) const = 0;
  virtual bool IsLastRemainingObjectiveRewardToCollect(std::int64_t tokenId) const = 0;

  // False until the pack's time starts to run. Until then the time left is the pack's whole duration.
  virtual bool CanUpdateTimer() const = 0;
  virtual TimeSpan GetTimeLeft() const = 0;  // negative once the time has run out

  // Trades the tokens and returns what the backend granted. Unknown tokens are skipped. Cancelling ends only the wait;
  // the player's balances then show the rewards.
  virtual Task<rewards::UncollectedRewardList> TradeObjectiveAllocatedItemForRewards(std::vector<std::int64_t> tokenIds,
                                                                                     CancellationToken token) = 0;
  virtual Task<rewards::UncollectedRewardList> ClaimAllCompletedObjectiveRewards(CancellationToken token) = 0;
  // Fetches the tokens that the player holds.
  virtual Task<> UpdateProgressPackAllocatedItems() = 0;
};

}  // namespace qs::missions
