/*
 * Stands in for onboarding with one class that implements the model and both tutorial managers. It
 * reports the feature as disabled and no tutorial step as ready to show, so a caller that checks
 * first has no cause to call ShowOutOfCoinsTutorialStep(), which does nothing.
 * BindTutorialsStandIns registers the class under all three interfaces, and kTutorials passes that
 * function on with the unbuilt names.
 */
#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/tutorials/ftue_next_gen_first_app_journey_tutorial_manager.h"
#include "client/features/tutorials/ftue_next_gen_model.h"
#include "client/features/tutorials/ftue_next_gen_out_of_coins_tutorial_manager.h"

namespace qs::app {
namespace {

class NoOnboarding final : public Object,
                           public tutorials::IFtueNextGenModel,
                           public tutorials::IFtueNextGenFirstAppJourneyTutorialManager,
                           public tutorials::IFtueNextGenOutOfCoinsTutorialManager {
 public:
  bool IsFeatureEnabled() const override { return false; }
  bool CanShowMilestoneTutorialStep() const override { return false; }
  bool CanShowOutOfCoinsTutorialStep() const override { return false; }
  void ShowOutOfCoinsTutorialStep() override {}
};

void BindTutorialsStandIns(Container& container) {
  container.Bind<NoOnboarding>()
      .As<tutorials::IFtueNextGenModel, tutorials::IFtueNextGenFirstAppJourneyTutorialManager,
          tutorials::IFtueNextGenOutOfCoinsTutorialManager>();
}

const Unbuilt kTutorials({
    .Bindings = {"FTUENextGenInstaller"},
    .LoadingSteps = {"DownloadFtueNextGenAssets"},
    .Handlers = {"FtueNextGenTutorialHandler"},
    .Views = {"FtueNextGenCrmInboxView"},
    .StandIns = BindTutorialsStandIns,
});

}  // namespace
}  // namespace qs::app
