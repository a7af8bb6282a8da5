#pragma once

#include "base/callback.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::charms {

// For a popup whose payload is an action, or that is opened without one. The action runs each time that the player
// asks to close the popup, with the back key or with a button that calls OnBackButtonPressed.
template <class TView>
class ActionInvokerClosablePresenter : public views::BaseClosablePresenter<TView>,
                                       public views::IPayloadReceiver<Action> {
 public:
  void SetPayload(Action onClose) override { _onClose = std::move(onClose); }

 protected:
  void OnBackButtonPressed() override {
    views::BaseClosablePresenter<TView>::OnBackButtonPressed();
    _onClose();
  }

 private:
  Action _onClose;
};

}  // namespace qs::charms
