/*
 * Holds a single UI state for other code to read back, with None when nothing is stored. A new
 * state replaces the former one, and Reset forgets it.
 */
#pragma once

#include "client/core/app/ui_state.h"
#include "client/core/wiring/model.h"
#include "client/features/starscapes/starscapes_previous_location_model.h"

namespace qs::starscapes {

class StarscapesPreviousLocationModel final : public Model, public IStarscapesPreviousLocationModel {
 public:
  void Reset() override { ClearPreviousUIState(); }

  app::UIState PreviousUIState() const override { return _previous; }
  void SetPreviousUIState(app::UIState state) override { _previous = state; }
  void ClearPreviousUIState() override { _previous = app::UIState::None; }

 private:
  app::UIState _previous = app::UIState::None;
};

}  // namespace qs::starscapes
