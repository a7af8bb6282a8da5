/*
 * Draws boxes, glows, texts and symbols straight into the pixels of a surface, with SDL_ttf for
 * the shapes of letters. Begin sets the surface, whose pixels must stay valid while drawing goes
 * on, and End closes the frame and tidies the caches. Letters go through MaskOf, which keeps their
 * opacities from frame to frame, and Paint, which colors them. Whatever the shape, its pixels end
 * up in Blend, which has no bounds check, so the callers first cut their ranges to the surface.
 */
#include "sandbox/libraries/android_host_extension/canvas.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>
#include <cstring>

namespace host_extension {
namespace {

constexpr const char* kFont = "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf";
constexpr int kSmallestFont = 6;
constexpr std::size_t kMostFonts = 100;  // each keeps a file open, and a window of another size needs others

// Shares outside 0 to 1 give the end values. Fill relies on this, as it passes opacities above 1
// and below 0.
std::uint8_t Mix(int from, int to, double share) {
  return static_cast<std::uint8_t>(std::lround(from + (to - from) * std::clamp(share, 0.0, 1.0)));
}

Color Mix(const Color& from, const Color& to, double share) {
  return {Mix(from.R, to.R, share), Mix(from.G, to.G, share), Mix(from.B, to.B, share), Mix(from.A, to.A, share)};
}

}  // namespace

// A negative share darkens: -0.55 turns 200 into 90. The opacity stays as it is.
Color Color::Lighter(double share) const {
  const std::uint8_t end = share > 0 ? 255 : 0;
  return Mix(*this, {end, end, end, A}, std::abs(share));
}

Color Color::Faded(double opacity) const { return {R, G, B, Mix(0, A, opacity)}; }

Canvas::Canvas() { TTF_Init(); }

Canvas::~Canvas() {
  // Fonts must be closed before TTF_Quit, and members would be destroyed only after this body.
  _fonts.clear();
  TTF_Quit();
}

void Canvas::Begin(const Surface& surface) { _surface = surface; }

void Canvas::End() {
  // Drops the masks that this frame did not use, then resets the marks for the next one. Masks
  // hold copies of the pixels, so they outlast their fonts.
  std::erase_if(_masks, [](const auto& entry) { return !entry.second.IsUsed; });
  for (auto& [key, mask] : _masks) mask.IsUsed = false;
  if (_fonts.size() > kMostFonts) _fonts.clear();
}

void Canvas::Fill(const Area& area, const Color& top, const Color& bottom, double cornerRadius) {
  const int left = std::max(0, static_cast<int>(area.X)), above = std::max(0, static_cast<int>(area.Y));
  const int right = std::min(_surface.Width, static_cast<int>(std::ceil(area.X + area.Width)));
  const int below = std::min(_surface.Height, static_cast<int>(std::ceil(area.Y + area.Height)));
  // The radius of at least 0.5 also smooths edges between pixels: a box from 0 to 100.4 gives
  // pixel 100 an opacity of 0.4.
  const double radius = std::max(cornerRadius, 0.5), halfWidth = area.Width / 2, halfHeight = area.Height / 2;
  for (int y = above; y < below; ++y) {
    const Color color = Mix(top, bottom, (y - area.Y) / area.Height);
    const double beyondY = std::max(std::abs(y + 0.5 - area.Y - halfHeight) - halfHeight + radius, 0.0);
    for (int x = left; x < right; ++x) {
      // How far the pixel's middle lies outside the box shrunk by the radius. With a width of 100
      // and a radius of 10, pixel 97 is 7.5 beyond. If it is 6.5 beyond in the other direction,
      // the distance is about 9.92 and the opacity 0.58.
      const double beyondX = std::max(std::abs(x + 0.5 - area.X - halfWidth) - halfWidth + radius, 0.0);
      const bool isCorner = beyondX > 0 || beyondY > 0;
      Blend(x, y, isCorner ? color.Faded(radius + 0.5 - std::hypot(beyondX, beyondY)) : color);
    }
  }
}

void Canvas::Glow(const Area& area, const Area& clip, const Color& color) {
  const int left = static_cast<int>(std::max({0.0, area.X, clip.X}));
  const int right = static_cast<int>(std::min({1.0 * _surface.Width, area.X + area.Width, clip.X + clip.Width}));
  const int below = static_cast<int>(std::min({1.0 * _surface.Height, area.Y + area.Height, clip.Y + clip.Height}));
  for (int y = static_cast<int>(std::max({0.0, area.Y, clip.Y})); y < below; ++y) {
    for (int x = left; x < right; ++x) {
      // Scaled so that the distance is 0 in the middle and 1 on the ellipse that touches the
      // area's sides, where the glow has faded out.
      const double distance =
          std::hypot(2 * (x + 0.5 - area.X) / area.Width - 1, 2 * (y + 0.5 - area.Y) / area.Height - 1);
      if (distance < 1) Blend(x, y, color.Faded(1 - distance));
    }
  }
}

void Canvas::Write(const std::string& text, const Area& area, double size, const Color& color) {
  if (text.empty()) return;
  const Mask* mask = &MaskOf(text, static_cast<int>(size), 0, false);
  // A text of size 40 that is 200 wide is tried at 30 in an area of 150, then one size smaller at
  // a time. The search gives up at kSmallestFont, and Paint cuts off what is still too wide.
  if (mask->Width > area.Width) {
    // The widths of letters are whole pixels, so smaller ones can still be too wide.
    int smaller = static_cast<int>(size * area.Width / mask->Width);
    do mask = &MaskOf(text, smaller, 0, false);
    while (mask->Width > area.Width && --smaller > kSmallestFont);
  }
  Paint(*mask, area.X + area.Width / 2, area.Y + area.Height / 2, area, color, color);
}

void Canvas::DrawSymbol(const std::string& character, const Area& area, const Area& clip, const Color& color,
                        double opacity) {
  const double side = std::min(area.Width, area.Height);
  const int rim = std::max(1, static_cast<int>(side / 32));
  const Mask& sample = MaskOf(character, static_cast<int>(side), 0, true);
  // Scales by the measured sample so that the longer side fits between the rims. With a side of 96
  // the rim is 3, and a sample 80 wide gives 96 * 90 / 80 = 108. The 1 avoids a division by zero
  // for an empty mask.
  const int size = static_cast<int>(side * (side - 2 * rim) / std::max({sample.Width, sample.Height, 1}));
  const double x = area.X + area.Width / 2, y = area.Y + area.Height / 2;
  const Color dark = color.Lighter(-0.55).Faded(opacity);
  // The dark, outlined shape goes first, so that only its rim shows around the bright one.
  Paint(MaskOf(character, size, rim, true), x, y, clip, dark, dark);
  Paint(MaskOf(character, size, 0, true), x, y, clip, color.Lighter(0.55).Faded(opacity), color.Faded(opacity));
}

TTF_Font* Canvas::FontOf(int size, int rim) {
  // The outline is a setting of the font itself, so each rim needs a font of its own.
  auto& font = _fonts[{size, rim}];
  if (!font) {
    font.reset(TTF_OpenFont(kFont, size));
    if (font) TTF_SetFontOutline(font.get(), rim);
  }
  return font.get();
}

const Canvas::Mask& Canvas::MaskOf(const std::string& text, int size, int rim, bool isTrimmed) {
  size = std::max(size, kSmallestFont);
  const auto [found, isNew] = _masks.try_emplace({text, size, rim, isTrimmed});
  Mask& mask = found->second;
  mask.IsUsed = true;
  // Only a new entry is drawn. One that failed stays as it is until End drops it.
  TTF_Font* font = isNew ? FontOf(size, rim) : nullptr;
  SDL_Surface* drawn = font ? TTF_RenderUTF8_Blended(font, text.c_str(), {255, 255, 255, 255}) : nullptr;
  if (!drawn) return mask;

  const auto alphaAt = [&](int x, int y) {
    std::uint32_t pixel = 0;
    // Rows are pitch bytes apart, which can be more than 4 * width.
    std::memcpy(&pixel, static_cast<std::uint8_t*>(drawn->pixels) + y * drawn->pitch + 4 * x, sizeof(pixel));
    return static_cast<std::uint8_t>(pixel >> drawn->format->Ashift);
  };
  int left = 0, top = 0, right = drawn->w, bottom = drawn->h;
  if (isTrimmed) {
    const int width = right, height = bottom;
    // The bounds start inside out, so a drawing without any visible pixel ends with a width and
    // height of 0.
    left = width, top = height, right = 0, bottom = 0;
    for (int y = 0; y < height; ++y) {
      for (int x = 0; x < width; ++x) {
        if (alphaAt(x, y) == 0) continue;
        left = std::min(left, x), right = std::max(right, x + 1);
        top = std::min(top, y), bottom = std::max(bottom, y + 1);
      }
    }
  }
  mask.Width = std::max(right - left, 0);
  mask.Height = std::max(bottom - top, 0);
  for (int y = top; y < bottom; ++y) {
    for (int x = left; x < right; ++x) mask.Pixels.push_back(alphaAt(x, y));
  }
  SDL_FreeSurface(drawn);
  return mask;
}

void Canvas::Paint(const Mask& mask, double middleX, double middleY, const Area& clip, const Color& top,
                   const Color& bottom) {
  const int left = static_cast<int>(std::lround(middleX - mask.Width / 2.0));
  const int above = static_cast<int>(std::lround(middleY - mask.Height / 2.0));
  const int firstX = std::max({0, left, static_cast<int>(clip.X)});
  const int endX = std::min({_surface.Width, left + mask.Width, static_cast<int>(clip.X + clip.Width)});
  const int firstY = std::max({0, above, static_cast<int>(clip.Y)});
  const int endY = std::min({_surface.Height, above + mask.Height, static_cast<int>(clip.Y + clip.Height)});
  for (int y = firstY; y < endY; ++y) {
    // The gradient spans the whole mask and not just the visible part, so clipping does not shift
    // the colors. An empty mask never gets here, which rules out a division by zero.
    Color color = Mix(top, bottom, static_cast<double>(y - above) / mask.Height);
    const int opacity = color.A;
    const std::uint8_t* row = &mask.Pixels[static_cast<std::size_t>((y - above) * mask.Width)];
    for (int x = firstX; x < endX; ++x) {
      // Combines both opacities: 128 in the mask and 200 in the color give 100.
      color.A = static_cast<std::uint8_t>(row[x - left] * opacity / 255);
      Blend(x, y, color);
    }
  }
}

void Canvas::Blend(int x, int y, const Color& color) {
  if (color.A == 0) return;
  std::uint8_t* pixel =
      _surface.Pixels + 4 * ((_surface.Height - 1 - y) * static_cast<std::ptrdiff_t>(_surface.Width) + x);
  const auto mix = [&](std::uint8_t under, std::uint8_t over) {
    // With an opacity of 51, 200 over 100 gives 100 + 100 * 51 / 255 = 120.
    return static_cast<std::uint8_t>(under + (over - under) * color.A / 255);
  };
  pixel[0] = mix(pixel[0], color.R);
  pixel[1] = mix(pixel[1], color.G);
  pixel[2] = mix(pixel[2], color.B);
  pixel[3] = 255;
}

}  // namespace host_extension
