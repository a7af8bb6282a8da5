#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "base/object.h"
#include "engine/math.h"

namespace qs {

enum class TextureFormat {
  Rgba32,
  Rgb24,
  Argb32,
  Alpha8,
  Rgb565,
  Rgba4444,
  Etc1,
  Etc2Rgb,
  Etc2Rgba,
  Astc4x4,
  Astc5x5,
  Astc6x6,
  Astc8x8,
  Dxt1,
  Dxt5,
};
enum class TextureFilter { Point, Bilinear, Trilinear };
enum class TextureWrap { Clamp, Repeat };

// Pixels for drawing, row by row from the bottom. Destroying one frees them for everybody who still names it.
class Texture : public Object {
 public:
  Texture(int width, int height, TextureFormat format = TextureFormat::Rgba32);

  int Width() const { return _width; }
  int Height() const { return _height; }
  TextureFormat Format() const { return _format; }
  TextureFilter Filter = TextureFilter::Bilinear;
  TextureWrap Wrap = TextureWrap::Clamp;
  std::string Name;

  // PNG or JPEG; takes the picture's size. Returns false, and leaves the texture as it was, when it can't be read.
  bool Decode(const std::vector<std::uint8_t>& bytes);
  // Throws ArgumentException when there are fewer bytes than the format needs; more are accepted.
  void Upload(std::vector<std::uint8_t> pixels);
  const std::vector<std::uint8_t>& Pixels() const { return _pixels; }
  // Gives the CPU's copy up. Pixels() is empty from then on.
  void DropPixels();

  void Destroy();
  bool IsDestroyed() const { return _isDestroyed; }

  static bool IsSupported(TextureFormat format);

 private:
  int _width;
  int _height;
  TextureFormat _format;
  std::vector<std::uint8_t> _pixels;
  bool _isDestroyed = false;
};

}  // namespace qs
