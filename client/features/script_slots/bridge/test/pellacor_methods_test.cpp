/*
 * Checks what the bridge sends to the game by recording it in a fake platform, as the call's name
 * followed by its parameters in JSON. TakeCalls empties the record as it returns it, so each
 * expectation covers the calls since the last one. The tests follow the format of the calls, the
 * queue that is held while the game is disabled, the reading of replies, and what reaches the log.
 */
#include "client/features/script_slots/bridge/pellacor_methods.h"

#include <gmock/gmock.h>

#include "client/features/script_slots/loading/pellacor_game_configuration.h"
#include "client/features/script_slots/testing/fake_pellacor_platform.h"
#include "engine/testing/device/fake_native.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"

namespace qs::script_slots {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

// The fake platform is the first member, so it exists before the methods under test are made and
// outlives them.
class PellacorMethodsTest : public testing::Test {
 protected:
  std::vector<std::string> Lines() { return _platform.Log->Texts(LogKind::Log); }

  FakePlatform _platform;
  const std::shared_ptr<FakePellacorPlatform> _game = std::make_shared<FakePellacorPlatform>();
  const std::shared_ptr<IPellacorMethods> _methods = MakePellacorMethods(_game, Make<slots::SlotGameLogger>());
};

TEST_F(PellacorMethodsTest, SendsEachCallByItsNameWithItsParametersAsJson) {
  // The balance doesn't fit in 32 bits, so a narrowing on the way to the game would show here.
  _methods->SetBalance(250'000'000'000);
  _methods->SetMuted(true);
  _methods->SetPaused(false);
  _methods->Spin();
  _methods->TriggerAutoPlay(true);
  _methods->SetBet(3);
  _methods->UpdateBetLevels(4, 0, 9);
  _methods->ReconnectSocket();
  _methods->TriggerFeature(-7);
  EXPECT_THAT(_game->TakeCalls(), ElementsAre("updateBalance [250000000000]", "setMuted [true]", "setPaused [false]",
                                              "spin", "triggerAutoPlay [true]", "setBet [3]", "updateBetLevels [4,0,9]",
                                              "reconnectSocket", "trigger [-7]"));

  // An empty list is sent as [] and is not left out.
  _methods->UpdateJackpots({.JackpotLevels = {100, 200}, .TickerValues = {90}, .TickingIntervals = {}});
  _methods->SetPayloadData(FreeSpinOffer{.Wager = 500, .BetIndex = -1, .GameCategory = "wild"});
  // Without an offer the payloadData member is missing altogether, rather than null.
  _methods->SetPayloadData({});
  // The quotes in the input must arrive escaped, or the game would get broken JSON.
  _methods->SetKeyboardInputResult({.TokenName = "pet", .UserInput = "\"Rex\""});
  _methods->CancelKeyboardInput("pet");
  EXPECT_THAT(
      _game->TakeCalls(),
      ElementsAre(R"(updateJackpotLevels {"jackpotLevels":[100,200],"tickerLevels":[90],"tickingIntervals":[]})",
                  R"(setPayloadData {"type":"sponsored_spin","payloadData":{"method":"allocated_item",)"
                  R"("item_method_data":{"wager":500,"bet_index":-1,"game_category":"wild"}}})",
                  R"(setPayloadData {"type":"sponsored_spin"})",
                  R"(sendKeyboardTextString {"tokenName":"pet","value":"\"Rex\""})",
                  R"(keyboardInputCancel {"tokenName":"pet"})"));
}

TEST_F(PellacorMethodsTest, HoldsBetsAndAutoPlayWhileTheGameIsDisabled) {
  _methods->SetEnabled(false);
  _methods->SetBet(3);
  _methods->SetBet(4);
  _methods->TriggerAutoPlay(true);
  _methods->Spin();
  // Disabling again neither sends nor drops the held calls. Spin is not held at all.
  _methods->SetEnabled(false);
  EXPECT_THAT(_game->TakeCalls(), ElementsAre("setEnabled [false]", "spin", "setEnabled [false]"));
  // The game hears that it is enabled before it gets the held calls, in their old order and with
  // both bets. The second call finds nothing left to send.
  _methods->SetEnabled(true);
  _methods->SetEnabled(true);
  EXPECT_THAT(_game->TakeCalls(), ElementsAre("setEnabled [true]", "setBet [3]", "setBet [4]", "triggerAutoPlay [true]",
                                              "setEnabled [true]"));
}

TEST_F(PellacorMethodsTest, CreatesAndDestroysTheGame) {
  EXPECT_TRUE(_methods->CreateGame({}));
  // An empty reply, a false result and a reply without a result all count as failure.
  for (const char* refusal : {"", R"({"r":"false"})", "{}"}) {
    _game->Replies["createGame"] = refusal;
    EXPECT_FALSE(_methods->CreateGame({})) << refusal;
  }
  _game->TakeCalls();
  _methods->DestroyGame();
  EXPECT_THAT(_game->TakeCalls(), ElementsAre("destroyGame"));
  // The count covers the whole test, so the four calls of CreateGame add nothing to it.
  EXPECT_EQ(_platform.RenderThread->InvalidationCount, 1);
}

TEST_F(PellacorMethodsTest, LogsNoSecretsAndNoJackpots) {
  // Disabling first makes SetBet log from the queue instead of from the sending.
  _methods->SetEnabled(false);
  _methods->SetBet(3);
  _methods->UpdateJackpots({});
  _methods->CreateGame({.GameName = "reels", .GameSessionId = "gs1"});
  EXPECT_THAT(Lines(), ElementsAre("[Debug]PellacorMethods:Execute: setEnabled, [false]",
                                   "[Debug]PellacorMethods:Enqueue: setBet, [3]",
                                   AllOf(HasSubstr("Execute: createGame"), HasSubstr("reels"), Not(HasSubstr("gs1")))));
}

}  // namespace
}  // namespace qs::script_slots
