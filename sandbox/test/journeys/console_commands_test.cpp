/*
 * Runs the client's debug commands one by one and checks that each causes the errors it is there
 * for, or none. The test takes a command from the finder, looks up its special needs in kSpecial
 * and passes both to ErrorsOf. That prepares the client, runs the command, waits, answers
 * questions of the phone and brings the client back to the lobby for the next command. Errors from
 * exceptions, alarms, popups and the stage meet in one text, which is compared at the end.
 */
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "base/text.h"
#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/debug/debug_command_finder.h"
#include "client/features/slots/slot_game_loader.h"
#include "client/gui/views/view_definitions.h"
#include "engine/files/folders.h"
#include "engine/testing/device/fake_platform.h"
#include "sandbox/phone/phone_question.h"
#include "sandbox/test/journeys/journey.h"
#include "sandbox/test/journeys/secret_watch.h"

namespace qs::sandbox {
namespace {

using debug::CommandRunner;
using debug::CommandRunnerType;
using debug::DebugArgument;
using debug::DebugParameter;
using debug::DebugParameterType;

// The groups of commands are dealt out in turn: shard 1 of 4 takes groups 1, 5, 9 and so on. The
// test suite below uses the same constant, so no group is left out when it changes.
constexpr int kCommandShards = 4;
constexpr int kScriptGame = 7;
constexpr float kSecondsToShow = 2.5f;

// What a command needs, or does on purpose. All others run in the lobby and cause no error, not even a popup with one.
struct Special {
  // May be shorter than the command's parameters. Run fills up the rest with ArgumentFor.
  std::vector<DebugArgument> Arguments;  // instead of a default, the first option or 1
  // Null means that any error makes the test fail. The word "popup" matches the text that ErrorsOf
  // adds for an open error popup.
  const char* Error = nullptr;           // words of the error that the command is there for
  bool NeedsGame = false;
  bool EndsTheClient = false;  // or deletes its data: the test leaves it out
};

// Keys must match the command names letter by letter, odd spellings included. An entry that
// matches no command has no effect, and a command without an entry is run as an ordinary one.
const std::map<std::string_view, Special> kSpecial{
    {"ClearAllData", {.EndsTheClient = true}},
    {"ClearPersistentStore", {.EndsTheClient = true}},
    {"QuitApplication", {.EndsTheClient = true}},
    {"ResetUserAndDeactivateAccount", {.EndsTheClient = true}},
    {"TestApplicationCrashAccessViolation", {.EndsTheClient = true}},

    {"TestAlarmWithException", {.Error = "Test Alarm Exception"}},
    {"TestAlarmsWithException", {.Error = "Test Alarm Exception"}},
    {"TestAlarsmWithException", {.Error = "Test Alarm Exception"}},
    {"TestRepeatAlarmWithException", {.Error = "Test RepeatAlarm Exception"}},
    {"TestKernwellExceptionInError", {.Error = "test kernwell exception"}},
    {"TestNewRelicError", {.Error = "Test new relic error"}},
    {"TestNewRelicException", {.Error = "Test new relic exception"}},
    {"TestNewRelicFillMemoryWithTexturesCrash", {.Error = "bad_alloc"}},
    {"TestNewRelicGlslError", {.Error = "GLSL link error"}},
    {"TestNewRelicGlslException", {.Error = "Something with Glsl"}},
    {"TestNewRelicNullReferenceCrash", {.Error = "Object reference"}},
    {"TestNewRelicScreenNaNError", {.Error = "Screen position out of view frustum"}},
    {"TestUnhandledException", {.Error = "Object reference"}},

    {"ShowBrokenView", {.Error = "popup"}},
    {"TestApplicationStartError", {.Error = "popup"}},
    {"TestDataRouterException", {.Error = "popup"}},
    {"TestHandledException", {.Error = "popup"}},
    {"TestNewRelicInnerException", {.Error = "popup"}},
    {"TestUnableToSubmitDetailsError", {.Error = "popup"}},

    {"ChangeGameSpeed", {.NeedsGame = true}},
    {"ThrowPetMetaError", {.NeedsGame = true}},

    {"SetRoundsDataFromString", {.Arguments = {R"({"rounds": []})"}}},
};

class ConsoleCommandsJourney : public Journey, public testing::WithParamInterface<int> {
 protected:
  ConsoleCommandsJourney() {
    _secrets->FollowLog();
    // Files that are already in the folder stay as they are. Without skip_existing, the copy would
    // fail on the first of them. The source path is relative, so the test depends on its working
    // directory.
    std::filesystem::copy("sandbox/content/streaming_assets", _stage.Platform().Folders->StreamingAssets,
                          std::filesystem::copy_options::recursive | std::filesystem::copy_options::skip_existing);
  }

