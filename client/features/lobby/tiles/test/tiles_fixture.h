/*
 * Starts the client up to the lobby with a scripted content network and builds tiles for it. A
 * game's name is the key to everything: TileOf puts it into the tile's settings, the loader asks
 * the network for it, and the answer's status, delay and content are derived from it. Jackpots and
 * counter are shared by the tiles of one test, so changing a tier affects them all. ExpectReleased
 * closes the circle by checking that the loader holds nothing for a name any more.
 */
#pragma once

#include <gmock/gmock.h>

#include "api/init/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/features/lobby/data/lobby_tile.h"
#include "client/features/lobby/game_tile_template_configuration.h"
#include "client/features/lobby/game_tiles_asset_loader.h"
#include "client/features/lobby/tiles/test/tile_fakes.h"
#include "client/features/lobby/tiles/ui/slot_meta_view.h"
#include "engine/assets/assets.h"
#include "engine/graphics/picture.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/packed.h"
#include "engine/ui/image.h"

namespace qs::lobby {

// The whole client, with a content network that has the art of every game. A download takes a second; that of a game
// whose name starts with "slow" takes three, and one whose name ends in "gone" fails.
class TilesFixture : public testing::Test {
 protected:
  TilesFixture() {
    // The source, the component list and the answers are all in place before StartToLobby, so the
    // start already runs against them.
    stage.Config["assetBundleSource"] = "cdn";
    stage.InitData["lobby_components_json"] =
        Json::Parse(R"([{"component_name": "gametiles", "component_asset": {"root_path": "https://cdn.test"}}])");
    stage.Backend().Answer("GET https://cdn.test/gametiles/*", [](const SentRequest& request) {
      // Takes what follows the last underscore, so a request ending in "_moon" gives "moon". A
      // game's name must therefore not contain an underscore itself.
      const std::string name = request.Url.substr(request.Url.rfind('_') + 1);
      // The two rules are independent: "slowgone" fails, and does so after three seconds.
      return ScriptedAnswer{.Status = name.ends_with("gone") ? 404 : 200,
                            .Body = ArtOf(name),
                            .Seconds = name.starts_with("slow") ? 3.0f : 1.0f};
    });
    stage.StartToLobby();
    // The ends of these two names match the footer "New" set in TileOf and the feature name "pet"
    // of TestCounter.
    Assets::Current().BuiltIn().Add("Templates/Lobby/Components_Footer_New", Make<GameObject>("Footer"));
    Assets::Current().BuiltIn().Add("slot_meta_tile_view_pet", GrowTemplate<SlotMetaView>());
  }

  // Every tile has a meta counter, and the test's jackpots.
  std::shared_ptr<GameTile> TileOf(const std::string& name, api::init::GameTileConfiguration settings = {}) {
    // One name serves as label and as sprite sheet, so tests can use it for both the shown text
    // and the loader.
    settings.DisplayName = settings.SpritesheetName = name;
    settings.Status = "enabled";
    settings.Footer = "New";
    // Filled in only if the test chose no family; a chosen "None" stays.
    if (settings.LinkType.empty()) settings.LinkType = "Quellstar";
    auto tile =
        Make<GameTile>(0, nullptr, std::make_shared<api::init::GameTileConfiguration>(settings), jackpots, counter);
    tile->Theme = "TopTierJackpot";
    tile->SetZarnelPoints(0);
    return tile;
  }
  static api::init::GameTileConfiguration With(const std::function<void(api::init::GameTileConfiguration&)>& change) {
    api::init::GameTileConfiguration settings;
    change(settings);
    return settings;
  }

  IGameTilesAssetLoader& Loader() { return stage.Get<IGameTilesAssetLoader>(); }
  assets::IAssetBundlesService& Bundles() { return stage.Get<assets::IAssetBundlesService>(); }

  // Also fails if a reference was released twice, since the next load would then hold none.
  void ExpectReleased(const std::string& name) {
    EXPECT_FALSE(Loader().HasReferences(name)) << name;
    const auto load = Loader().LoadGameTileTexture(name);
    EXPECT_TRUE(Loader().HasReferences(name)) << name;
    // Gives back the reference of the check's own load, so the same name can be checked again
    // later.
    Loader().RemoveReference(name);
  }

  static std::string ArtOn(const Handle<RawImage>& image) {
    return image->GetTexture() ? image->GetTexture()->Name : "";
  }

  // Declared first and so destroyed last, after the jackpots and the counter.
  app::ClientStage stage;
  const std::shared_ptr<TestJackpots> jackpots = std::make_shared<TestJackpots>();
  // Refers into jackpots, which must therefore be declared before it.
  TestTier& grand = jackpots->Add("Grand", 1000);
  const std::shared_ptr<TestCounter> counter = std::make_shared<TestCounter>();

 private:
  static std::string ArtOf(const std::string& name) {
    const auto bytes = Picture{1, 1, {1, 2, 3, 255}}.EncodePng();
    const std::string png(bytes.begin(), bytes.end());
    // The download succeeds, but the package has no file under the names made from the game's
    // name.
    if (name == "bare") return Packed({{"other.png", png}});
    // For "moon" the tile shows "moon_bkd_s". The asset file supplies the red tile light and the
    // placeholder value 50 that tests look for.
    return Packed({{name + "_bkd_s.png", png},
                   {name + "_bkd_e.png", png},
                   {name + "_lobby.asset", R"({"type": "LobbyGameTileConfiguration", "fields":
                       {"GameTileLightColor": [1, 0, 0], "PlaceholderTickers": [50]}})"}});
  }
};

}  // namespace qs::lobby
