/*
 * Converts encoded images and textures to RGBA pixels of four bytes, and such pixels to PNG.
 * Decoding picks PNG or JPEG by the first bytes, then reads the header and checks the size before
 * it allocates memory for pixels. Input it can't decode gives an empty result, whereas a failed
 * encoding or a compressed texture throws. ReadHead takes the same path as Decode but stops after
 * the size check, so its picture has no pixels.
 */
#include "engine/graphics/picture.h"

#include <png.h>
#include <turbojpeg.h>

#include <algorithm>
#include <array>
#include <cstring>
#include <memory>

#include "base/exception.h"
#include "engine/graphics/texture.h"

namespace qs {
namespace {

constexpr std::size_t kChannels = 4;
// Limits memory use: a tiny file can claim to hold gigabytes of pixels.
constexpr std::int64_t kMostPixels = 8192 * 8192;

// The sides are checked before the area, which keeps the 64-bit product from overflowing. At four
// bytes a pixel, the limit on the area amounts to 256 MiB.
bool IsSane(std::int64_t width, std::int64_t height) {
  return width > 0 && height > 0 && width <= Texture::kMaxSide && height <= Texture::kMaxSide &&
         width * height <= kMostPixels;
}

Picture Blank(int width, int height) {
  // All bytes start as 0, which is transparent black.
  return {width, height, std::vector<std::uint8_t>(kChannels * static_cast<std::size_t>(width) * height)};
}

std::optional<Picture> DecodePng(const std::vector<std::uint8_t>& bytes, bool withPixels) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  // This releases libpng's state on the early returns as well, such as when only the size is
  // wanted.
  const std::unique_ptr<png_image, decltype(&png_image_free)> release(&image, png_image_free);
  if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return {};
  if (!IsSane(image.width, image.height)) return {};
  const int width = static_cast<int>(image.width), height = static_cast<int>(image.height);
  if (!withPixels) return Picture{width, height, {}};
  // The format must be set after the header is read, which fills in the file's own, and before the
  // row stride is computed from it.
  image.format = PNG_FORMAT_RGBA;
  Picture picture = Blank(width, height);
  // A negative stride makes libpng store the bottom row first, although the pointer it gets is
  // still the start of the buffer.
  const int bottomUp = -static_cast<int>(PNG_IMAGE_ROW_STRIDE(image));
  if (!png_image_finish_read(&image, nullptr, picture.Pixels.data(), bottomUp, nullptr)) return {};
  return picture;
}

std::optional<Picture> DecodeJpeg(const std::vector<std::uint8_t>& bytes, bool withPixels) {
  const std::unique_ptr<void, decltype(&tjDestroy)> decoder(tjInitDecompress(), tjDestroy);
  int width = 0, height = 0, subsampling = 0, colors = 0;
  if (tjDecompressHeader3(decoder.get(), bytes.data(), bytes.size(), &width, &height, &subsampling, &colors) != 0 ||
      !IsSane(width, height)) {
    return {};
  }
  if (!withPixels) return Picture{width, height, {}};
  Picture picture = Blank(width, height);
  // The pitch of 0 means rows without padding, as Blank lays them out. Stopping on warnings makes
  // a damaged file fail instead of giving a partly decoded picture, and the scan limit bounds the
  // work that a progressive file can cause.
  if (tjDecompress2(decoder.get(), bytes.data(), bytes.size(), picture.Pixels.data(), width, 0, height, TJPF_RGBA,
                    TJFLAG_BOTTOMUP | TJFLAG_STOPONWARNING | TJFLAG_LIMITSCANS) != 0) {
    return {};
  }
  return picture;
}

template <std::size_t kCount>
bool StartsWith(const std::vector<std::uint8_t>& bytes, const std::array<std::uint8_t, kCount>& start) {
  // The size is compared first, because std::equal would otherwise read past the end of short
  // data.
  return bytes.size() > kCount && std::equal(start.begin(), start.end(), bytes.begin());
}

// One pixel of an uncompressed format.
std::array<std::uint8_t, kChannels> ReadPixel(const std::uint8_t* at, TextureFormat format) {
  // Stretches a channel to the range up to 255: 16 of 31 becomes 4080 / 31 = 131, and 31 becomes
  // exactly 255.
  const auto widen = [](unsigned value, unsigned most) { return static_cast<std::uint8_t>(value * 255 / most); };
  switch (format) {
    case TextureFormat::Rgba32:
      return {at[0], at[1], at[2], at[3]};
    case TextureFormat::Rgb24:
      return {at[0], at[1], at[2], 255};
    case TextureFormat::Argb32:
      return {at[1], at[2], at[3], at[0]};
    case TextureFormat::Alpha8:
      return {255, 255, 255, at[0]};
    case TextureFormat::R8:
      return {at[0], 0, 0, 255};
    case TextureFormat::Rgb565: {
      // The second byte is the high one: the bytes 0x00 and 0xf8 make 0xf800, whose top five bits
      // are 31, so the pixel is pure red.
      const unsigned both = at[0] | at[1] << 8;
      return {widen(both >> 11, 31), widen(both >> 5 & 63, 63), widen(both & 31, 31), 255};
    }
    case TextureFormat::Rgba4444: {
      const unsigned both = at[0] | at[1] << 8;
      return {widen(both >> 12, 15), widen(both >> 8 & 15, 15), widen(both >> 4 & 15, 15), widen(both & 15, 15)};
    }
    default:
      // A format without a case above reads as transparent black.
      return {};
  }
}

std::optional<Picture> DecodeAny(const std::vector<std::uint8_t>& bytes, bool withPixels) {
  if (StartsWith<4>(bytes, {0x89, 'P', 'N', 'G'})) return DecodePng(bytes, withPixels);
  if (StartsWith<3>(bytes, {0xff, 0xd8, 0xff})) return DecodeJpeg(bytes, withPixels);
  return {};
}

}  // namespace

