#pragma once

namespace qs::assets {

// A group is the first path segment of a remote bundle and its folder in the web cache. On the content network it is
// also the name of the lobby component that holds the group's base path.
struct AssetGroups {
  static constexpr const char* LobbyAssets = "lobbyassets";
  static constexpr const char* GameTiles = "gametiles";
  static constexpr const char* Starscapes = "starscapes";
  static constexpr const char* Collectables = "collectables";
  static constexpr const char* Charms = "charms";
  static constexpr const char* LobbyWidgets = "lobbywidgets";
  static constexpr const char* FeatureSkins = "featureskins";
  static constexpr const char* CrashGame = "crashgame";
  static constexpr const char* Seasons = "seasons";
  static constexpr const char* CollectablesSeasons = "collectablesseasons";
  static constexpr const char* LobbyCelebration = "lobbycelebration";
  static constexpr const char* GoldenCases = "goldencases";
  static constexpr const char* ContentGrouping = "contentgrouping";
  static constexpr const char* Ftue = "ftue";
  static constexpr const char* JackpotTower = "jackpot_tower";
  static constexpr const char* DialADeal = "dialadeal";
  static constexpr const char* PaymentReceipt = "paymentreceipt";

  static constexpr const char* Remote[] = {
      LobbyAssets,     GameTiles, Starscapes,   Collectables,        Charms,           LobbyWidgets,
      FeatureSkins,    CrashGame, Seasons,      CollectablesSeasons, LobbyCelebration, GoldenCases,
      ContentGrouping, Ftue,      JackpotTower, DialADeal,           PaymentReceipt,
  };

  // The bundles in the application's package.
  static constexpr const char* Embedded = "embedded";
};

}  // namespace qs::assets
