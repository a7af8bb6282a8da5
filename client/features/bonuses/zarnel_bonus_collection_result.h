#pragma once

#include <cstdint>
#include <vector>

#include "client/features/bonuses/reel_reward_data.h"

namespace qs::bonuses {

// One spin of the hold-and-spin machine.
struct ZarnelSpinResult {
  std::vector<int> BlockedReels;            // the reels that stay still
  std::vector<ReelRewardData> ReelRewards;  // one for each position on which something lands
  bool HasWin = false;
  int SpinsLeft = 0;  // the counter after this spin
};

// The script of a hold-and-spin game.
struct ZarnelBonusCollectionResult {
  std::vector<ZarnelSpinResult> SpinResults;            // the centre reel's spin first
  std::vector<ReelRewardData> PossibleSideReelRewards;  // what the side reels show while they spin
  ReelRewardData FullReelRewards;                       // granted if every position has won
};

}  // namespace qs::bonuses
