/*
 * Holds a texture's pixels and keeps them in step with its size, format and version. Pixels arrive
 * through Upload, directly or from a picture decoded at once, or through DecodeLater, which leaves
 * a job for the thread pool. While such a job is attached, the size is already the new one but the
 * pixels are empty; DrawnPixels collects the result on first use. A table of block sizes answers
 * how many bytes a format needs and whether it is compressed.
 */
#include "engine/graphics/texture.h"

#include <algorithm>
#include <mutex>
#include <utility>

#include "base/exception.h"
#include "base/thread_pool.h"
#include "engine/assets/asset_stand_in.h"
#include "engine/engine.h"
#include "engine/graphics/graphics_device.h"
#include "engine/graphics/picture.h"
#include "engine/log/engine_log.h"

namespace qs {
namespace {

// Compressed formats store blocks of pixels; the others are blocks of one.
struct Block {
  int Width;
  int Height;
  int Bytes;
  int LeastCount = 1;  // along each side
};

Block BlockOf(TextureFormat format) {
  switch (format) {
    case TextureFormat::Rgba32:
    case TextureFormat::Argb32:
      return {1, 1, 4};
    case TextureFormat::Rgb24:
      return {1, 1, 3};
    case TextureFormat::Rgb565:
    case TextureFormat::Rgba4444:
      return {1, 1, 2};
    case TextureFormat::Alpha8:
    case TextureFormat::R8:
      return {1, 1, 1};
    case TextureFormat::Etc1:
    case TextureFormat::Etc2Rgb:
    case TextureFormat::Dxt1:
      return {4, 4, 8};
    case TextureFormat::PvrtcRgb4:
    case TextureFormat::PvrtcRgba4:
      return {4, 4, 8, 2};
    case TextureFormat::Etc2Rgba:
    case TextureFormat::Dxt5:
    case TextureFormat::Astc4x4:
      return {4, 4, 16};
    case TextureFormat::Astc5x5:
      return {5, 5, 16};
    case TextureFormat::Astc6x6:
      return {6, 6, 16};
    case TextureFormat::Astc8x8:
      return {8, 8, 16};
    case TextureFormat::Astc10x10:
      return {10, 10, 16};
    case TextureFormat::Astc12x12:
      return {12, 12, 16};
    case TextureFormat::Etc1Crunched:
    case TextureFormat::Etc2RgbaCrunched:
      // One block covers the largest texture, so the minimum is a single byte at every size. The
      // width above 1 also makes IsCompressed true.
      return {Texture::kMaxSide, Texture::kMaxSide, 1};
  }
  // Reached only by a number cast to the enum. The switch has no default, so that a compiler can
  // warn about a format that is missing.
  throw ArgumentException("There is no texture format " + std::to_string(static_cast<int>(format)));
}

std::shared_ptr<Texture> WhitePixel(const std::string& name) {
  auto texture = Make<Texture>(1, 1);
  texture->Name = name;
  texture->Upload({255, 255, 255, 255});
  return texture;
}

// The constant matters for its initialiser, which registers WhitePixel while the program's statics
// are set up.
const bool kTextureHasStandIn = UseAssetStandIn(TypeKey::Of<Texture>(), WhitePixel);

}  // namespace

// Runs on a worker thread, or on the thread that needs the result if no worker has begun by then.
class Texture::Decoding {
 public:
  explicit Decoding(std::vector<std::uint8_t> bytes) : _bytes(std::move(bytes)) {}

  void Run() {
    // Whoever comes second waits here until the first has finished. The exchange hands the file's
    // bytes to a temporary, so they are gone once the picture is decoded.
    std::call_once(_hasRun, [this] { _picture = Picture::Decode(std::exchange(_bytes, {})); });
  }
  // Moves the picture out, so it must be called once only. DrawnPixels ensures this by detaching
  // the decoding first.
  std::optional<Picture> TakeResult() {
    Run();
    return std::move(_picture);
  }

