#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "sandbox/libraries/android_host_extension/canvas.h"
#include "sandbox/libraries/android_host_extension/reels.h"

namespace host_extension {

// A named part of the game's screen.
struct Part {
  enum class Kind { Words, Win, Field, Button, SpinButton, Reels };

  std::string Name;
  Kind Type = Kind::Words;
  Area Place;
  std::string Text;  // a field has its caption on the first line
  bool IsEnabled = true;

  bool CanBeTapped() const { return Type == Kind::Button || Type == Kind::SpinButton; }
};

// What sets one game apart from another.
struct Look {
  int Number = 0;
  Color Tint;
  std::array<std::array<int, 3>, 3> Pays{};  // for each three symbols, what three, four and five reels pay
};

// What changes while the game runs.
struct View {
  std::vector<Part> Parts;
  std::string Winners;  // '1' for each symbol on the reels that won; empty while nothing is known
  double FramesSinceWin = 0;
  bool AreRulesShown = false;
};

// Draws a slot game.
class SlotPicture {
 public:
  SlotPicture(const Look& look, const Area& game) : _look(look), _game(game) {}

  // The game's places count other pixels than the surface: `scale` has the surface's pixels for each of them.
  struct Scale {
    double X = 1, Y = 1;
  };
  void Draw(const Surface& surface, const Scale& scale, const View& view, const Reels& reels);

 private:
  void DrawBackground(const Surface& surface, const Area& reels);
  void DrawPart(const Part& part, const Area& place);
  void DrawReels(const Area& area, const View& view, const Reels& reels);
  void DrawRules(const Area& area);
  void DrawSymbol(char symbol, const Area& area, const Area& clip, double opacity);
  Area On(const Area& place) const;

  const Look _look;
  const Area _game;
  Scale _scale;
  Canvas _canvas;
  std::vector<std::uint8_t> _background;  // what never changes
  int _backgroundWidth = 0;
};

}  // namespace host_extension
