/*
 * Draws the pictures and computes the sounds of a slot game, and packs them into one scene file.
 * Each picture is a function from a point to a colour, which DrawPicture samples for every pixel.
 * Shapes get soft edges by turning the distance to their outline, in pixels, into an alpha between
 * 0 and 1. The game's shades colour the background and the reels, and its id decides which shape
 * each symbol has.
 */
#include "sandbox/backend/script_game_art.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <numbers>
#include <utility>
#include <vector>

#include "client/features/script_rendering/materials/testing/scene_file_writer.h"
#include "engine/math.h"
#include "sandbox/backend/games.h"
#include "sandbox/games/media_files.h"

namespace qs::sandbox {
namespace {

using script_rendering::SceneNode;

constexpr Color kWhite{1, 1, 1, 1};
constexpr Color kNavy{0.05f, 0.06f, 0.16f, 1};

// `colorAt` gets a point between the top left corner, which is 0, and the bottom right corner, which is 1.
SceneNode DrawPicture(std::uint32_t hash, int width, int height, const std::function<Color(Vector2)>& colorAt) {
  std::string pixels;
  pixels.reserve(4 * static_cast<std::size_t>(width * height));
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // Adding a half samples the centre of each pixel, so the picture is symmetrical.
      const Color color = colorAt({(static_cast<float>(x) + 0.5f) / static_cast<float>(width),
                                   (static_cast<float>(y) + 0.5f) / static_cast<float>(height)});
      for (const float each : {color.R, color.G, color.B, color.A}) {
        // Four bytes per pixel, in the order red, green, blue, alpha. Clamping keeps a colour that
        // overshoots from wrapping around in the byte.
        pixels += static_cast<char>(std::lround(255 * Clamp01(each)));
      }
    }
  }
  return SceneNode::Texture(hash, static_cast<std::uint32_t>(width), static_cast<std::uint32_t>(height), pixels);
}

// A rectangle with round corners. `size` and `radius` are in pixels.
float Coverage(Vector2 point, Vector2 size, float radius) {
  // x and y tell how far the point lies beyond a rectangle that is smaller by the radius on each
  // side; inside it they are 0. With a radius of 12, the centre of a pixel on the left edge,
  // halfway down, is 11.5 beyond it and gets 0.5, and the next pixel inwards is fully covered.
  const float x = std::max(std::abs(point.X - 0.5f) * size.X - size.X / 2 + radius, 0.0f);
  const float y = std::max(std::abs(point.Y - 0.5f) * size.Y - size.Y / 2 + radius, 0.0f);
  return Clamp01(radius - std::hypot(x, y));
}

SceneNode DrawPanel(std::uint32_t hash, int width, int height, const Color& top, const Color& bottom) {
  const Vector2 size(static_cast<float>(width), static_cast<float>(height));
  return DrawPicture(hash, width, height,
                     [&](Vector2 point) { return Lerp(top, bottom, point.Y).WithAlpha(Coverage(point, size, 12)); });
}

// Symbols are stars. One whose inner corners are far out is a polygon.
constexpr struct Star {
  int Points;
  // Relative to the outer corners, which are at 1. The cosine of pi / Points makes the edges
  // straight: 0.5 for a triangle, 0.707 for a square. A smaller value gives a star, and 48 points
  // at 0.99 look like a circle.
  float InnerRadius;
  Color Tint;
} kStars[] = {{3, 0.5f, {0.35f, 0.80f, 0.45f, 1}},  {4, 0.707f, {0.93f, 0.35f, 0.36f, 1}},
              {5, 0.45f, {1.00f, 0.80f, 0.25f, 1}}, {6, 0.866f, {0.32f, 0.62f, 0.98f, 1}},
              {4, 0.36f, {0.95f, 0.95f, 1.00f, 1}}, {5, 0.809f, {0.98f, 0.55f, 0.22f, 1}},
              {8, 0.72f, {0.92f, 0.45f, 0.85f, 1}}, {48, 0.99f, {0.25f, 0.82f, 0.86f, 1}},
              {6, 0.577f, {0.66f, 0.48f, 0.98f, 1}}};

