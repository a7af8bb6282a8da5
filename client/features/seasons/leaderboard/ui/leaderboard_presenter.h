/*
 * Declares the presenter that connects the leaderboard tab with the tournament and tier models. It
 * keeps no data of its own: both update methods read the models each time, so they can be called
 * repeatedly and in any order.
 */
#pragma once

#include "client/features/seasons/leaderboard/leaderboard_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::app {
class IUIStateModel;
}
namespace qs::rewards {
class ITierRewardsModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::seasons {

class ILeaderboardModel;

class LeaderboardPresenter final : public views::BasePresenter<LeaderboardView> {
 public:
  void Initialize() override;
  void Dispose() override;

 private:
  void UpdateState();
  void UpdateLeaderboard();

  ILeaderboardModel& _leaderboard = Inject<ILeaderboardModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  rewards::ITierRewardsModel& _tiers = Inject<rewards::ITierRewardsModel>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

}  // namespace qs::seasons
