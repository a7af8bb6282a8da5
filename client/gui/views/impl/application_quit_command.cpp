/*
 * Lets two feature flags decide how the app is left. With the quit flag, a popup asks first and
 * its OK button quits the engine; with only the hide flag, the app goes to the background without
 * a question. If both are on, quitting wins, and if neither is, nothing happens.
 */
#include "client/gui/views/impl/application_quit_command.h"

#include "client/core/app/feature_flags_model.h"
#include "client/core/device/java_calls.h"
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

// The argument true lets this work even if the activity is not the root of its task.
void HideApp() { device::AndroidComponentsProvider::CurrentActivity().Call("moveTaskToBack", true); }

}  // namespace

void ApplicationQuitCommand::Execute() {
  if (_featureFlagsModel.IsFeatureEnabled(kAppQuitFeatureFlag)) {
    QuellstarViewManagerExtensions::OpenGenericInfoPopup(_viewManager, kPopupConfiguration, &Quit);
  } else if (_featureFlagsModel.IsFeatureEnabled(kAppHideFeatureFlag)) {
    HideApp();
  }
}

}  // namespace qs::views
