#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/gui/effects/components/animated_game_tile_part.h"
#include "engine/scene/game_object.h"
#include "engine/scene/handle.h"

namespace qs::app {
class GameTileTemplateConfiguration;
}
namespace qs::assets {
class IAssetBundlesService;
}
namespace qs::missions {
class GameTileMissionBadgesView;
}

// Steps that the small tile and the expanded tile share.
namespace qs::lobby {

class GameTile;

struct GameTileFooterLoader {
  static constexpr const char* FooterAssetPath = "Templates/Lobby/";
  static constexpr const char* FooterTemplateName = "Components_Footer_";

  // Null if the name is empty or there is no such template.
  static std::shared_ptr<GameObject> LoadFooter(const std::string& name, assets::IAssetBundlesService& assetBundles);
};

using AnimatedTileParts = std::vector<Handle<effects::IAnimatedGameTilePart>>;
// Includes the inactive ones.
AnimatedTileParts FindAnimatedParts(const GameObject& tile);
void UpdateAnimatedParts(const AnimatedTileParts& parts);

bool HasOpenDailyMission(const GameTile& tile);
// Both do nothing for a template without badges.
void ShowMissionBadges(missions::GameTileMissionBadgesView* badges, const GameTile& tile,
                       const app::GameTileTemplateConfiguration& templates);
void ShowPersistenceMissionBadge(missions::GameTileMissionBadgesView* badges, const GameTile& tile);

}  // namespace qs::lobby
