#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/seasons/leaderboard/ui/leaderboard_end_popup.h"
#include "client/features/seasons/leaderboard/ui/leaderboard_popups.h"
#include "client/features/seasons/leaderboard/ui/leaderboard_presenter.h"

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

const CompositionStep kStep("LeaderboardInstaller", Install<LeaderboardInstaller>);

}  // namespace
}  // namespace qs::seasons
