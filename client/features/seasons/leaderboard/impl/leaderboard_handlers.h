/*
 * Declares two independent popup handlers for leaderboards, one for the start and one for the
 * result. Both open views through the view manager, but each asks a different model. The models
 * are forward-declared, as members that are references need no full type.
 */
#pragma once

#include "base/container.h"
#include "client/gui/popups/handler.h"

namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::seasons {

class ILeaderboardModel;
class ILeaderboardPrizeCollectionHandlerModel;

// Announces a tournament that has begun.
class LeaderboardStartedHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  ILeaderboardModel& _leaderboard = Inject<ILeaderboardModel>();
};

// Shows the result of a tournament that has ended.
class LeaderboardWinHandler final : public Object, public popups::IHandler {
 public:
  bool TryExecuteAction() override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  ILeaderboardPrizeCollectionHandlerModel& _prizes = Inject<ILeaderboardPrizeCollectionHandlerModel>();
};

}  // namespace qs::seasons
