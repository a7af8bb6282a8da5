/*
 * Buys planets with gems and visits the screens around the planet shop, then checks that the
 * client's balances are right and that the player gets back. Each test starts in the lobby, opens
 * the first constellation and then the shop, since the shop is reached only through these screens
 * here.
 */
#include "client/gui/views/view_definitions.h"
#include "sandbox/test/journeys/star_map.h"

namespace qs::sandbox {
namespace {

class PlanetShopJourney : public StarMapJourney {};

// The first star has planets for 2 and 3 gems. The second planet brings an orb.
TEST_F(PlanetShopJourney, SellsStarAfterStar) {
  // Adds the difference, so the player has exactly 5 gems whatever he had before: from 75 it would
  // add -70. That is the price of both planets, 2 + 3.
  GetPlayer().Add("gems", 5 - GetPlayer().Balance("gems"));
  StartToLobby();
  Tap("StarscapesButton");
  OpenFirstConstellation();
  OpenPlanetShop();
  const int orbs = std::stoi(_stage.TextOf("StarscapesOrbsButton/Amount"));
  Tap("PlanetItemView[1]/_purchaseButton");
  _stage.WaitUntil([&] { return CanTap("StarscapesPlanetShopView/_closeButton"); });
  EXPECT_EQ(_stage.TextOf("StarscapesOrbsButton/Amount"), std::to_string(orbs + 1));
  Tap("PlanetItemView[0]/_purchaseButton");

  WaitForWords("The Little Boat");
  EXPECT_EQ(WrongBalances(), "");
  OpenPlanetShop();
  EXPECT_EQ(CountRequests("POST /starscapes/v2/purchase_planet"), 2u);
  // 5 - 3 - 2 leaves no gems, so the next planet shows its locked button, which leads to the gem
  // shop.
  Tap("PlanetItemView[0]/_lockedPurchaseButton");
  Tap("_buyGemsButton");
  _stage.WaitForView(*views::ViewDefinitions::ShopViewNotInHistory);
  Tap("ShopView/_closeButton");
  WaitForWords("Explore planets");
  Tap("StarscapesPlanetShopView/_closeButton");
  Tap("StarscapesSectorView/_sidePanelCloseButton");
  Tap("StarscapesSectorView/_closeButton");
  _stage.WaitUntil([&] { return IsInLobby(); });
}

// Each screen that covers the shop leads back to it.
TEST_F(PlanetShopJourney, WaitsForAPlayerWhoLooksAround) {
  StartToLobby();
  Tap("StarscapesButton");
  OpenFirstConstellation();
  OpenPlanetShop();
  Tap("StarscapesPlanetShopView/_zarnelButton");
  Tap("SeasonsView/_closeButton");
  WaitForWords("Explore planets");
  Tap("StarscapesOrbsButton");
  Tap("UncollectedOrbsView/Panel/Close");
  WaitForWords("Explore planets");
  Tap("PlanetShopPopup/TopBar/Coins/BuyCoins");
  Tap("ShopView/_closeButton");
  WaitForWords("Explore planets");
  Tap("StarscapesTopBarWidgetView/_infoButton");
  Tap("StarscapesInfoView/_closeButton");
  Tap("MiniGameView/_playButton");
  _stage.WaitForView(*views::ViewDefinitions::HoldAndSpinBonusView);
  FindBackToTheLobby();
  EXPECT_EQ(WrongBalances(), "");
}

// The balance in the planet's response lacks the gift.
TEST_F(PlanetShopJourney, KeepsAGiftThatComesBeforeALateResponse) {
  StartToLobby();
  Tap("StarscapesButton");
  OpenFirstConstellation();
  OpenPlanetShop();
  // The answer takes 9 seconds, so the player is back in the lobby and has the gift before it
  // arrives. The wait of 20 seconds below outlasts the delay.
  DelayAnswers("POST /starscapes/v2/purchase_planet", 9);
  Tap("PlanetItemView[0]/_purchaseButton");
  _stage.PressBack();
  _stage.WaitUntil([&] { return IsInLobby(); });
  AnnounceFile("pushes/coin_gift.json");
  _stage.Wait(20);
  EXPECT_EQ(WrongBalances(), "");
}

}  // namespace
}  // namespace qs::sandbox
