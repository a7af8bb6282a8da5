/*
 * Declares two small popups, each with the presenter that closes it. The one for a started
 * tournament can also lead to the leaderboard tab; the other only informs, so its view adds
 * nothing to the closable base.
 */
#pragma once

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"

namespace qs::zarnel {
class ZarnelTiersAnalyticsModel;
}

namespace qs::seasons {

class ILeaderboardModel;
class IOpenSeasonsViewCommand;

// Announces that a tournament has begun.
class LeaderboardStartedView final : public views::BaseClosableView {
 public:
  Ref<Button> LeaderboardButton{"_leaderboardButton"};
};

class LeaderboardStartedPresenter final : public views::BaseClosablePresenter<LeaderboardStartedView> {
 public:
  void Initialize() override;

 private:
  void OpenLeaderboard();

  ILeaderboardModel& _leaderboard = Inject<ILeaderboardModel>();
  IOpenSeasonsViewCommand& _openSeasons = Inject<IOpenSeasonsViewCommand>();
  zarnel::ZarnelTiersAnalyticsModel& _analytics = Inject<zarnel::ZarnelTiersAnalyticsModel>();
};

class LeaderboardInfoPopupView final : public views::BaseClosableView {};

class LeaderboardInfoPopupPresenter final : public views::BaseClosablePresenter<LeaderboardInfoPopupView> {
 public:
  // The inherited CloseView is enough, as this popup has no state to reset.
  void Initialize() override { View().CloseClicked += {this, &LeaderboardInfoPopupPresenter::CloseView}; }
};

}  // namespace qs::seasons
