/*
 * Creates a view by copying a template object and returning the TolvarView of the copy.
 */
#include "client/features/native_slots/bridge/ui/tolvar_view_factory.h"

#include "client/features/native_slots/bridge/ui/tolvar_input_handler.h"
#include "client/features/native_slots/bridge/ui/tolvar_native_renderer.h"
#include "engine/assets/assets.h"
#include "engine/assets/grown.h"

namespace qs::native_slots {

TolvarView& TolvarViewFactory::Create() {
  const auto original = Assets::Current().BuiltIn().Load<GameObject>("TolvarNativeView");
  // If the built-in assets have no such object, a template grown from the TolvarView type is
  // copied instead.
  return *Instantiate(original ? *original : *GrowTemplate<TolvarView>(), nullptr).Get<TolvarView>();
}

}  // namespace qs::native_slots
