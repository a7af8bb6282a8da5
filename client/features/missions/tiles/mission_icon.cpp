/*
 * Swaps the icon in a container for a new one made from the template that the assets hold under a
 * name.
 */
#include "client/features/missions/tiles/mission_icon.h"

#include "client/core/utils/scene_object_extensions.h"
#include "client/features/missions/mission_assets_config.h"

namespace qs::missions {

void ShowMissionIcon(GameObject& container, std::string_view assetName, const MissionAssetsConfig* assets) {
  // Clearing comes first, so missing assets or an unset template leave no old icon behind.
  for (const auto& each : container.Children()) utils::SceneObjectExtensions::HideAndDestroy(*each);
  if (!assets) return;
  if (const auto& icon = assets->GetIconTemplate(assetName)) icon.Create(&container);
}

}  // namespace qs::missions
