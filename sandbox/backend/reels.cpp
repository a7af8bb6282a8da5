/*
 * Scores the symbols of a round and serves a fixed, repeating series of such results.
 * EvaluateReels judges one string, AllResults applies it to the whole table on first use, and
 * ResultOfRound picks from that list by the remainder of the round's number.
 */
#include "sandbox/backend/reels.h"

#include <algorithm>
#include <utility>

namespace qs::sandbox {
namespace {

// The comment is what the round pays. About every third one wins, and together they pay back a little more than the
// bets.
constexpr const char* kRounds[] = {
    "894942986324531",  // 3
    "915786317921142",  // 0
    "964641249723963",  // 2
    "165214678581429",  // 0
    "984752892678861",  // 0
    "219827264875672",  // 1
    "619142783672325",  // 0
    "169745653237738",  // 0
    "645485948354356",  // 5
    "987584624471437",  // 0
    "721328392719821",  // 1
    "581972967529357",  // 0
    "239876691654286",  // 0
    "345925536631156",  // 2
    "647632924172357",  // 0
    "712479135725738",  // 0
    "938461134824675",  // 0
    "324285218594238",  // 1
    "492512315871812",  // 0
    "269527724814763",  // 1
    "852372839426678",  // 0
    "385596179624514",  // 0
    "297629273927429",  // 10
    "637237584174489",  // 0
    "795825362167364",  // 0
};

}  // namespace

ReelsResult EvaluateReels(std::string symbols) {
  ReelsResult result{std::move(symbols), std::string(kReels * kRows, '0')};
  // Gives the topmost row of the symbol on that reel, or kRows if it is not there.
  const auto find = [&](int reel, char symbol) {
    const auto start = result.Symbols.begin() + reel * kRows;
    return std::find(start, start + kRows, symbol) - start;
  };
  for (int row = 0; row < kRows; ++row) {
    const char symbol = result.Symbols.at(row);
    // In "894942986324531", the 9 is on the first three reels but not on "324", so it counts 3.
    // Its pay is row (9 - 1) / 3 = 2, column 3 - 3 = 0 of kPays, which is 3. The 8 and the 4 end
    // too early.
    int reels = 1;
    while (reels < kReels && find(reels, symbol) < kRows) ++reels;
    if (reels < 3) continue;
    result.Pays += kPays.at((symbol - '1') / 3).at(reels - 3);
    for (int reel = 0; reel < reels; ++reel) result.Winners[reel * kRows + find(reel, symbol)] = '1';
  }
  return result;
}

const ReelsResult& ResultOfRound(std::size_t number) { return AllResults()[number % AllResults().size()]; }

const std::vector<ReelsResult>& AllResults() {
  // Built once and never changed, so references to its elements stay valid.
  static const std::vector<ReelsResult> results = [] {
    std::vector<ReelsResult> all;
    for (const char* each : kRounds) all.push_back(EvaluateReels(each));
    return all;
  }();
  return results;
}

}  // namespace qs::sandbox
