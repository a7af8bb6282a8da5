/*
 * Tests the loading and lookup of charm art against a fake bundles provider, which can hold
 * downloads back and records what was requested and what is loaded. The fixture fills the fake and
 * binds the real managers to it. Assets are built in memory, so no bundle files are needed.
 */
#include <gmock/gmock.h>

#include "api/charms/records.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/features/charms/assets/charm_character_asset.h"
#include "client/features/charms/assets/charm_fragment_builder.h"
#include "client/features/charms/assets/charms_characters_download_manager.h"
#include "client/features/charms/assets/charms_icon_provider.h"
#include "client/features/charms/assets/charms_icons_download_manager.h"
#include "client/features/charms/assets/charms_main_asset_download_manager.h"
#include "client/features/charms/assets/charms_rarity_level.h"
#include "client/features/charms/assets/shards_assets_configuration.h"
#include "client/features/charms/models/charm_data.h"
#include "engine/assets/grown.h"
#include "engine/testing/stage.h"

namespace qs::charms {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Makes a data asset through its registered type, as a bundle's content would be. The cast is
// right because DataType::Of<T> makes a T. The name matters where assets are found by name.
template <class T>
std::shared_ptr<T> Record(const std::string& name = "") {
  auto record = std::static_pointer_cast<T>(DataType::Of<T>().Make());
  record->Name = name;
  return record;
}

class CharmsAssetsTest : public testing::Test {
 protected:
  // The fox has a character and an icon, the hare just a character, and the owl nothing, so the
  // owl serves as the unknown id. One sheet stands both for the icons and for the main bundle's
  // compressed sheet.
  CharmsAssetsTest() {
    Container& container = _stage.Container();
    container.Instance(_bundles).As<assets::IAssetBundlesProviderModel>();
    container.Bind<CharmsMainAssetDownloadManager>();
    container.Bind<CharmsIconsDownloadManager>();
    container.Bind<CharmsCharactersDownloadManager>();
    for (const char* each : {"fox", "hare"}) {
      _bundles->Bundles[std::string("CharmsCharacters/") + each][each] = Record<CharmCharacterAsset>(each);
    }
    const auto sheet = Make<SpriteSheet>();
    sheet->Sprites["fox"] = _foxIcon;
    const auto icons = Record<CharmsIconProvider>();
    icons->CharmsIcons = sheet;
    _bundles->Bundles["charms_icons"]["charms_icons"] = icons;
    _bundles->Bundles["charms_main"]["CharmsUICompressed"] = sheet;
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }

