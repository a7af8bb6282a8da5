#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/graphics/texture.h"

namespace qs {
class Json;
class Material;
}  // namespace qs

namespace qs::script_rendering {

class BufferedFileStream;
class DeserializerAttributePack;
struct TextureAsset;

// A texture of a script game, with the engine materials that draw it.
class TextureMaterial final : public Object {
 public:
  struct Description {
    std::uint32_t Width = 0;  // of the stored texture
    std::uint32_t Height = 0;
    std::uint32_t ScaledWidth = 0;
    std::uint32_t ScaledHeight = 0;
    std::uint32_t SourceWidth = 0;
    std::uint32_t SourceHeight = 0;
    bool Compressed = false;
    std::uint32_t CompressionFormat = 0;  // an OpenGL code; 0 if there is none
    std::uint32_t Hash = 0;
    bool HasAlpha = false;
    bool IsSubRegion = false;
  };

  // Without bytes there is nothing to draw, and IsReady stays false.
  TextureMaterial(const Description& description, std::vector<std::uint8_t> bytes);
  ~TextureMaterial() override;

  // From a node of a scene file, an entry of a native manifest, and a file of the universal packaging. These throw if
  // the data is damaged. The first returns null if the node has no data, and the last if the file is no PNG file.
  static std::shared_ptr<TextureMaterial> Create(const DeserializerAttributePack& node);
  static std::shared_ptr<TextureMaterial> Create(BufferedFileStream& stream, const Json& manifestEntry);
  static std::shared_ptr<TextureMaterial> Create(const TextureAsset& fontTexture);
  static std::shared_ptr<TextureMaterial> CreateFromPng(const TextureAsset& asset);
  // A texture made at run time. It stays the caller's.
  static std::shared_ptr<TextureMaterial> Create(const std::shared_ptr<Texture>& texture, std::uint32_t hash,
                                                 const Material& templateMaterial);

  const Description& GetDescription() const { return _description; }
  std::uint32_t Hash() const { return _description.Hash; }
  bool IsReady() const { return _engineTextureMaterial != nullptr; }
  const std::vector<std::string>& LoadingErrors() const { return _loadingErrors; }
  bool HasErrors() const { return !_loadingErrors.empty(); }

  const std::shared_ptr<Material>& EngineTextureMaterial() const { return _engineTextureMaterial; }
  // For masks that are rectangles, and for transparency. May be the same as the first.
  const std::shared_ptr<Material>& EngineClippableTextureMaterial() const { return _engineClippableTextureMaterial; }
  // For stencil masks. Null if the texture cannot be drawn with one.
  std::shared_ptr<Material> GetMaterialWithStencilRef(int stencilRef);

  // How far a palette texture is blended.
  void SetPngBlend(float value);

  bool XFlipped = false;
  bool YFlipped = false;
  bool OverrideUVs = false;  // the sprite shows the whole texture

  // Frees the textures and materials, even if they are still referenced.
  void Dispose();

 private:
  Description _description;
  std::vector<std::string> _loadingErrors;
  std::shared_ptr<Texture> _decodedTextureColor;
  std::shared_ptr<Texture> _decodedTextureAlpha;
  std::shared_ptr<Texture> _pngPixels;
  std::shared_ptr<Texture> _pngPalette;
  std::shared_ptr<Material> _engineTextureMaterial;
  std::shared_ptr<Material> _engineClippableTextureMaterial;
  std::shared_ptr<Material> _engineStencilableTextureMaterial;
  std::map<int, std::shared_ptr<Material>> _stencilMaterials;
};

}  // namespace qs::script_rendering
