/*
 * Connects the crash game's tutorial to the rest of the client: its bindings, its popups'
 * presenters, the command that preloads its bundle and the two popup handlers. The objects at the
 * end of the namespace are built during static initialisation and hold functions, so the tutorial
 * and its handlers themselves are made later.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/crash/crash_tutorial_preload_command.h"
#include "client/features/crash/tutorial/impl/crash_game_tutorial.h"
#include "client/features/crash/tutorial/impl/crash_game_tutorial_handlers.h"
#include "client/features/crash/tutorial/ui/crash_game_tutorial_popups.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::crash {
namespace {

class CrashTutorialPreloadCommand final : public Object, public ICrashTutorialPreloadCommand {
 public:
  void Execute() override {
    // Without this test the bundle would be loaded for players who will not see the tutorial.
    if (_tutorial.IsDue()) _tutorial.LoadCrashGameBundle();
  }

 private:
  // The class itself and not ICrashGameTutorial, because IsDue and LoadCrashGameBundle are its own
  // methods and override nothing.
  CrashGameTutorial& _tutorial = Inject<CrashGameTutorial>();
};

class CrashGameTutorialInstaller final : public Installer {
  // The interfaces come from the list named Interfaces in CrashGameTutorial, so a new one has to
  // be added there.
  void BindCommon() override { AllInterfaces<CrashGameTutorial>(); }
  void BindCommands() override { Transient<ICrashTutorialPreloadCommand, CrashTutorialPreloadCommand>(); }
  void BindPresenters(views::PresenterBinder& binder) override {
    binder.Bind<CrashGameLobbyTutorialView, CrashGameLobbyTutorialPresenter>();
    binder.Bind<CrashGameIntroTutorialView, CrashGameIntroTutorialPresenter>();
    binder.Bind<CrashGameIntroTutorialConfirmationView, CrashGameIntroTutorialConfirmationPresenter>();
    binder.Bind<CrashGameGuidedTutorialInfoView, CrashGameGuidedTutorialInfoPresenter>();
  }
};

const CompositionStep kTutorialStep("CrashGameTutorialInstaller", Install<CrashGameTutorialInstaller>);

// Each entry pairs a name with a function that makes the handler. The handlers inject their
// references on construction, which must not happen before the bindings above exist.
const popups::HandlerSlot kHandlers[] = {
    {"CrashGameLobbyTutorialHandler", popups::MakeHandler<CrashGameLobbyTutorialHandler>},
    {"CrashGameIntroTutorialHandler", popups::MakeHandler<CrashGameIntroTutorialHandler>},
};

}  // namespace
}  // namespace qs::crash
