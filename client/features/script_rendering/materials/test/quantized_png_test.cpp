/*
 * Checks how a palette PNG turns into indices and colours, and how a small binary header is
 * changed in place. Load joins chunks built by PalettePng into a whole file in memory and passes
 * it to the loader through a BufferedFileStream, so a test decides which bytes are present,
 * missing or wrong. Three outcomes are told apart: an image, a FormatException for a damaged PNG,
 * and an empty optional for a file that is no PNG.
 */
#include <gmock/gmock.h>

#include <sstream>

#include "base/exception.h"
#include "client/features/script_rendering/materials/buffered_file_stream.h"
#include "client/features/script_rendering/materials/impl/crn_header.h"
#include "client/features/script_rendering/materials/impl/quantized_png_loader.h"
#include "client/features/script_rendering/materials/testing/palette_png.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;

const std::string kColors = PalettePng::Chunk("PLTE", "RGBrgbxyz");

std::optional<PNGContainer> Load(const std::vector<std::string>& chunks) {
  BufferedFileStream file(std::make_unique<std::istringstream>(PalettePng::File(chunks)));
  return QuantizedPNGLoader::Load(file);
}

// Palette is one flat list with four values for each colour, so entry 2 is made of the values 8 to
// 11.
std::vector<int> Entry(const PNGContainer& image, std::size_t index) {
  return {image.Palette.begin() + static_cast<std::ptrdiff_t>(index * 4),
          image.Palette.begin() + static_cast<std::ptrdiff_t>(index * 4 + 4)};
}

TEST(QuantizedPNGLoader, ReadsIndicesAndPalette) {
  // The explicit length is needed because the text starts with a zero byte. Filter 1 would add the
  // left neighbour and give 2 and 3, but the row is expected as stored, 2 and 1.
  const std::string data = PalettePng::Deflated(std::string("\0\1\2\1\2\1", 6));  // the second row claims a filter
  // The cut after four bytes falls inside the length field of the deflate block, so the parts
  // can't be inflated one by one.
  const auto image = Load({PalettePng::Header(2, 2), kColors, PalettePng::Chunk("tRNS", "A"),
                           PalettePng::Chunk("IDAT", data.substr(0, 4)), PalettePng::Chunk("tEXt", "ignored"),
                           PalettePng::Chunk("IDAT", data.substr(4))});
  ASSERT_TRUE(image);
  EXPECT_EQ(image->Width, 2);
  EXPECT_EQ(image->Height, 2);
  EXPECT_THAT(image->Pixels, ElementsAre(1, 2, 2, 1));
  EXPECT_THAT(Entry(*image, 0), ElementsAre('R', 'G', 'B', 'A'));
  EXPECT_THAT(Entry(*image, 2), ElementsAre('x', 'y', 'z', 255));
  EXPECT_THAT(Entry(*image, 3), ElementsAre(0, 0, 0, 0));

  // Seven bytes precede the rows, so eleven hold the first row and the filter byte of the second.
  // The two missing indices become 0.
  const auto shorter = Load({PalettePng::Header(2, 2), kColors, PalettePng::Chunk("IDAT", data.substr(0, 11))});
  ASSERT_TRUE(shorter);
  EXPECT_THAT(shorter->Pixels, ElementsAre(1, 2, 0, 0));
}

TEST(QuantizedPNGLoader, FailsForDamagedFiles) {
  const std::string header = PalettePng::Header(2, 2);
  const std::string data = PalettePng::Chunk("IDAT", PalettePng::Deflated(std::string(6, '\0')));
  const std::pair<const char*, std::vector<std::string>> damaged[] = {
      {"no header", {kColors, data}},
      {"a header that is too short", {PalettePng::Chunk("IHDR", "1234567"), kColors, data}},
      {"no palette", {header, data}},
      {"a palette that is too large", {header, PalettePng::Chunk("PLTE", std::string(257 * 3, 'x')), data}},
      {"no pixels", {header, kColors}},
      {"damaged pixels", {header, kColors, PalettePng::Chunk("IDAT", "\x78\x01\xFF\xFF\xFF\xFF")}},
      {"a chunk longer than the file", {header, kColors, data, PalettePng::BigEndian(0xFFFFFFFF) + "IDAT"}},
      {"no width", {PalettePng::Header(0, 2), kColors, data}},
      {"a negative height", {PalettePng::Header(2, 0xFFFFFFFF), kColors, data}},
      {"a size that the data cannot fill", {PalettePng::Header(16384, 16384), kColors, data}},
  };
  for (const auto& [what, chunks] : damaged) EXPECT_THROW(Load(chunks), FormatException) << what;

  BufferedFileStream file(std::make_unique<std::istringstream>("GIF89a and more"));
  EXPECT_FALSE(QuantizedPNGLoader::Load(file));
}

TEST(CRNHeader, ChangesTheUserDataInPlace) {
  std::vector<std::uint8_t> data(42);
  data[0] = 'H';
  data[1] = 'x';
  CRNHeader header(data);
  ASSERT_TRUE(header.IsValid());
  // The value is stored with its high byte first in bytes 25 to 28; the zeros around it show that
  // bytes 24 and 29 are left alone.
  header.SetUserData0(0x01020304);
  EXPECT_EQ(header.UserData0(), 0x01020304u);
  EXPECT_EQ(std::vector(data.begin() + 24, data.begin() + 30), (std::vector<std::uint8_t>{0, 1, 2, 3, 4, 0}));

  data[1] = 'y';
  EXPECT_FALSE(header.IsValid());
  data[1] = 'x';
  // The header looks at the vector itself, so it notices the new size. With 28 bytes, the last
  // byte of the user data, at index 28, is gone.
  data.resize(28);
  EXPECT_FALSE(header.IsValid());
}

}  // namespace
}  // namespace qs::script_rendering
