#include "client/gui/views/loading_popup.h"

#include "client/gui/views/managed_view.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_manager.h"

namespace qs::views {

void LoadingPopup::Open() {
  _isOpen = _closesOnceOpen = false;
  // Holds this object, because the popup may open after the command that asked for it has ended.
  _viewManager.OpenView(_view, {.OnViewShown = [self = Self(this)] {
                          self->_isOpen = true;
                          if (self->_closesOnceOpen) self->Close();
                        }});
}

void LoadingPopup::Close() {
  _closesOnceOpen = !_isOpen;
  IManagedView* popup = _isOpen ? _layers.GetView(*_view) : nullptr;
  if (popup && !popup->IsClosing()) _viewManager.CloseView(*popup);
}

}  // namespace qs::views
