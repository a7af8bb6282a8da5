#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/crash/crash_tutorial_preload_command.h"

namespace qs::app {
namespace {

class NoCrashTutorial final : public Object, public crash::ICrashTutorialPreloadCommand {
 public:
  // With the tutorial's views undeclared as built, there is nothing to preload, and the caller
  // simply goes on.
  void Execute() override {}
};

void BindCrashStandIns(Container& container) {
  container.Bind<NoCrashTutorial>().As<crash::ICrashTutorialPreloadCommand>();
}

const Unbuilt kCrash({
    .Handlers = {"CrashGameLobbyTutorialHandler", "CrashGameIntroTutorialHandler"},
    .Views = {"CrashGameLobbyTutorialView", "CrashGameIntroTutorialView", "CrashGameIntroTutorialConfirmationView",
              "CrashGameGuidedTutorialInfoView"},
    .StandIns = BindCrashStandIns,
});

}  // namespace
}  // namespace qs::app
