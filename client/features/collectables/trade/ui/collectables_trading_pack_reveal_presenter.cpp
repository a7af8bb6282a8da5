/*
 * Plays the opening of a traded pack and goes on to the card reveal when the clip's length has
 * passed. The presenter subscribes first and then starts the view, which raises TradingPackOpened
 * from a delayed call.
 */
#include "client/features/collectables/trade/ui/collectables_trading_pack_reveal_presenter.h"

#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {

void CollectablesTradingPackRevealView::SetupView(const BoxTier& pack) {
  PackViews->Create(pack, *PackContainer);
  OpeningAnimation->Play();
  _opening = DelayedCall(OpeningAnimation->Length(), {this, [this] { TradingPackOpened(); }});
}

void CollectablesTradingPackRevealView::Dispose() {
  // Otherwise the delayed call could still fire after the view has been disposed.
  _opening.Kill();
  RootView::Dispose();
}

void CollectablesTradingPackRevealPresenter::Initialize() {
  View().TradingPackOpened += {this, &CollectablesTradingPackRevealPresenter::OpenCardsReveal};
  View().SetupView(*_pack);
}

void CollectablesTradingPackRevealPresenter::OpenCardsReveal() {
  _viewManager.OpenView(views::ViewDefinitions::CollectablesCardsRevealView);
}

}  // namespace qs::collectables
