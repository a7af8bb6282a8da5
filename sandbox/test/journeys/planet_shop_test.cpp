#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class PlanetShopJourney : public Journey {
 protected:
  // The Whale has one star with three planets, for 10, 12 and 14 gems. The last one brings a gem.
  void OpenWhale() {
    auto& sectors = _stage.Get<starscapes::StarscapesSectorModel>();
    Await(sectors.LoadSector(2));
    Await(sectors.LoadConstellation(23));
    _stage.Container().Resolve<starscapes::ShowPlanetShopCommand>()->Execute(
        sectors.CurrentConstellation()->Stars()[0], starscapes::TemporalConstellationType::Regular);
    WaitForWords("Explore planets");
  }
};

TEST_F(PlanetShopJourney, BuysPlanetsAndCountsWhatTheyBring) {
  GetPlayer().Add("gems", 26 - GetPlayer().Balance("gems"));
  StartToLobby();
  const auto coins = GetPlayer().Balance("coins");
  OpenWhale();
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

}  // namespace
}  // namespace qs::sandbox
