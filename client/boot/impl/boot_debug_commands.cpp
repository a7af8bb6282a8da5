/*
 * Gives testers commands to inspect, restart and redirect the client, open some popups and control
 * its diagnostics. Each class lists its commands in Describe, binding names to methods or lambdas
 * that run when the command is called. The environment commands meet in SwitchEnvironment, which
 * only stores an address for a later start, while the version commands change the shared
 * SystemInfoProvider in the running program. The static objects at the end connect both classes to
 * the debug console.
 */
#include <string>

#include "base/format.h"
#include "base/json.h"
#include "base/log/log.h"
#include "client/boot/application_bootstrapper.h"
#include "client/boot/impl/system_info_provider.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/application_model.h"
#include "client/core/app/restart_manager.h"
#include "client/core/debug/debug_command.h"
#include "client/core/utils/json_helper.h"
#include "client/features/qa/commands/statistics_monitor.h"
#include "client/features/rewards/reward_types.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/device/preferences.h"
#include "engine/engine.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/log/engine_log.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"

namespace qs::app {
namespace {

using views::ViewDefinitions;

// Restarts and quits the application, and chooses the backend of its next start.
class ApplicationModelDebugCommand final : public debug::DebugCommand {
  using Self = ApplicationModelDebugCommand;

  void Describe(debug::CommandList& commands) override {
    const debug::CommandNotes settings{.Group = debug::groups::kSettings};
    // The text commands read the model when they are called, so they show the value of that moment
    // and not the one from when the list was built.
    commands.Add(
        "TermsAndConditionsUrl", [this] { return "TermsAndConditionsUrl: " + _application.TermsAndConditionsUrl(); },
        settings);
    commands.Add(
        "PrivatePolicyUrl", [this] { return "PrivatePolicyUrl: " + _application.PrivatePolicyUrl(); }, settings);
    commands.Add(
        "PreviousLocation", [this] { return "PreviousLocation: " + _application.PreviousLocation().Value(); },
        settings);
    commands.Add("RestartApplication", this, &Self::RestartApplication,
                 {.Group = debug::groups::kSettings, .IsImportantToQa = true});
    commands.Add("QuitApplication", this, &Self::QuitApplication, settings);
    commands.Add("ClearEnvironmentOverride", this, &Self::ClearEnvironmentOverride, settings);
    commands.Add("SwitchEnvironmentToDev", this, &Self::SwitchEnvironmentToDev, settings);
    commands.Add("SwitchEnvironmentToStaging", this, &Self::SwitchEnvironmentToStaging, settings);
    // This environment has numbered instances, so the command declares a parameter that the
    // console must pass on as a number.
    commands.Add("SwitchEnvironmentToUat", this, &Self::SwitchEnvironmentToUat,
                 {.Group = debug::groups::kSettings, .Parameters = {{"instanceId"}}});
    commands.Add("SwitchEnvironmentToPreProd", this, &Self::SwitchEnvironmentToPreProd, settings);
    commands.Add("SwitchEnvironmentToProd", this, &Self::SwitchEnvironmentToProd, settings);
    commands.Add("SwitchEnvironment", this, &Self::SwitchEnvironment,
                 {.Group = debug::groups::kSettings, .Parameters = {{"environmentUrl"}}});

    // Used only while Describe runs, which is why it may capture by reference. Popup commands go
    // through it because they share a group and differ in name, method and description.
    const auto addPopup = [&](const char* name, void (Self::*method)(), const char* description) {
      commands.Add(name, this, method, {.Group = debug::groups::kGame, .Description = description});
    };
    // The template argument fixes the reward type, so each instance is an ordinary method without
    // parameters and fits the helper's pointer type.
    addPopup("ShowFreeSpinWinJackpotPopup", &Self::ShowFreeSpinWin<rewards::RewardType::Coins>,
             "Launches the FreeSpinWinPopup as a Jackpot");
    addPopup("ShowFreeSpinWinTicketPopup", &Self::ShowFreeSpinWin<rewards::RewardType::AllocatedItem>,
             "Launches the FreeSpinWinPopup as a Free spin ticket");
    addPopup("ShowOutOfCoinsPopup", &Self::Show<&ViewDefinitions::OutOfCoinsPopup>, "Launches the OutOfCoins popup");
    addPopup("ShowFreeSpinPopup", &Self::Show<&ViewDefinitions::OutOfCoinsPopupWithToken>,
             "Launches the FreeSpinPopup popup");
    commands.Add("SetIosVersion", this, &Self::SetIosVersion,
                 {.Group = debug::groups::kGame, .Parameters = {{"version"}}});
    commands.Add("SetAndroidApiVersion", this, &Self::SetAndroidApiVersion,
                 {.Group = debug::groups::kGame, .Parameters = {{"version"}}});
  }

  // A soft restart keeps the configuration that was read at the first start, so it does not pick
  // up a switched environment.
  void RestartApplication() { _restartManager.Restart(); }
  // The model waits a second before it quits, so the command returns first.
  void QuitApplication() { _application.QuitApplication(); }