  // Takes the parameter's default, then the command's first option, then 1 in the fitting type.
  // The options count for the first parameter only, which is recognised by its address, so the
  // caller must pass the element of command.Parameters itself and not a copy.
  static DebugArgument ArgumentFor(const CommandRunner& command, const DebugParameter& parameter) {
    if (parameter.Default.index() != 0) return parameter.Default;
    if (!command.Options.empty() && &parameter == &command.Parameters.front()) return command.Options.front();
    switch (parameter.Type) {
      case DebugParameterType::String:
        return std::string("1");
      case DebugParameterType::Int32:
        return std::int32_t{1};
      case DebugParameterType::Single:
        return 1.0f;
      case DebugParameterType::Int64:
        return std::int64_t{1};
      case DebugParameterType::Double:
        return 1.0;
      case DebugParameterType::Other:
        return {};
    }
    return {};
  }

  static void Run(const CommandRunner& command, const Special& special) {
    std::vector<DebugArgument> arguments = special.Arguments;
    switch (command.Type) {
      case CommandRunnerType::Method:
        // The number of arguments so far is also the index of the next parameter. With one special
        // argument and three parameters, parameters 1 and 2 are filled up.
        while (arguments.size() < command.Parameters.size()) {
          arguments.push_back(ArgumentFor(command, command.Parameters[arguments.size()]));
        }
        return command.Execute(arguments);
      case CommandRunnerType::Toggle: {
        // Switches there and back, so both directions run and the next command finds the toggle as
        // it was.
        const bool wasOn = command.Toggle.IsEnabled();
        wasOn ? command.Toggle.Disable() : command.Toggle.Enable();
        wasOn ? command.Toggle.Enable() : command.Toggle.Disable();
        return;
      }
      case CommandRunnerType::Display:
        EXPECT_NE(command.Display(), "");
    }
  }

  void Prepare(const Special& special) {
    if (!special.NeedsGame) return;
    _stage.Get<slots::ISlotGameLoader>().OpenGame(kScriptGame);
    _stage.WaitForView(*views::ViewDefinitions::Game);
    _stage.Wait(1);
  }

  // Also what happens a moment later counts, and on the way back to the lobby.
  std::string ErrorsOf(const CommandRunner& command, const Special& special) {
    // The game is opened before the list is cleared, so that alarms failing on the way there are
    // not blamed on the command.
    Prepare(special);
    _errors.clear();
    const int restarts = _stage.Restarts();
    try {
      Run(command, special);
    } catch (const std::exception&) {
      // Catches just what the command throws at once. Later failures come through the alarm
      // handler, the popup or the stage's own list.
      _errors.push_back(MessageOf(std::current_exception()));
    }
    _stage.Wait(kSecondsToShow);
    AnswerPhone();
    if (_stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::Error)) {
      _errors.push_back("An error popup is open");
    }
    // A command may have restarted the client, which then only has to reach the lobby again. If it
    // merely left the lobby, for instance for a game, a soft restart leads back.
    if (_stage.Restarts() != restarts) {
      ReachLobby();
    } else if (!IsInLobby()) {
      SoftRestart();
    }
    // Taken last, so that errors on the way back count too and none is left over for the next
    // command.
    for (std::string& each : _stage.TakeErrors()) _errors.push_back(std::move(each));
    return Join(_errors, "\n");
  }

  // Some commands open what covers the client, and go on afterwards.
  void AnswerPhone() {
    // An answer can lead to another question, so this goes on until none is open. The engine is
    // paused around the answer, as the phone covers the client meanwhile.
    while (IPhoneQuestion* asked = GetPhone().Asked()) {
      _stage.Engine().Pause(true);
      asked->Answer(0);
      _stage.Engine().Pause(false);
      _stage.Wait(1);
    }
  }

  // Filled by ErrorsOf and by the alarm handler of the test, which can add to it while the stage
  // runs.
  std::vector<std::string> _errors;
};

TEST_P(ConsoleCommandsJourney, EachDoesWhatItIsThereFor) {
  StartToLobby();
  // Alarms go off in later frames, outside the try block of ErrorsOf, so their exceptions have to
  // be gathered here.
  _stage.Get<app::ITimeManager>().OnAlarmExecutionException +=
      [this](const std::exception_ptr& failure) { _errors.push_back(MessageOf(failure)); };
  const auto groups = debug::DebugCommandFinder::Find(_stage.Container());
  for (std::size_t i = GetParam(); i < groups.size(); i += kCommandShards) {
    for (const CommandRunner& each : groups[i].Commands) {
      const auto found = kSpecial.find(each.CommandName);
      const Special special = found != kSpecial.end() ? found->second : Special();
      if (special.EndsTheClient) continue;
      SCOPED_TRACE(groups[i].Name + " " + each.CommandName);
      const std::string errors = ErrorsOf(each, special);
      if (special.Error) {
        // Other errors may come along with the expected one, since only a part of the text has to
        // match.
        EXPECT_THAT(errors, testing::HasSubstr(special.Error));
      } else {
        EXPECT_EQ(errors, "");
      }
    }
  }
}

INSTANTIATE_TEST_SUITE_P(Shards, ConsoleCommandsJourney, testing::Range(0, kCommandShards));

}  // namespace
}  // namespace qs::sandbox
