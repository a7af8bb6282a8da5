#pragma once

#include <string_view>

namespace qs {
class GameObject;
}

namespace qs::missions {

class MissionAssetsConfig;

// Shows a mission's icon in place of whatever the container holds. Without assets, the container becomes empty.
void ShowMissionIcon(GameObject& container, std::string_view assetName, const MissionAssetsConfig* assets);

}  // namespace qs::missions
