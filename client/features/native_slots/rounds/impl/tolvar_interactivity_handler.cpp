/*
 * Merges two conditions into the engine's single enabled flag: the client's permission and the
 * wait for a settled bet. A change of either one sends the combined result again.
 */
#include "client/features/native_slots/rounds/impl/tolvar_interactivity_handler.h"

#include <utility>

#include "client/features/native_slots/bridge/tolvar_methods.h"
#include "client/features/native_slots/rounds/impl/tolvar_spin_server_handler.h"

namespace qs::native_slots {

TolvarInteractivityHandler::TolvarInteractivityHandler(std::shared_ptr<TolvarSpinServerHandler> spinServerHandler,
                                                       std::shared_ptr<ITolvarMethods> methods)
    : _spinServerHandler(std::move(spinServerHandler)), _methods(std::move(methods)) {
  _spinServerHandler->IsWaitingForSettleBetAfterRoundPresented.Bind(
      Action(this, &TolvarInteractivityHandler::SendEnabled));
}

void TolvarInteractivityHandler::SetInteractable(bool isInteractable) {
  _isInteractable = isInteractable;
  SendEnabled();
}

void TolvarInteractivityHandler::SendEnabled() {
  // With permission given and a settle still awaited, true && !true sends false. If the client
  // withdraws permission during the wait, the end of the wait sends false again.
  _methods->SetEnabled(_isInteractable && !_spinServerHandler->IsWaitingForSettleBetAfterRoundPresented.Value());
}

}  // namespace qs::native_slots
