#pragma once

#include <string>

#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {

// A player with enough gems for the first stars of the map. The home sector has one constellation, with two planets at
// its first star and one at the second:
//
//   StartToLobby();
//   Tap("StarscapesButton");
//   OpenFirstConstellation();
//   BuyPlanets(2);
//   BuyPlanets(1);
class StarMapJourney : public Journey {
 protected:
  StarMapJourney() { GetPlayer().Add("gems", 100); }

  void OpenFirstConstellation() {
    Tap("StarscapesSectorItem[0]");
    Tap("ConstellationItem[0]");
  }
  void OpenPlanetShop(const char* button = kShopButton) {
    Tap(button);
    WaitForWords("Explore planets");
  }
  // Buys all planets of the next star, so that the shop closes.
  void BuyPlanets(int count, const char* shopButton = kShopButton) {
    OpenPlanetShop(shopButton);
    for (int i = 0; i < count; ++i) Tap("PlanetItemView[" + std::to_string(i) + "]/_purchaseButton");
    _stage.WaitUntil([&] { return !_stage.Shows("Explore planets"); });
  }
  void ClaimConstellation() { Tap("CompleteConstellationPopupView/_claimButton"); }
  // The last planet also raises the player's rank.
  void CompleteFirstConstellation() {
    BuyPlanets(2);
    BuyPlanets(1);
    ClaimConstellation();
    Tap("StarscapesRankLevelUpPopupView/_closeButton");
  }

 private:
  static constexpr const char* kShopButton = "StarscapesSectorView/_planetShopButton";
};

}  // namespace qs::sandbox
