/*
 * Paints a game's picture into a buffer of RGBA bytes whose rows run from the bottom up, then
 * encodes it as PNG. DrawGround fills every pixel, then the emblem goes on with its shadow, then
 * each text after its own shadow. These later layers all go through Cover, which blends the
 * colours and leaves the opacity of the ground as it is.
 */
#include "sandbox/backend/game_pictures.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <map>
#include <numbers>
#include <vector>

#include "engine/files/local_files.h"
#include "engine/graphics/picture.h"
#include "sandbox/backend/games.h"
#include "sandbox/backend/script_game_art.h"

namespace qs::sandbox {
namespace {

constexpr Color kShadow{0.05f, 0.04f, 0.1f};

// How strongly the pattern lightens the ground, from 0 to 1. The point is relative to the emblem, whose side is 2.
float PatternAt(int pattern, Vector2 point, float distance) {
  const auto stripes = [](float position, float sharpness) {
    // One light and one dark stripe for each whole step of the position. The sharpness steepens
    // the sine before it is clamped, so a high value leaves only a narrow soft edge.
    return Clamp01(0.5f + sharpness * std::sin(2 * std::numbers::pi_v<float> * position));
  };
  switch (pattern % 4) {
    case 0:
      // The angle runs from -6 to 6, which gives 12 rays, and no seam shows where it wraps because
      // both ends are whole numbers. The sharpness grows with the distance because rays widen
      // outwards; so their edges stay equally soft.
      return stripes(6 * std::atan2(point.Y, point.X) / std::numbers::pi_v<float>, 8 * distance);  // rays
    case 1:
      return stripes(2 * distance, 12);  // rings
    case 2:
      return stripes(1.5f * (point.X + point.Y), 12);
    default:
      return stripes(2 * (std::abs(point.X) + std::abs(point.Y)), 12);  // diamonds
  }
}

// Interpolates between the pixels. The point is in shares of the picture's size, and transparent outside it.
Color ColorAt(const Picture& picture, Vector2 point) {
  // Pixel centres lie at halves. In a picture 100 wide, 0.5 becomes 49.5, halfway between pixels
  // 49 and 50.
  const float x = point.X * static_cast<float>(picture.Width) - 0.5f;
  const float y = point.Y * static_cast<float>(picture.Height) - 0.5f;
  const int left = static_cast<int>(std::floor(x)), bottom = static_cast<int>(std::floor(y));
  // All four neighbours must exist, so the outermost half pixel counts as outside too.
  if (left < 0 || bottom < 0 || left + 1 >= picture.Width || bottom + 1 >= picture.Height) return {0, 0, 0, 0};
  std::array<float, 4> sum{};
  for (const int row : {0, 1}) {
    for (const int column : {0, 1}) {
      // If x lies 0.25 past the left pixel, the left column weighs 0.75 and the right one 0.25.
      const float share = std::abs(1 - column - (x - left)) * std::abs(1 - row - (y - bottom));
      const std::uint8_t* pixel = &picture.Pixels[4 * ((bottom + row) * picture.Width + left + column)];
      // Colours are weighted by opacity and divided by its sum at the end. Otherwise the hidden
      // colour of transparent pixels would tint the emblem's edge.
      const float opacity = share * pixel[3] / 255;
      for (const int channel : {0, 1, 2}) sum[channel] += opacity * pixel[channel] / 255;
      sum[3] += opacity;
    }
  }
  if (sum[3] <= 0) return {0, 0, 0, 0};
  return {sum[0] / sum[3], sum[1] / sum[3], sum[2] / sum[3], sum[3]};
}

using Pixel = std::array<std::uint8_t, 4>;

Pixel PixelOf(const Color& color) {
  const Color32 bytes(color);
  return {bytes.R, bytes.G, bytes.B, bytes.A};
}

void Cover(std::uint8_t* pixel, const Color& paint) {
  const auto cover = [&](std::uint8_t& channel, float value) {
    // The added half rounds instead of cutting off: 100 covered by 1.0 at half opacity gives
    // 177.5, stored as 178.
    channel = static_cast<std::uint8_t>(Lerp(channel, 255 * value, paint.A) + 0.5f);
  };
  cover(pixel[0], paint.R);
  cover(pixel[1], paint.G);
  cover(pixel[2], paint.B);
}

// Light around the emblem and dark towards the edges.
Picture DrawGround(const Game& game, int width, int height, Vector2 center, float side) {
  const Color color = game.Shade(0.95f);
  const Color light = Lerp(color, {}, 0.35f), dark = Lerp(kShadow, color, 0.35f);
  // Mixing the 256 shades beforehand leaves only a lookup for each pixel.
  std::array<Pixel, 256> shades;
  for (std::size_t i = 0; i < shades.size(); ++i) shades[i] = PixelOf(Lerp(dark, light, i / 255.0f));

  // Half the diagonal. With a centre off the middle, far corners lie beyond it and are clamped to
  // the darkest shade.
  const float reach = std::hypot(static_cast<float>(width), static_cast<float>(height)) / 2;
  Picture picture{width, height, std::vector<std::uint8_t>(4 * static_cast<std::size_t>(width) * height)};
  auto to = picture.Pixels.begin();
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const Vector2 offset{x + 0.5f - center.X, y + 0.5f - center.Y};
      const float distance = std::sqrt(offset.X * offset.X + offset.Y * offset.Y);
      // Dividing by half the side puts the emblem's edge at 1, so the pattern grows with the
      // emblem.
      const float pattern = PatternAt(game.Id, {offset.X * 2 / side, offset.Y * 2 / side}, distance * 2 / side);
      // The pattern closes at most 22% of the gap to full brightness. Halfway out, 0.5 rises to
      // 0.61 at most, which is shade 155.
      const float brightness = Lerp(1 - Clamp01(distance / reach), 1, 0.22f * pattern);
      to = std::ranges::copy(shades[static_cast<std::size_t>(255 * brightness)], to).out;
    }
  }
  return picture;
}

