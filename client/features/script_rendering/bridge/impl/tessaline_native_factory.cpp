#include "client/features/script_rendering/bridge/tessaline_native_factory.h"

namespace qs::script_rendering {

TessalineNativeFactory::LayerSettings& TessalineNativeFactory::Settings() {
  static LayerSettings settings;
  return settings;
}

}  // namespace qs::script_rendering