std::optional<Picture> Picture::Decode(const std::vector<std::uint8_t>& bytes) { return DecodeAny(bytes, true); }
std::optional<Picture> Picture::ReadHead(const std::vector<std::uint8_t>& bytes) { return DecodeAny(bytes, false); }

std::vector<std::uint8_t> Picture::EncodePng() const {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = static_cast<png_uint_32>(Width);
  image.height = static_cast<png_uint_32>(Height);
  image.format = PNG_FORMAT_RGBA;
  const int bottomUp = -static_cast<int>(PNG_IMAGE_ROW_STRIDE(image));
  // This is an upper bound, so one write is enough. The call then sets size to the bytes it used,
  // and the vector is cut to that.
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::vector<std::uint8_t> bytes(size);
  if (!png_image_write_to_memory(&image, bytes.data(), &size, 0, Pixels.data(), bottomUp, nullptr)) {
    throw InvalidOperationException(std::string("The picture can't be encoded: ") + image.message);
  }
  bytes.resize(size);
  return bytes;
}

Picture Picture::Of(const Texture& texture) {
  if (Texture::IsCompressed(texture.Format())) {
    throw ArgumentException("The pixels of the compressed texture " + texture.Name + " can't be read.");
  }
  const std::vector<std::uint8_t>& pixels = texture.DrawnPixels();
  Picture picture = Blank(texture.Width(), texture.Height());
  // Without pixel data the result still has the texture's size, but is fully transparent.
  if (pixels.empty()) return picture;
  const std::size_t size = Texture::ByteCount(1, 1, texture.Format());
  for (std::size_t i = 0; i < picture.Pixels.size() / kChannels; ++i) {
    // The two steps differ: pixel 10 of an Rgb565 texture is read from byte 20 and written to byte
    // 40.
    const auto pixel = ReadPixel(&pixels[i * size], texture.Format());
    std::copy(pixel.begin(), pixel.end(), &picture.Pixels[i * kChannels]);
  }
  return picture;
}

}  // namespace qs
