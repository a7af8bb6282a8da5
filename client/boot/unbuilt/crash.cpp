#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kCrash({
    .Bindings = {"CrashGameInstaller"},
    .Handlers = {"CrashGameLobbyTutorialHandler", "CrashGameIntroTutorialHandler"},
    .Views = {"CrashGameLobbyTutorialView", "CrashGameIntroTutorialView", "CrashGameIntroTutorialConfirmationView",
              "CrashGameGuidedTutorialInfoView"},
});

}  // namespace
}  // namespace qs::app
