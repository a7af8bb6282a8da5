#include "client/features/store/payment_flow/impl/purchase_popups.h"

#include <utility>

#include "base/scope_guard.h"
#include "client/core/app/catalog_reload_manager.h"
#include "client/gui/views/managed_view.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"

namespace qs::store {

using views::ViewDefinitions;
using views::ViewLayerNames;

namespace {

bool IsWithoutExit(const views::IManagedView& view) {
  const auto is = [&](const views::CataloguedView& each) { return view.ViewDef()->ViewId == each->ViewId; };
  return is(ViewDefinitions::PaymentProcessing) || is(ViewDefinitions::PaymentResumptionProcessing);
}

}  // namespace

PurchasePopups::PurchasePopups() : _layer(Inject<views::IViewManager>().GetLayer(ViewLayerNames::Popups)) {
  _layer.ViewAdded += {this, [this](const auto&) { OnViewAdded(); }};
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
    return;
  }
  views::IManagedView* popup = _layer.CurrentView();
  if (popup && !popup->IsClosing() && IsWithoutExit(*popup)) _viewManager.CloseView(*popup);
}

Action PurchasePopups::CloseAction() { return CalledOrDropped({this, &PurchasePopups::Close}); }

void PurchasePopups::OnViewAdded() {
  // A view that the popup is about to replace can still finish its own opening.
  if (_layer.CurrentView()->IsClosing()) return;
  _isOpening = false;
  if (std::exchange(_closesOnceOpen, false)) Close();
}

void PurchasePopups::OnAllViewsRemoved() {
  if (std::exchange(_areReloadsBlocked, false)) _catalogReloads.UnBlockCatalogReload();
}

Action CalledOrDropped(Action action) {
  return [guard = std::make_shared<ScopeGuard<Action>>(std::move(action))]() mutable { guard.reset(); };
}

}  // namespace qs::store
