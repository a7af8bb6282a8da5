/*
 * Feeds server answers through the fake game and checks what PellacorServerResponseHandler makes
 * of them. The player in an answer goes to the event bus, while wins and jackpots are raised as
 * events of the handler. The fixture writes both into one list, so the tests can check the order
 * as well as the content. The handler reacts only between Initialise and Dispose.
 */
#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "client/features/script_slots/bridge/pellacor_events.h"
#include "client/features/script_slots/connection/pellacor_server_response_handler.h"
#include "client/features/script_slots/testing/fake_pellacor_platform.h"
#include "client/features/slots/player/event_bus.h"
#include "client/features/slots/player/slot_game_logger.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"

namespace qs::script_slots {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class ServerResponseTest : public testing::Test {
 protected:
  ServerResponseTest() {
    _bus->Subscribe<api::shared::IPlayer>(
        [this](const auto& player) { _seen.push_back("balance " + std::to_string(player->Balance.value())); });
    _handler->SettleBetReceived += [this](const PellacorSettleBetResponse& bet) {
      _seen.push_back("win " + std::to_string(bet.Win) + " of " + std::to_string(bet.Wager));
    };
    _handler->JackpotWinReceived += [this](const PellacorJackpotWinResponse& win) {
      _seen.push_back("jackpot " + std::to_string(win.CollectedCoins));
    };
  }

  // The data goes into the message as raw JSON, so a test can also pass null, an array or an
  // incomplete body.
  std::vector<std::string> Receive(const std::string& api, const std::string& data) {
    _game.Send("serverResponse", R"({"api":")" + api + R"(","data":)" + data + "}");
    // Empties the list while returning it, so each call yields only the notes that its own message
    // caused.
    return std::exchange(_seen, {});
  }

  // Declared first, so that the fake platform is in place before the other members are built and
  // outlives them.
  FakePlatform _platform;
  FakePellacorPlatform _game;
  const std::shared_ptr<slots::SlotGameLogger> _logger = Make<slots::SlotGameLogger>();
  const std::shared_ptr<IPellacorEvents> _events = MakePellacorEvents(_game, _logger);
  const std::shared_ptr<slots::EventBus> _bus = Make<slots::EventBus>();
  const std::shared_ptr<PellacorServerResponseHandler> _handler =
      Make<PellacorServerResponseHandler>(_events, _bus, _logger);
  std::vector<std::string> _seen;
};

TEST_F(ServerResponseTest, PublishesThePlayerThenTellsTheWin) {
  const std::string settled = R"({"body":{"wager":100,"win":250,"user":{"balance":900}}})";
  // Nothing may be heard before Initialise, even if the answer is complete.
  EXPECT_THAT(Receive("settle_bet", settled), IsEmpty());
  _handler->Initialise();
  EXPECT_THAT(Receive("settle_bet", settled), ElementsAre("balance 900", "win 250 of 100"));
  EXPECT_THAT(Receive("process_spin", settled), ElementsAre("balance 900", "win 250 of 100"));
  // A missing wager and win count as 0, and without a user no balance is published.
  EXPECT_THAT(Receive("settle_bet", R"({"body":{}})"), ElementsAre("win 0 of 0"));
  // The body holds a win, but this kind of answer does not settle a bet, so only the player is
  // published.
  EXPECT_THAT(Receive("place_bet", settled), ElementsAre("balance 900"));
  EXPECT_THAT(Receive("feature_win", settled), ElementsAre("balance 900"));
  EXPECT_THAT(Receive("jackpot_win", R"({"body":{"collected_coins":70,"user":{"balance":970}}})"),
              ElementsAre("balance 970", "jackpot 70"));
  // Without collected_coins there is no jackpot to tell, but the player is still published.
  EXPECT_THAT(Receive("jackpot_win", settled), ElementsAre("balance 900"));
  _handler->Dispose();
  EXPECT_THAT(Receive("settle_bet", settled), IsEmpty());
}

TEST_F(ServerResponseTest, DropsAnAnswerThatItCannotUse) {
  _handler->Initialise();
  // The first body has a usable balance beside an unreadable win. One bad member is enough to drop
  // the whole answer, so the balance must not appear either.
  for (const char* data : {R"({"body":{"win":"much","user":{"balance":1}}})", R"({"body":null})", "{}", "[]"}) {
    EXPECT_THAT(Receive("settle_bet", data), IsEmpty());
  }
  EXPECT_THAT(Receive("trigger_jackpot_win", R"({"body":{"user":{"balance":1}}})"), IsEmpty());
}

TEST_F(ServerResponseTest, LogsNoSecrets) {
  _handler->Initialise();
  // The closing brace is missing, so parsing fails and the log quotes the text itself. The token
  // has to be masked there too, which means that masking cannot depend on valid JSON.
  _events->ServerResponse({"settle_bet", R"({"api_token":"hush")"});
  _events->ServerResponse({"other", R"({"body":{"api_token":"hush"}})"});
  EXPECT_THAT(
      _platform.Log->Texts(LogKind::Log),
      ElementsAre(HasSubstr(R"(OnServerResponse: can't parse json: {"api_token":"***", exception: )"),
                  HasSubstr(R"(ParseAndPublishResponse: unhandled response: {"api_token":"***"}, api: other ])")));
}

}  // namespace
}  // namespace qs::script_slots
