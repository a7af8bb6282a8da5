/*
 * Loads the sandbox's installed content by the paths and types that the client itself uses, and
 * fails where something is absent or does not fit. The fixture first points the installed data
 * folder at sandbox/content, and each test then asks for its assets through Load. Three tests also
 * read JSON straight from disk through IFiles: two hold the templates to rules about colours and
 * taps, and one holds the mock answers to the API descriptions. Those paths are relative, so the
 * working directory has to be the one that contains sandbox/.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <functional>
#include <set>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "base/format.h"
#include "client/core/app/configuration/effect_assets_configuration.h"
#include "client/core/app/configuration/icon_type_configuration.h"
#include "client/core/app/configuration/localization_configuration.h"
#include "client/core/app/configuration/mock_services_usage_configuration.h"
#include "client/core/app/configuration/text_asset_references.h"
#include "client/core/app/configuration/tier_badges_configuration.h"
#include "client/core/debug/mock_meridial.h"
#include "client/core/debug/mock_services_usage_configuration_model.h"
#include "client/core/utils/library_paths.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/charms/assets/charms_rarity_level.h"
#include "client/features/rewards/packs/reward_pack_view.h"
#include "client/features/script_rendering/materials/template_texture_store.h"
#include "client/features/starscapes/assets/starscapes_constellation_configuration.h"
#include "engine/assets/assets.h"
#include "engine/assets/text_asset.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/graphics/material.h"
#include "engine/graphics/texture.h"
#include "engine/platform.h"
#include "engine/testing/stage.h"
#include "sandbox/test/descriptions.h"

namespace qs::sandbox {
namespace {

using utils::LibraryPaths;

class SandboxContent : public testing::Test {
 protected:
  // The member _stage is constructed before this body runs, so the folder is set after the stage
  // has been set up.
  SandboxContent() { Platform::Get<Folders>().InstalledData = "sandbox/content"; }

  template <class T>
  static std::shared_ptr<T> Load(std::string_view path) {
    // Throws instead of returning null. A bare Load call in a test is therefore a check of its
    // own, and callers can use the result without testing it.
    auto asset = Assets::Current().BuiltIn().Load<T>(path);
    if (!asset) throw KeyNotFoundException(Format("No {0} lies at {1}", TypeKey::Of<T>().Name(), path));
    return asset;
  }

  Stage _stage;
};

TEST_F(SandboxContent, HasItsConfigurationsWhereTheClientLooks) {
  const auto localisation = Load<app::LocalizationConfiguration>(LibraryPaths::LocalizationConfigurationAssetPath);
  EXPECT_EQ(localisation->LocalisedLanguages->Default(), "en");
  Load<TextAsset>("main_en");  // the other languages are downloaded

  Load<app::TextAssetReferences>(app::TextAssetReferences::kPath)->PrewarmText();
  Load<app::EffectAssetsConfiguration>(LibraryPaths::EffectAssetsPath);
  EXPECT_EQ(Load<charms::CharmsRarityLevel>("CharmsRarityLevel")->GetLevelFromRarity("Rare"), 2);

  // The model can be taken from the container only once its slot is bound, so this comes before
  // Get.
  app::BindSlot(_stage.Container(), "MockServicesUsageConfigurationModel");
  const auto& mocks = _stage.Container().Get<debug::IMockServicesUsageConfigurationModel>().Configuration;
  // Asserts rather than expects, because the next line dereferences the configuration.
  ASSERT_TRUE(mocks);
  EXPECT_FALSE(mocks->UseMockTutorialService);
}

TEST_F(SandboxContent, ShowsTheOrbThatFliesFromEachSource) {
  const auto orbs = Load<app::CollectionSourceTypeConfiguration>(LibraryPaths::SourceTypeConfigurationPath);
  // The map needs one entry for each value from 0 up to this one: if its number were 4, there
  // would have to be 5 entries. A source added behind it requires this constant to move.
  constexpr auto kLast = static_cast<std::size_t>(api::shared::RewardSourceType::ZarnelMilestonePrevSeason);
  EXPECT_EQ(orbs->TypeToTemplateMap.size(), kLast + 1);
  for (const auto& each : orbs->TypeToTemplateMap) {
    EXPECT_TRUE(each->Template.Original().Get<rewards::RewardPackView>());
  }
}

TEST_F(SandboxContent, HasTheArtOfASeasonWithoutArt) {
  const auto badges = Load<app::TierBadgesConfiguration>(LibraryPaths::SeasonTierBadgesPath);
  // Asset names count tiers from 1, but GetBadge counts from 0: tier 10 asks for badge 9 and for
  // the symbol with 10 in its path.
  for (int tier = 1; tier <= 10; ++tier) {
    EXPECT_TRUE(badges->GetBadge(tier - 1));
    Load<Texture>(Format(LibraryPaths::HoldAndSpinSymbolPath, tier));
  }
  Load<GameObject>(LibraryPaths::NewSeasonLogoPath);
  for (const char* variant : {"Big", "Small"})
    Load<GameObject>(Format(LibraryPaths::PigletCostumeTemplatePath, variant));
  Load<starscapes::ConstellationConfiguration>(LibraryPaths::SeasonalConstellationAssetPath);
  Load<Sprite>(LibraryPaths::SeasonalConstellationSmallImageAssetPath);
}

// Calls `check` with each member named "Color", at any depth.
void ForEachColor(const Json& json, const std::function<void(const Json&)>& check) {
  // Both loops run on values of every kind, and rely on Items() and Members() being empty where
  // they do not apply. That also ends the recursion at plain values.
  for (const Json& each : json.Items()) ForEachColor(each, check);
  for (const auto& [name, value] : json.Members()) {
    if (name == "Color") check(value);
    ForEachColor(value, check);
  }
}

TEST_F(SandboxContent, ItsTemplatesShareOnePalette) {
  const IFiles& files = Platform::Get<IFiles>();
  // Keeps the first three numbers, so [1, 0.5, 0, 0.3] and [1, 0.5, 0, 1] count as the same
  // colour. The colour must have at least three.
  const auto withoutOpacity = [](const Json& color) {
    const JsonArray& values = color.Items();
    return Json(JsonArray(values.begin(), values.begin() + 3)).ToString();
  };
  std::set<std::string> palette;
  const Json colors = Json::Parse(files.Read("sandbox/content/palette.json"));
  // The names in the palette do not matter here, and colours that differ only in opacity merge
  // into one entry of the set.
  for (const auto& [name, color] : colors.Members()) palette.insert(withoutOpacity(color));
  for (const FileInfo& each :
       files.ListFiles("sandbox/content/Resources/Templates", "*.json", IFiles::Depth::Recursive)) {
    // The check runs for each colour instead of stopping at the first, so one run names all the
    // strays together with their files.
    ForEachColor(Json::Parse(files.Read(each.Path)), [&](const Json& color) {
      EXPECT_TRUE(palette.contains(withoutOpacity(color))) << each.Path << " has " << color.ToString();
    });
  }
}

// A screen that leaves the top bar in sight either lets it work or darkens it.
TEST_F(SandboxContent, NoScreenTakesTheTopBarsTapsUnseen) {
  const IFiles& files = Platform::Get<IFiles>();
  for (const FileInfo& each :
       files.ListFiles("sandbox/content/Resources/Templates", "*.json", IFiles::Depth::Recursive)) {
    const Json screen = Json::Parse(files.Read(each.Path));
    // Looks at direct children only. A Backdrop that is given a rect of its own is taken as one
    // that does not cover the bar.
    const bool leavesTheBarInSight = std::ranges::any_of(screen["children"].Items(), [](const Json& child) {
      return child["template"].Or("") == "Backdrop" && !child["rect"].IsNull();
    });
    if (!leavesTheBarInSight) continue;
    for (const Json& part : screen["components"].Items()) {
      // A component without a colour yields an empty array here, and the test of the size keeps
      // color[3] within bounds.
      const JsonArray& color = part["fields"]["Color"].Items();
      const bool isUnseen = color.size() == 4 && color[3].As<double>() == 0;
      // A component that does not mention RaycastTarget counts as taking taps. With the colour [0,
      // 0, 0, 0] it fails unless it says false.
      EXPECT_FALSE(isUnseen && part["fields"]["RaycastTarget"].Or(true)) << each.Path;
    }
  }
}

TEST_F(SandboxContent, HasTheMaterialsOfScriptGames) {
  const auto& store = script_rendering::TemplateTextureStore::Get();
  for (const auto& each :
       {store.Opaque_NoStencil, store.AlphaSingleTexture_NoStencil, store.AlphaDoubleTexture_NoStencil,
        store.AlphaSingleTexture_WithStencil, store.AlphaDoubleTexture_WithStencil, store.Stencil_Writer,
        store.DebugOverlayMaterial, store.QuantizedPngMaterial}) {
    EXPECT_THAT(each->Shader, testing::StartsWith("Pellacor/"));  // a stand-in has another name
  }
  Load<Material>("Pellacor/Materials/debug_renderer");
  // Each name stands for two materials, for example yuv and yuv_es3, so eight are loaded.
  for (const char* each : {"yuva", "yuv", "yuva_stencil", "yuv_stencil"}) {
    Load<Material>(std::string("Pellacor/Materials/") + each);
    Load<Material>(std::string("Pellacor/Materials/") + each + "_es3");  // for OpenGL ES 3
  }
}

TEST_F(SandboxContent, HasTheAnswersOfTheMockBackend) {
  const debug::MockMeridial backend;
  EXPECT_TRUE(backend.GameUpdateCall({.User = true}).Result()->User);
  EXPECT_EQ(backend.GameUpdateCall({.AllocatedItems = true}).Result()->AllocatedItems.value().size(), 2u);

  const Descriptions descriptions;
  const IFiles& files = Platform::Get<IFiles>();
  // Takes each listed file as a complete answer to /game_updates, so a file of another kind in
  // this folder would fail the test.
  for (const FileInfo& each : files.ListFiles("sandbox/content/Scripts/Services/Meridial/Debug/Json")) {
    EXPECT_THAT(descriptions.CheckAnswer("/game_updates", Json::Parse(files.Read(each.Path))), testing::IsEmpty());
  }
}

}  // namespace
}  // namespace qs::sandbox
