#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class PlanetShopJourney : public Journey {
 protected:
  void OpenFirstStar(int sector, int constellation) {
    auto& sectors = _stage.Get<starscapes::StarscapesSectorModel>();
    Await(sectors.LoadSector(sector));
    Await(sectors.LoadConstellation(constellation));
    _stage.Container().Resolve<starscapes::ShowPlanetShopCommand>()->Execute(
        sectors.CurrentConstellation()->Stars()[0], starscapes::TemporalConstellationType::Regular);
    WaitForWords("Explore planets");
  }
};

// The planets cost 10, 12 and 14 gems. The last one brings a gem.
TEST_F(PlanetShopJourney, BuysPlanetsAndCountsWhatTheyBring) {
  GetPlayer().Add("gems", 26 - GetPlayer().Balance("gems"));
  StartToLobby();
  const auto coins = GetPlayer().Balance("coins");
  OpenFirstStar(2, 23);
  Tap("PlanetItemView[2]/_purchaseButton");
  Tap("PlanetItemView[1]/_purchaseButton");
  _stage.WaitUntil([&] { return CanTap("StarscapesPlanetShopView/_closeButton"); });
  EXPECT_EQ(GetPlayer().Balance("gems"), 1);
  EXPECT_EQ(WrongBalances(), "");
  EXPECT_EQ(GetPlayer().Balance("coins"), coins);

  Tap("PlanetItemView[0]/_lockedPurchaseButton");
  Tap("_buyGemsButton");
  WaitForWords("Gems");
  FindBackToTheLobby();
  EXPECT_EQ(CountRequests("POST /starscapes/v2/purchase_planet"), 2u);
}

TEST_F(PlanetShopJourney, LetsAnOrbFlyToItsCounter) {
  StartToLobby();
  OpenFirstStar(3, 31);
  const int orbs = std::stoi(_stage.TextOf("StarscapesOrbsButton/Amount"));
  Tap("PlanetItemView[1]/_purchaseButton");
  _stage.WaitUntil([&] { return CanTap("StarscapesPlanetShopView/_closeButton"); });
  EXPECT_EQ(_stage.TextOf("StarscapesOrbsButton/Amount"), std::to_string(orbs + 1));
}

}  // namespace
}  // namespace qs::sandbox
