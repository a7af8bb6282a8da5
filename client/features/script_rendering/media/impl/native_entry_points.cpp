/*
 * Gives callers one shared set of native functions, made on the first call to Get.
 */
#include "client/features/script_rendering/media/native_entry_points.h"

namespace qs::script_rendering {

NativeEntryPoints& NativeEntryPoints::Get() {
  static NativeEntryPoints functions;
  return functions;
}

}  // namespace qs::script_rendering
