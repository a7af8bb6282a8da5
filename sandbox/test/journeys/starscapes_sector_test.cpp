/*
 * Covers the view of a single sector: buying the planets of one star leads on to the next, and
 * exploring the whole sector opens the way to the following one. Both tests start in the lobby,
 * enter through the first constellation and find their way back at the end.
 */
#include "sandbox/test/journeys/star_map.h"

namespace qs::sandbox {
namespace {

class StarscapesSectorJourney : public StarMapJourney {};

TEST_F(StarscapesSectorJourney, LeadsToThePlanetsOfTheNextStar) {
  StartToLobby();
  const auto gems = GetPlayer().Balance("gems");
  Tap("StarscapesButton");
  OpenFirstConstellation();
  WaitForWords("The Little Boat");
  BuyPlanets(2);

  // With its last planet, the star is complete, and the shop leads back to the constellation.
  WaitForWords("To the planets");
  // Both planets of the first star cost 5 gems together, and each is bought with a request of its
  // own.
  EXPECT_EQ(GetPlayer().Balance("gems"), gems - 5);
  EXPECT_EQ(CountRequests("POST /starscapes/v2/purchase_planet"), 2u);
  EXPECT_EQ(WrongBalances(), "");
  OpenPlanetShop();
  // The second star has a single planet, at index 0, so there is nothing to buy at index 1.
  EXPECT_FALSE(CanTap("PlanetItemView[1]/_purchaseButton"));
  Tap("StarscapesPlanetShopView/_closeButton");
  WaitForWords("The Little Boat");
  FindBackToTheLobby();
}

TEST_F(StarscapesSectorJourney, GoesOnToTheNextSectorOnceTheFirstIsExplored) {
  StartToLobby();
  Tap("StarscapesButton");
  OpenFirstConstellation();
  // The side panel is closed first, so that it cannot be what keeps the next button from being
  // tapped.
  Tap("StarscapesSectorView/_sidePanelCloseButton");
  EXPECT_FALSE(CanTap("StarscapesSectorView/_nextSectorButton"));
  Tap("ConstellationItem[0]");
  CompleteFirstConstellation();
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
