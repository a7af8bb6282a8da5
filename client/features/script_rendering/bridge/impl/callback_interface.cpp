/*
 * Remembers the interface object that registered last and hands out shared ownership of it, or
 * null when its handle yields no object.
 */
#include "client/features/script_rendering/bridge/callback_interface.h"

#include "engine/scene/handle.h"

namespace qs::script_rendering {
namespace {

Handle<CallbackInterface> newestCallbackInterface;

}  // namespace

std::shared_ptr<CallbackInterface> CallbackInterface::Instance() {
  CallbackInterface* newest = newestCallbackInterface.Get();
  return newest ? Self(newest) : nullptr;
}

void CallbackInterface::Register() { newestCallbackInterface = this; }

}  // namespace qs::script_rendering
