/*
 * Shows the result of a finished tournament and lets the player collect the prize. The presenter
 * takes the pending result from the model, fills the view once and then reacts to its buttons.
 * Collecting runs as a coroutine that closes the popup on success and reports an error otherwise.
 * Closing by button, by the missions or after a collection goes through CloseView, which resets
 * the stored results.
 */
#include "client/features/seasons/leaderboard/ui/leaderboard_end_popup.h"

#include <exception>

#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/currency_format_util.h"
#include "client/features/seasons/open_seasons_view_command.h"
#include "client/features/seasons/tournaments/leaderboard_extensions.h"
#include "client/features/seasons/tournaments/leaderboard_prize_collection_handler_model.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::seasons {

using enum UserLeaderboardPosition;

void LeaderboardEndView::Initialize() {
  BaseClosableView::Initialize();
  CollectWin->Clicked += {this, &LeaderboardEndView::OnCollectClicked};
  RewardsButton->Clicked += {this, [this] { ShowScores(false); }};
  ScoresButton->Clicked += {this, [this] { ShowScores(true); }};
}

void LeaderboardEndView::OnCollectClicked() {
  CollectWin->Interactable = false;
  MissionsButton->Interactable = false;  // the prize would be offered again before it is paid
  // Raised after both buttons are blocked, so the handler cannot be started by a second tap.
  CollectButtonClicked();
}

void LeaderboardEndView::Configure(const LeaderboardResult& result) {
  const auto& users =
      result.Position == InTier5AndNotTop100 ? result.ClosestTierLeaderboardUsers : result.TopLeaderboardUsers;
  Players.PopulateLeaderboard(users, result.Position, result.User,
                              LeaderboardExtensions::CalculateLastRewardedPlace(result.PossibleRewards));
  Prizes->PopulateTopUsers(result.TopLeaderboardUsers, result.PossibleRewards, result.User);
  PrizeValue->SetText(utils::CurrencyFormatUtil::Format(result.Prize, false));
  Prizes->Init();

  Tier5NotReachedPanel->SetActive(result.Position == NotInTier5);
  NotEnoughZarnelPanel->SetActive(result.Position == InTier5NotEligibleForAReward);
  RewardGainedPanel->SetActive(result.HasWinToCollect());
  CloseButton->Owner().SetActive(!result.HasWinToCollect());

  // Players in a rewarded place start with the scores. The others start with the prizes, opened at
  // the page for the places below the best.
  ShowScores(result.IsInRewardedPlace());
  if (!result.IsInRewardedPlace()) Prizes->ShowTop10000();
}

void LeaderboardEndView::ShowScores(bool areShown) {
  ScoresTab->SetActive(areShown);
  RewardsTab->SetActive(!areShown);
}

void LeaderboardEndPresenter::Initialize() {
  _result = _prizes.GetLatestPendingTournamentResult();
  if (!_result) _result = std::make_shared<LeaderboardResult>();  // it was dropped while the popup loaded
  // Back would close the popup and so reset the results while the prize is still uncollected.
  IgnoreBackButton = _result->HasWinToCollect();
  View().Configure(*_result);
  View().CollectButtonClicked += {this, [this] { Spawn(CollectWin()); }};
  View().MissionsButton->Clicked += {this, &LeaderboardEndPresenter::OpenMissions};
  View().CloseClicked += {this, &LeaderboardEndPresenter::CloseView};
}

Task<> LeaderboardEndPresenter::CollectWin() {
  try {
    co_await _prizes.CollectWin(_result->TournamentWin);
    // The displayed coins catch up only now, after the win was collected; a throw above skips this
    // and the closing.
    _coins.SynchronizeDisplayBalance();
    CloseView();
  } catch (...) {
    // The popup stays open with both buttons blocked, so the way on is the restart offered with
    // the error.
    _errors.Report(errors::QsError::UnableToCollectWin().CloneWithException(std::current_exception()),
                   _restarts.RestartAction());
  }
}

void LeaderboardEndPresenter::OpenMissions() {
  CloseView();
  _openSeasons.Execute(app::UIState::Missions, false);
}

void LeaderboardEndPresenter::CloseView() {
  // Overrides the plain closing so that the result is not left pending in the model.
  _prizes.ResetPreviousTournamentResults();
  BaseClosablePresenter::CloseView();
}

}  // namespace qs::seasons
