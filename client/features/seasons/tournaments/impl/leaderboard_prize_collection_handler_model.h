/*
 * Declares the source of the popup's results, which puts them together from the service's wins and
 * the leaderboard model's previous results at each call. It stores neither, so collecting a win or
 * resetting the previous results takes effect at the next call.
 */
#pragma once

#include "api/tournaments/forward.h"
#include "base/container.h"
#include "client/features/seasons/tournaments/impl/own_row.h"
#include "client/features/seasons/tournaments/leaderboard_extensions.h"
#include "client/features/seasons/tournaments/leaderboard_prize_collection_handler_model.h"

namespace qs::account {
class ICurrentUserInfoModel;
}
namespace qs::rewards {
class ITierRewardsModel;
}

namespace qs::seasons {

class ILeaderboardModel;
class TournamentsService;

// Keeps no prizes of its own: those that the service lists are open.
class LeaderboardPrizeCollectionHandlerModel final : public Object, public ILeaderboardPrizeCollectionHandlerModel {
 public:
  std::shared_ptr<LeaderboardResult> GetLatestPendingTournamentResult() override;
  Task<> CollectWin(std::shared_ptr<api::shared::ITournamentWin> win) override;
  void ResetPreviousTournamentResults() override;

 private:
  // Empty if no entry has the id of the current account.
  std::optional<LeaderboardUser> FindOwnRow(const LeaderboardExtensions::Entries& entries) const;
  std::shared_ptr<LeaderboardResult> ResultOf(const api::tournaments::IPreviousTournament& tournament) const;

  TournamentsService& _service = Inject<TournamentsService>();
  account::ICurrentUserInfoModel& _account = Inject<account::ICurrentUserInfoModel>();
  // Owns the previous results; resetting them here clears them for its other readers too.
  ILeaderboardModel& _leaderboard = Inject<ILeaderboardModel>();
  rewards::ITierRewardsModel& _tiers = Inject<rewards::ITierRewardsModel>();
  const OwnRow _ownRow;
};

}  // namespace qs::seasons
