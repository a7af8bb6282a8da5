/*
 * Takes a tile view through its life on a full client stage: out of a pool, filled with a game,
 * loaded with art, reset and put back. Enter and Leave are the two ends of that path. Between them
 * the tests look at what the tile shows; afterwards they check that art references, event handlers
 * and pooled parts were given back. The games' names choose how the scripted downloads behave, so
 * a test picks a slow or failing load by the name it passes to TileOf.
 */
#include "client/features/lobby/tiles/game_tile_view.h"

#include "client/features/lobby/tiles/template_pool.h"
#include "client/features/lobby/tiles/test/tiles_fixture.h"
#include "client/features/lobby/tiles/ui/quellstar_effect.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_files.h"

namespace qs::lobby {
namespace {

class GameTileViewTest : public TilesFixture {
 protected:
  // Does what the strip does for a tile that comes near, and for one that leaves.
  GameTileView& Enter(std::shared_ptr<GameTile> tile, bool isFiller = false) {
    // An instance that was put back earlier can come out again here, which is why some tests
    // compare the address of a second Enter with the first.
    auto& view = pool->GetItemFromPool(*original->Get<GameTileView>(), stage.Canvas());
    view.Initialise(*pool, Bundles());
    view.SetGameTile(std::move(tile), isFiller);
    view.Configure(7);
    view.CreateSlotMeta();
    view.LoadArt(Loader());
    return view;
  }
  void Leave(GameTileView& view) {
    // Reset comes before the return, so an idle instance in the pool keeps no art reference and no
    // handlers on its tile.
    view.Reset();
    pool->PutItemBackInPool(view);
  }
  void WaitForArt(GameTileView& view) {
    // The loading panel goes away after a failed load too, so this also ends for tiles that get no
    // art.
    stage.WaitUntil([&] { return !view.Body->LoadingPanel->IsActive(); }, 60);
  }

  static std::string Ticker(const GameTileView& view, int slot) {
    // Returns the formatted text, such as "1,001". The view must already have a bar, since
    // JackpotBar() is null until one is built.
    return view.JackpotBar()->JackpotTickerViews[slot]->Texts[0]->GetText();
  }
  static std::size_t LinksOn(GameObject& object) { return object.GetAllInChildren<QuellstarEffect>().size(); }

