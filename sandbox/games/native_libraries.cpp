#include "sandbox/games/native_libraries.h"

#include <filesystem>

#include "engine/native/native_library.h"
#include "engine/native/render_thread.h"

namespace qs::sandbox {

void UseNativeLibraries() {
  const auto program = std::filesystem::read_symlink("/proc/self/exe");
  Platform::Use<INativeLibraries>(std::make_shared<NativeLibraries>(program.parent_path()));
  Platform::Use<IRenderThread>(std::make_shared<MainThreadRendering>());
}

}  // namespace qs::sandbox
