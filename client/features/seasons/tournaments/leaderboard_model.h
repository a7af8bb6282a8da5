#pragma once

#include <memory>
#include <optional>

#include "api/tournaments/forward.h"
#include "base/collections/bindable_property.h"
#include "base/event.h"
#include "client/features/seasons/tournaments/leaderboard.h"

namespace qs::seasons {

// The leaderboard of the tournament that is running, or that ran last.
class ILeaderboardModel {
 public:
  virtual ~ILeaderboardModel() = default;

  Event<> LeaderboardStarted;
  Event<> LeaderboardUpdated;

  // False once the player has been told.
  virtual bool HasNewLeaderboardStarted() const = 0;

  // Both lists also hold the rows around the player.
  virtual const LeaderboardUsers& TopLeaderboardUsers() const = 0;
  virtual const LeaderboardUsers& ClosestTierLeaderboardUsers() const = 0;
  virtual const LeaderboardRewards& PossibleRewards() const = 0;
  // The player's own row. Empty until the backend has sent a leaderboard.
  virtual const std::optional<LeaderboardUser>& User() const = 0;
  // The final rows of the player's last group. Null if there are none that he has not seen.
  virtual std::shared_ptr<api::tournaments::IPreviousTournament> PreviousTournamentResults() const = 0;

  // Also true during the grace period.
  virtual collections::IBindableProperty<bool>& IsAnyTournamentRunning() = 0;
  // After a run, late points still count for a while.
  virtual collections::IBindableProperty<bool>& IsGracePeriod() = 0;

  // The player has reached the tier in which he takes part.
  virtual void NotifyNewLeaderboardAvailable() = 0;
  virtual void NotifyLeaderboardStartedSeen() = 0;
  virtual void ResetPreviousTournamentResults() = 0;

  // Fetches the leaderboard now, and then regularly.
  virtual void Refresh() = 0;
  virtual void Startup() = 0;
};

}  // namespace qs::seasons
