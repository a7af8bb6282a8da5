#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "client/features/starscapes/models/starscapes_shop_model.h"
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
  // As if the player had explored the home sector before.
  void ExploreHomeSector() {
    auto& sectors = _stage.Get<starscapes::StarscapesSectorModel>();
    auto& shop = _stage.Get<starscapes::StarscapesShopModel>();
    Await(sectors.LoadSector(1));
    Await(sectors.LoadConstellation(11));
    for (const auto& star : sectors.CurrentConstellation()->Stars()) {
      shop.LoadShop(star->Id(), starscapes::TemporalConstellationType::Regular);
      for (const auto& planet : star->Planets()) Await(shop.Purchase(planet->Id()));
    }
  }
};

TEST_F(StarscapesSectorJourney, LeadsToThePlanetsOfTheNextStar) {
  StartToLobby();
  const auto gems = GetPlayer().Balance("gems");
  OpenHomeSector();
  Tap("StarscapesSectorView/_planetShopButton");
  Tap("PlanetItemView[0]/_purchaseButton");
  Tap("PlanetItemView[1]/_purchaseButton");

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
  ExploreHomeSector();
  Tap("StarscapesSectorView/_galaxyButton");
  Tap("PastConstellationIntroPopupView/_closeButton");
  Tap("StarscapesSectorItem[0]");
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
