#include "sandbox/libraries/android_host_extension/reels.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace host_extension {
namespace {

double FramesOf(int reel) { return 50 + 12 * reel; }
// How many symbols pass by in that time.
int WayOf(int reel) { return 16 + 4 * reel; }

}  // namespace

void Reels::Spin(std::string symbols) {
  _previous = std::exchange(_symbols, std::move(symbols));
  _framesSpun = 0;
}

void Reels::Advance(double frames) { _framesSpun += frames; }

bool Reels::AreSpinning() const { return _framesSpun < FramesOf(kCount - 1); }

std::vector<Reels::Seen> Reels::SeenOn(int reel) const {
  const double left = std::max(1 - _framesSpun / FramesOf(reel), 0.0);
  const double way = WayOf(reel) * std::pow(left, 1.4);  // slows down a little
  std::vector<Seen> seen;
  const int first = static_cast<int>(way);
  for (int place = first; place <= first + kRows; ++place) seen.push_back({SymbolAt(reel, place), place - way});
  return seen;
}

// The symbols move down. Counted from the new top symbol, the ones that are shown before the spin come last.
char Reels::SymbolAt(int reel, int place) const {
  if (place < kRows) return _symbols.at(static_cast<std::size_t>(reel * kRows + place));
  const int old = place - WayOf(reel);
  if (old >= 0 && old < kRows) return _previous.at(static_cast<std::size_t>(reel * kRows + old));
  return static_cast<char>('1' + (place * 5 + reel * 2) % 9);
}

}  // namespace host_extension
