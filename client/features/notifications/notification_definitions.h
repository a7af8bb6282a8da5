#pragma once

#include <string_view>

namespace qs::notifications {

// A banner that is downloaded, not built into its container. The definition does not own its strings.
struct NotificationDefinition {
  // Without a portrait asset, the landscape asset is used for both orientations.
  constexpr NotificationDefinition(std::string_view landscapeAssetPath, std::string_view portraitAssetPath,
                                   std::string_view bundleName, std::string_view bundleGroup)
      : LandscapeAssetPath(landscapeAssetPath),
        PortraitAssetPath(portraitAssetPath.empty() ? landscapeAssetPath : portraitAssetPath),
        BundleName(bundleName),
        BundleGroup(bundleGroup) {}

  std::string_view LandscapeAssetPath;
  std::string_view PortraitAssetPath;
  std::string_view BundleName;
  std::string_view BundleGroup;
};

struct NotificationDefinitions {
  static constexpr NotificationDefinition FtueNextGenFirstMission{
      "FTUE_NG_Tooltip_Mission", "FTUE_NG_Tooltip_Mission_Portrait", "ftue_next_gen", "ftue"};
  static constexpr NotificationDefinition FtueNextGenFirstMissionCompleted{
      "FTUE_NG_Tooltip_FirstMissionCompleted", "FTUE_NG_Tooltip_FirstMissionCompleted_Portrait", "ftue_next_gen",
      "ftue"};
  static constexpr NotificationDefinition FtueNextGenFirstMilestoneCompleted{
      "Component_Notification_MilestoneReached_NG", "Component_Notification_MilestoneReached_NG_Portrait",
      "ftue_next_gen", "ftue"};
};

}  // namespace qs::notifications