  const std::shared_ptr<TemplatePool> pool = Make<TemplatePool>();
  const std::shared_ptr<GameObject> original = GrowTemplate<GameTileView>();
};

TEST_F(GameTileViewTest, ShowsItsArtAndPartsAndGivesThemAllBack) {
  const auto tile = TileOf("moon");
  auto& view = Enter(tile);
  std::vector<int> clicks;
  view.BackgroundClick += [&](int index) { clicks.push_back(index); };
  // The null override hides the border. Reset has to undo this, which is checked after Leave.
  view.SetGameTileBorderOverride(nullptr);
  EXPECT_TRUE(view.Body->DefaultLogoContainer->IsActive() && !view.Border->Owner().IsActive());
  EXPECT_EQ(view.JackpotBar(), nullptr);

  WaitForArt(view);
  // Kept so that the end of the test can tell a destroyed texture from one that was merely taken
  // off the image.
  const auto art = view.BackgroundImage->GetTexture();
  EXPECT_EQ(ArtOn(view.BackgroundImage), "moon_bkd_s");
  EXPECT_TRUE(view.Body->GameTileBackgroundContainer->IsActive() && !view.Body->DefaultLogoContainer->IsActive());
  EXPECT_EQ(view.TileLight->OpaqueTileLightColor(), (Color{1, 0, 0}));
  // The art brings one placeholder, 50, which goes to the last ticker, while the single tier takes
  // the first.
  EXPECT_EQ(Ticker(view, 1), "50");
  grand.Ticker = 1001;
  view.UpdateJackpotTickers();
  EXPECT_EQ(Ticker(view, 0), "1,001");
  view.Body->BackgroundButton->Click();

  // The preload has finished, so the expanded art is there at once.
  stage.Wait(1);
  // This load takes a reference of its own. The test gives it back before Leave, so that the tile
  // holds the last one.
  const auto large = Loader().LoadExpandedAssets("moon");
  ASSERT_TRUE(large.IsDone());
  Loader().RemoveReference("moon");

  Leave(view);
  ExpectReleased("moon");
  EXPECT_TRUE(art->IsDestroyed() && large.Result().BackgroundTexture->IsDestroyed());
  EXPECT_TRUE(view.Border->Owner().IsActive() && !view.BorderOverride->Owner().IsActive());
  // The parts remain children of their parents after Leave, but inactive.
  for (const auto& parent : {view.HeaderParent, view.FooterParent, view.SlotMetaParent}) {
    EXPECT_FALSE(parent->Child(0).IsActive()) << parent->Name();
  }
  // The tile and the counter outlive the view's visit, so a handler left on them would call into a
  // pooled view.
  EXPECT_TRUE(tile->JackpotSettingsUpdated.IsEmpty() && tile->DailyMissionUpdated.IsEmpty() &&
              tile->PersistenceMissionUpdated.IsEmpty() && counter->ProgressChanged.IsEmpty());

  ASSERT_EQ(&Enter(tile), &view);
  view.Body->BackgroundButton->Click();
  // One 7 per click: the test's handler survives Reset, and the second Enter has not hooked up the
  // button twice.
  EXPECT_THAT(clicks, testing::ElementsAre(7, 7));
}

TEST_F(GameTileViewTest, ALateResultNeverLandsOnAnotherGamesTile) {
  // The first load succeeds after three seconds and the second fails after three, so both kinds of
  // late result are tried.
  for (const std::string late : {"slow", "slowgone"}) {
    // Another screen shows the same game, so its load goes on after the tile has left.
    auto& view = Enter(TileOf(late));
    const auto otherScreen = Loader().LoadMissionIcon(late);
    Leave(view);
    ASSERT_EQ(&Enter(TileOf("sun")), &view);
    EXPECT_EQ(view.Body->GameDisplayNameLabel->GetText(), "sun");

    // The art of "sun" takes one second, so it is already on the tile when the older load ends.
    stage.WaitUntil([&] { return otherScreen.IsDone(); }, 60);
    if (late == "slowgone") EXPECT_THROW(otherScreen.Result(), Exception);
    EXPECT_EQ(ArtOn(view.BackgroundImage), "sun_bkd_s");
    EXPECT_FALSE(view.Body->MissingAssetErrorContainer->IsActive());
    Leave(view);
    Loader().RemoveReference(late);
    ExpectReleased(late);
  }
  ExpectReleased("sun");
}

TEST_F(GameTileViewTest, ReferencesStayInBalanceWheneverTheTileLeaves) {
  const auto tile = TileOf("moon");
  // Each round keeps the tile one step longer than the round before, so that it leaves at
  // different points of its load.
  for (int frames = 0; frames < 30; ++frames) {
    auto& view = Enter(tile);
    stage.Step(frames);
    EXPECT_FALSE(view.Body->MissingAssetErrorContainer->IsActive()) << frames;
    Leave(view);
    ASSERT_FALSE(Loader().HasReferences("moon")) << frames;
  }
  auto& view = Enter(tile);
  stage.Wait(2);
  EXPECT_FALSE(view.BackgroundImage->GetTexture()->IsDestroyed());
  // Disposing the pool destroys a view that is still in use, and its reference must go with it.
  pool->Dispose();  // without a Reset
  stage.Step();
  ExpectReleased("moon");
}

TEST_F(GameTileViewTest, SaysWhyItHasNoArt) {
  auto& gone = Enter(TileOf("gone"));
  auto& bare = Enter(TileOf("bare"));
  // Space is short only while the load of "full" starts. The other two fail for their own reasons:
  // a 404, and a package without the expected files.
  stage.Platform().Files->FixedSpace = DiskSpace{.Total = 1000, .Free = 10, .Usable = 10};
  auto& full = Enter(TileOf("full"));
  stage.Platform().Files->FixedSpace.reset();
  for (auto* each : {&gone, &bare, &full}) WaitForArt(*each);

  EXPECT_TRUE(gone.Body->MissingAssetErrorContainer->IsActive() && !gone.Body->LoadingErrorContainer->IsActive());
  EXPECT_TRUE(!full.Body->MissingAssetErrorContainer->IsActive() && full.Body->LoadingErrorContainer->IsActive());
  EXPECT_TRUE(gone.Body->DefaultBackgroundContainer->IsActive());
  EXPECT_EQ(bare.JackpotBar(), nullptr);
  Leave(gone);
  ExpectReleased("gone");
}

TEST_F(GameTileViewTest, BuildsTheBarWhenTheJackpotsArriveAfterTheArt) {
  const auto tile = TileOf("moon");
  tile->SetJackpotSettings(nullptr);
  tile->SetGameTileFixedJackpotTickers({70});
  auto& view = Enter(tile, true);
  WaitForArt(view);
  EXPECT_EQ(view.JackpotBar(), nullptr);

  // The view gets no call here; the change on the tile alone has to build the bar.
  tile->SetJackpotSettings(jackpots);
  ASSERT_NE(view.JackpotBar(), nullptr);
  EXPECT_THAT(view.JackpotBar()->Name(), testing::StartsWith("Grouped"));
  EXPECT_EQ(Ticker(view, 1), "50") << "the tile's own values count only together with their types";
  tile->SetGameTileFixedJackpotTickerTypes({"Mini"});
  // Setting the same jackpots again makes the bar take up the tile's value, now that it has a
  // type.
  tile->SetJackpotSettings(jackpots);
  EXPECT_EQ(Ticker(view, 1), "70");
}

TEST_F(GameTileViewTest, LinksNeighboursOfOneFamily) {
  const struct {
    const char *Left, *Right;
    // Two equal families give a link, except that "None" does not link with "None".
    std::size_t Links;
  } cases[] = {{"Quellstar", "Quellstar", 1}, {"Quellstar", "Drellick", 0}, {"None", "None", 0}};
  for (const auto& each : cases) {
    auto& left = Enter(TileOf("moon", With([&](auto& settings) { settings.LinkType = each.Left; })));
    auto& right = Enter(TileOf("slow", With([&](auto& settings) { settings.LinkType = each.Right; })));
    right.Rect().SetLocalPosition(left.Rect().LocalPosition() + Vector3{565, 0});
    // Neither tile has a bar yet. The left one's art comes after one second and the right one's
    // after three, so the link has to wait for the later bar.
    left.SetRightNeighbourTile(right);
    WaitForArt(left);
    WaitForArt(right);
    stage.Step(2);

    ASSERT_EQ(LinksOn(*left.JackpotBar()->RightLinkPoint), each.Links) << each.Left << ", " << each.Right;
    // Null in the two cases without a link, so the end position is checked for the first case
    // alone.
    if (const auto* link = left.Owner().GetInChildren<QuellstarEffect>()) {
      EXPECT_NEAR((link->EndEffect->Position() - right.JackpotBar()->LeftLinkPoint->Rect().Position()).Length(), 0, 1);
    }
    left.ClearRightNeighbourTile();
    EXPECT_EQ(LinksOn(left.Owner()), 0u);
    Leave(left);
    Leave(right);
  }
}

TEST_F(GameTileViewTest, AGroupsBarReplacesOwnBarsAndIsUpdatedByTheRightmostTile) {
  auto& left = Enter(TileOf("moon"));
  auto& right = Enter(TileOf("sun"));
  left.SetRightNeighbourTile(right);
  WaitForArt(left);
  WaitForArt(right);
  ASSERT_EQ(LinksOn(left.Owner()), 1u);
  // Kept by reference, because JackpotBar() returns the shared bar once that is set.
  JackpotBarView& own = *left.JackpotBar();

  auto& shared = stage.Open<JackpotBarView>();
  right.SetSharedJackpotBar(shared);
  EXPECT_EQ(LinksOn(left.Owner()), 0u) << "the link ended on a bar that is back in the pool";
  left.SetSharedJackpotBar(shared);
  EXPECT_FALSE(own.Owner().IsActive());
  EXPECT_EQ(LinksOn(shared.Owner()), 0u) << "the group's bar must not be linked to itself";
  EXPECT_EQ(Ticker(left, 1), "50");

  grand.Ticker = 2000;
  left.UpdateJackpotTickers();
  // The shared bar still shows the old value, as an update through the left tile does not reach
  // it.
  EXPECT_EQ(Ticker(left, 0), "1,000");
  right.UpdateJackpotTickers();
  EXPECT_EQ(Ticker(left, 0), "2,000");
  Leave(left);
  Leave(right);
  // The test opened this bar itself, so tiles that leave must not destroy it.
  EXPECT_TRUE(shared.IsLive());
}

}  // namespace
}  // namespace qs::lobby
