/*
 * Connects the popup's view to its payload: the model configures the view and decides what OK
 * does. SetPayload has to come before Initialize, which reads the model.
 */
#pragma once

#include <utility>

#include "client/gui/popups/ui/generic_info_popup_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::popups {

class GenericInfoPopupPresenter final : public views::BaseClosablePresenter<GenericInfoPopupView>,
                                        public views::IPayloadReceiver<InfoPopupViewModel> {
 public:
  void SetPayload(InfoPopupViewModel model) override { _model = std::move(model); }

  void Initialize() override {
    View().OkClicked += {this, &GenericInfoPopupPresenter::AcceptOrClose};
    View().CloseClicked += {this, &GenericInfoPopupPresenter::CloseView};
    View().Configure(_model.Configuration);
  }

 private:
  void AcceptOrClose() {
    // The action replaces closing, so the popup stays open unless the action itself closes it.
    if (_model.AcceptAction) return _model.AcceptAction();
    CloseView();
  }

  InfoPopupViewModel _model;
};

}  // namespace qs::popups
