#pragma once

#include <utility>

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/root_view.h"
#include "engine/ui/button.h"

namespace qs::notices {

// Tells the player that he will be asked for his consent. The words are its template's.
class GDPRNoticeView final : public views::RootView {
 public:
  Event<> ConfirmClicked;

  Ref<Button> Confirm{"_confirm"};

  void Initialize() override { Confirm->Clicked += {this, &GDPRNoticeView::OnConfirmClicked}; }
  void Dispose() override { Confirm->Clicked -= {this, &GDPRNoticeView::OnConfirmClicked}; }

 private:
  void OnConfirmClicked() { ConfirmClicked(); }
};

class GDPRNoticePresenter final : public views::BasePresenter<GDPRNoticeView>, public views::IPayloadReceiver<Action> {
 public:
  void SetPayload(Action confirmClickedAction) override { _confirmClickedAction = std::move(confirmClickedAction); }
  void Initialize() override { View().ConfirmClicked += {this, &GDPRNoticePresenter::OnConfirmClicked}; }

 private:
  // Once, also for a second tap while the popup leaves.
  void OnConfirmClicked() {
    CloseView();
    if (const Action action = std::exchange(_confirmClickedAction, nullptr)) action();
  }

  Action _confirmClickedAction;
};

}  // namespace qs::notices
