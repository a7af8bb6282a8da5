#pragma once

#include <string>
#include <vector>

namespace host_extension {

// Five reels that turn and stop one after the other.
class Reels {
 public:
  static constexpr int kCount = 5;
  static constexpr int kRows = 3;

  // The symbols are digits, from the left reel to the right, and on each reel from the top down.
  void Spin(std::string symbols);
  void Advance(double frames);
  bool AreSpinning() const;

  struct Seen {
    char Symbol;
    double Row;  // 0 is the top row; in between while the reel turns
  };
  std::vector<Seen> SeenOn(int reel) const;

 private:
  char SymbolAt(int reel, int place) const;

  std::string _symbols = "162384596738491";
  std::string _previous = _symbols;
  double _framesSpun = 1e9;
};

}  // namespace host_extension
