#pragma once

#include <memory>

#include "api/bonuses/forward.h"

namespace qs::bonuses {

struct ZarnelBonusCollectionResult;

// Turns the backend's result into the spins of a machine with a centre reel of one position and two side reels of
// three.
struct ZarnelBonusResultConverter {
  static constexpr int LeftReelId = 0;
  static constexpr int CenterReelId = 1;
  static constexpr int RightReelId = 2;
  static constexpr int SecondaryRowCapacity = 3;  // positions on a side reel

  // Symbols. The centre reel's prizes have one each; every prize of the side reels has that of the trigger.
  static constexpr int SideReelTriggerIndex = 1;
  static constexpr int FirstRoyalIndex = 2;  // the cheapest prize

  // Throws if the result is incomplete.
  static std::shared_ptr<const ZarnelBonusCollectionResult> GetConvertedSpinResults(
      const std::shared_ptr<api::bonuses::IZarnelBonusResultData>& bonus);
};

}  // namespace qs::bonuses
