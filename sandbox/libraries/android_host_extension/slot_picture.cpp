/*
 * Paints one frame of a slot game: a cached background, then either the reels or the rules, then
 * the view's parts on top. Draw stores the scale before anything else, because On uses it to turn
 * the game's units into pixels of the surface. DrawBackground paints into a buffer of its own,
 * which is copied under each frame and painted anew only when the surface changes its size.
 * Symbols on the reels and in the rules both go through DrawSymbol, so a digit looks the same in
 * both places.
 */
#include "sandbox/libraries/android_host_extension/slot_picture.h"

#include <algorithm>
#include <cmath>

namespace host_extension {
namespace {

constexpr Color kWhite{255, 255, 255}, kGold{255, 208, 80}, kGrey{165, 173, 195}, kField{8, 9, 16};
constexpr Color kButton{58, 110, 196}, kSpinButton{38, 153, 77};

// From the least valuable symbol to the most valuable one.
constexpr const char* kSymbols[][9] = {
    {"☁", "☂", "✂", "♫", "❄", "☎", "✈", "☀", "★"},
    {"♣", "♠", "♦", "♥", "♟", "♞", "♜", "♛", "♚"},
    {"☘", "❖", "⚑", "♪", "❁", "✦", "✿", "❤", "☻"},
    {"☂", "⚙", "☁", "⚑", "♥", "♞", "☸", "⚓", "✪"},
};
// Runs parallel to each row of kSymbols, so it needs as many entries as a row. The colour belongs
// to the position and not to the sign: "☂" is second in the first set and blue, but first in the
// last set and green.
constexpr Color kSymbolColors[] = {{108, 196, 96},  {74, 160, 240},  {176, 120, 240}, {240, 140, 60}, {70, 210, 210},
                                   {240, 110, 180}, {205, 215, 235}, {235, 80, 80},   {255, 190, 50}};

Area ReelOf(const Area& reels, int reel) {
  // A hundredth of the width lies between neighbouring reels, and none at the outer edges. With
  // five reels in an area 1000 wide, the gap is 10, each reel is (1000 - 40) / 5 = 192 wide, and
  // reel 1 begins 202 from the left.
  const double gap = reels.Width / 100, width = (reels.Width - (Reels::kCount - 1) * gap) / Reels::kCount;
  return {reels.X + reel * (width + gap), reels.Y, width, reels.Height};
}

}  // namespace

Area SlotPicture::On(const Area& place) const {
  return {place.X * _scale.X, place.Y * _scale.Y, place.Width * _scale.X, place.Height * _scale.Y};
}

void SlotPicture::Draw(const Surface& surface, const Scale& scale, const View& view, const Reels& reels) {
  _scale = scale;
  Area reelsArea;
  // The reels are looked up before anything is painted, since the background, the symbols and the
  // rules all need their area. If several parts have this kind, the last one counts.
  for (const Part& each : view.Parts) {
    if (each.Type == Part::Kind::Reels) reelsArea = On(each.Place);
  }
  const std::size_t size = 4 * static_cast<std::size_t>(surface.Width) * static_cast<std::size_t>(surface.Height);
  // The number of bytes alone cannot tell 200x100 from 100x200, which both need 80000, so the
  // width is compared too. The place of the reels is not compared: it must stay the same in the
  // game's units while the surface keeps its size.
  if (_background.size() != size || _backgroundWidth != surface.Width) {
    _background.assign(size, 0);
    _backgroundWidth = surface.Width;
    _canvas.Begin({_background.data(), surface.Width, surface.Height});
    DrawBackground(surface, reelsArea);
  }
  // Replaces all pixels of the last frame, so it has to come before any other drawing on the
  // surface. The rows are copied as one block, with 4 bytes a pixel and no padding between them.
  std::ranges::copy(_background, surface.Pixels);
  _canvas.Begin(surface);
  if (view.AreRulesShown) {
    DrawRules(reelsArea);
  } else {
    DrawReels(reelsArea, view, reels);
  }
  // Parts come last and in the order of the view, so they lie above the reels, and a later part
  // covers an earlier one.
  for (const Part& each : view.Parts) DrawPart(each, On(each.Place));
  _canvas.End();
}

void SlotPicture::DrawBackground(const Surface& surface, const Area& reels) {
  const Area game = On(_game);
  _canvas.Fill(game, _look.Tint.Lighter(-0.82), _look.Tint.Lighter(-0.9));
  // The glow is half again as large as the game and has the same centre: for a game 400 wide at 0
  // it reaches from -100 to 500.
  _canvas.Glow({game.X - game.Width / 4, game.Y - game.Height / 4, game.Width * 1.5, game.Height * 1.5}, game,
               _look.Tint.Lighter(-0.35).Faded(0.75));
  for (int i = 0; i < Reels::kCount; ++i) {
    _canvas.Fill(ReelOf(reels, i), _look.Tint.Lighter(-0.92), _look.Tint.Lighter(-0.8), surface.Height / 70.0);
  }
}

void SlotPicture::DrawPart(const Part& part, const Area& place) {
  const double height = place.Height, radius = height / 8;
  const double strength = part.IsEnabled ? 1 : 0.4;
  const auto drawButton = [&](const Color& color) {
    // A disabled button has strength 0.4, which changes both ends of the gradient: the first
    // colour gets 0.06 and then -0.6 instead of 0.15 and then 0, the second -0.66 instead of
    // -0.15.
    _canvas.Fill(place, color.Lighter(0.15 * strength).Lighter(strength - 1), color.Lighter(strength * 0.85 - 1),
                 radius);
    // Counts bytes, not characters. A sign such as "★" takes three bytes in UTF-8 and gets the
    // larger type, as does a text of up to three ASCII letters.
    const bool isSign = part.Text.size() <= 3;  // one character
    _canvas.Write(part.Text, {place.X + place.Width / 8, place.Y, place.Width * 3 / 4, height},
                  height * (isSign ? 0.5 : 0.36), kWhite.Faded(strength));
  };
  switch (part.Type) {
    case Part::Kind::Words:
      return _canvas.Write(part.Text, place, height * 0.8, kWhite);
    case Part::Kind::Win:
      return _canvas.Write(part.Text, place, height * 0.8, kGold);
    case Part::Kind::Field: {
      // "BET\n500" gives the caption "BET" and the value "500". The text needs its line break:
      // without one, lineEnd + 1 wraps round to 0, and the whole text appears in both places.
      const auto lineEnd = part.Text.find('\n');
      _canvas.Fill(place, kField, kField, radius);
      _canvas.Write(part.Text.substr(0, lineEnd), {place.X, place.Y + height * 0.1, place.Width, height * 0.3},
                    height * 0.2, kGrey);
      return _canvas.Write(part.Text.substr(lineEnd + 1),
                           Area{place.X, place.Y + height * 0.38, place.Width, height * 0.5}.Inside(height * 0.05),
                           height * 0.32, kWhite);
    }
    case Part::Kind::Button:
      return drawButton(kButton);
    case Part::Kind::SpinButton:
      return drawButton(kSpinButton);
    // Draw has already painted the reels or the rules here, below the other parts.
    case Part::Kind::Reels:
      return;
  }
}

void SlotPicture::DrawReels(const Area& area, const View& view, const Reels& reels) {
  // A single '1' is enough to dim the symbols that did not win. With an empty text nothing glows
  // and nothing is dimmed.
  const bool hasWon = view.Winners.find('1') != std::string::npos;
  const double rowHeight = area.Height / Reels::kRows;
  for (int reel = 0; reel < Reels::kCount; ++reel) {
    const Area column = ReelOf(area, reel);
    int row = 0;
    // Two rows are in play: each.Row says where the symbol is drawn, while `row` counts the
    // symbols of this reel and finds their mark in Winners.
    for (const Reels::Seen& each : reels.SeenOn(reel)) {
      const Area cell{column.X, column.Y + each.Row * rowHeight, column.Width, rowHeight};
      const auto place = static_cast<std::size_t>(reel * Reels::kRows + row);
      // Winners goes reel by reel: with three rows, row 1 of reel 2 is character 7. A symbol
      // beyond the last row must not be looked up, since its index would belong to the next reel.
      // A text that is not empty but too short makes at() throw.
      const bool isWinner = hasWon && row < Reels::kRows && view.Winners.at(place) == '1';
      // The opacity swings between 0.4 and 1, starting at 1, and repeats about every 63 frames (20
      // pi).
      if (isWinner) _canvas.Glow(cell, area, kGold.Faded(0.7 + 0.3 * std::cos(view.FramesSinceWin / 10)));
      const double margin = std::min(cell.Width, cell.Height) * 0.12;
      DrawSymbol(each.Symbol, cell.Inside(margin), area, hasWon && !isWinner ? 0.3 : 1);
      ++row;
    }
  }
}

void SlotPicture::DrawRules(const Area& area) {
  // Takes fractions of the area, so the page keeps its layout at any size. The symbols use 0.03 to
  // 0.42 of the width and the pays 0.43 to 0.97.
  const auto at = [&](double x, double y, double width, double height) {
    return Area{area.X + x * area.Width, area.Y + y * area.Height, width * area.Width, height * area.Height};
  };
  // The tighter side decides, so that lines fit both ways: an area of 960x320 gets min(20, 40) =
  // 20.
  const double size = std::min(area.Height / 16, area.Width / 24);
  _canvas.Fill(area, _look.Tint.Lighter(-0.92), _look.Tint.Lighter(-0.85), area.Height / 40);
  _canvas.Write("Equal symbols on reels side by side,", at(0.03, 0.03, 0.94, 0.09), size, kWhite);
  _canvas.Write("from the left, multiply your bet", at(0.03, 0.12, 0.94, 0.09), size, kWhite);
  for (int column = 0; column < 3; ++column) {
    const double x = 0.43 + 0.18 * column;
    _canvas.Write(std::to_string(column + 3) + " reels", at(x, 0.23, 0.18, 0.09), size, kGold);
    for (int row = 0; row < 3; ++row) {
      // A row of Pays belongs to the three symbols drawn at its left, and its column to the number
      // of reels, from 3 to 5.
      const int pays = _look.Pays[static_cast<std::size_t>(row)][static_cast<std::size_t>(column)];
      _canvas.Write("× " + std::to_string(pays), at(x, 0.34 + 0.21 * row, 0.18, 0.2), size * 1.4, kWhite);
      const Area symbol = at(0.03 + 0.13 * column, 0.34 + 0.21 * row, 0.13, 0.2);
      // Numbers the symbols row by row from '1': row 2, column 1 is '8'.
      DrawSymbol(static_cast<char>('1' + 3 * row + column), symbol.Inside(size / 3), area, 1);
    }
  }
}

// The symbol must be a digit from '1' to '9', because neither table checks its index. The game's
// number wraps round the sets, so game 5 uses set 1; it must not be negative.
void SlotPicture::DrawSymbol(char symbol, const Area& area, const Area& clip, double opacity) {
  const auto number = static_cast<std::size_t>(symbol - '1');
  const auto& set = kSymbols[static_cast<std::size_t>(_look.Number) % std::size(kSymbols)];
  _canvas.DrawSymbol(set[number], area, clip, kSymbolColors[number], opacity);
}

}  // namespace host_extension
