/*
 * Opens the leaderboard popups, one for a finished tournament with a pending result and one for a
 * newly started leaderboard. Each handler asks its model first and opens a popup only if there is
 * a reason for it. The table at the end pairs each handler with a name and with the model it
 * depends on.
 */
#include "client/features/seasons/leaderboard_model.h"
#include "client/features/seasons/leaderboard_prize_collection_handler_model.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::popups {
namespace {

using seasons::ILeaderboardPrizeCollectionHandlerModel;

class LeaderboardWinHandler final : public Object, public IHandler {
 public:
  // Returns true only if a popup was opened, so the caller can tell whether the handler had
  // anything to do.
  bool TryExecuteAction() override {
    if (!_prizes.GetLatestPendingTournamentResult()) return false;
    _viewManager.OpenView(views::ViewDefinitions::LeaderboardEndedPopup);
    return true;
  }

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  ILeaderboardPrizeCollectionHandlerModel& _prizes = Inject<ILeaderboardPrizeCollectionHandlerModel>();
};

class LeaderboardStartedHandler final : public Object, public IHandler {
 public:
  bool TryExecuteAction() override {
    if (!_leaderboard.HasNewLeaderboardStarted()) return false;
    _viewManager.OpenView(views::ViewDefinitions::LeaderboardStartedPopup);
    return true;
  }

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  seasons::ILeaderboardModel& _leaderboard = Inject<seasons::ILeaderboardModel>();
};

// The second argument of MakeHandler is the model that the handler injects, so the two must be
// changed together.
const HandlerSlot kLeaderboardHandlersSlots[] = {
    {"LeaderboardWinHandler", MakeHandler<LeaderboardWinHandler, ILeaderboardPrizeCollectionHandlerModel>},
    {"LeaderboardStartedHandler", MakeHandler<LeaderboardStartedHandler, seasons::ILeaderboardModel>},
};

}  // namespace
}  // namespace qs::popups
