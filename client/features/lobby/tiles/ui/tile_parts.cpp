/*
 * Holds the tile steps for footers, animated parts and mission badges as free functions without
 * state of their own. The animated parts are collected once by FindAnimatedParts, and the caller
 * keeps the list and passes it to UpdateAnimatedParts. Both badge functions rely on
 * HasOpenDailyMission, so they agree on when a daily mission counts.
 */
#include "client/features/lobby/tiles/ui/tile_parts.h"

#include "client/core/assets/asset_bundles_service.h"
#include "client/features/lobby/data/lobby_tile.h"
#include "client/features/lobby/game_tile_template_configuration.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/tiles/game_tile_mission_badges_view.h"

namespace qs::lobby {

using missions::MissionExtensions;

std::shared_ptr<GameObject> GameTileFooterLoader::LoadFooter(const std::string& name,
                                                             assets::IAssetBundlesService& assetBundles) {
  // Most games have no footer, and each failed load logs a warning.
  if (name.empty()) return nullptr;
  // A footer named "Gold" is loaded from "Templates/Lobby/Components_Footer_Gold".
  return assetBundles.LoadAsset<GameObject>(std::string(FooterAssetPath) + FooterTemplateName + name);
}

AnimatedTileParts FindAnimatedParts(const GameObject& tile) {
  const auto parts = tile.GetAllInChildren<effects::IAnimatedGameTilePart>(Search::All);
  return {parts.begin(), parts.end()};
}

void UpdateAnimatedParts(const AnimatedTileParts& parts) {
  for (const auto& each : parts) {
    // The list may outlive a part, so empty handles are skipped.
    if (each) each->UpdateAnimation();
  }
}

bool HasOpenDailyMission(const GameTile& tile) {
  return tile.DailyMission() && !MissionExtensions::IsComplete(tile.DailyMission());
}

void ShowMissionBadges(missions::GameTileMissionBadgesView* badges, const GameTile& tile,
                       const app::GameTileTemplateConfiguration& templates) {
  if (!badges) return;
  // Clears what an earlier call left on, since the branches below only switch badges on.
  badges->HideAllBadges();
  badges->SetPersistenceBadge(tile.PersistenceMission() != nullptr);
  if (!HasOpenDailyMission(tile)) return;
  // At most one daily badge is shown. The order decides: a mission that is both a chase and a
  // premium one gets the chase badge. The persistence badge above doesn't depend on this choice.
  if (MissionExtensions::IsMissionChase(tile.DailyMission())) {
    badges->SetMissionChaseBadge(true);
  } else if (MissionExtensions::IsPremiumMission(tile.DailyMission())) {
    badges->SetPremiumMissionBadge(true);
  } else {
    badges->SetDailyMissionsBadge(true, tile.DailyMission()->AssetName, templates.MissionAssetsConfig.Get().get());
  }
}

void ShowPersistenceMissionBadge(missions::GameTileMissionBadgesView* badges, const GameTile& tile) {
  if (badges) badges->ConfigurePersistenceMissionsBadge(HasOpenDailyMission(tile), tile.PersistenceMission());
}

}  // namespace qs::lobby
