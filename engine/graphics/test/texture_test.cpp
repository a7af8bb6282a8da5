/*
 * Checks how textures get, keep and lose their pixels, and how sprites turn pixel areas into
 * texture coordinates. One small picture, encoded as PNG by the test itself, and one JPEG serve as
 * input for decoding at once, decoding later and damaged files. The other tests upload raw bytes
 * to check size rules and the difference between readable and drawn pixels. Only the test of
 * supported formats needs an engine.
 */
#include <gtest/gtest.h>

#include "base/exception.h"
#include "engine/engine.h"
#include "engine/graphics/graphics_device.h"
#include "engine/graphics/picture.h"
#include "engine/graphics/sprite.h"

namespace qs {
namespace {

using Bytes = std::vector<std::uint8_t>;

// Bottom row: red and half-clear green. Top row: blue and white.
const Picture kSmall{2, 2, {255, 0, 0, 255, 0, 255, 0, 128, 0, 0, 255, 255, 255, 255, 255, 255}};

// A grey JPEG, 8 by 16 pixels: 240 in the upper half, 10 in the lower.
// clang-format off
const Bytes kJpeg{
    0xff, 0xd8, 0xff, 0xdb, 0x00, 0x43, 0x00, 0x03, 0x02, 0x02, 0x03, 0x02, 0x02, 0x03, 0x03, 0x03, 0x03, 0x04,
    0x03, 0x03, 0x04, 0x05, 0x08, 0x05, 0x05, 0x04, 0x04, 0x05, 0x0a, 0x07, 0x07, 0x06, 0x08, 0x0c, 0x0a, 0x0c,
    0x0c, 0x0b, 0x0a, 0x0b, 0x0b, 0x0d, 0x0e, 0x12, 0x10, 0x0d, 0x0e, 0x11, 0x0e, 0x0b, 0x0b, 0x10, 0x16, 0x10,
    0x11, 0x13, 0x14, 0x15, 0x15, 0x15, 0x0c, 0x0f, 0x17, 0x18, 0x16, 0x14, 0x18, 0x12, 0x14, 0x15, 0x14, 0xff,
    0xc0, 0x00, 0x0b, 0x08, 0x00, 0x10, 0x00, 0x08, 0x01, 0x01, 0x11, 0x00, 0xff, 0xc4, 0x00, 0x15, 0x00, 0x01,
    0x01, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x09, 0x0a, 0xff,
    0xc4, 0x00, 0x14, 0x10, 0x01, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00, 0x00,
    0x00, 0x00, 0x00, 0xff, 0xda, 0x00, 0x08, 0x01, 0x01, 0x00, 0x00, 0x3f, 0x00, 0x4a, 0xd3, 0x32, 0xff, 0xd9,
};
// clang-format on

TEST(TextureTest, TakesAPictureWithItsSize) {
  // Size and format differ from the picture's on purpose, to show that decoding replaces both.
  Texture texture(7, 7, TextureFormat::Rgb24);
  ASSERT_TRUE(texture.Decode(kSmall.EncodePng()));
  EXPECT_EQ(texture.Width(), 2);
  EXPECT_EQ(texture.Format(), TextureFormat::Rgba32);
  EXPECT_EQ(texture.Pixels(), kSmall.Pixels);

  ASSERT_TRUE(texture.Decode(kJpeg));
  EXPECT_EQ(texture.Height(), 16);
  // Rows start at the bottom, so the first pixel is from the dark half, and byte 4 * 8 * 15 begins
  // the top row. JPEG is lossy, hence the tolerance.
  EXPECT_NEAR(texture.Pixels().front(), 10, 2);
  EXPECT_NEAR(texture.Pixels()[4 * 8 * 15], 240, 2);
}

TEST(TextureTest, HasTheSizeOfAPictureThatIsDecodedLater) {
  const Bytes png = kSmall.EncodePng();
  Texture texture(1, 1);
  // Without a readable head the call fails at once and the old size stays.
  EXPECT_FALSE(texture.DecodeLater({1, 2, 3}));
  EXPECT_EQ(texture.Width(), 1);
  ASSERT_TRUE(texture.DecodeLater(png));
  // The size comes from the head and is known before anybody asks for the pixels. Pixels() then
  // needs the finished picture.
  EXPECT_EQ(texture.Width(), 2);
  EXPECT_EQ(texture.Pixels(), kSmall.Pixels);

  // A new picture, or none, replaces the one that was being decoded.
  ASSERT_TRUE(texture.DecodeLater(png));
  texture.Upload(Bytes(16, 7));
  EXPECT_EQ(texture.DrawnPixels(), Bytes(16, 7));
  // The cut is at the end, so the head is intact and the call succeeds. The damage shows only when
  // the pixels are needed: 2 * 2 * 4 = 16 zero bytes.
  ASSERT_TRUE(texture.DecodeLater({png.begin(), png.end() - 30}));
  EXPECT_EQ(texture.DrawnPixels(), Bytes(16, 0)) << "of a damaged picture";
  ASSERT_TRUE(texture.DecodeLater(png));
  texture.Destroy();
  EXPECT_TRUE(texture.DrawnPixels().empty());
}

TEST(TextureTest, RefusesWhatIsNoPicture) {
  const Bytes png = kSmall.EncodePng();
  Bytes huge = png;
  // A PNG has 8 bytes of signature, then 4 of length and 4 of chunk type before the width. The
  // width is big-endian, so this makes it 0x7f000002.
  huge[16] = 0x7f;  // the width's first byte
  const auto cut = [](Bytes bytes, std::size_t by) { return Bytes(bytes.begin(), bytes.end() - by); };
  const std::vector<Bytes> damaged{{}, {1, 2, 3}, cut(png, 30), cut(png, png.size() - 10), cut(kJpeg, 4), huge};
  Texture texture(1, 1);
  // Known pixels make it visible if a failed Decode changes the texture.
  texture.Upload({1, 2, 3, 4});
  for (const Bytes& bytes : damaged) EXPECT_FALSE(texture.Decode(bytes)) << bytes.size();
  EXPECT_EQ(texture.Pixels(), Bytes({1, 2, 3, 4}));
  EXPECT_EQ(texture.Width(), 1);
}

TEST(TextureTest, NeedsAsManyBytesAsItsFormat) {
  // Blocks are rounded up on each side: 20 by 15 pixels take 5 by 4 blocks of 4 by 4, but 3 by 2
  // blocks of 8 by 8.
  const struct {
    TextureFormat Format;
    std::size_t Bytes;
  } cases[] = {{TextureFormat::Rgba32, 1200},         {TextureFormat::Alpha8, 300},
               {TextureFormat::Rgb565, 600},          {TextureFormat::Etc1, 5 * 4 * 8},
               {TextureFormat::Etc2Rgba, 5 * 4 * 16}, {TextureFormat::Astc8x8, 3 * 2 * 16}};
  for (const auto& each : cases) {
    Texture texture(20, 15, each.Format);
    EXPECT_THROW(texture.Upload(Bytes(each.Bytes - 1)), ArgumentException);
    texture.Upload(Bytes(each.Bytes + 9));
    EXPECT_EQ(texture.Pixels().size(), each.Bytes);
  }
  // One block would cover 4 by 4 pixels, but this format has at least two along each side: 2 * 2 *
  // 8 = 32.
  EXPECT_EQ(Texture::ByteCount(4, 4, TextureFormat::PvrtcRgb4), 32u);
  EXPECT_THROW(Texture(0, 5), ArgumentOutOfRangeException);
  EXPECT_THROW(Texture(5, 1 << 20), ArgumentOutOfRangeException);
}

TEST(TextureTest, DroppedPixelsAreStillDrawn) {
  Texture texture(1, 1, TextureFormat::Rgb565);
  // The low byte comes first, so the value is 0xf800: all five red bits set, and no green or blue.
  texture.Upload({0x00, 0xf8});
  texture.DropPixels();
  EXPECT_TRUE(texture.Pixels().empty());
  EXPECT_EQ(Picture::Of(texture).Pixels, Bytes({255, 0, 0, 255}));
  texture.Destroy();
  EXPECT_TRUE(texture.DrawnPixels().empty());
  EXPECT_THROW(texture.Upload({1, 2}), ObjectDisposedException);
  EXPECT_THROW(Picture::Of(Texture(4, 4, TextureFormat::Dxt1)), ArgumentException);
}

TEST(TextureTest, TheDeviceTellsWhatItDraws) {
  const auto engine = Make<Engine>();
  // An uncompressed format needs no entry in the device's set; a compressed one does.
  EXPECT_TRUE(Texture::IsSupported(TextureFormat::Rgba32));
  EXPECT_FALSE(Texture::IsSupported(TextureFormat::Astc8x8));
  engine->Get<GraphicsDevice>().CompressedFormats.insert(TextureFormat::Astc8x8);
  EXPECT_TRUE(Texture::IsSupported(TextureFormat::Astc8x8));
}

TEST(SpriteTest, KnowsItsPlaceInTheTexture) {
  const auto texture = Make<Texture>(200, 100);
  EXPECT_EQ(Sprite::Of(texture)->OuterUv(), Vector4(0, 0, 1, 1));
  Sprite part;
  part.From = texture;
  part.Area = {50, 25, 100, 50};
  part.Border = {20, 5, 20, 5};
  EXPECT_EQ(part.OuterUv(), Vector4(0.25f, 0.25f, 0.75f, 0.75f));
  // The border moves each edge inwards: (50 + 20) / 200 = 0.35 and (150 - 20) / 200 = 0.65 across,
  // (25 + 5) / 100 = 0.3 and (75 - 5) / 100 = 0.7 upwards.
  EXPECT_EQ(part.InnerUv(), Vector4(0.35f, 0.3f, 0.65f, 0.7f));
}

}  // namespace
}  // namespace qs
