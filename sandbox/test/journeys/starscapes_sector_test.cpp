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
  void BuyAllPlanets() {
    auto& shop = _stage.Get<starscapes::StarscapesShopModel>();
    for (const auto& star : _stage.Get<starscapes::StarscapesSectorModel>().CurrentConstellation()->Stars()) {
      shop.LoadShop(star->Id(), starscapes::TemporalConstellationType::Regular);
      for (const auto& planet : star->Planets()) Await(shop.Purchase(planet->Id()));
    }
  }
};

TEST_F(StarscapesSectorJourney, GoesOnToTheNextSectorOnceTheFirstIsExplored) {
  StartToLobby();
  OpenHomeSector();
  WaitForWords("To the planets");
  BuyAllPlanets();
  Tap("StarscapesSectorView/_sidePanelCloseButton");
  EXPECT_FALSE(CanTap("StarscapesSectorView/_nextSectorButton"));
  Tap("StarscapesSectorView/_galaxyButton");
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
