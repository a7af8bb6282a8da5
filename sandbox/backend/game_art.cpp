/*
 * Offers the lobby's art through AssetBundles as functions that build each bundle or file, not as
 * finished bytes. Tile bundles combine pictures from DrawGamePicture with a settings record and
 * are kept by MadeOnce for later backends. Group bundles are packed from a header template that
 * the constructor reads once.
 */
#include <algorithm>

#include "base/text.h"
#include "client/core/assets/asset_groups.h"
#include "sandbox/backend/asset_bundles.h"
#include "sandbox/backend/game_pictures.h"
#include "sandbox/backend/games.h"

namespace qs::sandbox {
namespace {

using assets::AssetGroups;

Json ColorJson(const Color& color) { return JsonArray{color.R, color.G, color.B, color.A}; }

// The text of a record: its type by name, and its fields as a nested object.
std::string RecordFile(const char* type, const JsonObject& fields) {
  return Json(JsonObject{{"type", type}, {"fields", fields}}).ToString();
}

// These games show a fixed third tier. The tickers file replaces the value of the first.
constexpr int kGamesWithFixedTier[] = {20, 21};

std::string PackTileBundle(const Game& game) {
  const std::string name = game.InternalName();
  // The large picture leaves room for texts on the right.
  NamedFiles files = {{name + "_bkd_s.png", DrawGamePicture(game, 300, 388, {150, 190}, 210)},
                      {name + "_bkd_e.png", DrawGamePicture(game, 640, 360, {190, 196}, 236)},
                      {name + "_missionicon.png", EmblemFile(EmblemOf(game))}};
  // DrawGround starts from the same shade, so the tile's light matches its picture.
  JsonObject settings{{"GameTileLightColor", ColorJson(game.Shade(0.95f))},
                      {"PreloaderFeatureColor", JsonArray{0.05, 0.04, 0.1, 0.8}}};
  if (game.Id == 1) {  // only this game has texts for its features
    settings["ExistingGameFeatures"] = JsonArray{true, true};
    files.emplace_back(name + "_feature_0.png", EmblemFile("Comet"));
    files.emplace_back(name + "_feature_1.png", EmblemFile("Harbour"));
  }
  if (std::ranges::count(kGamesWithFixedTier, game.Id) > 0) {
    settings["PlaceholderTickers"] = JsonArray{5000};
    settings["PlaceholderTickerTypes"] = JsonArray{"Micro"};
  }
  files.emplace_back(name + "_lobby.asset", RecordFile("LobbyGameTileConfiguration", settings));
  return PackFiles(files);
}

constexpr int kTileWidth = 565;

std::string PackGroupBundle(const GameGroup& group, const Json& plainHeader) {
  // A refillable group has a set number of tiles. Otherwise the range of games decides, with both
  // ends included: games 5 to 8 make 4 tiles.
  const bool isRefillable = group.FilledUpTo > 0;
  const int tiles = isRefillable ? group.FilledUpTo : group.LastGame - group.FirstGame + 1;
  // The header spans its tiles: 4 of them make it 4 * 565 = 2260 wide.
  const Json header = Merged(plainHeader, JsonObject{{"rect", JsonObject{{"size", JsonArray{tiles * kTileWidth, 0}}}}});
  const JsonObject entry{{"NumberOfTiles", tiles}, {"GameTileGroupItem", group.AssetId + "_header"}};
  const JsonObject fields{
      {"AssetId", group.AssetId}, {"IsRefillableGroup", isRefillable}, {"GameTileGroupEntries", JsonArray{entry}}};
  // The heading is put into the finished JSON text without escaping, so a group's name must not
  // contain quotes or backslashes.
  return PackFiles({{group.AssetId + ".asset", RecordFile("GameTileGroupConfiguration", fields)},
                    {group.AssetId + "_header.json", ReplaceAll(header.ToString(), "{heading}", group.Name)}});
}

// Here a group that is not refillable reports 0 tiles, while its own bundle carries the number
// counted from its games.
std::string TileGroupsFile() {
  JsonArray entries;
  for (const GameGroup& each : AllGameGroups()) {
    entries.push_back(JsonObject{
        {"GroupId", each.AssetId}, {"IsRefillableGroup", each.FilledUpTo > 0}, {"NumberOfTiles", each.FilledUpTo}});
  }
  return Json(JsonObject{{"GameTileGroupEntries", entries}}).ToString();
}

// Must not end with a line feed: the client would then not announce the tickers.
std::string FixedTickersFile() { return AllGames()[kGamesWithFixedTier[0] - 1].InternalName() + ",Micro,7500"; }

// What the lobby downloads for the games: the art of their tiles, the tile groups and the fixed jackpot tickers.
class GameArt final : public Feature {
 public:
  explicit GameArt(Backend& backend) : Feature(backend) {
    auto& bundles = backend.Get<AssetBundles>();
    // The functions handed to the bundles outlive this constructor and refer to the game itself,
    // so AllGames and CrashGame must return objects that stay in place. The bundle's name is
    // copied, since it is a local; it is also the key for MadeOnce and must differ for each game.
    const auto offerTile = [&](const Game& game) {
      const std::string bundle = "gametile_" + game.InternalName();
      bundles.Offer(AssetGroups::GameTiles, bundle,
                    [&game, bundle] { return MadeOnce(bundle, [&] { return PackTileBundle(game); }); });
    };
    for (const Game& each : AllGames()) offerTile(each);
    offerTile(CrashGame());
    const Json header = backend.File("data/tile_group_header.json");
    for (const GameGroup& group : AllGameGroups()) {
      // The group is held by reference and must stay in place as well, while the header is copied
      // because it ends with the constructor.
      bundles.Offer(AssetGroups::ContentGrouping, group.AssetId,
                    [&group, header] { return PackGroupBundle(group, header); });
    }
    bundles.OfferComponentFile(AssetGroups::ContentGrouping, "contentgrouping/game_tile_groups.json", TileGroupsFile);
    // The line in this file is for game 20, which is looked up at index 19, so AllGames must be
    // ordered by id from 1 without gaps.
    bundles.OfferComponentFile("locale", "Resources/jackpottickers.txt", FixedTickersFile);
  }
};

const FeatureOf<GameArt> kGameArt;

}  // namespace
}  // namespace qs::sandbox
