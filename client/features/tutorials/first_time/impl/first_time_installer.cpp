/*
 * Plugs the first-time tutorials into the app: their models, a command, their presenters, a
 * loading step and a popup handler. The constants at the end are built during static
 * initialization and hand over the installer, the asset loading and the handler, under a name
 * each. The loading step then runs the command, and the handler asks IFtueNextGenTutorials to
 * start a tutorial that is due.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/core/wiring/loading_order.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_bonus_ready_tutorial_manager.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_first_app_journey_tutorial_manager.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_out_of_coins_tutorial_manager.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_standalone_tutorial_manager.h"
#include "client/features/tutorials/first_time/impl/ftue_next_gen_tutorials.h"
#include "client/features/tutorials/first_time/impl/load_ftue_next_gen_assets_and_setup_tutorial_command.h"
#include "client/features/tutorials/first_time/ui/ftue_next_gen_crm_inbox_view.h"
#include "client/features/tutorials/first_time/ui/ftue_next_gen_mission_notifications.h"
#include "client/features/tutorials/first_time/ui/ftue_next_gen_sub_views.h"
#include "client/gui/popups/handler.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::tutorials {
namespace {

// Joins the tutorials to the popup handlers and has no state beyond the injected reference.
class FtueNextGenTutorialHandler final : public Object, public popups::IHandler {
 public:
  // The handler adds no condition of its own: the result of TryStartDueTutorial is passed on
  // unchanged.
  bool TryExecuteAction() override { return _tutorials.TryStartDueTutorial(); }

 private:
  IFtueNextGenTutorials& _tutorials = Inject<IFtueNextGenTutorials>();
};

class FTUENextGenInstaller final : public Installer {
  // Startup is called in this order.
  void BindModels() override {
    // The Interfaces list of this class names the class itself, IJourneysTutorialManagerBase and
    // IStartupTutorial.
    AllInterfaces<FtueNextGenBonusReadyTutorialManager>();
    AllInterfaces<FtueNextGenModel>();
    AllInterfaces<FtueNextGenFirstAppJourneyTutorialManager>();
    AllInterfaces<FtueNextGenStandaloneTutorialManager>();
    AllInterfaces<FtueNextGenOutOfCoinsTutorialManager>();
    // Bound by interface, which is what FtueNextGenTutorialHandler injects.
    Single<IFtueNextGenTutorials, FtueNextGenTutorials>();
  }
  void BindCommands() override {
    // Bound under its own type, because kLoadingStep names the concrete command.
    Single<LoadFtueNextGenAssetsAndSetupTutorialCommand, LoadFtueNextGenAssetsAndSetupTutorialCommand>();
  }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<FtueNextGenSelectGameView, FtueNextGenSelectGamePresenter>();
    binder.Bind<FtueNextGenBonusReadyView, FtueNextGenBonusReadyPresenter>();
    binder.Bind<FtueNextGenCrmInboxView, FtueNextGenCrmInboxPresenter>();
    binder.Bind<FtueNextGenWelcomeBonusView, FtueNextGenWelcomeBonusPresenter>();
    binder.Bind<FtueNextGenMissionNotificationContainer, FtueNextGenMissionNotificationPresenter>();
  }
};

const CompositionStep kStep("FTUENextGenInstaller", Install<FTUENextGenInstaller>);
// Execute is passed as a member pointer, so the step needs the command that BindCommands binds.
const preloader::LoadingStep kLoadingStep("DownloadFtueNextGenAssets",
                                          preloader::With<LoadFtueNextGenAssetsAndSetupTutorialCommand>(
                                              &LoadFtueNextGenAssetsAndSetupTutorialCommand::Execute));
const popups::HandlerSlot kHandler("FtueNextGenTutorialHandler", popups::MakeHandler<FtueNextGenTutorialHandler>);

}  // namespace
}  // namespace qs::tutorials
