#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/seasons/turnover/impl/season_end_uncollected_rewards_ready_handler.h"
#include "client/features/seasons/turnover/ui/new_season_presenter.h"
#include "client/features/seasons/turnover/ui/season_change_uncollected_rewards_popup.h"
#include "client/features/seasons/turnover/ui/season_end_presenter.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/views/presenter.h"

namespace qs::seasons {
namespace {

class SeasonTurnoverInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<NewSeasonView, NewSeasonPresenter>();
    binder.Bind<SeasonEndView, SeasonEndPresenter>();
    binder.Bind<SeasonChangeUncollectedRewardsView, SeasonChangeUncollectedRewardsPresenter>();
  }
};

const CompositionStep kStep("SeasonTurnoverInstaller", Install<SeasonTurnoverInstaller>);

const popups::HandlerSlot kHandlers[] = {
    {"SeasonEndUncollectedRewardsReadyHandler", popups::MakeHandler<SeasonEndUncollectedRewardsReadyHandler>},
};

}  // namespace
}  // namespace qs::seasons
