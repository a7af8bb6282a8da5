/*
 * Runs the action from the payload when the reload popup's button is clicked, then closes the
 * popup. Initialize shows the stored configuration, so the payload has to arrive first.
 */
#pragma once

#include <tuple>
#include <utility>

#include "client/features/preloader/ui/generic_reload_popup_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::preloader {

class GenericReloadPopupPresenter final : public views::BasePresenter<GenericReloadPopupView>,
                                          public views::IPayloadReceiver<popups::ReloadPopupPayload> {
 public:
  void SetPayload(popups::ReloadPopupPayload payload) override {
    // The tuple is unpacked by position: the action first, then the configuration.
    std::tie(_action, _configuration) = std::move(payload);
  }

  void Initialize() override {
    View().ButtonClicked += {this, &GenericReloadPopupPresenter::OnButtonClicked};
    View().Configure(_configuration);
  }

 private:
  void OnButtonClicked() {
    // The action runs while the popup is still open; if it throws, CloseView is not reached.
    _action();
    CloseView();
  }

  Action _action;
  popups::GenericReloadPopupConfiguration _configuration;
};

}  // namespace qs::preloader
