/*
 * Checks the translation between lobby and page in both directions with tables of examples.
 * Commands to the page turn JSON parameters into the text of script arguments or into an error,
 * and events from the page get their payloads completed. Both functions are static and are called
 * directly, without a page or a layer.
 */
#include "client/features/script_rendering/bridge/impl/communication_wrapper.h"

#include <gtest/gtest.h>

namespace qs::script_rendering {
namespace {

TEST(CommunicationWrapper, ChecksAndWritesTheArgumentsOfEachCommand) {
  // An empty Error means that the command must be accepted. The balance 9007199254740993 is 2^53 +
  // 1, which a double cannot hold, so it fails if the number passes through floating point on its
  // way.
  const struct {
    std::string Command;
    std::string Parameters;
    std::string Arguments;
    std::string Error;
  } cases[] = {
      {"spin", "", "", ""},
      {"fly", "", "", "unknown command: fly"},
      {"fly", "[1]", "", "unknown command: fly"},
      {"setMuted", "[true]", "1", ""},
      {"setMuted", "[false]", "0", ""},
      {"setMuted", R"(["maybe"])", "", "invalid input (bool) to setMuted"},
      {"setVolume", "[0.5]", "0.5", ""},
      {"setVolume", "[-0.5]", "", "invalid input (positive float) to setVolume"},
      {"setBet", "[-5]", "-5", ""},
      {"setBet", "[]", "", "invalid input (uint64) to setBet"},
      {"setBet", "{}", "", "cannot parse payload for setBet"},
      {"setKeyboard", "{", "", "cannot parse payload for setKeyboard"},
      {"updateBalance", "[9007199254740993]", "9007199254740993", ""},
      {"updateBalance", "[-5]", "", "invalid input (uint64) to updateBalance"},
      {"updateBetLevels", "[1,2,3]", "1,2,3", ""},
      {"updateBetLevels", "[1,2]", "", "invalid input (requires 3 integer values) to updateBetLevels"},
      {"updateJackpotLevels", R"({"jackpotLevels":[1,2],"tickerLevels":[],"tickingIntervals":[3]})", "[1,2], [], [3]",
       ""},
      {"updateJackpotLevels", R"({"jackpotLevels":[1]})", "", "invalid input to updateJackpotLevels"},
      {"setPayloadData", R"({"type":"sponsored_spin","payloadData":{"bet_index":1}})",
       R"("sponsored_spin", {"bet_index":1})", ""},
      {"setPayloadData", R"({"type":"sponsored_spin"})", R"("sponsored_spin", undefined)", ""},
      {"setKeyboard", R"({"tokenName":"pet"})", R"("")", ""},
      {"setKeyboard", R"({"value":"Rex"})", R"("Rex")", ""},
      // What the player types must not leave the string.
      {"setKeyboard", R"({"value":"\");steal(\"\\\u2028"})", R"("\");steal(\"\\\u2028")", ""},
  };
  for (const auto& each : cases) {
    const auto arguments = CommunicationWrapper::GetOutboundPayload(each.Command, each.Parameters);
    EXPECT_EQ(arguments.Error, each.Error) << each.Command << each.Parameters;
    // The text is compared only for accepted input; what a refused command leaves there is not
    // fixed by this test.
    if (each.Error.empty()) EXPECT_EQ(arguments.Text, each.Arguments) << each.Command << each.Parameters;
  }
}

// A stake sent as the text "250" comes out as the number 250 under "value", and the old key is
// gone. Missing fields get defaults, null becomes an empty object, and the unknown event "custom"
// keeps even an array as it is.
TEST(CommunicationWrapper, CompletesTheGamesEvents) {
  const std::string cases[][3] = {
      {"stakeChanged", R"({"stake":"250","a":1})", R"({"a":1,"value":250})"},
      {"stakeChanged", R"({"value":250})", R"({"value":250})"},
      {"playStarted", "{}", R"({"autoplayActive":false})"},
      {"playStarted", R"({"autoplayActive":true})", R"({"autoplayActive":true})"},
      {"roundEnded", R"({"win":5,"signature":"x"})", R"({"win":5,"signature":"","token":0,"tolvar_session_id":""})"},
      {"roundPresented", "null", "{}"},
      {"custom", "[1]", "[1]"},
  };
  for (const auto& [event, sent, expected] : cases) {
    // Both sides are compared as parsed JSON, so spacing in the table does not matter.
    EXPECT_EQ(CommunicationWrapper::GetPayload(event, Json::Parse(sent)), Json::Parse(expected)) << event << sent;
  }
}

}  // namespace
}  // namespace qs::script_rendering
