#include "client/gui/popups/handler_sets.h"

#include <utility>

#include "base/log/log.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/utils/scheduling/routine_runner.h"
#include "engine/engine.h"

namespace qs::popups {

void BaseHandlers::Start() {
  _poll = _routineRunner.StartRoutine(Poll());
  RegisterHandlers();
  _uiState.State().AddListenerAndCallIt({this, &BaseHandlers::OnStateChanged});
}

void BaseHandlers::Dispose() {
  const auto alive = Self(this);
  if (_poll) _routineRunner.StopRoutine(std::exchange(_poll, nullptr));
  _batch->Destroy();
}

void BaseHandlers::Register(const SlotTable<HandlerMaker>& order) {
  order.ForEachFilled([this](HandlerMaker make) { _batch->RegisterHandler(make(_container)); });
}

Routine BaseHandlers::Poll() {
  co_yield Wait::NextFrame();  // a popup can turn the display, which the new screen measures during its first frame
  while (true) {
    // The wait comes first: a batch that is enabled while it is still empty would never enable its handlers.
    co_yield Wait::EndOfFrame();
    if (_uiState.State().Value()->CanPopupsBeShown) RunHandlers();
  }
}

// An uncaught exception would end the polling, and this screen would never show another popup.
void BaseHandlers::RunHandlers() {
  try {
    _batch->EnableHandlers();
  } catch (...) {
    Engine::Current().Failed()(std::current_exception());
  }
}

void BaseHandlers::OnStateChanged(std::shared_ptr<const app::StateProperties> state) {
  if (!state->CanPopupsBeShown) _batch->DisableHandlers();
}

void LobbyHandlers::RegisterHandlers() {
  Log::Info(this, "Register lobby handlers");
  Register(HandlerSlot::LobbyOrder());
}

void GameHandlers::RegisterHandlers() {
  Log::Info(this, "Register game handlers");
  Register(HandlerSlot::GameOrder());
}

}  // namespace qs::popups
