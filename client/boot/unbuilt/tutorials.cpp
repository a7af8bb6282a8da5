#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kTutorials({
    .Bindings = {"TutorialModel", "TutorialV3Model", "JourneysApi", "JourneysService", "JourneysModel",
                 "FTUENextGenInstaller", "TutorialManager"},
    .LoadingSteps = {"DownloadFtueNextGenAssets", "TutorialModel", "TutorialV3Model", "TutorialManager"},
    .Handlers = {"FtueNextGenTutorialHandler"},
    .Views = {"TutorialJourneyView", "FtueNextGenCrmInboxView", "WelcomeBonusTutorialView", "TutorialView",
              "OutOfCoinsTutorialView"},
});

}  // namespace
}  // namespace qs::app
