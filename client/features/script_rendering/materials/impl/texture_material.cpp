/*
 * Makes the textures and materials for one picture of a game, whether it comes from a scene file,
 * a native manifest, a font, a PNG file or an existing texture. Where there are encoded bytes, the
 * constructor decides on the format, uploads them and copies the fitting templates. The PNG and
 * existing-texture paths pass no bytes and set the materials themselves afterwards. Stencil
 * variants are made on demand, and Dispose releases what the object holds.
 */
#include "client/features/script_rendering/materials/texture_material.h"

#include <cstddef>

#include "base/format.h"
#include "client/features/script_rendering/files/universal_assets.h"
#include "client/features/script_rendering/materials/buffered_file_stream.h"
#include "client/features/script_rendering/materials/deserializer_attributes.h"
#include "client/features/script_rendering/materials/impl/crn_header.h"
#include "client/features/script_rendering/materials/impl/manifest_entry.h"
#include "client/features/script_rendering/materials/impl/quantized_png_loader.h"
#include "client/features/script_rendering/materials/impl/texture_formats.h"
#include "client/features/script_rendering/materials/template_texture_store.h"
#include "engine/graphics/material.h"

namespace qs::script_rendering {
namespace {

constexpr std::string_view kPaletteTexture = "_Palette";
constexpr std::string_view kPaletteBlend = "_BlendValue";
constexpr std::string_view kStencilReference = "_StencilRef";

std::shared_ptr<Texture> MakeTexture(std::uint32_t width, std::uint32_t height, TextureFormat format,
                                     std::vector<std::uint8_t> bytes) {
  auto texture = Make<Texture>(static_cast<int>(width), static_cast<int>(height), format);
  texture->Upload(std::move(bytes));
  // The pixels may be dropped only after the upload, which needs them.
  texture->DropPixels();
  return texture;
}

std::shared_ptr<Material> CopyWith(const Material& original, const std::shared_ptr<Texture>& mainTexture) {
  // The template is shared through the store, so the texture is set on a copy.
  auto copy = original.Copy();
  copy->Set(Material::kMainTexture, mainTexture);
  return copy;
}

// Scene files and native manifests name the values alike.
template <class ReadNumber, class ReadFlag>
TextureMaterial::Description ReadDescription(ReadNumber number, ReadFlag flag) {
  // The two readers hide where the values come from. CompressionFormat is left to the callers,
  // because a scene node may lack it while a manifest entry must have it.
  TextureMaterial::Description description;
  description.Width = number("Width");
  description.Height = number("Height");
  description.ScaledWidth = number("ScaledWidth");
  description.ScaledHeight = number("ScaledHeight");
  description.SourceWidth = number("SourceWidth");
  description.SourceHeight = number("SourceHeight");
  description.HasAlpha = flag("HasAlpha");
  description.Compressed = flag("Compression");
  description.Hash = number("Hash");
  description.IsSubRegion = flag("IsSubRegion");
  return description;
}

// The decoder expects 1 where the games' exporter leaves this marker.
void PatchCrunchHeader(std::vector<std::uint8_t>& bytes) {
  constexpr std::uint32_t kMarker = 0xDEADBEEF;
  CRNHeader header(bytes);
  // Bytes without a valid header stay as they are, so the constructor can call this for whatever
  // format it has.
  if (header.IsValid() && header.UserData0() == kMarker) header.SetUserData0(1);
}

}  // namespace

TextureMaterial::TextureMaterial(const Description& description, std::vector<std::uint8_t> bytes)
    : _description(description) {
  // A format that the platform does not accept is recorded as an error, but loading goes on. On
  // Android the code 0x8051 gives "Texture format invalid (PVRTC_RGB4)".
  if (!IsValidForPlatform(description.CompressionFormat)) {
    const TextureFormat format = GetTextureFormat(description.CompressionFormat, false);
    _loadingErrors.push_back(Format("Texture format invalid ({0})", NameOf(format)));
  }
  // CreateFromPng and the overload for an existing texture rely on this early return: they pass no
  // bytes and fill in the materials later.
  if (bytes.empty()) return;

  // Unlike the lookup for the error text, this one heeds the compression flag. For an unknown code
  // on Android, compressed data is taken as ETC1 and other data as RGBA32.
  const TextureFormat format = GetTextureFormat(description.CompressionFormat, description.Compressed);
  const std::uint32_t width = description.Width, height = description.Height;
  const bool hasAlpha = description.HasAlpha;
  const auto& templates = TemplateTextureStore::Get();
  // Must run before the bytes are moved into a texture.
  PatchCrunchHeader(bytes);

  // This format has no alpha channel, so a second picture with the opacity follows the first.
  const bool hasAlphaTexture = format == TextureFormat::Etc1 && hasAlpha;
  if (hasAlphaTexture) {
    // Two 4 by 4 pictures in ETC1 take 8 bytes each, so of 16 bytes the opacity is 8 to 16. Ending
    // at half * 2 leaves out the last byte of an odd size. This copy has to be made before the
    // bytes are moved away below.
    const auto half = static_cast<std::ptrdiff_t>(bytes.size() / 2);
    _decodedTextureAlpha = MakeTexture(width, height, format, {bytes.begin() + half, bytes.begin() + half * 2});
  }
  _decodedTextureColor = MakeTexture(width, height, format, std::move(bytes));

  // The templates for two textures are needed only if the opacity is a picture of its own.
  // Otherwise the alpha, if there is one, is in the colour texture.
  const auto& plain = hasAlphaTexture ? templates.AlphaDoubleTexture_NoStencil : templates.AlphaSingleTexture_NoStencil;
  const auto& stencil =
      hasAlphaTexture ? templates.AlphaDoubleTexture_WithStencil : templates.AlphaSingleTexture_WithStencil;
  _engineClippableTextureMaterial = CopyWith(*plain, _decodedTextureColor);
  _engineStencilableTextureMaterial = CopyWith(*stencil, _decodedTextureColor);
  for (const auto& each : {_engineClippableTextureMaterial, _engineStencilableTextureMaterial}) {
    each->IsInstanced = true;
    if (hasAlphaTexture) each->Set(Material::kAlphaTexture, _decodedTextureAlpha);
  }
  // With alpha, both members point to the same material, so a value set on one shows in the other.
  // Without alpha, the plain material is a separate copy of the opaque template.
  _engineTextureMaterial =
      hasAlpha ? _engineClippableTextureMaterial : CopyWith(*templates.Opaque_NoStencil, _decodedTextureColor);
}

TextureMaterial::~TextureMaterial() = default;

std::shared_ptr<TextureMaterial> TextureMaterial::Create(const DeserializerAttributePack& node) {
  Description description = ReadDescription([&](const char* name) { return node.Uint32(name); },
                                            [&](const char* name) { return node.Bool(name); });
  // The attribute is optional in scene files; without it the description keeps its default.
  if (const auto* format = node.GetAttribute("CompressionFormat")) description.CompressionFormat = format->AsUint32();
  auto bytes = node.ReadFile();
  // A node without file data gives null, so callers must check the result.
  return bytes.empty() ? nullptr : Make<TextureMaterial>(description, std::move(bytes));
}

std::shared_ptr<TextureMaterial> TextureMaterial::Create(BufferedFileStream& stream, const Json& manifestEntry) {
  Description description = ReadDescription([&](const char* name) { return RequireUint(manifestEntry, name); },
                                            [&](const char* name) { return RequireBool(manifestEntry, name); });
  description.CompressionFormat = RequireUint(manifestEntry, "CompressionFormat");
  // Unlike the overload for nodes, this returns an object even if the data is empty; it then has
  // no textures or materials.
  return Make<TextureMaterial>(description, ReadData(manifestEntry, stream));
}

std::shared_ptr<TextureMaterial> TextureMaterial::Create(const TextureAsset& fontTexture) {
  const std::uint32_t width = fontTexture.Width, height = fontTexture.Height;
  // The stored, scaled and source sizes are all the same for a font.
  Description description{width, height, width, height, width, height};
  description.Hash = fontTexture.Hash;
  description.HasAlpha = true;
  BufferedFileStream file(fontTexture.LocalPath());
  constexpr std::int64_t kBytesPerPixel = 4;
  // Each side alone must fit, so that the product cannot overflow.
  if (width > Texture::kMaxSide || height > Texture::kMaxSide) throw FormatException("The font texture is too large.");
  // width * height is multiplied in 32 bits before kBytesPerPixel widens it, so 65536 by 65536
  // would come out as 0. The pixels are raw, four bytes each, and start at FileOffset within the
  // file.
  return Make<TextureMaterial>(description, file.ReadBytes(width * height * kBytesPerPixel, fontTexture.FileOffset));
}

std::shared_ptr<TextureMaterial> TextureMaterial::CreateFromPng(const TextureAsset& asset) {
  auto image = QuantizedPNGLoader::LoadFromPath(asset.LocalPath());
  // The file is no PNG, which the loader has already logged. A damaged file throws instead.
  if (!image) return nullptr;
  const std::uint32_t width = asset.Width, height = asset.Height;
  // The description takes its size from the asset, while the textures below take theirs from the
  // image itself.
  auto made =
      Make<TextureMaterial>(Description{width, height, width, height, width, height}, std::vector<std::uint8_t>());
  made->_description.Hash = asset.Hash;
  made->_description.HasAlpha = true;
  made->_description.IsSubRegion = true;

  // Alpha8 has one byte per pixel, which here carries the palette index and not an opacity.
  made->_pngPixels = MakeTexture(image->Width, image->Height, TextureFormat::Alpha8, std::move(image->Pixels));
  made->_pngPixels->Name = Format("PngPixels:{0}", asset.Hash);
  // One row of 256 pixels with four bytes each, which is exactly the 1024 bytes of the palette.
  made->_pngPalette = MakeTexture(256, 1, TextureFormat::Rgba32, {image->Palette.begin(), image->Palette.end()});
  made->_pngPalette->Name = Format("PngPalette:{0}", asset.Hash);
  // Filtering must not blend neighbours: a mix of the indices 10 and 20 would be 15, a colour that
  // has nothing to do with either.
  for (const auto& each : {made->_pngPixels, made->_pngPalette}) each->Filter = TextureFilter::Point;

  const Material& original = *TemplateTextureStore::Get().QuantizedPngMaterial;
  // The two materials are separate copies, so the blend value that SetPngBlend sets on the
  // clippable one does not reach the other. No stencil material is made, hence
  // GetMaterialWithStencilRef returns null for PNG files.
  for (auto* each : {&made->_engineTextureMaterial, &made->_engineClippableTextureMaterial}) {
    *each = CopyWith(original, made->_pngPixels);
    (*each)->Set(kPaletteTexture, made->_pngPalette);
  }
  return made;
}

std::shared_ptr<TextureMaterial> TextureMaterial::Create(const std::shared_ptr<Texture>& texture, std::uint32_t hash,
                                                         const Material& templateMaterial) {
  const auto width = static_cast<std::uint32_t>(texture->Width()),
             height = static_cast<std::uint32_t>(texture->Height());
  Description description{width, height, width, height, width, height};
  description.Hash = hash;
  description.IsSubRegion = true;
  auto made = Make<TextureMaterial>(description, std::vector<std::uint8_t>());
  // The texture is held by the material but not by a texture member, so Dispose detaches it
  // without destroying it. Its owner remains responsible for it.
  made->_engineTextureMaterial = CopyWith(templateMaterial, texture);
  made->_engineClippableTextureMaterial = made->_engineTextureMaterial;
  return made;
}

std::shared_ptr<Material> TextureMaterial::GetMaterialWithStencilRef(int stencilRef) {
  // Tested before the map is touched, so that no empty entry is added.
  if (!_engineStencilableTextureMaterial) return nullptr;
  // One copy is kept per reference value, because the value is a property of the material.
  // Requests for 1, 2 and 1 make two materials, and the third gets the first one again.
  auto& material = _stencilMaterials[stencilRef];
  if (!material) {
    material = _engineStencilableTextureMaterial->Copy();
    material->Set(kStencilReference, stencilRef);
  }
  return material;
}

void TextureMaterial::SetPngBlend(float value) {
  // The pixels are set only by CreateFromPng, which also sets the clippable material. For other
  // textures, and after Dispose, the call does nothing.
  if (_pngPixels) _engineClippableTextureMaterial->Set(kPaletteBlend, value);
}

void TextureMaterial::Dispose() {
  // These textures were made by this object, so they are destroyed and not just let go. Resetting
  // the pointers makes a second Dispose pass over them.
  for (auto* each : {&_decodedTextureAlpha, &_decodedTextureColor, &_pngPixels, &_pngPalette}) {
    if (*each) (*each)->Destroy();
    each->reset();
  }
  const auto release = [](std::shared_ptr<Material>& material) {
    // Others may still hold the material, so it is parted from its texture before the pointer is
    // dropped. If two members share a material, the texture is simply cleared twice.
    if (material) material->Set(Material::kMainTexture, std::shared_ptr<Texture>());
    material.reset();
  };
  release(_engineTextureMaterial);
  release(_engineClippableTextureMaterial);
  release(_engineStencilableTextureMaterial);
  for (auto& [stencilRef, material] : _stencilMaterials) release(material);
  _stencilMaterials.clear();
}

}  // namespace qs::script_rendering
