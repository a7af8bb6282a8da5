#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kLobby({
    .Bindings = {"IntercomModel", "ContentGroupingAssetProvider", "GameTilesAssetLoader",
                 "LobbyTilesProvider", "GameTilesGroupOrganizer", "JackpotTickersProvider", "DealButtonAssetsModel",
                 "GameTileGroupAssetLoader", "LoadGameTileGroupsConfigurationCommand", "BottomBarInstaller"},
    .LoadingSteps = {"JackpotTickersProvider", "LobbyBottomBarModel", "LoadGameTileGroupsConfigurationCommand",
                     "LobbyTilesProvider"},
    .Handlers = {"LobbyBottomBarTutorialPopupHandler"},
    .Views = {"TierTransitionView", "LobbyBottomBarTutorialView"},
});

}  // namespace
}  // namespace qs::app
