/*
 * Forwards calls, touches and the event callback to the connection that the constructor sets up.
 * The handle is checked before each later use, because "destroyGame" removes the layer; after
 * that, calls return an empty text, and touches and new callbacks are dropped.
 */
#include "client/features/script_slots/bridge/impl/pellacor_platform.h"

#include <utility>

#include "client/features/script_rendering/bridge/pellacor_connection.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"

namespace qs::script_slots {

using script_rendering::MaterialsFactory;
using script_rendering::TessalineNativeFactory;

// Setup returns a reference, so the handle needs no check in the body.
PellacorPlatform::PellacorPlatform()
    : _connection(&TessalineNativeFactory::Setup(MaterialsFactory::Platform::Android, false)) {
  _connection->SetExternalTouchEvents(true);  // otherwise it reads the screen's touches itself, also those on popups
}

std::string PellacorPlatform::HandleCall(const std::string& name, const std::string& parameters) {
  return _connection ? _connection->MessageFromLobby(name, parameters) : std::string();
}

void PellacorPlatform::SetEventCallback(EventCallback callback) {
  if (_connection) _connection->SetCallbackHandler(std::move(callback));
}

void PellacorPlatform::SendTouchEvent(float x, float y, TouchPhase phase) {
  if (_connection) _connection->ExternalHandleTouches(x, y, phase);
}

}  // namespace qs::script_slots
