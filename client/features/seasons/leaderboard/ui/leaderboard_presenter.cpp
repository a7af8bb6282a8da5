/*
 * Feeds the leaderboard tab from the models. Initialize asks for fresh data, subscribes to changes
 * and fills the view with what is already there. Changes of the tournament's flags update only the
 * panels, while a new leaderboard updates the panels and the lists.
 */
#include "client/features/seasons/leaderboard/ui/leaderboard_presenter.h"

#include "client/core/app/ui_state_model.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/tournaments/leaderboard_extensions.h"
#include "client/features/seasons/tournaments/leaderboard_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::seasons {

void LeaderboardPresenter::Initialize() {
  _leaderboard.Refresh();
  _uiState.UpdateState(app::UIState::Leaderboard, true);
  _leaderboard.LeaderboardUpdated += {this, &LeaderboardPresenter::UpdateLeaderboard};
  // One callback serves both flags. It ignores the new value, because UpdateState reads the models
  // again.
  const Callback<bool> updateState(this, [this](bool) { UpdateState(); });
  _leaderboard.IsGracePeriod().OnChange += updateState;
  _leaderboard.IsAnyTournamentRunning().OnChange += updateState;
  View().InfoButtonClicked += {this, [this] { _viewManager.OpenView(views::ViewDefinitions::LeaderboardInfoPopup); }};
  // Fills the tab at once instead of leaving it empty until the next update arrives.
  UpdateLeaderboard();
}

void LeaderboardPresenter::Dispose() { _uiState.UpdateState(app::UIState::Leaderboard, false); }

void LeaderboardPresenter::UpdateState() {
  View().OnLeaderboardStateUpdated(
      _leaderboard.IsAnyTournamentRunning().Value() && !_leaderboard.TopLeaderboardUsers().empty(),
      _tiers.IsTierFiveUnlocked());
}

void LeaderboardPresenter::UpdateLeaderboard() {
  // Panels come first, so the list is filled when its panel already has its final state.
  UpdateState();
  View().OnLeaderboardUpdated(_leaderboard.TopLeaderboardUsers(), _leaderboard.PossibleRewards(),
                              _leaderboard.User().value_or(LeaderboardUser()),
                              LeaderboardExtensions::CalculateUserLeaderboardPosition(_leaderboard, _tiers),
                              _leaderboard.ClosestTierLeaderboardUsers());
}

}  // namespace qs::seasons
