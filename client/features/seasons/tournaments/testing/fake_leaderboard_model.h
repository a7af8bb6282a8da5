/*
 * Stands in for the leaderboard in tests. A test writes the public fields, and the getters hand
 * out those same fields, by reference except for the previous results, which go out as a shared
 * pointer. The notify and reset calls write back to these fields, so a test can also read there
 * what the code it checks has done. Refresh and Startup leave everything as it is.
 */
#pragma once

#include "client/features/seasons/tournaments/leaderboard_model.h"

namespace qs::seasons {

// The test sets the values. At first no tournament runs.
class FakeLeaderboardModel final : public Object, public ILeaderboardModel {
 public:
  LeaderboardUsers Top, ClosestTier;
  LeaderboardRewards Rewards;
  std::optional<LeaderboardUser> Own;
  std::shared_ptr<api::tournaments::IPreviousTournament> PreviousResults;
  // Both are handed out as bindable properties, so a test can change them while other code is
  // bound. Neither follows from the other: a test sets each as it needs it.
  collections::MutableBindableProperty<bool> IsRunning, IsGrace;
  bool HasNewLeaderboard = false;

  bool HasNewLeaderboardStarted() const override { return HasNewLeaderboard; }
  const LeaderboardUsers& TopLeaderboardUsers() const override { return Top; }
  const LeaderboardUsers& ClosestTierLeaderboardUsers() const override { return ClosestTier; }
  const LeaderboardRewards& PossibleRewards() const override { return Rewards; }
  const std::optional<LeaderboardUser>& User() const override { return Own; }
  std::shared_ptr<api::tournaments::IPreviousTournament> PreviousTournamentResults() const override {
    return PreviousResults;
  }
  collections::IBindableProperty<bool>& IsAnyTournamentRunning() override { return IsRunning; }
  collections::IBindableProperty<bool>& IsGracePeriod() override { return IsGrace; }
  void NotifyNewLeaderboardAvailable() override { HasNewLeaderboard = true; }
  void NotifyLeaderboardStartedSeen() override { HasNewLeaderboard = false; }
  void ResetPreviousTournamentResults() override { PreviousResults = nullptr; }
  void Refresh() override {}
  void Startup() override {}
};

}  // namespace qs::seasons
