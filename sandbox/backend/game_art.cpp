#include <algorithm>
#include <cmath>
#include <cstdint>

#include "base/text.h"
#include "client/core/assets/asset_groups.h"
#include "engine/graphics/picture.h"
#include "engine/math.h"
#include "sandbox/backend/asset_bundles.h"
#include "sandbox/backend/games.h"

namespace qs::sandbox {
namespace {

using assets::AssetGroups;

// The point is relative to the centre of the shape, whose radius is 1.
bool IsInShape(int shape, float x, float y) {
  switch (shape % 5) {
    case 0:
      return std::hypot(x, y) < 1;
    case 1:
      return std::abs(x) + std::abs(y) < 1;
    case 2:
      return y > -1 && 2 * std::abs(x) < 1 - y;
    case 3:
      return std::abs(std::hypot(x, y) - 0.8f) < 0.2f;
    default:
      return std::max(std::abs(x), std::abs(y)) < 1 && std::min(std::abs(x), std::abs(y)) < 0.3f;
  }
}

// A bright shape on the game's colour, as a PNG file.
std::string DrawGamePicture(const Game& game, int width, int height, int shape) {
  const Color colours[] = {game.Shade(0.55f), game.Shade(1)};
  const float radius = 0.35f * std::min(width, height);
  Picture picture{width, height};
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const Color& colour =
          colours[IsInShape(shape, (x + 0.5f - width / 2) / radius, (y + 0.5f - height / 2) / radius)];
      for (const float each : {colour.R, colour.G, colour.B, colour.A}) {
        picture.Pixels.push_back(static_cast<std::uint8_t>(255 * each));
      }
    }
  }
  const auto png = picture.EncodePng();
  return {png.begin(), png.end()};
}

Json ColourJson(const Color& colour) { return JsonArray{colour.R, colour.G, colour.B, colour.A}; }

std::string RecordFile(const char* type, const JsonObject& fields) {
  return Json(JsonObject{{"type", type}, {"fields", fields}}).ToString();
}

// These games show a fixed third tier. The tickers file replaces the value of the first.
constexpr int kGamesWithFixedTier[] = {20, 21};

std::string PackTileBundle(const Game& game) {
  const std::string name = game.InternalName();
  NamedFiles files = {{name + "_bkd_s.png", DrawGamePicture(game, 64, 96, game.Id)},
                      {name + "_bkd_e.png", DrawGamePicture(game, 160, 90, game.Id)},
                      {name + "_missionicon.png", DrawGamePicture(game, 32, 32, game.Id)}};
  JsonObject settings{{"GameTileLightColor", ColourJson(game.Shade(1))},
                      {"PreloaderFeatureColor", ColourJson(game.Shade(0.15f))}};
  if (game.Id == 1) {  // only this game has texts for its features
    settings["ExistingGameFeatures"] = JsonArray{true, true};
    for (const int index : {0, 1}) {
      files.emplace_back(name + "_feature_" + std::to_string(index) + ".png", DrawGamePicture(game, 32, 32, index + 2));
    }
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
  const bool isRefillable = group.FilledUpTo > 0;
  const int tiles = isRefillable ? group.FilledUpTo : group.LastGame - group.FirstGame + 1;
  const Json header = Merged(plainHeader, JsonObject{{"rect", JsonObject{{"size", JsonArray{tiles * kTileWidth, 0}}}}});
  const JsonObject entry{{"NumberOfTiles", tiles}, {"GameTileGroupItem", group.AssetId + "_header"}};
  const JsonObject fields{
      {"AssetId", group.AssetId}, {"IsRefillableGroup", isRefillable}, {"GameTileGroupEntries", JsonArray{entry}}};
  return PackFiles({{group.AssetId + ".asset", RecordFile("GameTileGroupConfiguration", fields)},
                    {group.AssetId + "_header.json", ReplaceAll(header.ToString(), "{heading}", group.Name)}});
}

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
    for (const Game& game : AllGames()) {
      bundles.Offer(AssetGroups::GameTiles, "gametile_" + game.InternalName(),
                    [&game] { return PackTileBundle(game); });
    }
    const Json header = backend.File("data/tile_group_header.json");
    for (const GameGroup& group : AllGameGroups()) {
      bundles.Offer(AssetGroups::ContentGrouping, group.AssetId,
                    [&group, header] { return PackGroupBundle(group, header); });
    }
    bundles.OfferComponentFile(AssetGroups::ContentGrouping, "contentgrouping/game_tile_groups.json", TileGroupsFile);
    bundles.OfferComponentFile("locale", "Resources/jackpottickers.txt", FixedTickersFile);
  }
};

const FeatureOf<GameArt> kGameArt;

}  // namespace
}  // namespace qs::sandbox
