/*
 * Runs the sector, shop and seasonal models against a scripted backend and checks what they hold
 * after late, lost or failed answers. The tests share one fixture, whose stage plays both the game
 * and the server. Many of them first go through OpenCrown, since the shop looks up its star in
 * what has been loaded. Where order matters, a request is started without being awaited, something
 * else happens, and the old request is awaited last.
 */
#include <gtest/gtest.h>

#include "client/features/starscapes/models/starscapes_sector_model.h"
#include "client/features/starscapes/models/starscapes_shop_model.h"
#include "client/features/starscapes/models/starscapes_temporal_constellations_model.h"
#include "client/features/starscapes/starscapes_overview_model.h"
#include "client/features/starscapes/testing/starscapes_stage.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::starscapes {
namespace {

class StarscapesModelsTest : public testing::Test {
 protected:
  // Leaves sector 2 and constellation 20 as the current ones. The sector is awaited first, then
  // the constellation inside it.
  void OpenCrown() {
    _stage.StartWithMap();
    _stage.Await(Sectors().LoadSector(2));
    _stage.Await(Sectors().LoadConstellation(20));
  }

  // The constellation 20 with planet 23 in this status.
  static std::string Crown(const std::string& status) {
    // The star and its planet get the same status. Planet 23 is alone in this answer, although the
    // tests reach it as Planets()[1], so an update has to find it by id and not by position.
    return R"({"constellations": [{"admin_id": 20, "rewards": [], "stars": [{"id": 21, "status": ")" + status +
           R"(", "planets": [{"id": 23, "cost": 50, "status": ")" + status + R"(", "rewards": []}]}]}]})";
  }

  StarscapesSectorModel& Sectors() { return _stage.Get<StarscapesSectorModel>(); }
  StarscapesShopModel& Shop() { return _stage.Get<StarscapesShopModel>(); }
  StarscapesSeasonalConstellationsModel& Seasonal() { return _stage.Get<StarscapesSeasonalConstellationsModel>(); }

  StarscapesStage _stage;
};

TEST_F(StarscapesModelsTest, LoadTheMapForEachPlayer) {
  _stage.StartWithMap();
  EXPECT_EQ(_stage.Home().UserStarLevel(), 2);
  EXPECT_TRUE(_stage.Home().IsHomeSectorCompleted());
  EXPECT_TRUE(_stage.Get<IStarscapesOverviewModel>().AreGemsSufficient().Value());
  const auto sectors = _stage.Home().Sectors();
  ASSERT_EQ(sectors.size(), 2u);
  // With two sectors the neighbours wrap around: the one after the last is the first, and the one
  // before the first is the last.
  EXPECT_EQ(_stage.Home().GetNextSector(sectors[1]), sectors[0]);
  EXPECT_EQ(_stage.Home().GetPreviousSector(sectors[0]), sectors[1]);
  _stage.Home().SetFirstTimeExploredAnimationSeen(*sectors[0]);

  // The mark set on the first sector has to outlive the restart.
  _stage.Restart();
  _stage.WaitForLobby();
  _stage.WaitUntil([&] { return _stage.Home().IsInitialised().Value(); });
  ASSERT_EQ(_stage.Home().Sectors().size(), 2u);
  EXPECT_TRUE(_stage.Home().Sectors()[0]->ExploredAnimationSeen());

  _stage.Backend().Answer(StarscapesStage::kHome, {.Status = 400});
  _stage.Restart();
  _stage.WaitForLobby();
  // Gives the refused request time to be answered, so that the checks below don't pass merely
  // because nothing has arrived yet.
  _stage.Wait(5);
  EXPECT_FALSE(_stage.Home().IsInitialised().Value());
  EXPECT_TRUE(_stage.Home().Sectors().empty());
  // The list copied before the restart still holds its sectors, but the restarted model doesn't
  // know them and answers null.
  EXPECT_EQ(_stage.Home().GetNextSector(sectors[0]), nullptr);
}

TEST_F(StarscapesModelsTest, LoadTheMapAfterAFailedStart) {
  _stage.Backend().Answer(StarscapesStage::kHome, {.Fault = Mishap::Drop});
  _stage.StartToLobby();
  // More than three requests show that the start is retried without the player doing anything.
  _stage.WaitUntil([&] { return _stage.Backend().Sent(StarscapesStage::kHome).size() > 3; }, 120);
  EXPECT_FALSE(_stage.Home().IsInitialised().Value());
  // No restart follows, so a later retry has to pick up this answer. An empty list of sectors
  // still counts as initialised.
  _stage.Backend().Answer(StarscapesStage::kHome, {.Body = R"({"user_status": {"star_level": 2}, "sectors": []})"});
  _stage.WaitUntil([&] { return _stage.Home().IsInitialised().Value(); }, 300);
}

