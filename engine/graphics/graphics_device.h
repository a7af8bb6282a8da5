#pragma once

#include <set>
#include <string>

#include "engine/graphics/texture.h"

namespace qs {

class Engine;

enum class GraphicsApi { None, OpenGlEs2, OpenGlEs3, OpenGl, Metal, Vulkan };

// The capabilities of the graphics device: Engine::Current().Get<GraphicsDevice>(). Plain data, which only tests fill
// in so far, to simulate a device.
struct GraphicsDevice {
  explicit GraphicsDevice(Engine&) {}

  GraphicsApi Api = GraphicsApi::None;
  int MemoryMegabytes = 0;
  int MaxTextureSize = Texture::kMaxSide;
  std::set<TextureFormat> CompressedFormats;

  std::string Name;
  std::string Vendor;
  std::string Version;
  int Id = 0;
  int VendorId = 0;
  int ShaderLevel = 0;
  int RenderTargetCount = 1;
  bool HasShadows = false;
  bool HasCubemapTargets = false;
  bool HasImageEffects = false;
  bool HasVolumeTextures = false;
  bool HasComputeShaders = false;
  bool HasInstancing = false;
  bool HasSparseTextures = false;
  std::string NpotSupport = "Full";  // for textures whose sides are not powers of two
};

}  // namespace qs
