#pragma once

#include <utility>

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/root_view.h"
#include "engine/ui/button.h"

namespace qs::notices {

// Tells the player that a request for consent follows. The text comes from the template.
class GDPRNoticeView final : public views::RootView {
 public:
  Event<> ConfirmClicked;

  Ref<Button> Confirm{"_confirm"};

  void Initialize() override { Confirm->Clicked += {this, &GDPRNoticeView::OnConfirmClicked}; }

 private:
  void OnConfirmClicked() { ConfirmClicked(); }
};

class GDPRNoticePresenter final : public views::BasePresenter<GDPRNoticeView>, public views::IPayloadReceiver<Action> {
 public:
  void SetPayload(Action confirmClickedAction) override { _confirmClickedAction = std::move(confirmClickedAction); }
  void Initialize() override { View().ConfirmClicked += {this, &GDPRNoticePresenter::OnConfirmClicked}; }

 private:
  // Runs the action only once, even on a second tap while the popup is closing.
  void OnConfirmClicked() {
    CloseView();
    if (const Action action = std::exchange(_confirmClickedAction, nullptr)) action();
  }

  Action _confirmClickedAction;
};

}  // namespace qs::notices