  void ClearEnvironmentOverride() { SwitchEnvironment(""); }
  void SwitchEnvironmentToDev() { SwitchEnvironment(BackendOf("dev")); }
  void SwitchEnvironmentToStaging() { SwitchEnvironment(BackendOf("staging")); }
  // Puts the instance into the configured pattern: "uat{0}" with instance 7 becomes "uat7".
  void SwitchEnvironmentToUat(std::int32_t instanceId) { SwitchEnvironment(Format(BackendOf("uat"), instanceId)); }
  void SwitchEnvironmentToPreProd() { SwitchEnvironment(BackendOf("preProd")); }
  void SwitchEnvironmentToProd() { SwitchEnvironment(BackendOf("prod")); }
  // Takes effect when the program starts again, which may be after a kill.
  void SwitchEnvironment(const std::string& environmentUrl) {
    auto& preferences = Platform::Get<IPreferences>();
    // Overwrites the earlier choice, so the last switch before the next start wins.
    preferences.SetText(ApplicationConfigurationStorage::MeridialUrlOverrideKey, environmentUrl);
    // Saved at once, because a program that is killed may get no later chance to write.
    preferences.Save();
  }

  // The build's configuration names the deployments: "backends": {"uat": "https://uat{0}.example.com"}.
  static std::string BackendOf(const std::string& environment) {
    // Reads the file anew on each call, which is fine for a command typed by hand and needs no
    // state here.
    const Json data =
        utils::JSonHelper::LoadJsonToObject(JoinPath(Platform::Get<Folders>().StreamingAssets, "config.json"));
    // A missing entry and an empty one end the same way, in the exception below. It is thrown
    // before SwitchEnvironment is entered, so a failed switch leaves the stored address untouched.
    std::string address = data["backends"][environment].Or("");
    if (address.empty()) throw KeyNotFoundException("config.json has no address for the backend " + environment);
    return address;
  }

  // Takes the definition's address as a template argument, so that one body serves several popups
  // and each still has a method of its own to bind.
  template <auto* Definition>
  void Show() {
    _viewManager.OpenView(*Definition);
  }
  // Opens the same win popup for each reward type; the payload alone tells it which variant to
  // show.
  template <rewards::RewardType kType>
  void ShowFreeSpinWin() {
    _viewManager.OpenView(ViewDefinitions::OutOfCoinsPopupWin, {.Payload = views::Payload(kType)});
  }

  // Counts from the next init payload on. An empty version takes the iOS key out of it.
  void SetIosVersion(const std::string& version) { _systemInfo.IosVersion = version; }
  // Once set, the level is sent as Android's even on another platform, because the payload tests
  // only whether a value is there.
  void SetAndroidApiVersion(std::int32_t version) { _systemInfo.AndroidApiVersion = version; }

  IApplicationModel& _application = Inject<IApplicationModel>();
  IRestartManager& _restartManager = Inject<IRestartManager>();
  // Not const, unlike in ApplicationModel, because the version commands write to it.
  SystemInfoProvider& _systemInfo = Inject<SystemInfoProvider>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
};

// Switches the engine's log, and the figures in the corner of the screen.
class QsDebugConsoleDebugCommand final : public debug::DebugCommand {
  void Describe(debug::CommandList& commands) override {
    // The toggle takes three functions: one that tells the state, one for on and one for off. The
    // state is read from Error, the kind that off shuts out by raising the minimum to Exception.
    commands.Add("EngineLogging",
                 debug::DebugToggle{[] { return Platform::Get<IEngineLog>().IsWritten(LogKind::Error); },
                                    [] { Platform::Get<IEngineLog>().SetMinimum(LogKind::Log); },
                                    [] { Platform::Get<IEngineLog>().SetMinimum(LogKind::Exception); }},
                 {.Group = debug::groups::kSettings});
    commands.Add(
        "StatsMonitor",
        debug::DebugToggle{[] {
                             // A monitor that does not exist counts as switched off, so asking for
                             // the state never fails.
                             const auto* monitor = FindMonitor();
                             return monitor && monitor->IsShown();
                           },
                           [this] { SetStatsMonitorEnabled(true); }, [this] { SetStatsMonitorEnabled(false); }},
        {.Group = debug::groups::kConsole});
  }

  // Searches the scene on each call instead of keeping a pointer, since the monitor may be absent
  // or be created later. Null means that there is none.
  static qa::StatisticsMonitor* FindMonitor() {
    return Engine::Current().GetScene().FindFirst<qa::StatisticsMonitor>();
  }
  // Shows or hides an existing monitor but does not create one. Without it the command only warns,
  // and names the class that supplies the template.
  void SetStatsMonitorEnabled(bool isEnabled) {
    if (auto* monitor = FindMonitor()) {
      monitor->Show(isEnabled);
      Log::Info(this, isEnabled ? "StatsMonitor: ACTIVE" : "StatsMonitor: INACTIVE");
    } else {
      Log::Warn(this, "Warning: The StatsMonitor is not available, please check {0}",
                TypeKey::Of<ApplicationBootstrapper>().Name());
    }
  }
};

// Nothing refers to these two objects by name. Defining them is what offers the commands to the
// console, so they must stay although they look idle.
const debug::DebugCommandClass<ApplicationModelDebugCommand> kApplicationCommands;
const debug::DebugCommandClass<QsDebugConsoleDebugCommand> kConsoleCommands;

}  // namespace
}  // namespace qs::app