  Stage _stage;
  // The member initializers run before the constructor's body, which already fills this fake.
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> _bundles = Make<assets::FakeAssetBundlesProviderModel>();
  // The tests compare this pointer, so they prove that the very same sprite comes back.
  const std::shared_ptr<const Sprite> _foxIcon = Make<Sprite>();
};

TEST_F(CharmsAssetsTest, CharactersStayLoadedForTheScreensThatShowThem) {
  auto& characters = Get<CharmsCharactersDownloadManager>();
  EXPECT_EQ(characters.LoadCharacter("fox", "Hub").Result()->Name, "fox");
  // A second load for the same view must not count as another view, or the hub could no longer
  // unload the fox.
  characters.LoadCharacter("fox", "Hub").Result();
  characters.LoadCharacter("hare", "Hub").Result();
  characters.LoadCharacter("hare", "Reveal").Result();
  // The owl has no bundle. Its failed load must leave no entry, so it plays no part in the
  // unloading below.
  EXPECT_THROW(characters.LoadCharacter("owl", "Hub").Result(), IoException);

  // "Game" has loaded nothing and "Reveal" shares the hare with the hub, so neither call unloads
  // anything.
  characters.UnloadAllCharmsCharactersForView("Game");
  characters.UnloadAllCharmsCharactersForView("Reveal");
  EXPECT_THAT(_bundles->Loaded, ElementsAre("CharmsCharacters/fox", "CharmsCharacters/hare"));
  // The fox belongs to the hub alone and goes. The hare had two views, so it stays until
  // everything is unloaded.
  characters.UnloadAllCharmsCharactersForView("Hub");
  EXPECT_THAT(_bundles->Loaded, ElementsAre("CharmsCharacters/hare"));
  characters.UnloadAllCharmsCharacters();
  EXPECT_THAT(_bundles->Loaded, IsEmpty());
}

TEST_F(CharmsAssetsTest, CallersShareOneDownload) {
  auto& main = Get<CharmsMainAssetDownloadManager>();
  CancellationSource first, second;
  float progress = 0;
  // Held downloads keep the first call unfinished, so the second one joins it while it runs.
  _bundles->HoldDownloads();
  const Task<> cancelled = main.LoadMainBundle({}, first.Token());
  const Task<> loading = main.LoadMainBundle([&](float value) { progress = value; }, second.Token());
  // One of two waiting callers leaves. The download has to go on for the other, and just the first
  // task ends as cancelled.
  first.Cancel();
  EXPECT_FALSE(main.IsBundleLoaded());
  _bundles->FinishDownloads();
  EXPECT_TRUE(cancelled.IsCancelled());
  EXPECT_FALSE(loading.IsFailed());
  EXPECT_EQ(progress, 1);
  EXPECT_TRUE(main.IsBundleLoaded());

  // With downloads held again, a new request could not finish at once. A task that is done
  // straight away therefore comes from the kept operation.
  _bundles->HoldDownloads();
  EXPECT_TRUE(main.LoadMainBundle().IsDone());
  // The second request is for the sprite sheet.
  EXPECT_THAT(_bundles->Requested, ElementsAre("charms/charms_main", "charms/charms_main"));
}

TEST_F(CharmsAssetsTest, ADownloadThatEverybodyHasCancelledStartsAnew) {
  auto& icons = Get<CharmsIconsDownloadManager>();
  CancellationSource left;
  _bundles->HoldDownloads();
  const Task<> cancelled = icons.LoadIconsBundle({}, left.Token());
  // The only caller leaves, which ends the download and clears the operation. The next call must
  // start a new one instead of returning the cancelled task.
  left.Cancel();
  const Task<> loading = icons.LoadIconsBundle();
  _bundles->FinishDownloads();
  EXPECT_TRUE(cancelled.IsCancelled());
  EXPECT_FALSE(loading.IsFailed());
  EXPECT_TRUE(icons.IsBundleLoaded());
  // After the load, icons are read without waiting, and an unknown id gives null rather than an
  // exception.
  EXPECT_EQ(icons.GetIcon("fox"), _foxIcon);
  EXPECT_EQ(icons.GetIcon("owl"), nullptr);
  EXPECT_EQ(icons.LoadIcon("fox").Result(), _foxIcon);
}

TEST_F(CharmsAssetsTest, AFailedDownloadStaysFailedUntilTheRestart) {
  auto& icons = Get<CharmsIconsDownloadManager>();
  // Emptying the fake makes the download fail. The content is back before the second call, so that
  // call can fail only because the first result was kept.
  const auto content = std::exchange(_bundles->Bundles, {});
  EXPECT_THROW(icons.LoadIconsBundle().Result(), IoException);
  _bundles->Bundles = content;
  EXPECT_THROW(icons.LoadIconsBundle().Result(), IoException);
  EXPECT_FALSE(icons.IsBundleLoaded());

  // Reset forgets the failure, so the next call downloads again.
  icons.Reset();
  _bundles->HoldDownloads();
  const Task<> former = icons.LoadIconsBundle();
  // This Reset comes while a download is held. The call after it must get a download of its own,
  // not join the disposed one.
  icons.Reset();
  const Task<> loading = icons.LoadIconsBundle();
  _bundles->FinishDownloads();
  // The caller of the disposed download must not see a failure.
  EXPECT_FALSE(former.IsFailed());
  EXPECT_FALSE(loading.IsFailed());
  EXPECT_TRUE(icons.IsBundleLoaded());
  // The three requests are the failed one, the one cut off by Reset and the last one. The repeated
  // call after the failure made none.
  EXPECT_EQ(_bundles->Requested.size(), 3u);
}

TEST_F(CharmsAssetsTest, AFragmentIsTheCharmsBadgeInTheFrameOfItsRarity) {
  const auto badge = Record<CharmBadgeAsset>("Badge_sky");
  badge->CharmBadge.Set(GrowTemplate<CharmBadge>());
  const auto frame = Record<CharmFragmentAsset>("rare");
  frame->CharmFragmentContainer.Set(GrowTemplate<CharmFragmentContainer>());
  const auto badges = Record<CharmsBadgeAssetProvider>();
  // The type "sky" becomes "Badge_sky", the name of the badge asset. The frames get no prefix, so
  // their names are the rarities themselves.
  badges->NamePrefix = "Badge_";
  badges->Assets.Add() = badge;
  const auto frames = Record<CharmFragmentContainerAssetProvider>();
  frames->Assets.Add() = frame;
  const auto builder = Record<CharmFragmentBuilder>();
  builder->BadgeAssetProvider = badges;
  builder->FragmentContainerProvider = frames;

  auto& icons = Get<CharmsIconsDownloadManager>();
  // BuildFragment doesn't wait for icons, so without this load the badge would get a null sprite.
  icons.LoadIconsBundle().Result();
  // Builds a fragment for a charm that differs only in type and rarity; the icon is the fox's each
  // time.
  const auto build = [&](const char* type, const char* rarity) {
    const auto charm = std::make_shared<api::charms::Charm>();
    charm->AssetId = "fox";
    charm->Category = type;
    charm->Rarity = rarity;
    return builder->BuildFragment(icons, CharmData(charm), nullptr);
  };
  // "sea" has no badge. "Rare" has no frame, because asset names are compared with case, unlike
  // the rarities in CharmsRarityLevel.
  EXPECT_EQ(build("sea", "rare"), nullptr);
  EXPECT_EQ(build("sky", "Rare"), nullptr);
  GameObject* fragment = build("sky", "rare");
  ASSERT_TRUE(fragment);
  const auto& parent = *fragment->Get<CharmFragmentContainer>()->BadgeParent;
  // The badge is created under BadgeParent after whatever the template holds, so it is the last
  // child.
  EXPECT_EQ(parent.Children().back()->Get<CharmBadge>()->CharmIcon->GetSprite(), _foxIcon);
}

// The entry is stored in lower case and asked for as "Epic", which must still give 3. A rarity
// without an entry gives -1, which can't be confused with a level such as 0.
TEST(CharmsRarityLevel, KnowsRaritiesInAnyLetterCase) {
  const auto asset = Record<CharmsRarityLevel>();
  auto& entry = asset->RarityLevels.Add();
  entry.Rarity = "epic";
  entry.Level = 3;
  EXPECT_EQ(asset->GetLevelFromRarity("Epic"), 3);
  EXPECT_EQ(asset->GetLevelFromRarity("rare"), -1);
}

}  // namespace
}  // namespace qs::charms