void Write(Picture& picture, const Writing& writing, Vector2 offset, const Color& color) {
  const int side = static_cast<int>(writing.Size);
  // Each letter takes a square, so the text is as wide as its letter count times the size, and
  // half of that lies left of the centre.
  const int left = static_cast<int>(writing.Center.X + offset.X) - side * static_cast<int>(writing.Words.size()) / 2;
  const int top = static_cast<int>(writing.Center.Y + offset.Y) + side / 2;
  for (int i = 0; i < std::ssize(writing.Words); ++i) {
    for (int y = 0; y < side; ++y) {
      for (int x = 0; x < side; ++x) {
        const Vector2 place{(x + 0.5f) / writing.Size, (y + 0.5f) / writing.Size};
        // Letters are read from the top down while the picture's rows go up, hence top - y.
        // Nothing is clipped here: the text and its shadow must fit into the picture.
        std::uint8_t* pixel =
            &picture.Pixels[4 * (static_cast<std::size_t>(top - y) * picture.Width + left + i * side + x)];
        Cover(pixel, color.WithAlpha(InkOfLetter(writing.Words[i], place, writing.Size)));
      }
    }
  }
}

}  // namespace

// For a name without a space, rfind returns npos, and adding 1 wraps to 0, so the whole name is
// the emblem.
std::string EmblemOf(const Game& game) { return game.Name.substr(game.Name.rfind(' ') + 1); }

const std::string& EmblemFile(const std::string& emblem) {
  static std::map<std::string, std::string> files;
  std::string& file = files[emblem];
  if (file.empty()) file = LocalFiles().Read("sandbox/backend/data/emblems/" + emblem + ".png");
  return file;
}

std::string DrawGamePicture(const Game& game, int width, int height, Vector2 center, float side,
                            const std::vector<Writing>& writings) {
  const std::string& file = EmblemFile(EmblemOf(game));
  const Picture emblem = Picture::Decode({file.begin(), file.end()}).value();
  Picture picture = DrawGround(game, width, height, center, side);
  const Vector2 corner = center - Vector2{side / 2, side / 2};
  // The shadow lies 2% of the side to the right and 4% down, so 5% more room below and on the
  // right holds it. For a side of 210 that is 10 pixels.
  const int margin = static_cast<int>(0.05f * side);  // for the shadow
  // The bounds are cut to the picture, so an emblem may reach over its edge.
  for (int y = std::max(0, static_cast<int>(corner.Y) - margin); y < std::min<float>(height, corner.Y + side); ++y) {
    for (int x = std::max(0, static_cast<int>(corner.X)); x < std::min<float>(width, corner.X + side + margin); ++x) {
      std::uint8_t* pixel = &picture.Pixels[4 * (static_cast<std::size_t>(y) * width + x)];
      const Vector2 place{(x + 0.5f - corner.X) / side, (y + 0.5f - corner.Y) / side};
      // Only the emblem's opacity shapes the shadow. It must be painted before the emblem, which
      // would otherwise be darkened by it.
      Cover(pixel, kShadow.WithAlpha(0.35f * ColorAt(emblem, {place.X - 0.02f, place.Y + 0.04f}).A));
      Cover(pixel, ColorAt(emblem, place));
    }
  }
  for (const Writing& each : writings) {
    Write(picture, each, {3, -3}, kShadow);
    Write(picture, each, {}, {});
  }
  const auto png = picture.EncodePng();
  return {png.begin(), png.end()};
}

}  // namespace qs::sandbox