// How far the star reaches in the direction of the point, which is relative to its centre.
float RadiusTowards(Vector2 point, const Star& star) {
  const float half = std::numbers::pi_v<float> / static_cast<float>(star.Points);
  // The angle is measured from straight up, as y grows downwards. Folding it into 0 to half leaves
  // a single edge to consider, from an outer corner to the next inner one.
  const float angle = std::abs(std::remainder(std::atan2(point.X, -point.Y), 2 * half));
  const float height = star.InnerRadius * std::sin(half);
  // Where the ray meets that edge: at angle 0 this gives 1, the outer corner, and at half it gives
  // InnerRadius.
  return height / (std::cos(angle) * height - std::sin(angle) * (star.InnerRadius * std::cos(half) - 1));
}

SceneNode DrawSymbol(std::uint32_t digit, const Star& star) {
  constexpr int kSide = 160;
  constexpr float kRadius = 0.46f, kRim = 0.8f;
  return DrawPicture(kSymbol + digit, kSide, kSide, [&](Vector2 point) {
    const Vector2 way = point - Vector2(0.5f, 0.5f);
    // Both are fractions of the picture's side, so the outer corners are 0.46 from the centre and
    // stay within the picture.
    const float reach = kRadius * RadiusTowards(way, star), distance = std::hypot(way.X, way.Y);
    // Multiplying by kSide turns the distance into pixels, so the change from body to rim takes
    // one pixel. The rim is the outer fifth of the reach.
    const float inside = Clamp01((reach * kRim - distance) * kSide);
    const Color body = Lerp(star.Tint, kWhite, 0.45f * (1 - point.Y));
    return Lerp(Lerp(star.Tint, kNavy, 0.4f), body, inside).WithAlpha(Clamp01((reach - distance) * kSide));
  });
}

// The lines of each character: points with an x from 0 to 4 and a y from 0 to 7, where 6 is the base line.
constexpr std::pair<char, const char*> kLetters[] = {
    {'A', "0602204246 0444"},
    {'B', "0006 003041423303 3344453606"},
    {'C', "4130100105163645"},
    {'D', "00304145360600"},
    {'E', "40000646 0333"},
    {'F', "400006 0333"},
    {'G', "41301001051636454323"},
    {'H', "0006 4046 0343"},
    {'I', "1030 2026 1636"},
    {'J', "4045361605"},
    {'K', "0006 400346"},
    {'L', "000646"},
    {'M', "0600234046"},
    {'N', "06004640"},
    {'O', "103041453616050110"},
    {'P', "06003041423303"},
    {'Q', "103041453616050110 3446"},
    {'R', "06003041423303 2346"},
    {'S', "413010010213334445361605"},
    {'T', "0040 2026"},
    {'U', "000516364540"},
    {'V', "002640"},
    {'W', "0006234640"},
    {'X', "0046 4006"},
    {'Y', "002340 2326"},
    {'Z', "00400646"},
    {'0', "103041453616050110"},
    {'1', "112026 1636"},
    {'2', "01103041420646"},
    {'3', "01103041423313 334445361605"},
    {'4', "300444 3036"},
    {'5', "400003334445361605"},
    {'6', "4130100105163645443303"},
    {'7', "004016"},
    {'8', "103041423313020110 1304051636454433"},
    {'9', "0516364541301001021343"},
    {',', "2516"},
};

float DistanceToLine(Vector2 point, Vector2 from, Vector2 to) {
  const Vector2 way = to - from, start = point - from;
  // The nearest point of the line as a fraction of its length, clamped so that beyond an end the
  // distance is to that end. The two ends must differ, or this divides by zero.
  const float along = Clamp01((start.X * way.X + start.Y * way.Y) / (way.X * way.X + way.Y * way.Y));
  return std::hypot(start.X - along * way.X, start.Y - along * way.Y);
}

SceneNode DrawLetter(char character) {
  constexpr int kSide = 64;
  return DrawPicture(kLetter + static_cast<std::uint32_t>(character), kSide, kSide,
                     [&](Vector2 point) { return kWhite.WithAlpha(InkOfLetter(character, point, kSide)); });
}

std::string MakeSound(float seconds, const std::function<float(float)>& sampleAt) {
  constexpr int kRate = 22050;
  std::vector<float> samples(static_cast<std::size_t>(seconds * kRate));
  for (std::size_t i = 0; i < samples.size(); ++i) samples[i] = sampleAt(static_cast<float>(i) / kRate);
  return MakeWaveFile(kRate, samples);
}

float Chime(float time, float pitch) {
  // Fades quickly: after half a second, exp(-3) leaves about 5 percent.
  return std::exp(-6 * time) * std::sin(2 * std::numbers::pi_v<float> * pitch * time);
}

}  // namespace

