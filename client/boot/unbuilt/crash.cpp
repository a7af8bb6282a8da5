#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/boot/unbuilt/missing_provider.h"
#include "client/features/crash/crash_game_analytics_model.h"
#include "client/features/crash/crash_game_free_game_model.h"
#include "client/features/crash/crash_game_model.h"
#include "client/features/crash/crash_tutorial_preload_command.h"
#include "client/features/crash/open_crash_game_command.h"

namespace qs::app {
namespace {

class NoCrashTutorial final : public Object, public crash::ICrashTutorialPreloadCommand {
 public:
  void Execute() override {}
};

class NoCrashGame final : public Object,
                          public crash::ICrashGameModel,
                          public crash::ICrashGameFreeGameModel,
                          public crash::IOpenCrashGameCommand,
                          public crash::ICrashGameAnalyticsModel {
 public:
  bool IsFeatureEnabled() const override { return false; }
  bool IsCrashGameAvailableInGameSet() const override { return false; }
  bool HasFreeGame() const override { return false; }
  void Execute() override {}
  void LogCrashGameLobbyIconClicked() override {}
};

void BindCrashStandIns(Container& container) {
  BindMissingProvider<slots::ICrashGameLoaderFactory>(container, "the crash game");
  container.Bind<NoCrashTutorial>().As<crash::ICrashTutorialPreloadCommand>();
  container.Bind<NoCrashGame>()
      .As<crash::ICrashGameModel, crash::ICrashGameFreeGameModel, crash::IOpenCrashGameCommand,
          crash::ICrashGameAnalyticsModel>();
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
