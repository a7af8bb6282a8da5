/*
 * Wires the leaderboard feature: the installer binds four views to their presenters, and the slots
 * give the two popup handlers their names and factories.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/seasons/leaderboard/impl/leaderboard_handlers.h"
#include "client/features/seasons/leaderboard/ui/leaderboard_end_popup.h"
#include "client/features/seasons/leaderboard/ui/leaderboard_popups.h"
#include "client/features/seasons/leaderboard/ui/leaderboard_presenter.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::seasons {
namespace {

class LeaderboardInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<LeaderboardView, LeaderboardPresenter>();
    binder.Bind<LeaderboardStartedView, LeaderboardStartedPresenter>();
    binder.Bind<LeaderboardInfoPopupView, LeaderboardInfoPopupPresenter>();
    binder.Bind<LeaderboardEndView, LeaderboardEndPresenter>();
  }
};

// This constant and the slots are local to the source file, so their names cannot clash with those
// in other installers.
const CompositionStep kStep("LeaderboardInstaller", Install<LeaderboardInstaller>);

const popups::HandlerSlot kHandlers[] = {
    {"LeaderboardWinHandler", popups::MakeHandler<LeaderboardWinHandler>},
    {"LeaderboardStartedHandler", popups::MakeHandler<LeaderboardStartedHandler>},
};

}  // namespace
}  // namespace qs::seasons
