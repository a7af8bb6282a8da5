/*
 * Tests which art the download manager hands out: that of the season's bundle, the built-in one,
 * or none. The fixture runs the manager on a delivery stage with a fake season model. A test
 * offers bundle files, sets the season and downloads, then reads the width of the returned picture
 * to learn where it came from. The cases cover fallback, failed and damaged downloads, and
 * downloads that overlap or outlive a reset.
 */
#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "base/enum_name.h"
#include "client/core/app/configuration/tier_badges_configuration.h"
#include "client/core/assets/asset_bundles_provider_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/assets/delivery/testing/delivery_stage.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/utils/library_paths.h"
#include "client/features/rewards/tiers/reward_tier.h"
#include "client/features/seasons/season_assets_download_manager.h"
#include "client/features/seasons/testing/fake_season_model.h"
#include "client/features/starscapes/assets/starscapes_constellation_configuration.h"
#include "engine/assets/assets.h"
#include "engine/graphics/picture.h"
#include "engine/graphics/texture.h"
#include "engine/scene/game_object.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::seasons {
namespace {

using assets::DeliveryStage;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using utils::LibraryPaths;

struct Seasons final : Object, FakeSeasonModel {};

// A square picture. Its width tells the test which one it is.
std::string PictureOf(int width) {
  // Four bytes a pixel, all 255, so a width of 40 takes 6400 bytes before encoding.
  const auto png = Picture{width, width, std::vector<std::uint8_t>(4 * width * width, 255)}.EncodePng();
  return {png.begin(), png.end()};
}

// The index counts from 0, while the built-in pictures count from 1: TierAt(3) belongs to the
// picture that is 4 wide.
std::shared_ptr<rewards::RewardTier> TierAt(int index) {
  auto tier = std::make_shared<rewards::RewardTier>();
  tier->TierIndex = index;
  return tier;
}

// With the real bundle services. The built-in pictures are as wide as their tier's number.
class SeasonAssetsTest : public testing::Test {
 protected:
  // The fake season model is bound before the stage starts the manager that depends on it. The
  // built-in art can follow later, as no test has asked for any yet.
  SeasonAssetsTest() {
    _stage.Container().Instance(_seasons).As<ISeasonModel>();
    _stage.Start({"SeasonAssetsDownloadManager"});
    _stage.PublishInitData();
    Bundle& builtIn = Assets::Current().BuiltIn();
    const auto badges = Make<app::TierBadgesConfiguration>();
    for (int number = 1; number <= 10; ++number) {
      // One texture serves as both symbol and badge of a tier, so the same width identifies
      // either.
      const auto symbol = Make<Texture>(number, number);
      builtIn.Add(Format(LibraryPaths::HoldAndSpinSymbolPath, number), symbol);
      badges->TierBadges.Add() = Sprite::Of(symbol);
    }
    builtIn.Add(std::string(LibraryPaths::SeasonTierBadgesPath), badges);
    Manager().BadgesUpdated += [this] { ++_updates; };
  }

  ISeasonAssetsDownloadManager& Manager() { return _stage.Container().Get<ISeasonAssetsDownloadManager>(); }

  void Offer(const std::string& season, DeliveryStage::NamedFiles files) {
    _stage.Offer("seasons", season + "/seasonassetbundle", files);
  }
  // Its badge is 40 pixels wide.
  static DeliveryStage::NamedFiles Badge() {
    // The configuration refers to its sprite by the file's name without the extension. It lists
    // one badge, so the bundle covers tier index 0 and no other.
    return {{"TierBadges.asset", R"({"type": "TierBadgesConfiguration", "fields": {"TierBadges": ["Spring"]}})"},
            {"Spring.png", PictureOf(40)}};
  }
  // The season is set first because the manager takes the bundle's folder from it. The task is
  // returned without waiting, which lets a test start a second download while the first still
  // runs.
  Task<> Download(const std::string& season) {
    const auto info = std::make_shared<SeasonInfo>();
    info->AssetName = season;
    _seasons->Current.Set(info);
    return Manager().DownloadSeasonAssets();
  }

  // Zero stands for a missing badge, which no test picture can be mistaken for, as the narrowest
  // is 1 wide.
  int BadgeWidth(int tierIndex = 0) {
    const auto badge = Manager().GetBadgeSprite(TierAt(tierIndex));
    return badge ? badge->From->Width() : 0;
  }
  int SymbolWidth(const std::shared_ptr<rewards::RewardTier>& tier) {
    return _stage.Await(Manager().GetHoldAndSpinSymbol(tier))->Width();
  }

