#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kLobby({
    .Bindings = {"LobbyPreloadCommand", "IntercomModel", "DealButtonAssetsModel", "BottomBarInstaller"},
    .LoadingSteps = {"LobbyBottomBarModel"},
    .Handlers = {"LobbyBottomBarTutorialPopupHandler"},
    .Views = {"LobbyPreloaderView", "TierTransitionView", "LobbyBottomBarTutorialView"},
});

}  // namespace
}  // namespace qs::app
