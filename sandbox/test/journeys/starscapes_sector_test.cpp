#include <string>

#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class StarscapesSectorJourney : public Journey {
 protected:
  StarscapesSectorJourney() { GetPlayer().Add("gems", 100); }

  void OpenHomeSector() {
    Tap("StarscapesButton");
    Tap("StarscapesSectorItem[0]");
    Tap("ConstellationItem[0]");
    WaitForWords("The Little Boat");
  }
  void BuyPlanets(int count) {
    Tap("StarscapesSectorView/_planetShopButton");
    for (int i = 0; i < count; ++i) Tap("PlanetItemView[" + std::to_string(i) + "]/_purchaseButton");
  }
};

TEST_F(StarscapesSectorJourney, LeadsToThePlanetsOfTheNextStar) {
  StartToLobby();
  const auto gems = GetPlayer().Balance("gems");
  OpenHomeSector();
  BuyPlanets(2);

  // With its last planet, the star is complete, and the shop leads back to the constellation.
  WaitForWords("To the planets");
  EXPECT_EQ(GetPlayer().Balance("gems"), gems - 5);
  EXPECT_EQ(CountRequests("POST /starscapes/v2/purchase_planet"), 2u);
  EXPECT_EQ(WrongBalances(), "");
  Tap("StarscapesSectorView/_planetShopButton");
  WaitForWords("Explore planets");
  EXPECT_FALSE(CanTap("PlanetItemView[1]/_purchaseButton"));
  Tap("StarscapesPlanetShopView/_closeButton");
  WaitForWords("The Little Boat");
  FindBackToTheLobby();
}

TEST_F(StarscapesSectorJourney, GoesOnToTheNextSectorOnceTheFirstIsExplored) {
  StartToLobby();
  OpenHomeSector();
  Tap("StarscapesSectorView/_sidePanelCloseButton");
  EXPECT_FALSE(CanTap("StarscapesSectorView/_nextSectorButton"));
  Tap("ConstellationItem[0]");
  BuyPlanets(2);
  BuyPlanets(1);
  Tap("CompleteConstellationPopupView/_claimButton");
  Tap("StarscapesRankLevelUpPopupView/_closeButton");
  WaitForWords("Explored");

  Tap("StarscapesSectorView/_nextSectorButton");
  WaitForWords("Golden Shallows");
  Tap("ConstellationItem[1]");
  WaitForWords("The Lantern");
  EXPECT_TRUE(_stage.Shows("before it first"));
  _stage.PressBack();
  _stage.Wait(1);
  Tap("StarscapesSectorView/_closeButton");
  _stage.WaitUntil([&] { return IsInLobby(); });
}

}  // namespace
}  // namespace qs::sandbox