  DeliveryStage _stage;
  const std::shared_ptr<Seasons> _seasons = Make<Seasons>();
  int _updates = 0;
};

TEST_F(SeasonAssetsTest, ComeFromTheBundleAndOtherwiseFromTheBuiltInArt) {
  // Without a season the task is already done on return, so there is nothing to wait for.
  EXPECT_TRUE(Manager().DownloadSeasonAssets().IsDone());
  EXPECT_EQ(_updates, 0);  // there is no season yet
  EXPECT_EQ(SymbolWidth(TierAt(1)), 2);

  auto files = Badge();
  files.emplace_back("HoldAndSpinSymbol_Tier1.png", PictureOf(50));
  files.emplace_back("SeasonalConstellation.asset",
                     R"({"type": "ConstellationConfiguration", "fields": {"_constellationImage": "Spring"}})");
  Offer("spring", files);
  _stage.Await(Download("spring"));
  EXPECT_TRUE(_stage.Await(Manager().GetConstellationConfiguration()));
  EXPECT_EQ(_updates, 1);
  EXPECT_EQ(BadgeWidth(), 40);
  // The bundle's badges replace the built-in list as a whole. Tier index 1 gets none, although the
  // built-in list has one for it.
  EXPECT_EQ(BadgeWidth(1), 0);
  EXPECT_EQ(Manager().GetBadgeSprite(nullptr), nullptr);
  EXPECT_EQ(SymbolWidth(TierAt(0)), 50);
  // Without a tier, the symbol of the first one is used, here the bundle's picture of width 50.
  EXPECT_EQ(SymbolWidth(nullptr), 50);
  EXPECT_EQ(SymbolWidth(TierAt(1)), 2);  // which the bundle lacks
  EXPECT_EQ(SymbolWidth(TierAt(9)), 10);
  // Indexes past the last built-in symbol are held at the last one: 12 gives the same width of 10
  // as 9 does.
  EXPECT_EQ(SymbolWidth(TierAt(12)), 10);
  EXPECT_EQ(_stage.Await(Manager().GetSmallConstellationImage()), nullptr);  // neither has it
  // Falling back for single pieces of art is normal and isn't reported, not even when the built-in
  // art lacks them too.
  EXPECT_THAT(_stage.Errors->Reports, IsEmpty());

  Offer("summer", Badge());
  // Unloading comes before the next download. Afterwards the cache holds the summer bundle alone,
  // so the spring files are gone from it as well.
  Manager().UnloadSeasonalAssets();
  EXPECT_FALSE(_stage.Provider().IsAssetBundleLoaded("spring/seasonassetbundle"));
  _stage.Await(Download("summer"));
  EXPECT_THAT(_stage.CachedFolders(), ElementsAre("seasons/summer/seasonassetbundle"));
}

// No bundle is offered for winter, so its download fails. The task still completes, the failure is
// reported silently, and BadgesUpdated is raised because the built-in badges are now in place.
TEST_F(SeasonAssetsTest, AreTheBuiltInOnesIfTheDownloadFails) {
  _stage.Await(Download("winter"));
  ASSERT_THAT(_stage.Errors->Reports, SizeIs(1));
  EXPECT_EQ(_stage.Errors->Reports[0].Severity, errors::ErrorSeverity::Silent);
  EXPECT_EQ(_stage.Errors->Reports[0].Reported.Description, "ERROR_SEASON_BUNDLES_LOAD_FAILED");
  EXPECT_EQ(_updates, 1);
  EXPECT_EQ(BadgeWidth(3), 4);
}

// The download is part of each start, so it may not fail.
TEST_F(SeasonAssetsTest, HaveTheBuiltInBadgesIfThoseOfTheBundleAreDamaged) {
  auto picture = Badge();
  // Cuts the picture to 20 bytes, so the configuration is readable but its sprite isn't. The
  // summer bundle has the opposite damage: a configuration that breaks off after its first brace.
  picture[1].second.resize(20);
  Offer("spring", picture);
  Offer("summer", {{"summer/TierBadges.asset", "{"}});
  int reports = 0;
  for (const char* season : {"spring", "summer"}) {
    _stage.Await(Download(season));
    EXPECT_EQ(BadgeWidth(3), 4) << season;
    // The reports add up over both seasons, so the expected size grows by one with each damaged
    // bundle.
    EXPECT_THAT(_stage.Errors->Reports, SizeIs(++reports));
    EXPECT_EQ(_stage.Errors->Reports.back().Severity, errors::ErrorSeverity::Silent);
    Manager().UnloadSeasonalAssets();
  }
}

TEST_F(SeasonAssetsTest, AreThoseOfTheLatestDownload) {
  Offer("spring", Badge());
  // Winter has no bundle and would end with the built-in badge, 1 wide. As the spring download
  // starts before it is awaited, the winter result is dropped, and the two downloads together
  // raise one update.
  const Task<> former = Download("winter");
  const Task<> latest = Download("spring");
  _stage.Await(former);
  _stage.Await(latest);
  EXPECT_EQ(BadgeWidth(), 40);
  EXPECT_EQ(_updates, 1);

  const Task<> running = Download("autumn");
  // The reset comes while the autumn download is running. When that download ends, it may neither
  // bring badges back nor raise the event.
  _stage.ResetModels();
  _stage.Await(running);
  EXPECT_EQ(BadgeWidth(), 0);
  EXPECT_EQ(_updates, 1);
}

}  // namespace
}  // namespace qs::seasons
