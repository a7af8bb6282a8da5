/*
 * Lists the lobby's bottom bar as unbuilt: its installer, loading step and tutorial handler, plus
 * two views.
 */
#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kLobby({
    .Bindings = {"BottomBarInstaller"},
    .LoadingSteps = {"LobbyBottomBarModel"},
    .Handlers = {"LobbyBottomBarTutorialPopupHandler"},
    .Views = {"TierTransitionView", "LobbyBottomBarTutorialView"},
});

}  // namespace
}  // namespace qs::app
