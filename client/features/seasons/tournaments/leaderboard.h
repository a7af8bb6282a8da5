#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace qs::seasons {

// A row of a leaderboard.
struct LeaderboardUser {
  // The text that stands for the name in the player's own row.
  static constexpr const char* LocalisedYouKey = "POPUP:LEADERBOARD_REWARD_YOU";

  std::string Name;
  int Place = 0;
  std::int64_t Points = 0;
  std::string PictureUrl;  // may be empty
  std::string Id;          // of the game account; empty if unknown

  friend bool operator==(const LeaderboardUser&, const LeaderboardUser&) = default;
};
using LeaderboardUsers = std::vector<LeaderboardUser>;

// What each of the places after FromPlace, up to and including ToPlace, wins.
struct LeaderboardReward {
  int FromPlace = 0;
  int ToPlace = 0;
  std::int64_t CoinAmount = 0;
  std::string DisplayName;

  friend bool operator==(const LeaderboardReward&, const LeaderboardReward&) = default;
};
// In the order of their places, without gaps. The first begins at place 0.
using LeaderboardRewards = std::vector<LeaderboardReward>;

// What the screens tell the player about his place.
enum class UserLeaderboardPosition {
  NotInTier5,  // also if there are no rewards
  InTier5NotEligibleForAReward,
  InTier5AndNotTop100,
  InTier5AndInTop100,
};

}  // namespace qs::seasons
