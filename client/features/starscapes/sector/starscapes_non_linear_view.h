#pragma once

#include "client/core/app/ui_state_model.h"
#include "client/gui/views/legacy_presenters.h"

namespace qs::starscapes {

// The former screen of a constellation. It only tells that it is open.
class StarscapesNonLinearPresenter final : public views::BasePresenterWithCloseTrigger {
 public:
  void Initialize() override { _uiState->UpdateState(app::UIState::Constellation, true); }
  void Dispose() override { _uiState->UpdateState(app::UIState::Constellation, false); }

 private:
  views::Injected<app::IUIStateModel> _uiState;
};

class StarscapesNonLinearView final : public views::LegacyStateMachineView<StarscapesNonLinearPresenter> {};

}  // namespace qs::starscapes
