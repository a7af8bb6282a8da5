#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/boot/unbuilt/missing_provider.h"
#include "client/features/crash/crash_tutorial_preload_command.h"

namespace qs::app {
namespace {

class NoCrashTutorial final : public Object, public crash::ICrashTutorialPreloadCommand {
 public:
  void Execute() override {}
};

void BindCrashStandIns(Container& container) {
  BindMissingProvider<slots::ICrashGameLoaderFactory>(container, "the crash game");
  container.Bind<NoCrashTutorial>().As<crash::ICrashTutorialPreloadCommand>().IfUnbound();
}

const Unbuilt kCrash({
    .Bindings = {"CrashGameInstaller"},
    .Handlers = {"CrashGameLobbyTutorialHandler", "CrashGameIntroTutorialHandler"},
    .Views = {"CrashGameLobbyTutorialView", "CrashGameIntroTutorialView", "CrashGameIntroTutorialConfirmationView",
              "CrashGameGuidedTutorialInfoView"},
    .StandIns = BindCrashStandIns,
});

}  // namespace
}  // namespace qs::app
