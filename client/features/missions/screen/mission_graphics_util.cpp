/*
 * Finds the logo that a mission shows for a game: the game's sprite sheet name picks a
 * configuration asset in the bundles, and that asset holds the image.
 */
#include "client/features/missions/screen/mission_graphics_util.h"

#include "api/init/records.h"
#include "base/format.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/features/slots/game_model.h"

template class qs::KnownData<qs::missions::MissionGameConfiguration>;

namespace qs::missions {

constexpr const char* kMissionGameConfiguration =
    "Assets/AppAssets/Configuration/MissionGameConfiguration/{0}Mission.asset";

std::shared_ptr<Sprite> MissionGraphicsUtil::GetGameLogo(int gameId, const slots::IGameModel& games,
                                                         assets::IAssetBundlesService& bundles) {
  const auto game = games.GetGame(gameId);
  if (!game) return nullptr;
  // With the sheet name "art", the path ends in "MissionGameConfiguration/artMission.asset". The
  // logo field is optional too, so a loaded configuration can still give null.
  const auto configuration =
      bundles.LoadAsset<MissionGameConfiguration>(Format(kMissionGameConfiguration, game->SpritesheetName));
  return configuration ? configuration->GameLogoImage.Get() : nullptr;
}

}  // namespace qs::missions
