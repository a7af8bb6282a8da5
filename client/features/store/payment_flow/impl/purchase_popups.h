#pragma once

#include <memory>

#include "base/callback.h"
#include "base/container.h"
#include "client/core/wiring/model.h"

namespace qs::app {
class ICatalogReloadManager;
}
namespace qs::views {
class IQuellstarViewManager;
class IViewLayer;
}  // namespace qs::views

namespace qs::store {

// Opens the popup that covers the screen during a purchase. That popup has no exit, and the catalogs are not reloaded
// until the last popup of the purchase closes, so this class also takes care of the unusual endings.
class PurchasePopups final : public Model {
 public:
  using Interfaces = TypeList<>;

  PurchasePopups();
  void Reset() override;

  void Open();
  // Until the popup has opened, the player can still tap what is below it.
  bool IsOpening() const { return _isOpening; }
  // Closes the popup without an exit; if it is still opening, as soon as it has opened. Leaves other popups open,
  // because a purchase can also end after a restart has removed its popup.
  void Close();
  // Calls Close when it is called, or when it is dropped.
  Action CloseAction();

  // The popups that follow a purchase unblock the reloads. If they disappear in another way, this class does it.
  void ExpectUnblocking() { _areReloadsBlocked = true; }

 private:
  void OnViewAdded();
  void OnAllViewsRemoved();

  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  app::ICatalogReloadManager& _catalogReloads = Inject<app::ICatalogReloadManager>();
  views::IViewLayer& _layer;
  bool _isOpening = false;
  bool _closesOnceOpen = false;
  bool _areReloadsBlocked = false;
};

// Calls the action when it is called itself, or when its last copy is dropped. An error popup drops its callback if the
// same error is already shown, but a popup without an exit must close in any case.
Action CalledOrDropped(Action action);

}  // namespace qs::store
