/*
 * Subscribes to the event that follows a camera's rendering and calls the slot engine's Render
 * from it. An exception from Render is wrapped and goes to the callback from Init, so it does not
 * reach the source of the event.
 */
#include "client/features/native_slots/bridge/ui/tolvar_native_renderer.h"

#include "client/features/native_slots/bridge/tolvar_exception.h"
#include "client/features/native_slots/bridge/tolvar_methods.h"
#include "engine/engine.h"
#include "engine/graphics/cameras.h"

namespace qs::native_slots {

void TolvarNativeRenderer::Init(std::shared_ptr<ITolvarMethods> methods, Callback<std::exception_ptr> failed) {
  _methods = std::move(methods);
  _failed = std::move(failed);
}

void TolvarNativeRenderer::OnCreated() {
  Engine::Current().Get<Cameras>().Rendered += {this, &TolvarNativeRenderer::OnRendered};
}

void TolvarNativeRenderer::OnRendered(Camera& camera) {
  // The event comes for other cameras too, and it can come before Init has supplied the methods.
  if (&camera != OwnCamera.Get() || !_methods) return;
  try {
    _methods->Render();
  } catch (...) {
    _failed(std::make_exception_ptr(TolvarRenderingException(std::current_exception())));
  }
}

}  // namespace qs::native_slots
