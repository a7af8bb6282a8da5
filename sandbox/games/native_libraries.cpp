/*
 * Registers the loader for native libraries and the rendering service, then gives the video
 * decoder a function that writes its pixels into engine textures.
 */
#include "sandbox/games/native_libraries.h"

#include <cstdint>
#include <filesystem>

#include "engine/graphics/texture.h"
#include "engine/native/native_library.h"
#include "engine/native/render_thread.h"

namespace qs::sandbox {
namespace {

using Upload = void (*)(void* texture, const std::uint8_t* pixels, std::int32_t size);

// The video decoder names a texture by its native handle.
void FillTexture(void* handle, const std::uint8_t* pixels, std::int32_t size) {
  auto& texture = *static_cast<Texture*>(handle);
  // Upload replaces the whole texture, so pixels of another size, such as those for a texture
  // since resized, are dropped.
  const bool isWhole = Texture::ByteCount(texture.Width(), texture.Height(), texture.Format()) == std::size_t(size);
  if (isWhole && !texture.IsDestroyed()) texture.Upload({pixels, pixels + size});
}

}  // namespace

void UseNativeLibraries() {
  const auto program = std::filesystem::read_symlink("/proc/self/exe");
  Platform::Use<INativeLibraries>(std::make_shared<NativeLibraries>(program.parent_path()));
  Platform::Use<IRenderThread>(std::make_shared<MainThreadRendering>());
  // This already calls into a library, so the loader must be registered before it.
  NativeFunction<void(Upload)>("VideoDecoder", "sandboxSetTextureUpload")(&FillTexture);
}

}  // namespace qs::sandbox
