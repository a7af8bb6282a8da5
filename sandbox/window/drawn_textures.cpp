/*
 * Keeps an SDL texture for each combination of engine textures and builds it again when one of
 * them has a new version. Find converts the pixels to rows of Color32, applies palette, video
 * colours and opacity in that order, and uploads the result. Target instead creates a texture that
 * can be drawn into. Both share the map _drawn, whose keys are plain addresses, so each entry also
 * holds a weak reference that tells whether its main texture is still the same one.
 */
#include "sandbox/window/drawn_textures.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <optional>
#include <vector>

#include "engine/math.h"

namespace qs::sandbox {
namespace {

std::optional<Color32> ReadPixel(const std::uint8_t* at, TextureFormat format) {
  switch (format) {
    case TextureFormat::Rgba32:
      return Color32(at[0], at[1], at[2], at[3]);
    case TextureFormat::Rgb24:
      return Color32(at[0], at[1], at[2]);
    case TextureFormat::Argb32:
      return Color32(at[1], at[2], at[3], at[0]);
    case TextureFormat::Alpha8:
      // The number goes into the opacity, where TakeColors and ReadValues look for it.
      return Color32(255, 255, 255, at[0]);
    case TextureFormat::R8:
      return Color32(at[0], 0, 0);
    default:
      return std::nullopt;
  }
}

// Returns the rows from the top down, as the renderer expects.
std::vector<Color32> ReadPixels(const Texture& texture) {
  const std::size_t width = texture.Width(), height = texture.Height();
  const std::size_t size = Texture::ByteCount(1, 1, texture.Format());
  const auto& pixels = texture.DrawnPixels();
  // An empty result means failure to the callers. The size is checked first, because ReadPixel
  // already reads the bytes of the first pixel.
  if (pixels.size() < width * height * size || !ReadPixel(pixels.data(), texture.Format())) return {};
  std::vector<Color32> rows;
  if (texture.Format() == TextureFormat::Rgba32) {  // by far the most frequent one
    rows.resize(width * height);
    for (std::size_t y = 0; y < height; ++y) {
      // Copies whole rows, which relies on Color32 having the byte layout of Rgba32. With four
      // rows, row 0 lands in row 3.
      std::memcpy(&rows[(height - 1 - y) * width], &pixels[y * width * size], width * size);
    }
    return rows;
  }
  rows.reserve(width * height);
  for (std::size_t y = height; y-- > 0;) {
    for (std::size_t x = 0; x < width; ++x) {
      rows.push_back(*ReadPixel(&pixels[(y * width + x) * size], texture.Format()));
    }
  }
  return rows;
}

// Reads a texture with one value for each pixel of a picture. The texture may be smaller than the picture.
std::vector<std::uint8_t> ReadValues(const Texture& texture, const Texture& picture) {
  const auto pixels = ReadPixels(texture);
  if (pixels.empty()) return {};
  const auto value = texture.Format() == TextureFormat::Alpha8 ? &Color32::A : &Color32::R;
  const std::size_t width = picture.Width(), height = picture.Height();
  std::vector<std::uint8_t> values(width * height);
  for (std::size_t i = 0; i < values.size(); ++i) {
    // Multiplies before dividing, to keep the fraction: for a picture 8 wide and a texture 4 wide,
    // column 5 reads 5 * 4 / 8 = 2.
    const std::size_t x = i % width * texture.Width() / width, y = i / width * texture.Height() / height;
    values[i] = pixels[y * texture.Width() + x].*value;
  }
  return values;
}

void TakeOpacity(std::vector<Color32>& pixels, const Texture& texture, const Texture& alpha) {
  const auto opacity = ReadValues(alpha, texture);
  // If the alpha texture can't be read, the loop does not run and the pixels keep their opacity.
  for (std::size_t i = 0; i < opacity.size(); ++i) pixels[i].A = opacity[i];
}

void TakeVideoColors(std::vector<Color32>& pixels, const Texture& luminance, const Texture& cb, const Texture& cr) {
  const auto ys = ReadValues(luminance, luminance), blues = ReadValues(cb, luminance), reds = ReadValues(cr, luminance);
  if (blues.empty() || reds.empty()) return;
  const auto toByte = [](float value) {
    return static_cast<std::uint8_t>(std::lrint(std::clamp(value, 0.0f, 255.0f)));
  };
  for (std::size_t i = 0; i < pixels.size(); ++i) {
    // A stored 128 means no colour. With y = 200, blue = 0 and red = 100, the red channel would be
    // 340.2 and is cut to 255, while green becomes 129 and blue stays 200.
    const float y = ys[i], blue = blues[i] - 128.0f, red = reds[i] - 128.0f;
    pixels[i] = {toByte(y + 1.402f * red), toByte(y - 0.344f * blue - 0.714f * red), toByte(y + 1.772f * blue)};
  }
}

// The numbers are read as opacities.
void TakeColors(std::vector<Color32>& pixels, const Texture& palette) {
  const auto colors = ReadPixels(palette);
  // A number beyond the end of the palette gives a default Color32.
  for (Color32& each : pixels) each = each.A < colors.size() ? colors[each.A] : Color32();
}

}  // namespace

SDL_Texture* DrawnTextures::Find(const Sources& sources) {
  const auto& [texture, alpha, palette, cb, cr] = sources;
  const std::array all{texture.get(), alpha.get(), palette.get(), cb.get(), cr.get()};
  Drawn& drawn = _drawn[{all[0], all[1], all[2], all[3], all[4]}];
  std::array<int, kMaxSources> versions{};
  std::ranges::transform(all, versions.begin(), [](const Texture* each) { return each ? each->Version() : 0; });
  // A new texture can reuse the address of a destroyed one, and the weak reference reveals that. A
  // failed attempt is remembered as well: null is returned until a version changes.
  if (drawn.Source.lock() == texture && drawn.Versions == versions) return drawn.Uploaded.get();

  drawn = {texture, versions, nullptr};
  auto pixels = ReadPixels(*texture);
  if (pixels.empty()) return nullptr;
  if (palette) TakeColors(pixels, *palette);
  if (cb && cr) TakeVideoColors(pixels, *texture, *cb, *cr);
  // Comes last, because the two steps before it replace whole pixels, including their opacity.
  if (alpha) TakeOpacity(pixels, *texture, *alpha);
  // SDL reads this hint when a texture is created, so it must be set before the next call.
  SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, texture->Filter == TextureFilter::Point ? "nearest" : "linear");
  drawn.Uploaded.reset(SDL_CreateTexture(&_renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, texture->Width(),
                                         texture->Height()));
  if (!drawn.Uploaded) return nullptr;
  SDL_UpdateTexture(drawn.Uploaded.get(), nullptr, pixels.data(), texture->Width() * 4);
  return drawn.Uploaded.get();
}

SDL_Texture* DrawnTextures::Target(const std::shared_ptr<Texture>& texture) {
  Drawn& drawn = _drawn[{texture.get()}];
  // The version is not compared, because a new SDL texture would lose what has been drawn into
  // this one.
  if (drawn.Source.lock() != texture || !drawn.Uploaded) {
    // Key and versions match those of a Find without other sources, which therefore returns this
    // same texture while the version stays the same.
    drawn = {texture, {texture->Version()}, nullptr};
    drawn.Uploaded.reset(SDL_CreateTexture(&_renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET,
                                           texture->Width(), texture->Height()));
  }
  return drawn.Uploaded.get();
}

void DrawnTextures::Sweep() {
  // Only the main texture counts: an entry stays while that one lives, even if its palette or
  // alpha texture is gone.
  std::erase_if(_drawn, [](const auto& entry) { return entry.second.Source.expired(); });
}

}  // namespace qs::sandbox
