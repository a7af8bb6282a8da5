/*
 * Joins a closable view without members of its own to a presenter that takes an action as its
 * payload and runs it just before the view closes.
 */
#pragma once

#include <utility>

#include "client/gui/views/base_presenter.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/views/payload.h"

namespace qs::zarnel {

// Explains spin-to-win.
class SpinToWinNextGenInfoView final : public views::BaseClosableView {};

// The payload is called when the popup closes.
class SpinToWinNextGenInfoPresenter final : public views::BaseClosablePresenter<SpinToWinNextGenInfoView>,
                                            public views::IPayloadReceiver<Action> {
 public:
  void SetPayload(Action onClose) override { _onClose = std::move(onClose); }
  void Initialize() override { View().CloseClicked += {this, &SpinToWinNextGenInfoPresenter::CloseView}; }

 private:
  void CloseView() override {
    // The action leaves the field before it runs, so the field is already empty if the action
    // calls back into this presenter.
    std::exchange(_onClose, nullptr)();
    BaseClosablePresenter::CloseView();
  }

  Action _onClose;
};

}  // namespace qs::zarnel
