#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "api/event_server/forward.h"
#include "client/features/minigames/snowy_adventure/records.h"

namespace qs::snowy_adventure {

// The server's event in the game's own terms.
struct EventState {
  std::int64_t EventId = 0;
  std::string EventInternalName;
  // The player's candies are traded for this collectible, which counts those in the open milestone.
  std::int64_t FakeCandyId = 0;
  std::int64_t FedCandies = 0;
  std::int64_t StartingCandyQuantity = 0;
  std::int64_t UpdatedCountCandy = 0;  // that the player has not seen yet
  bool IsRewardsStatusPending = false;
  bool CanReplay = true;                           // the completed event
  std::vector<std::int64_t> UncollectedRewardIds;  // of the active stage
  HomeState Home;                                  // without the catalog

  // The player has filled a milestone, and the server does not know of it yet.
  bool IsPlayDue() const;
  // All stages are done, and their rewards collected.
  bool IsCompleted() const;

  // Returns the candies that the player has got.
  std::int64_t Add(const std::shared_ptr<api::event_server::ICollectDailyRewardResponse>& dailyReward);
};

// Throws if the event lacks something that the game needs.
EventState ReadEvent(const api::event_server::IEvent& event);

// What the player has earned with a milestone.
struct PlayRewards {
  std::vector<std::int64_t> UncollectedIds;
  bool IsPending = false;  // the server is still working on one
};
PlayRewards ReadPlays(const std::vector<std::shared_ptr<api::event_server::IPlayResponse>>& plays);

}  // namespace qs::snowy_adventure
