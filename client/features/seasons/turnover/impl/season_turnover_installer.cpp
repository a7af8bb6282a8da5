/*
 * Wires the season turnover into the client. One table binds the models, the command and the
 * presenters, the other lists the popup handlers. Both pair a name with the function that does the
 * work, so a new part of the turnover needs an entry here.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/seasons/turnover/impl/open_seasons_from_new_season_command.h"
#include "client/features/seasons/turnover/impl/season_end_handler.h"
#include "client/features/seasons/turnover/impl/season_end_rewards_model.h"
#include "client/features/seasons/turnover/impl/season_end_uncollected_rewards_model.h"
#include "client/features/seasons/turnover/impl/season_end_uncollected_rewards_ready_handler.h"
#include "client/features/seasons/turnover/impl/season_new_handler.h"
#include "client/features/seasons/turnover/ui/new_season_presenter.h"
#include "client/features/seasons/turnover/ui/season_change_uncollected_rewards_popup.h"
#include "client/features/seasons/turnover/ui/season_end_presenter.h"
#include "client/gui/popups/handler_slot.h"
#include "client/gui/views/presenter.h"

namespace qs::seasons {
namespace {

class SeasonTurnoverInstaller final : public Installer {
  // Pairs each view with the presenter that drives it, the view first.
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<NewSeasonView, NewSeasonPresenter>();
    binder.Bind<SeasonEndView, SeasonEndPresenter>();
    binder.Bind<SeasonChangeUncollectedRewardsView, SeasonChangeUncollectedRewardsPresenter>();
  }
};

// The names serve as keys: the command's test binds its slot by the string, so a renamed entry has
// to be renamed there too. The uncollected-rewards model is bound by its interface and the other
// model by its own class. The command is transient, so each request for it makes a new one.
const CompositionStep kSteps[] = {
    {"SeasonEndRewardsModel", [](Container& container) { container.Bind<SeasonEndRewardsModel>(); }},
    {"SeasonEndUncollectedRewardsModel",
     BindModel<ISeasonEndUncollectedRewardsModel, SeasonEndUncollectedRewardsModel>},
    {"OpenSeasonsFromNewSeasonCommand",
     [](Container& container) { container.Bind<OpenSeasonsFromNewSeasonCommand>().Transient(); }},
    {"SeasonTurnoverInstaller", Install<SeasonTurnoverInstaller>},
};

// These handlers are built through MakeHandler and have no entry among the steps above.
const popups::HandlerSlot kHandlers[] = {
    {"SeasonEndHandler", popups::MakeHandler<SeasonEndHandler>},
    {"SeasonNewHandler", popups::MakeHandler<SeasonNewHandler>},
    {"SeasonEndUncollectedRewardsReadyHandler", popups::MakeHandler<SeasonEndUncollectedRewardsReadyHandler>},
};

}  // namespace
}  // namespace qs::seasons