float InkOfLetter(char character, Vector2 point, float side) {
  constexpr float kUnits = 8, kThickness = 0.55f;  // the picture is so many units high and wide
  const auto* const found = std::ranges::find(kLetters, character, &std::pair<char, const char*>::first);
  // A character without lines has no ink, so its picture is fully transparent.
  if (found == std::end(kLetters)) return 0;
  const std::string_view lines = found->second;
  const auto corner = [&](std::size_t at) {
    // Maps x from 0 to 4 onto 1.2 to 6.8, which leaves equal margins in the 8 units, and moves y
    // down by 1.
    return Vector2(1.2f + 1.4f * static_cast<float>(lines[at] - '0'), 1 + static_cast<float>(lines[at + 1] - '0'));
  };
  float nearest = kUnits;
  // Each point is two digits, and each joins the next one until a space. In "0040 2026", step 0
  // draws the bar from 00 to 40, step 2 meets the space and skips to 5, and there the stem from 20
  // to 26 follows.
  for (std::size_t i = 0; i + 3 < lines.size(); i += lines[i + 2] == ' ' ? 3 : 2) {
    if (lines[i + 2] != ' ') nearest = std::min(nearest, DistanceToLine(point * kUnits, corner(i), corner(i + 2)));
  }
  // kThickness is half the width of a stroke. At a side of 64 a unit is 8 pixels, so strokes are
  // about 9 pixels wide, with an edge that fades over one pixel.
  return Clamp01((kThickness - nearest) * side / kUnits + 0.5f);
}

std::string DrawScriptGameArt(const Game& game) {
  std::vector<SceneNode> nodes;
  nodes.push_back(DrawPicture(kBackground, 112, 112, [&](Vector2 point) {
    // The factor makes the colours change faster sideways than up and down, so the bright middle
    // is an upright oval.
    const float distance = std::hypot(1.2f * (point.X - 0.5f), point.Y - 0.5f);
    return Lerp(game.Shade(0.5f), Lerp(game.Shade(0.1f), kNavy, 0.5f), distance * 1.5f);
  }));
  nodes.push_back(
      DrawPanel(kReel, 106, 285, Lerp(game.Shade(0.05f), kNavy, 0.6f), Lerp(game.Shade(0.25f), kNavy, 0.6f)));
  nodes.push_back(DrawPanel(kPanel, 120, 52, {0.30f, 0.52f, 0.85f, 1}, {0.20f, 0.38f, 0.68f, 1}));
  nodes.push_back(DrawPicture(kGlow, 64, 64, [](Vector2 point) {
    const float nearness = Clamp01(1 - 2 * std::hypot(point.X - 0.5f, point.Y - 0.5f));
    return Color(1, 0.85f, 0.4f, Clamp01(1.3f * nearness));
  }));
  // Another shape is the most valuable one in each game.
  for (std::uint32_t digit = 1; digit <= std::size(kStars); ++digit) {
    // There are as many shapes as digits, so within a game no two symbols share one. For the id 0,
    // digit 1 gets the second shape and digit 9 the first.
    nodes.push_back(DrawSymbol(digit, kStars[(digit + static_cast<std::uint32_t>(game.Id)) % std::size(kStars)]));
  }
  for (const auto& [character, lines] : kLetters) nodes.push_back(DrawLetter(character));

  nodes.push_back(SceneNode::Sound(kSpinSound, MakeSound(0.4f, [](float time) {
                                     // As the pitch itself grows with time, the tone heard rises
                                     // twice as fast as the formula suggests, from 220 Hz to about
                                     // 484 Hz at the end.
                                     return 0.5f * Chime(time, 220 + 330 * time);  // rises
                                   })));
  nodes.push_back(SceneNode::Sound(kWinSound, MakeSound(1, [](float time) {
                                     constexpr float kPitches[] = {523.25f, 659.25f, 783.99f, 1046.5f};
                                     float sum = 0;
                                     for (const float pitch : kPitches) {
                                       // Chimes start at 0, 0.12, 0.24 and 0.36 seconds. Before
                                       // its start a chime must be left out, as exp would make it
                                       // louder than 1. A quarter of each keeps the sum within 1.
                                       if (time >= 0) sum += 0.25f * Chime(time, pitch);
                                       time -= 0.12f;  // the next one starts later
                                     }
                                     return sum;
                                   })));
  return script_rendering::SceneFile(nodes);
}

}  // namespace qs::sandbox
