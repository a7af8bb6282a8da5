#include "client/features/store/payment_flow/impl/purchase_popups.h"

#include <utility>

#include "base/scope_guard.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"

namespace qs::store {

using views::ViewDefinitions;
using views::ViewLayerNames;

PurchasePopups::PurchasePopups() : _layer(Inject<views::IViewManager>().GetLayer(ViewLayerNames::Popups)) {
  _layer.ViewAdded += {this, &PurchasePopups::OnViewAdded};
  _layer.AllViewsRemoved += {this, &PurchasePopups::OnAllViewsRemoved};
}

void PurchasePopups::Reset() { _isOpening = _closesOnceOpen = _areReloadsBlocked = false; }

void PurchasePopups::Open() {
  Reset();
  _isOpening = true;
  _viewManager.OpenView(ViewDefinitions::PaymentProcessing);
}

// Closing a view that is still opening, or the one that it replaces, would leave the popup or lose the way back.
void PurchasePopups::Close() {
  if (_isOpening) {
    _closesOnceOpen = true;
  } else {
    _viewManager.CloseCurrentViewOnLayer(ViewLayerNames::Popups);
  }
}

Action PurchasePopups::CloseAction() { return CalledOrDropped({this, &PurchasePopups::Close}); }

void PurchasePopups::OnViewAdded(std::shared_ptr<views::ViewData> view) {
  // A view that the popup is about to replace can still finish its own opening.
  if (_layer.CurrentView()->IsClosing()) return;
  _isOpening = false;
  const bool mustClose = std::exchange(_closesOnceOpen, false);
  if (mustClose && view->Definition.get() == &*ViewDefinitions::PaymentProcessing) Close();
}

void PurchasePopups::OnAllViewsRemoved() {
  if (std::exchange(_areReloadsBlocked, false)) _catalogReloads.UnBlockCatalogReload();
}

Action CalledOrDropped(Action action) {
  return [guard = std::make_shared<ScopeGuard<Action>>(std::move(action))]() mutable { guard.reset(); };
}

}  // namespace qs::store
