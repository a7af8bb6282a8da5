/*
 * Turns a palette PNG into one index byte per pixel and a table of 256 RGBA colours. Load checks
 * the signature, collects the needed chunks in one pass, checks the size and then fills the
 * palette and the pixels. Nothing is decoded before the pass ends, because the compressed pixels
 * may be spread over several chunks and the palette's alpha comes from a chunk of its own.
 */
#include "client/features/script_rendering/materials/impl/quantized_png_loader.h"

#include <algorithm>

#include "base/log/log.h"
#include "client/features/script_rendering/materials/buffered_file_stream.h"
#include "client/features/script_rendering/materials/impl/bytes.h"
#include "engine/files/inflate.h"
#include "engine/graphics/texture.h"

namespace qs::script_rendering {
namespace {

constexpr std::size_t kZlibHeaderSize = 2;
// The most that DEFLATE can compress, and what a damaged image may claim beyond that.
constexpr std::size_t kMaxCompression = 1032;
constexpr std::size_t kExtraPixels = 1 << 16;

using Bytes = std::vector<std::uint8_t>;

struct Chunks {
  std::optional<Bytes> Header;
  std::optional<Bytes> Transparency;
  std::optional<Bytes> Palette;
  Bytes Data;
};

Chunks ReadChunks(BufferedFileStream& file) {
  constexpr std::int64_t kChecksumSize = 4;
  Chunks chunks;
  while (file.DataRemaining()) {
    const std::int64_t length = file.ReadUint32BE();
    const std::uint32_t type = file.ReadUint32();
    // Position is at the chunk's data here. The 64-bit sum cannot wrap, even if a damaged file
    // gives a length near 4 GiB.
    const std::int64_t next = file.Position() + length + kChecksumSize;
    if (next > file.Length()) throw FormatException("A chunk of the PNG file is cut off.");
    const auto keepFirst = [&](std::optional<Bytes>& chunk) {
      // A repeated chunk is ignored, so the first header, palette and transparency count.
      if (!chunk) chunk = file.ReadBytes(length);
    };
    switch (type) {
      case FourCCToUint32("IHDR"):
        keepFirst(chunks.Header);
        break;
      case FourCCToUint32("tRNS"):
        keepFirst(chunks.Transparency);
        break;
      case FourCCToUint32("PLTE"):
        keepFirst(chunks.Palette);
        break;
      case FourCCToUint32("IDAT"): {
        // The IDAT chunks are pieces of a single zlib stream, so they must be joined in file order
        // before inflating.
        const Bytes data = file.ReadBytes(length);
        chunks.Data.insert(chunks.Data.end(), data.begin(), data.end());
        break;
      }
    }
    // Seeking steps over the checksum, over chunk types without a case and over duplicates that
    // were not read.
    file.Seek(next);
  }
  return chunks;
}

void ReadPalette(const Chunks& chunks, PNGContainer& image) {
  const Bytes& colors = *chunks.Palette;
  const std::size_t count = colors.size() / 3;
  // The limit is 1024 / 4 = 256 colours, thus 768 bytes of PLTE data. Without it the copy below
  // would write past the array.
  if (count > image.Palette.size() / 4) throw FormatException("The PNG file's palette is too large.");
  for (std::size_t i = 0; i < count; ++i) {
    // The transparency chunk may be shorter than the palette. With two colours and one alpha byte,
    // the second colour gets 255 and is opaque.
    const bool hasAlpha = chunks.Transparency && i < chunks.Transparency->size();
    std::copy_n(&colors[i * 3], 3, &image.Palette[i * 4]);
    image.Palette[i * 4 + 3] = hasAlpha ? (*chunks.Transparency)[i] : 255;
  }
}

void ReadPixels(const Chunks& chunks, PNGContainer& image) {
  const auto width = static_cast<std::size_t>(image.Width), height = static_cast<std::size_t>(image.Height);
  if (chunks.Data.size() < kZlibHeaderSize) throw FormatException("The PNG file has no pixels.");
  // Checked before memory is taken for the pixels. For example, 1000 bytes of data allow at most
  // 1000 * 1032 + 65536 = 1097536 pixels.
  if (width * height > chunks.Data.size() * kMaxCompression + kExtraPixels) {
    throw FormatException("The PNG file claims to be larger than its data can be.");
  }
  Bytes& pixels = image.Pixels;
  // Inflate gets the stream without its zlib header. The size counts one filter byte per row, so a
  // 4 by 2 image gives 10 bytes.
  pixels = Inflate(std::span(chunks.Data).subspan(kZlibHeaderSize), (width + 1) * height);
  // Each row starts with a filter byte, which is removed.
  std::size_t kept = 0;
  // The rows are moved down within the same buffer. At width 4 they start at 1 and 6 and land at 0
  // and 4, so a copy never overwrites a row that is still to be read.
  for (std::size_t start = 1; start < pixels.size(); start += width + 1) {
    const std::size_t count = std::min(width, pixels.size() - start);
    std::copy_n(pixels.begin() + static_cast<std::ptrdiff_t>(start), count,
                pixels.begin() + static_cast<std::ptrdiff_t>(kept));
    kept += count;
  }
  // The first resize cuts off the stale tail that the moved rows leave. The second fills up with
  // zeros if the data ended early, so missing pixels get palette index 0.
  pixels.resize(kept);
  pixels.resize(width * height);
}

}  // namespace

std::optional<PNGContainer> QuantizedPNGLoader::LoadFromPath(const std::string& path) {
  BufferedFileStream file(path);
  return Load(file);
}

std::optional<PNGContainer> QuantizedPNGLoader::Load(BufferedFileStream& file) {
  constexpr std::int64_t kSignatureSize = 8;
  // The length is tested first, so that a shorter file is reported as no PNG instead of being read
  // past its end. The stream must be at its start when it is handed in.
  if (file.Length() < kSignatureSize || file.ReadUint32() != FourCCToUint32("\x89PNG")) {
    Log::Warn(nullptr, "Not a png");
    return std::nullopt;
  }
  file.Seek(kSignatureSize);
  const Chunks chunks = ReadChunks(file);
  if (!chunks.Header || !chunks.Palette) throw FormatException("The PNG file has no header or no palette.");

  const std::uint32_t width = BigEndianAt(*chunks.Header, 0), height = BigEndianAt(*chunks.Header, 4);
  // This has to come before the casts to int and before ReadPixels multiplies the two sides.
  if (width == 0 || height == 0 || width > Texture::kMaxSide || height > Texture::kMaxSide) {
    throw FormatException("No PNG file can be " + std::to_string(width) + " by " + std::to_string(height) +
                          " pixels large.");
  }
  PNGContainer image;
  image.Width = static_cast<int>(width);
  image.Height = static_cast<int>(height);
  ReadPalette(chunks, image);
  ReadPixels(chunks, image);
  return image;
}

}  // namespace qs::script_rendering
