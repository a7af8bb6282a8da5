/*
 * Gives QA commands that steer the crash game. Those for the open game go through
 * CrashGameDebugManager, whose events reach it. The others open a tutorial popup, switch the
 * subscription to rounds data, or send a sample push through the router.
 */
#include <deque>
#include <string>

#include "api/crash_game/records.h"
#include "base/format.h"
#include "base/log/log.h"
#include "base/parse_number.h"
#include "base/text.h"
#include "client/core/debug/debug_command.h"
#include "client/core/debug/fake_push_notification_publisher.h"
#include "client/features/crash/game/crash_game_debug_manager.h"
#include "client/features/crash/game/impl/crash_game_rounds_provider.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/device/device.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::crash {
namespace {

using api::crash_game::CrashGameProgressPush;
using api::crash_game::ICrashGameProgressPush;
using views::ViewDefinitions;

std::string SampleOfProgress() {
  return JoinPath(Platform::Get<Folders>().StreamingAssets, "Debug/CrashGame/crash_game_progress.json");
}

class CrashGameDebugCommand final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    // The methods differ in their parameters, so the type of the method is left open. A command
    // that takes nothing leaves out the last argument.
    const auto add = [&](const char* name, auto method, std::vector<debug::DebugParameter> parameters = {}) {
      commands.Add(name, this, method, {.Group = debug::groups::kCrashGame, .Parameters = std::move(parameters)});
    };
    add("SetMultipliersForNextRounds", &CrashGameDebugCommand::SetMultipliersForNextRounds, {{"multipliers"}});
    add("GenerateRandomMultipliers", &CrashGameDebugCommand::GenerateRandomMultipliers, {{"count"}});
    add("OpenLobbyTutorial", &CrashGameDebugCommand::OpenLobbyTutorial);
    add("OpenGameTutorial", &CrashGameDebugCommand::OpenGameTutorial);
    add("PublishCrashGameProgress", &CrashGameDebugCommand::PublishCrashGameProgress);
    add("SetRoundsData", &CrashGameDebugCommand::SetRoundsData);
    add("SetRoundsDataFromString", &CrashGameDebugCommand::SetRoundsDataFromString, {{"push"}});
    add("ClearRoundsAndUnsubscribe", &CrashGameDebugCommand::ClearRoundsAndUnsubscribe);
    add("ClearRoundsAndSubscribe", &CrashGameDebugCommand::ClearRoundsAndSubscribe);
  }

 private:
  // "1.5,2,10"
  void SetMultipliersForNextRounds(std::string list) {
    std::deque<float> multipliers;
    // Keeps the order of the list: "3,1.2" puts 3 at the front and 1.2 behind it.
    for (const std::string& each : Split(list, ',')) multipliers.push_back(ParseNumber<float>(each));
    _game.SetTestMultipliersForNextRounds(multipliers);
  }

  // The command returns without waiting. The report is written once the game has answered, so
  // until then the clipboard stays as it was.
  void GenerateRandomMultipliers(int count) { Spawn(CopyRandomMultipliers(count)); }
  Task<> CopyRandomMultipliers(int count) {
    const auto draws = co_await _game.GenerateTestMultipliers(count);
    std::string report = Format("Test Multipliers Generated on {0:D}\nNumber Of Multipliers = {1}\n",
                                DateTime::UtcNow().ToLocal(), count);
    for (const auto& each : draws) {
      // The draws share one line below the two lines of heading: number, key and multiplier with
      // commas between them, and a bar after each draw, the last one included.
      report += Format("{0},{1},{2}|", each.RandomNumberGenerated, each.MultiplierKey, each.Multiplier);
    }
    Platform::Get<IDevice>().SetClipboard(report);
    Log::Warn(this, "CrashGameDebugCommand-- CreateCrashGameMultiplierLogFile copied to clipboard with {0} multipliers",
              count);
  }

  void OpenLobbyTutorial() { _views.OpenView(ViewDefinitions::CrashGameLobbyTutorialPopup); }
  void OpenGameTutorial() { _views.OpenView(ViewDefinitions::CrashGameIntroTutorialPopup); }

  void PublishCrashGameProgress() {
    // Goes through the router to the subscribers of this push, while SetRoundsData reads the same
    // sample and hands its rounds straight to the game.
    debug::FakePushNotificationPublisher::SendFakeDataFromJsonFile<CrashGameProgressPush, ICrashGameProgressPush>(
        _router, SampleOfProgress());
  }
  void SetRoundsData() { SetRoundsDataFromString(Platform::Get<IFiles>().Read(SampleOfProgress())); }
  void SetRoundsDataFromString(std::string push) {
    // The text has the shape of the sample file: a whole progress push as JSON, from which the
    // rounds are taken.
    _game.SetRoundsData(RoundsOf(*api::Read<CrashGameProgressPush>(push)));
  }

  void ClearRoundsAndUnsubscribe() {
    Log::Warn(this, "CrashGameDebugCommand-- ClearRoundsAndUnsubscribe");
    _rounds.UnSubscribeToRoundsData();
  }
  void ClearRoundsAndSubscribe() {
    Log::Warn(this, "CrashGameDebugCommand-- ClearRoundsAndSubscribe");
    _rounds.SubscribeToRoundsData();
  }

  CrashGameDebugManager& _game = Inject<CrashGameDebugManager>();
  CrashGameRoundsProvider& _rounds = Inject<CrashGameRoundsProvider>();
  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  views::IQuellstarViewManager& _views = Inject<views::IQuellstarViewManager>();
};

// Nothing else here names the command class, so this object is what makes it known to the debug
// commands.
const debug::DebugCommandClass<CrashGameDebugCommand> kCrashGameCommands;

}  // namespace
}  // namespace qs::crash
