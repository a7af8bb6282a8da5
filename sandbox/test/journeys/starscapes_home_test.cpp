#include "client/core/assets/asset_groups.h"
#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "client/features/starscapes/models/starscapes_shop_model.h"
#include "client/features/starscapes/models/starscapes_temporal_constellations_model.h"
#include "sandbox/backend/asset_bundles.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class StarscapesHomeJourney : public Journey {
 protected:
  StarscapesHomeJourney() { GetPlayer().Add("gems", 100); }

  void OpenMap() {
    Tap("StarscapesButton");
    WaitForWords("Harbour of Light");
  }
  void CloseMap() {
    Tap("StarscapesHomeView/_closeButton");
    _stage.WaitUntil([&] { return IsInLobby(); });
  }
  // The map introduces the past constellations once.
  void CloseIntroduction() {
    WaitForWords("Past stars return");
    Tap("PastConstellationIntroPopupView/_closeButton");
    WaitForWords("Past Stars");
  }
  // Buys all planets of the home sector. By taps, it would end in the popup for a completed constellation.
  void ExploreHomeSector() {
    auto& sectors = _stage.Get<starscapes::StarscapesSectorModel>();
    Await(sectors.LoadSector(1));
    Await(sectors.LoadConstellation(11));
    BuyPlanets(*sectors.CurrentConstellation());
  }
  void BuyPlanets(const starscapes::Constellation& constellation) {
    auto& shop = _stage.Get<starscapes::StarscapesShopModel>();
    for (const auto& star : constellation.Stars()) {
      shop.LoadShop(star->Id(), constellation.Type());
      for (const auto& planet : star->Planets()) {
        if (!planet->IsUnlocked()) Await(shop.Purchase(planet->Id()));
      }
    }
  }
};

TEST_F(StarscapesHomeJourney, OpensTheRestOfTheMapOnceTheFirstSectorIsExplored) {
  StartToLobby();
  OpenMap();
  WaitForWords("Golden Shallows");
  WaitForWords("Season Stars");
  EXPECT_FALSE(CanTap("StarscapesTemporalConstellationItem[1]"));
  EXPECT_FALSE(_stage.Shows("Past Stars"));
  CloseMap();

  ExploreHomeSector();
  OpenMap();
  CloseIntroduction();
  EXPECT_TRUE(CanTap("StarscapesTemporalConstellationItem[1]"));
  SoftRestart();
  OpenMap();
  WaitForWords("Past Stars");
  CloseMap();
}

TEST_F(StarscapesHomeJourney, CompletesTheStarsOfTheSeason) {
  StartToLobby();
  ExploreHomeSector();
  OpenMap();
  CloseIntroduction();
  Tap("StarscapesTemporalConstellationItem[0]");
  WaitForWords("The Lyre");
  Tap("StarscapesSeasonalConstellationView/_scrollRightButton");
  WaitForWords("These stars rise with the next season");
  Tap("StarscapesSeasonalConstellationView/_revivedWidget");
  WaitForWords("The Harp");
  Tap("StarscapesSeasonalConstellationView/_navigateButton");
  WaitForWords("The Lyre");

  Tap("ActiveSeasonalConstellation/_buyPlanetsButton");
  Tap("PlanetItemView[0]/_purchaseButton");
  Tap("PlanetItemView[1]/_purchaseButton");
  WaitForWords("66%");  // back at the constellation, whose other star has one more planet
  BuyPlanets(*_stage.Get<starscapes::StarscapesSeasonalConstellationsModel>().CurrentConstellation());
  WaitForWords("Completed!");
  WaitForWords("These stars rise with the next season");
  Tap("StarscapesSeasonalConstellationView/_closeButton");
  _stage.WaitUntil([&] { return IsInLobby(); });

  OpenMap();
  Tap("StarscapesTemporalConstellationItem[1]");
  WaitForWords("The Fair");
}

TEST_F(StarscapesHomeJourney, LeadsBackToTheLobbyWhenItsArtIsMissing) {
  StartToLobby();
  auto& bundles = GetFeature<AssetBundles>();
  bundles.Withdraw(assets::AssetGroups::Starscapes, "sectorconstellationconfig/coin_icon");
  OpenMap();
  WaitForWords("Clouded sky");
  Tap("GenericReloadPopupView/_button");
  _stage.WaitUntil([&] { return IsInLobby(); });

  bundles.Offer(assets::AssetGroups::Starscapes, "sectorconstellationconfig/coin_icon",
                [] { return PackFolder("backend/data/starscapes/sectorconstellationconfig/coin_icon"); });
  OpenMap();
  _stage.Wait(10);
  EXPECT_FALSE(_stage.Shows("Clouded sky"));
  CloseMap();
}

}  // namespace
}  // namespace qs::sandbox
