#pragma once

#include <cstdint>
#include <optional>

namespace qs::starscapes {

// The star whose planets are for sale.
struct StarscapesShopSourceData {
  std::optional<int> SectorId = -1;  // absent for a seasonal or themed constellation
  int ConstellationId = -1;
  int StarId = -1;

  friend bool operator==(const StarscapesShopSourceData&, const StarscapesShopSourceData&) = default;
};

// A planet that the player has bought.
struct UnlockedPlanetData {
  StarscapesShopSourceData Source;
  int PlanetId = 0;
  std::int64_t GemBalance = 0;  // decides what else the player can afford
};

}  // namespace qs::starscapes
