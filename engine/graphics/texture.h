#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "base/object.h"
#include "engine/math.h"

namespace qs {

struct Picture;

enum class TextureFormat {
  Rgba32,
  Rgb24,
  Argb32,
  Alpha8,
  R8,
  Rgb565,
  Rgba4444,
  Etc1,
  Etc1Crunched,
  Etc2Rgb,
  Etc2Rgba,
  Etc2RgbaCrunched,
  PvrtcRgb4,
  PvrtcRgba4,
  Astc4x4,
  Astc5x5,
  Astc6x6,
  Astc8x8,
  Astc10x10,
  Astc12x12,
  Dxt1,
  Dxt5,
};
enum class TextureFilter { Point, Bilinear, Trilinear };
enum class TextureWrap { Clamp, Repeat };

// Pixels for drawing, row by row from the bottom. Destroy frees them even if the texture is still referenced.
class Texture : public Object {
 public:
  static constexpr int kMaxSide = 16384;

  // Throws ArgumentOutOfRangeException for a side that no device can hold.
  Texture(int width, int height, TextureFormat format = TextureFormat::Rgba32);

  // One white pixel, for drawing plain colours. It is shared, so do not change it.
  static const std::shared_ptr<Texture>& White();

  int Width() const { return _width; }
  int Height() const { return _height; }
  TextureFormat Format() const { return _format; }
  TextureFilter Filter = TextureFilter::Bilinear;
  TextureWrap Wrap = TextureWrap::Clamp;
  std::string Name;

  // PNG or JPEG; takes the picture's size, as Rgba32. Returns false, and leaves the texture as it was, when it can't be
  // read.
  bool Decode(const std::vector<std::uint8_t>& bytes);
  // Like Decode, but another thread decodes the pixels, and whoever needs them earlier waits for it. Checks only the
  // start of the file; a picture that is damaged later on logs a warning and shows nothing.
  bool DecodeLater(std::vector<std::uint8_t> bytes);
  void Take(Picture picture);  // with its size, as Rgba32
  // Throws ArgumentException if there are fewer bytes than the format needs; extra bytes are dropped.
  void Upload(std::vector<std::uint8_t> pixels);
  const std::vector<std::uint8_t>& Pixels() const;
  // From now on the pixels are there for drawing only, and Pixels() is empty.
  void DropPixels() { _isReadable = false; }

  // For the renderer: the pixels, even after DropPixels, and a number that increases whenever they change.
  const std::vector<std::uint8_t>& DrawnPixels() const;
  int Version() const { return _version; }

  // Identifies the texture to native libraries. Unique, and never 0.
  std::uintptr_t NativeHandle() const { return reinterpret_cast<std::uintptr_t>(this); }

  void Destroy();
  bool IsDestroyed() const { return _isDestroyed; }

  // The size of the pixel data. Crunched formats have no fixed size, so for them this is the minimum.
  static std::size_t ByteCount(int width, int height, TextureFormat format);
  static bool IsCompressed(TextureFormat format);
  // Whether the running engine's graphics device supports the format.
  static bool IsSupported(TextureFormat format);

 private:
  class Decoding;

  int _width;
  int _height;
  TextureFormat _format;
  mutable std::vector<std::uint8_t> _pixels;    // not yet set while there is a decoding
  mutable std::shared_ptr<Decoding> _decoding;  // from DecodeLater until somebody needs the pixels
  int _version = 0;
  bool _isReadable = true;
  bool _isDestroyed = false;
};

}  // namespace qs
