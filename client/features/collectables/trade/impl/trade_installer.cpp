/*
 * Connects the three trade views with their presenters: the trade screen, the reveal of a pack and
 * the tutorial popup. The installer is handed to the client's composition through a constant.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/collectables/trade/ui/collectables_trade_presenter.h"
#include "client/features/collectables/trade/ui/collectables_trade_tutorial_popup_presenter.h"
#include "client/features/collectables/trade/ui/collectables_trading_pack_reveal_presenter.h"

namespace qs::collectables {
namespace {

class TradeInstaller final : public Installer {
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CollectablesTradeView, CollectablesTradePresenter>();
    binder.Bind<CollectablesTradingPackRevealView, CollectablesTradingPackRevealPresenter>();
    binder.Bind<CollectablesTradeTutorialPopupView, CollectablesTradeTutorialPopupPresenter>();
  }
};

// Nothing here refers to this constant. Its constructor does the work, during static
// initialisation.
const CompositionStep kTradeStep("CollectablesTradeInstaller", Install<TradeInstaller>);

}  // namespace
}  // namespace qs::collectables
