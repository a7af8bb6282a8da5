#include "client/features/missions/tiles/mission_icon.h"

#include "client/features/missions/mission_assets_config.h"

namespace qs::missions {

void ShowMissionIcon(GameObject& container, std::string_view assetName, const MissionAssetsConfig* assets) {
  for (const auto& each : container.Children()) {
    each->SetActive(false);  // the layout runs before the end of the frame
    Destroy(*each);
  }
  if (!assets) return;
  if (const auto& icon = assets->GetIconTemplate(assetName)) icon.Create(&container);
}

}  // namespace qs::missions
