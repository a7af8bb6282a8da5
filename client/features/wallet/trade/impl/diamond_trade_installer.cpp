/*
 * Wires the diamond trade feature into the app: models, commands, popup presenters, a loading
 * step, a catch-up step and a lobby popup handler. The tables at the end name the entry points,
 * and each entry refers to something bound by the installer or built from it.
 */
#include "client/core/wiring/catch_up_step.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/wallet/trade/impl/diamond_currency_tutorial_popup_handler.h"
#include "client/features/wallet/trade/impl/diamond_trade_actions_service.h"
#include "client/features/wallet/trade/impl/diamond_trade_analytics_model.h"
#include "client/features/wallet/trade/impl/diamond_trade_model.h"
#include "client/features/wallet/trade/impl/diamonds_journeys_tutorial.h"
#include "client/features/wallet/trade/impl/trade_diamond_command.h"
#include "client/features/wallet/trade/impl/uncollected_orbs_diamond_trade_model.h"
#include "client/features/wallet/trade/ui/diamond_trade_confirmation_presenter.h"
#include "client/features/wallet/trade/ui/diamond_trade_tutorial_presenters.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::wallet {
namespace {

class DiamondTradeInstaller final : public Installer {
  void BindModels() override {
    // Bound as the concrete class because DiamondTradeModel injects it by that type, not through
    // an interface.
    GetContainer().Bind<DiamondTradeActionsService>();
    Model<IDiamondTradeModel, DiamondTradeModel>();
    Model<IUncollectedOrbsDiamondTradeModel, UncollectedOrbsDiamondTradeModel>();
    Model<IDiamondTradeAnalyticsModel, DiamondTradeAnalyticsModel>();
    // Takes the interfaces from the tutorial's own Interfaces list, so a change of that list
    // changes what is bound here.
    AllInterfaces<DiamondsJourneysTutorial>();
  }

  void BindCommands() override {
    // A command remembers its pending question, so it is bound as transient and not as a shared
    // model.
    Transient<ITradeDiamondCommand, TradeDiamondCommand>();
    Transient<ITradeDiamondBonusCommand, TradeDiamondBonusCommand>();
  }

  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<DiamondTradeConfirmationPopup, DiamondTradeConfirmationPresenter>();
    binder.Bind<DiamondTradeConfirmationBonusPopup, DiamondTradeConfirmationBonusPresenter>();
    binder.Bind<DiamondTradeTutorialIntroView, DiamondTradeTutorialIntroPresenter>();
    binder.Bind<DiamondTradeTutorialInfoView, DiamondTradeTutorialInfoPresenter>();
  }
};

// The test of the command binds this step by its name, so the string must stay the same in both
// places.
const CompositionStep kSteps[] = {{"DiamondTradeInstaller", Install<DiamondTradeInstaller>}};

const preloader::LoadingStep kLoadingSteps[] = {
    {"DiamondTradeModel", preloader::With<IDiamondTradeModel>(&IDiamondTradeModel::Startup)},
};

// Uses the same Startup as the loading step. Running it again is fine: a successful load replaces
// the whole list, a failed one leaves it alone.
const app::CatchUpStep kCatchUp{"/trade/actions", preloader::With<IDiamondTradeModel>(&IDiamondTradeModel::Startup)};

const popups::HandlerSlot kHandlers[] = {
    {"DiamondCurrencyTutorialPopupHandler", popups::MakeHandler<DiamondCurrencyTutorialPopupHandler>},
};

}  // namespace
}  // namespace qs::wallet
