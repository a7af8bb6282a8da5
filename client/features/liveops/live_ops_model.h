#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/shared/forward.h"
#include "base/event.h"
#include "base/task.h"

namespace qs::liveops {

struct LiveOpsActiveEvent;

enum class EventValidationType { Ok, EventNotFound, Expired };

// The live-ops events that are running for the player. An event can have a game, where he earns rewards.
class ILiveOpsModel {
 public:
  using EventList = std::vector<std::shared_ptr<LiveOpsActiveEvent>>;

  virtual ~ILiveOpsModel() = default;

  Event<> EventChanged;  // the first list has arrived, or one with another number of events
  Event<const std::shared_ptr<LiveOpsActiveEvent>&> ProgressChanged;
  // The wallet holds what the player has earned in the event with this internal name. Raised once for each currency.
  Event<const std::string&, api::shared::RewardType> RewardCollected;
  Event<int> PendingAnimatedRewardsProcessed;  // with the number of the currencies that will follow

  // Null until the first list has arrived. Stays as it is if a fetch fails.
  virtual std::shared_ptr<const EventList> ActiveEvents() const = 0;
  // Fetches the list again. Never fails.
  virtual Task<> Refresh() = 0;
  virtual EventValidationType ValidateEvent(const std::string& eventInternalName) const = 0;

  // The event's game reports each reward. They reach the player's balances after he has left the event.
  virtual void ReportEventLaunched(const std::string& eventInternalName) = 0;
  virtual void AddReward(std::shared_ptr<api::shared::IReward> reward) = 0;
  virtual void ExecutePendingRewardCallbacks() = 0;

  // Null if there is no such event. It may be over.
  std::shared_ptr<LiveOpsActiveEvent> GetEventByInternalName(const std::string& eventInternalName) const;
  // Null unless the event is valid.
  std::shared_ptr<LiveOpsActiveEvent> GetValidEventByInternalName(const std::string& eventInternalName) const;
};

}  // namespace qs::liveops
