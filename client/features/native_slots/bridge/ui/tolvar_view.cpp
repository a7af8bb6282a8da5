/*
 * Hands the engine's methods to the renderer and the input handler of a view, then activates the
 * view's object.
 */
#include "client/features/native_slots/bridge/tolvar_view.h"

#include "client/features/native_slots/bridge/ui/tolvar_input_handler.h"
#include "client/features/native_slots/bridge/ui/tolvar_native_renderer.h"

template class qs::KnownComponent<qs::native_slots::TolvarView>;

namespace qs::native_slots {

void TolvarView::Init(std::shared_ptr<ITolvarMethods> methods, Callback<std::exception_ptr> failed) {
  Renderer->Init(methods, std::move(failed));
  InputHandler->Init(std::move(methods));
  // Comes last, so that both parts have their methods before this call activates them.
  Owner().SetActive(true);
}

}  // namespace qs::native_slots
