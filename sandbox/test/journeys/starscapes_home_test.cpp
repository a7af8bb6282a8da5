/*
 * Walks through the star map from its home screen: the first sector, the constellations of the
 * season and the past ones that open after it, and the way back to the lobby. The fixture's
 * helpers hand over at fixed screens, so their order matters: OpenMap() starts in the lobby,
 * ExploreHomeSector() starts and ends on the map, and CloseIntroduction() follows the first
 * exploration. Other tests move the clock before the start or withdraw art from the backend while
 * the client runs.
 */
#include "client/core/assets/asset_groups.h"
#include "client/features/wallet/wallet_model.h"
#include "engine/testing/test_clock.h"
#include "sandbox/backend/asset_bundles.h"
#include "sandbox/test/journeys/star_map.h"

namespace qs::sandbox {
namespace {

class StarscapesHomeJourney : public StarMapJourney {
 protected:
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
  // Begins and ends on the map.
  void ExploreHomeSector() {
    // The purchases need the constellation's panel open. The gems given by the base fixture pay
    // for them.
    OpenFirstConstellation();
    CompleteFirstConstellation();
    Tap("StarscapesSectorView/_galaxyButton");
  }
};

TEST_F(StarscapesHomeJourney, OpensTheRestOfTheMapOnceTheFirstSectorIsExplored) {
  StartToLobby();
  OpenMap();
  WaitForWords("Golden Shallows");
  WaitForWords("Season Stars");
  EXPECT_FALSE(CanTap("StarscapesTemporalConstellationItem[1]"));
  EXPECT_FALSE(_stage.Shows("Past Stars"));

  ExploreHomeSector();
  CloseIntroduction();
  EXPECT_TRUE(CanTap("StarscapesTemporalConstellationItem[1]"));
  // After the restart the past constellations are still open, and CloseMap() works without closing
  // the introduction again, as it is shown once.
  SoftRestart();
  OpenMap();
  WaitForWords("Past Stars");
  CloseMap();
}

TEST_F(StarscapesHomeJourney, CompletesTheStarsOfTheSeason) {
  StartToLobby();
  OpenMap();
  ExploreHomeSector();
  CloseIntroduction();
  Tap("StarscapesTemporalConstellationItem[0]");
  WaitForWords("The Lyre");
  Tap("StarscapesSeasonalConstellationView/_scrollRightButton");
  WaitForWords("These stars rise with the next season");
  Tap("StarscapesSeasonalConstellationView/_revivedWidget");
  WaitForWords("The Harp");
  Tap("StarscapesSeasonalConstellationView/_navigateButton");
  WaitForWords("The Lyre");

  constexpr const char* kSeasonalShop = "StarscapesSeasonalConstellationView/_buyPlanetsButton";
  // This constellation has the same shape as the first one, two planets and then one, but its own
  // shop button. The claim is made on the popup that both share.
  BuyPlanets(2, kSeasonalShop);
  BuyPlanets(1, kSeasonalShop);
  ClaimConstellation();
  WaitForWords("Completed!");
  EXPECT_EQ(WrongBalances(), "");
  FindBackToTheLobby();

  OpenMap();
  Tap("StarscapesTemporalConstellationItem[1]");
  WaitForWords("The Fair");
}

// Its last planet costs 5 gems, and the constellation brings 10.
TEST_F(StarscapesHomeJourney, CountsTheGemsOfAConstellationWhenTheyAreClaimed) {
  StartToLobby();
  OpenMap();
  ExploreHomeSector();
  CloseIntroduction();
  Tap("StarscapesTemporalConstellationItem[1]");
  WaitForWords("The Fair");
  // Kept as a reference, because the same balance is read again after the purchase and after the
  // claim.
  const auto& shown = _stage.Get<wallet::IGemWalletModel>().DisplayBalance();
  const std::int64_t before = shown.Value();
  BuyPlanets(2, "StarscapesThemedConstellationView/_buyPlanetsButton");
  _stage.WaitUntil([this] { return CanTap("CompleteConstellationPopupView/_claimButton"); });
  // The two planets cost 10 gems together and the constellation brings 10, so the backend is
  // already back at the first balance. The client still shows 10 less, because it adds the reward
  // only when the player claims it.
  EXPECT_EQ(GetPlayer().Balance("gems"), before);
  EXPECT_EQ(shown.Value(), before - 10);
  ClaimConstellation();
  _stage.WaitUntil([&] { return shown.Value() == before; }, 10);
}

TEST_F(StarscapesHomeJourney, FollowsTheSeasonsAndLeavesOutWhatHasEnded) {
  // The clock moves before the start, so the client's first look at the seasons is already 61 days
  // later. The Swan is then the current constellation, and The Lyre lies to its left.
  _stage.Clock().Advance(TimeSpan::FromDays(61));
  Start();
  FindBackToTheLobby();
  OpenMap();
  ExploreHomeSector();
  // Leaves time for a late introduction or heading, which the two checks below would otherwise
  // miss.
  _stage.Wait(5);
  EXPECT_FALSE(_stage.Shows("New Stars"));
  EXPECT_FALSE(_stage.Shows("Past Stars"));
  Tap("StarscapesTemporalConstellationItem[0]");
  WaitForWords("The Swan");
  Tap("StarscapesSeasonalConstellationView/_scrollLeftButton");
  WaitForWords("The Lyre");
}

TEST_F(StarscapesHomeJourney, LeadsBackToTheLobbyWhenItsArtIsMissing) {
  StartToLobby();
  auto& bundles = GetFeature<AssetBundles>();
  // Withdrawn after the lobby is reached and before the map is opened, so the failure meets the
  // map and not the start.
  bundles.Withdraw(assets::AssetGroups::Starscapes, "sectorconstellationconfig/coin_icon");
  OpenMap();
  WaitForWords("Clouded sky");
  Tap("GenericReloadPopupView/_button");
  _stage.WaitUntil([&] { return IsInLobby(); });

  // Offers the same bundle under the same group and name. The client is not restarted, so this
  // also shows that the earlier failure is not remembered.
  bundles.Offer(assets::AssetGroups::Starscapes, "sectorconstellationconfig/coin_icon",
                [] { return PackFolder("backend/data/starscapes/sectorconstellationconfig/coin_icon"); });
  OpenMap();
  // The popup would come only after loading has failed, so its absence means something only after
  // a wait.
  _stage.Wait(10);
  EXPECT_FALSE(_stage.Shows("Clouded sky"));
  CloseMap();
}

}  // namespace
}  // namespace qs::sandbox
