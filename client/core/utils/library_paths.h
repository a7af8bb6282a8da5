/*
 * Gathers asset paths as compile-time constants, so that features share one spelling of each. Some
 * are complete paths, others are formats whose "{0}" must be filled in before loading.
 * GetGameTilePath does this for game tiles; for the other formats the caller does it. The views
 * point to string literals, so they stay valid for the whole run.
 */
#pragma once

#include <string>
#include <string_view>

namespace qs::utils {

// The paths of assets that several features share. Fill in placeholders with Format.
struct LibraryPaths {
  static constexpr std::string_view AudioSettingsPath = "Assets/AppAssets/Configuration/AudioSettings.asset";
  static constexpr std::string_view GameTileTemplatesPath =
      "Assets/AppAssets/Configuration/Lobby/GameTileConfigurationSettings.asset";
  static constexpr std::string_view TutorialTemplatesPath =
      "Assets/AppAssets/Configuration/TutorialsTemplateConfiguration.asset";
  // Use GetGameTilePath to fill this in. Unformatted, it names a file called "{0}.asset".
  static constexpr std::string_view GameTilePath =
      "Assets/AppAssets/Configuration/Lobby/GameTileConfigurations/{0}.asset";
  // The argument must not include the suffix: "Daily" gives "DailyMission.asset".
  static constexpr std::string_view MissionArtworkConfigurationPath =
      "Assets/AppAssets/Configuration/MissionGameConfiguration/{0}Mission.asset";
  static constexpr std::string_view EffectAssetsPath = "Assets/AppAssets/Configuration/EffectAssetsConfiguration.asset";
  // The argument directly follows "Tier", so 2 gives "HoldAndSpinSymbol_Tier2.png".
  static constexpr std::string_view HoldAndSpinSymbolPath =
      "Assets/AppAssets/Seasons/Default/HoldAndSpin/HoldAndSpinSymbol_Tier{0}.png";
  static constexpr std::string_view SeasonTierBadgesPath = "Assets/AppAssets/Seasons/Default/Badges/TierBadges.asset";
  // Differs from NewSeasonLogoTexturePath only in its extension, so a move or rename affects both.
  static constexpr std::string_view NewSeasonLogoPath = "Assets/AppAssets/Seasons/Default/NewSeason/NewSeasonLogo.json";
  static constexpr std::string_view NewSeasonLogoTexturePath =
      "Assets/AppAssets/Seasons/Default/NewSeason/NewSeasonLogo.png";
  // The argument follows the underscore: "3" gives "PigletCostume_3.json".
  static constexpr std::string_view PigletCostumeTemplatePath =
      "Assets/AppAssets/Seasons/Default/SeasonalPigletCostume/PigletCostume_{0}.json";
  static constexpr std::string_view SourceTypeConfigurationPath =
      "Assets/AppAssets/Configuration/SourceTypeConfiguration.asset";
  static constexpr std::string_view IconTypeConfigurationPath =
      "Assets/AppAssets/Configuration/IconTypeConfiguration.asset";
  static constexpr std::string_view SequentialIconTypeConfigurationPath =
      "Assets/AppAssets/Configuration/SequentialIconTypeConfiguration.asset";
  // One asset for each argument, unlike the seasonal constellation, whose path is fixed.
  static constexpr std::string_view RegularConstellationsAssetPath =
      "Assets/AppAssets/UI/Screens/SpaceAlbum/RegularConstellations/{0}.asset";
  static constexpr std::string_view SeasonalConstellationAssetPath =
      "Assets/AppAssets/UI/Screens/SpaceAlbum/SeasonalConstellation/SeasonalConstellation.asset";
  static constexpr std::string_view SeasonalConstellationSmallImageAssetPath =
      "Assets/AppAssets/UI/Screens/SpaceAlbum/SeasonalConstellation/SeasonalConstellation_Small.png";
  static constexpr std::string_view StarscapesSoundsSettingsPath =
      "Assets/AppAssets/Configuration/StarscapesSoundsSettings.asset";
  // Lies under Embedded, unlike the other configuration paths here.
  static constexpr std::string_view LocalizationConfigurationAssetPath =
      "Assets/AppAssets/Embedded/Configuration/LocalizationConfiguration.asset";
  static constexpr std::string_view BetUpTooltipViewPath = "Assets/AppAssets/UI/BetUpTooltipView.asset";

  // Returns an owning string, since the formatted text has no static storage that a view could
  // point to.
  static std::string GetGameTilePath(std::string_view gameName);
};

}  // namespace qs::utils
