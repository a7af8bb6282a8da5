#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

namespace qs::sandbox {

// What the sandbox's slot games play: five reels that each stop with three symbols, which are digits from 1 to 9. The
// same symbol on three or more neighbouring reels wins, counted from the left reel.

inline constexpr int kReels = 5;
inline constexpr int kRows = 3;

// How many times the bet three, four and five reels pay, for the symbols 1 to 3, 4 to 6 and 7 to 9.
inline constexpr std::array<std::array<int, 3>, 3> kPays = {{{1, 3, 10}, {2, 5, 20}, {3, 8, 50}}};

struct ReelsResult {
  std::string Symbols;    // from the left reel to the right, and on each reel from the top down
  std::string Winners;    // for each symbol, '1' if it won and '0' if not
  std::int64_t Pays = 0;  // how many times the bet
};
ReelsResult EvaluateReels(std::string symbols);

// The result of a round, whose number counts from 0. The results repeat, so that a test knows the next one.
const ReelsResult& ResultOfRound(std::size_t number);
const std::vector<ReelsResult>& AllResults();

}  // namespace qs::sandbox
