/*
 * Declares two data assets whose members are bound by name to fields of the content, with a
 * default where one is given. The larger one holds the art and layout of a tile, the smaller one
 * the colours, tickers and feature flags for the lobby. Four fields occur in both under the same
 * names, so a change to one of them usually concerns both classes.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/assets/asset_field.h"
#include "engine/graphics/sprite.h"
#include "engine/graphics/texture.h"

namespace qs::app {

// How one slot game looks on its tile and while it loads.
class GameTileConfiguration final : public DataAsset {
 public:
  Asset<const Sprite> BigLogoSprite{"BigLogoSprite", Presence::Optional};
  Asset<const Sprite> SmallLogoSprite{"SmallLogoSprite", Presence::Optional};
  Asset<const Sprite> SideSprite{"SideSprite", Presence::Optional};
  Asset<Texture> BackgroundTexture{"BackgroundTexture", Presence::Optional};
  Setting<Vector2> SmallTileBackgroundAnchor{"SmallTileBackgroundAnchor"};
  Setting<Vector2> SmallTileBackgroundOffset{"SmallTileBackgroundOffset"};
  Setting<bool> IsBigLogoMasked{"IsBigLogoMasked", true};
  Setting<float> TallTileBigLogoVerticalOffset{"TallTileBigLogoVerticalOffset"};
  Setting<float> HugeTileBigLogoVerticalOffset{"HugeTileBigLogoVerticalOffset"};
  Setting<float> ExpandedTileBigLogoVerticalOffset{"ExpandedTileBigLogoVerticalOffset"};
  // A scale of 1 keeps the logo's size when the content sets none.
  Setting<float> TallTileBigLogoScale{"TallTileBigLogoScale", 1};
  Setting<float> HugeTileBigLogoScale{"HugeTileBigLogoScale", 1};
  Setting<Rectangle> SmallLogoRect{"SmallLogoRect", {0, 0, 100, 100}};
  Setting<Rectangle> BigLogoRect{"BigLogoRect", {0, 0, 200, 200}};
  Setting<Vector2> PreloaderPivot{"PreloaderPivot", {0.5f, 0.5f}};
  // The default anchors span 0.42 by 0.8 around the point (0.31, 0.5), so the preloader is off
  // centre on the first axis.
  Setting<Vector2> PreloaderMinAnchor{"PreloaderMinAnchor", {0.1f, 0.1f}};
  Setting<Vector2> PreloaderMaxAnchor{"PreloaderMaxAnchor", {0.52f, 0.9f}};
  Setting<Color> PreloaderFeatureColor{"PreloaderFeatureColor", {0, 0, 0, 1}};
  Setting<Color> GameTileLightColor{"GameTileLightColor", {0, 0, 1, 1}};
  Setting<std::vector<std::int64_t>> PlaceholderTickers{"PlaceholderTickers"};
  Setting<std::vector<std::string>> PlaceholderTickerTypes{"PlaceholderTickerTypes"};
  FieldList<Asset<const Sprite>> GameFeatureIcons{"GameFeatureIcons"};
};

// The part of a game's look that the lobby needs. It comes with the tile's own assets.
class LobbyGameTileConfiguration final : public DataAsset {
 public:
  // Unlike in GameTileConfiguration, the last component defaults to 0 and not to 1.
  Setting<Color> PreloaderFeatureColor{"PreloaderFeatureColor", {0, 0, 0, 0}};
  Setting<Color> GameTileLightColor{"GameTileLightColor", {0, 0, 1, 1}};
  Setting<std::vector<std::int64_t>> PlaceholderTickers{"PlaceholderTickers"};
  Setting<std::vector<std::string>> PlaceholderTickerTypes{"PlaceholderTickerTypes"};
  // The position of a flag matters: for {true, false, true} the expanded assets have three feature
  // entries, the second of them null.
  Setting<std::vector<bool>> ExistingGameFeatures{"ExistingGameFeatures"};
};

}  // namespace qs::app