 private:
  std::vector<std::uint8_t> _bytes;
  std::once_flag _hasRun;
  std::optional<Picture> _picture;
};

Texture::Texture(int width, int height, TextureFormat format) : _width(width), _height(height), _format(format) {
  if (width <= 0 || height <= 0 || width > kMaxSide || height > kMaxSide) {
    throw ArgumentOutOfRangeException("No texture can be " + std::to_string(width) + " by " + std::to_string(height) +
                                      " pixels large.");
  }
}

const std::shared_ptr<Texture>& Texture::White() {
  static const auto white = WhitePixel("White");
  return white;
}

bool Texture::Decode(const std::vector<std::uint8_t>& bytes) {
  // A destroyed texture gives false here; Upload would throw instead.
  auto picture = _isDestroyed ? std::nullopt : Picture::Decode(bytes);
  if (picture) Take(std::move(*picture));
  return picture.has_value();
}

bool Texture::DecodeLater(std::vector<std::uint8_t> bytes) {
  // The head must be read before the bytes are moved into the decoding.
  const auto head = _isDestroyed ? std::nullopt : Picture::ReadHead(bytes);
  if (!head) return false;
  _width = head->Width;
  _height = head->Height;
  _format = TextureFormat::Rgba32;
  _pixels = {};
  _decoding = std::make_shared<Decoding>(std::move(bytes));
  // The version rises now and not when the worker finishes: whoever reads the pixels after this
  // gets the finished picture anyway.
  ++_version;
  // The job shares ownership of the decoding and does not refer to the texture. So the texture may
  // be destroyed or given other pixels while the worker is still busy.
  ThreadPool::Run([decoding = _decoding] { decoding->Run(); });
  return true;
}

void Texture::Take(Picture picture) {
  // Size and format come first because Upload measures the pixels against them.
  _width = picture.Width;
  _height = picture.Height;
  _format = TextureFormat::Rgba32;
  Upload(std::move(picture.Pixels));
}

void Texture::Upload(std::vector<std::uint8_t> pixels) {
  if (_isDestroyed) throw ObjectDisposedException("The texture " + Name + " was destroyed.");
  // Both checks come before any change, so a refused upload leaves pixels, decoding and version as
  // they were.
  const std::size_t needed = ByteCount(_width, _height, _format);
  if (pixels.size() < needed) {
    throw ArgumentException("The texture " + Name + " needs " + std::to_string(needed) + " bytes, not " +
                            std::to_string(pixels.size()) + ".");
  }
  const bool isCrunched = _format == TextureFormat::Etc1Crunched || _format == TextureFormat::Etc2RgbaCrunched;
  // Crunched data keeps its full length, since the needed size is only a minimum and cutting to it
  // would destroy the data.
  if (!isCrunched) pixels.resize(needed);
  _pixels = std::move(pixels);
  // A decoding left in place would overwrite the new pixels at the next DrawnPixels.
  _decoding.reset();
  ++_version;
}

const std::vector<std::uint8_t>& Texture::Pixels() const {
  static const std::vector<std::uint8_t> none;
  return _isReadable ? DrawnPixels() : none;
}

const std::vector<std::uint8_t>& Texture::DrawnPixels() const {
  if (!_decoding) return _pixels;
  // Detaching the decoding makes later calls return the stored pixels directly. This const method
  // writes mutable fields without a lock, so calls for one texture must not overlap.
  if (auto picture = std::exchange(_decoding, nullptr)->TakeResult()) {
    _pixels = std::move(picture->Pixels);
  } else {
    WriteToEngineLog(LogKind::Warning, "The picture " + Name + " is damaged");
    // Zeros in the size that the head announced keep the pixel count in line with the format.
    _pixels.assign(ByteCount(_width, _height, _format), 0);
  }
  return _pixels;
}

void Texture::Destroy() {
  _isDestroyed = true;
  _pixels = {};
  _decoding.reset();
  ++_version;
}

std::size_t Texture::ByteCount(int width, int height, TextureFormat format) {
  const Block block = BlockOf(format);
  const auto count = [&](int pixels, int each) {
    // Rounds up to whole blocks: 20 pixels in blocks of 8 give (20 + 7) / 8 = 3. The cast makes
    // the product below a size_t, not an int.
    return static_cast<std::size_t>(std::max((pixels + each - 1) / each, block.LeastCount));
  };
  return count(width, block.Width) * count(height, block.Height) * static_cast<std::size_t>(block.Bytes);
}

bool Texture::IsCompressed(TextureFormat format) { return BlockOf(format).Width > 1; }

bool Texture::IsSupported(TextureFormat format) {
  // Uncompressed formats are answered without asking for the current engine.
  return !IsCompressed(format) || Engine::Current().Get<GraphicsDevice>().CompressedFormats.contains(format);
}

}  // namespace qs
