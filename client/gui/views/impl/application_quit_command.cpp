#include "client/gui/views/application_quit_command.h"

#include "client/core/app/feature_flags_model.h"
#include "client/core/device/java_calls.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/gui/views/quellstar_view_manager_extensions.h"
#include "engine/engine.h"

namespace qs::views {
namespace {

constexpr std::string_view kAppQuitFeatureFlag = "feature_app_quit";
constexpr std::string_view kAppHideFeatureFlag = "feature_app_hide";

const popups::InfoPopupConfiguration kPopupConfiguration{
    .Title = "POPUP:EXIT_APPLICATION_TITLE",
    .Message = "POPUP:EXIT_APPLICATION_MESSAGE",
    .OkButtonText = "POPUP:EXIT_APPLICATION_YES_BUTTON",
    .CancelButtonText = "POPUP:EXIT_APPLICATION_NO_BUTTON",
    .HasOkButton = true,
    .HasCancelButton = true,
};

void Quit() { Engine::Current().Quit(); }

void HideApp() { device::AndroidComponentsProvider::CurrentActivity().Call("moveTaskToBack", true); }

class ApplicationQuitCommand final : public Object, public IApplicationQuitCommand {
 public:
  void Execute() override {
    if (_featureFlagsModel.IsFeatureEnabled(kAppQuitFeatureFlag)) {
      QuellstarViewManagerExtensions::OpenGenericInfoPopup(_viewManager, kPopupConfiguration, &Quit);
    } else if (_featureFlagsModel.IsFeatureEnabled(kAppHideFeatureFlag)) {
      HideApp();
    }
  }

 private:
  IQuellstarViewManager& _viewManager = Inject<IQuellstarViewManager>();
  app::IFeatureFlagsModel& _featureFlagsModel = Inject<app::IFeatureFlagsModel>();
};

const CompositionStep kApplicationQuitCommandStep("ApplicationQuitCommand",
                                                  BindTransient<IApplicationQuitCommand, ApplicationQuitCommand>);

}  // namespace
}  // namespace qs::views
