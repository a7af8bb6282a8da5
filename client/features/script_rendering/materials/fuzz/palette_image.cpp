/*
 * Feeds fuzzed bytes to the loader of quantized PNG images, from a stream in memory. An Exception
 * is the expected answer to broken input, so only crashes and other exceptions end a run. The
 * mutator hands MutateFrom() a small palette image as its example.
 */
#include <sstream>

#include "client/features/script_rendering/materials/buffered_file_stream.h"
#include "client/features/script_rendering/materials/fuzz/loaded_materials.h"
#include "client/features/script_rendering/materials/impl/quantized_png_loader.h"
#include "client/features/script_rendering/materials/testing/palette_png.h"

using namespace qs;
using namespace qs::script_rendering;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  try {
    BufferedFileStream file(std::make_unique<std::istringstream>(std::string(data, data + size)));
    QuantizedPNGLoader::Load(file);
  } catch (const Exception&) {
  }
  return 0;
}

extern "C" std::size_t LLVMFuzzerCustomMutator(std::uint8_t* data, std::size_t size, std::size_t maxSize, unsigned) {
  // The 8 bytes are two rows of a filter byte and three palette indices. Their length is given
  // because the text starts with a zero byte, where a conversion without it would stop.
  static const std::string example =
      PalettePng::File({PalettePng::Header(3, 2), PalettePng::Chunk("PLTE", "RGBrgb"), PalettePng::Chunk("tRNS", "A"),
                        PalettePng::Chunk("IDAT", PalettePng::Deflated(std::string("\0\1\0\1\0\0\1\0", 8)))});
  return MutateFrom(example, data, size, maxSize);
}
