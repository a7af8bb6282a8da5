/*
 * Checks what is logged about a player's rounds, and the console commands that steer the
 * multipliers and the other players. The log test puts a recorder in place before the game opens.
 * The command tests open the game first, run commands by name and then look at the running game,
 * the clipboard or the rounds provider.
 */
#include "base/parse_number.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/debug/testing/console_commands.h"
#include "client/features/crash/game/crash_game_multiplier_generator.h"
#include "client/features/crash/game/impl/crash_game_rounds_provider.h"
#include "client/features/crash/game/test/crash_game_stage.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_push_server.h"

namespace qs::crash {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::MatchesRegex;

TEST(CrashGameEntryTest, LogsWhatThePlayerBetsAndReaches) {
  CrashGameStage stage;
  const auto analytics = Make<analytics::RecordingAnalytics>();
  // Has to precede OpenGame, so that what is created while opening already gets the recorder.
  stage.Container().Instance(analytics).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>().Override();
  stage.OpenGame();
  // Leaves out whatever opening the game has logged.
  analytics->Events.clear();
  stage.Screen().RoundStarted({.Wager = 0});
  stage.Screen().RoundStarted({.Wager = 100});
  stage.Screen().RoundEnded({.HasBetForRound = true, .MultiplierPayload = {0, 2.5f, 100}});
  std::vector<std::string> events;
  for (const auto& each : analytics->Events) {
    events.push_back(Format("{0} {1}={2} {3} {4} {5} {6}", each.ActionType, each.ItemType.value_or(""),
                            each.ItemId.value_or(""), each.ArgumentType.value_or(""), each.ArgumentChange,
                            each.ArgumentNewValue, each.AdditionalData.value_or("")));
    EXPECT_EQ(each.Location, "Moonrusk-42");
  }
  // The wager decides active_bet: 0 for a wager of 0, 1 for 100. The last field, 0/2.5, is the
  // player's multiplier over the one the round reached.
  EXPECT_THAT(events,
              ElementsAre("round_started active_bet=0 balance 0 1000 ", "round_started active_bet=1 balance 100 1000 ",
                          "round_ended active_bet=1 multiplier 0 0 0/2.5"));
}

class CrashGameDebugCommandTest : public testing::Test, protected CrashGameStage {
 protected:
  CrashGameDebugCommandTest() {
    OpenGame();
    _commands.emplace(Container(), "CrashGameDebugCommand");
  }
  // Uses up one multiplier with each call, so the order of the expectations below matters.
  float NextMultiplier() { return Screen().Game->MultiplierGenerator->GetRandomMultiplier(); }

  // Optional because it can be made only after the constructor has opened the game.
  std::optional<debug::ConsoleCommands> _commands;
};

TEST_F(CrashGameDebugCommandTest, DecidesWhereTheNextRoundsCrash) {
  _commands->Run("SetMultipliersForNextRounds", {std::string("1.5,2,10")});
  EXPECT_EQ(NextMultiplier(), 1.5f);
  // A list with one bad entry is refused as a whole: the 3 is not queued, and the 2 and 10 of the
  // earlier list still follow.
  EXPECT_THROW(_commands->Run("SetMultipliersForNextRounds", {std::string("3,x")}), FormatException);
  EXPECT_EQ(NextMultiplier(), 2);
  EXPECT_EQ(NextMultiplier(), 10);
  EXPECT_EQ(NextMultiplier(), 1) << "the table's only row";

  // Two multipliers give two entries in the clipboard, each closed by a bar, which the {2} of the
  // pattern counts.
  _commands->Run("GenerateRandomMultipliers", {2});
  EXPECT_THAT(Platform().Device->ClipboardText,
              MatchesRegex("Test Multipliers Generated on \\w+, .*\nNumber Of Multipliers = 2\n([0-9.]+,0,1\\|){2}"));
}

TEST_F(CrashGameDebugCommandTest, ReplacesTheOtherPlayers) {
  const char* push = R"({"event": "crash_game_progress", "rounds": [{"id": 3, "players": [{"name": "Ada"}]}]})";
  // The command takes the bare event; the server's push below needs the same event wrapped in a
  // publish message.
  _commands->Run("SetRoundsDataFromString", {std::string(push)});
  EXPECT_EQ(Screen().Game->CurrentRound()->Players.at(0)->Name, "Ada");

  auto& rounds = Get<CrashGameRoundsProvider>();
  const auto pushRounds = [&] {
    PushServer().Push(std::string(R"({"event": "#publish", "data": {"channel": "player", "data": )") + push + "}}");
    // Lets the push arrive before the rounds are counted.
    Step(3);
    return rounds.Rounds().size();
  };
  EXPECT_EQ(pushRounds(), 1u);
  _commands->Run("ClearRoundsAndUnsubscribe");
  // The clearing alone would not explain this 0, as a new push has come since: it was not listened
  // to.
  EXPECT_EQ(pushRounds(), 0u);
  _commands->Run("ClearRoundsAndSubscribe");
  EXPECT_EQ(pushRounds(), 1u);
}

}  // namespace
}  // namespace qs::crash