TEST_F(StarscapesModelsTest, SellPlanetsOfTheStarThatWasOpenAtThePurchase) {
  OpenCrown();
  // An unknown star is refused by the call itself, so there is no task to await.
  EXPECT_THROW(Shop().LoadShop(99, TemporalConstellationType::Regular), ArgumentException);
  Shop().LoadShop(21, TemporalConstellationType::Regular);
  // Kept because CurrentStar() is another star by the time the purchase ends.
  const auto star = Shop().CurrentStar();
  std::shared_ptr<Sector> completed;
  const auto purchase = Shop().Purchase(23, [&](const auto& sector) { completed = sector; });
  // Meanwhile the player opens another shop.
  Seasonal().SetActiveShopConstellation(Seasonal().CurrentConstellation());
  Shop().LoadShop(71, TemporalConstellationType::Seasonal);
  _stage.Await(purchase);

  EXPECT_TRUE(star->Planets()[1]->IsUnlocked());
  EXPECT_EQ(completed, Sectors().CurrentSector());
  EXPECT_EQ(_stage.Get<wallet::IGemWalletModel>().ServerBalance().Value(), 30);
  // The purchase has to land on star 21. The first planet of star 71, which is open now, stays
  // locked.
  EXPECT_FALSE(Shop().CurrentStar()->Planets()[0]->IsUnlocked());
}

TEST_F(StarscapesModelsTest, LearnOfAPurchaseWhoseResponseWasLost) {
  OpenCrown();
  Shop().LoadShop(21, TemporalConstellationType::Regular);
  const auto planet = Shop().CurrentStar()->Planets()[1];
  _stage.Backend().Answer(StarscapesStage::kPurchase, {.Fault = Mishap::Drop});
  // The server did sell the planet, so a reload of the constellation is the way to find out.
  _stage.Backend().Answer(StarscapesStage::kConstellation, {.Body = Crown("complete")});
  EXPECT_ANY_THROW(_stage.Await(Shop().Purchase(23)));
  _stage.WaitUntil([&] { return planet->IsUnlocked(); }, 120);
  // The purchase must not be sent again: the first one has already gone through.
  EXPECT_EQ(_stage.Backend().Sent(StarscapesStage::kPurchase).size(), 1u);
}

TEST_F(StarscapesModelsTest, DontPutABoughtPlanetUpForSaleAgain) {
  OpenCrown();
  Shop().LoadShop(21, TemporalConstellationType::Regular);
  const auto planet = Shop().CurrentStar()->Planets()[1];
  // This answer goes to the load started below, before the purchase, and takes 60 frames. It still
  // says pending when the planet has been bought, while later loads get "complete".
  _stage.Backend().AnswerOnce(StarscapesStage::kConstellation, {.Body = Crown("pending"), .Frames = 60});
  _stage.Backend().Answer(StarscapesStage::kConstellation, {.Body = Crown("complete")});
  const auto late = Sectors().LoadConstellation(20);
  _stage.Await(Shop().Purchase(23));
  // The outdated answer is merged by now and must not lock the planet again.
  _stage.Await(late);
  EXPECT_TRUE(planet->IsUnlocked());
}

TEST_F(StarscapesModelsTest, CatchUpWhileNoConstellationOfTheSectorIsSelected) {
  OpenCrown();
  const auto crown = Sectors().CurrentConstellation();
  // Changing the sector leaves constellation 20 selected, although it belongs to sector 2.
  // Catching up has to cope with that mismatch and keep both selections.
  _stage.Await(Sectors().LoadSector(1));
  _stage.Await(_stage.Home().CatchUp());
  EXPECT_EQ(Sectors().CurrentConstellation(), crown);
  EXPECT_EQ(Sectors().CurrentSector()->Id(), 1);
}

TEST_F(StarscapesModelsTest, MergeALateConstellationIntoItsOwnSector) {
  OpenCrown();
  const auto coins = Sectors().CurrentSector();
  const auto late = Sectors().LoadConstellation(20);
  // Both loads are under way at once, so sector 1 can become current before constellation 20 has
  // arrived.
  const auto next = Sectors().LoadSector(1);
  _stage.Await(late);
  _stage.Await(next);
  // Still one constellation: the late answer updates the existing entry and adds no second one.
  EXPECT_EQ(coins->Constellations().size(), 1u);
  EXPECT_EQ(coins->Constellations()[0]->GetSector(), coins);
  // The stars of constellation 20 must not end up in the sector that is current now.
  EXPECT_EQ(Sectors().CurrentSector()->Constellations()[0]->Stars().size(), 0u);
}

TEST_F(StarscapesModelsTest, KnowWhichSeasonalConstellationIsCurrent) {
  _stage.StartWithMap();
  const auto lyre = Seasonal().CurrentConstellation();
  ASSERT_TRUE(lyre);
  // Without a call to SetActiveShopConstellation, the shop falls back on the current
  // constellation.
  EXPECT_EQ(Seasonal().ActiveShopConstellation(), lyre);
  Seasonal().ExpireCurrentConstellation();
  EXPECT_EQ(Seasonal().CurrentConstellation(), lyre) << "its time isn't over";
  EXPECT_FALSE(Seasonal().HasRevivedConstellation());
}

}  // namespace
}  // namespace qs::starscapes
