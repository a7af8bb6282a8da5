/*
 * Maps OpenGL texture codes to engine formats and tells which formats the simulated platform
 * accepts. One table holds the codes, names and platforms, and the functions search it. A code
 * that is not in the table leads to a fallback that depends on the platform and on whether the
 * data is compressed.
 */
#include "client/features/script_rendering/materials/impl/texture_formats.h"

#include <algorithm>

#include "client/features/script_rendering/materials/materials_factory.h"

namespace qs::script_rendering {
namespace {

using Platform = MaterialsFactory::Platform;

struct FormatRow {
  TextureFormat Format;
  const char* Name;
  // A format may have up to two codes. Unused places stay 0, so 0 can never serve as a real code.
  std::uint32_t Codes[2] = {};
  bool IsForAndroid = false;
  bool IsForIPhone = false;
};

constexpr FormatRow kFormats[] = {
    {TextureFormat::Rgba32, "RGBA32", {}, true, true},
    {TextureFormat::PvrtcRgb4, "PVRTC_RGB4", {0x8051, 0x8C00}, false, true},
    {TextureFormat::PvrtcRgba4, "PVRTC_RGBA4", {0x8058, 0x8C02}, false, true},
    {TextureFormat::Etc1, "ETC_RGB4", {0x8D64}, true, false},
    {TextureFormat::Etc2Rgb, "ETC2_RGB", {0x9274}, false, false},
    {TextureFormat::Etc2Rgba, "ETC2_RGBA8", {0x9278}, true, false},
    {TextureFormat::Etc1Crunched, "ETC_RGB4Crunched", {0x927A}, true, true},
    {TextureFormat::Etc2RgbaCrunched, "ETC2_RGBA8Crunched", {0x927B}, true, true},
    {TextureFormat::Astc4x4, "ASTC_4x4", {0x93B0}, true, true},
    {TextureFormat::Astc5x5, "ASTC_5x5", {0x93B2}, true, true},
    {TextureFormat::Astc6x6, "ASTC_6x6", {0x93B4}, true, true},
    {TextureFormat::Astc8x8, "ASTC_8x8", {0x93B7}, true, true},
    {TextureFormat::Astc10x10, "ASTC_10x10", {0x93BB}, true, true},
    {TextureFormat::Astc12x12, "ASTC_12x12", {0x93BD}, true, true},
};

// The result of the search is used unchecked, so the format must have a row. The formats that
// GetTextureFormat returns all have one.
const FormatRow& RowOf(TextureFormat format) { return *std::ranges::find(kFormats, format, &FormatRow::Format); }

}  // namespace

TextureFormat GetTextureFormat(std::uint32_t code, bool isCompressed) {
  const auto found = std::ranges::find_if(kFormats, [&](const FormatRow& row) {
    // Without the test for 0, a missing code would match the unused places of the first row and
    // give RGBA32 even for compressed data.
    return code != 0 && std::ranges::find(row.Codes, code) != std::end(row.Codes);
  });
  return found == std::end(kFormats) ? TextureFormatFallback(isCompressed) : found->Format;
}

TextureFormat TextureFormatFallback(bool isCompressed) {
  if (!isCompressed) return TextureFormat::Rgba32;
  switch (MaterialsFactory::SimulatedPlatform) {
    case Platform::Android:
      return TextureFormat::Etc1;
    case Platform::IPhone:
      return TextureFormat::PvrtcRgba4;
    default:
      return TextureFormat::Rgba32;
  }
}

bool IsValidForPlatform(std::uint32_t code) {
  // An unknown code counts as RGBA32 here and is thus accepted everywhere. The code 0x8051 finds
  // PVRTC_RGB4, which passes on the iPhone but not on Android.
  const FormatRow& row = RowOf(GetTextureFormat(code, false));
  switch (MaterialsFactory::SimulatedPlatform) {
    case Platform::Android:
      return row.IsForAndroid;
    case Platform::IPhone:
      return row.IsForIPhone;
    default:
      return true;
  }
}

std::string NameOf(TextureFormat format) { return RowOf(format).Name; }

}  // namespace qs::script_rendering
