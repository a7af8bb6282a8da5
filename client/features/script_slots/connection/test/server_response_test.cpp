#include <gmock/gmock.h>

#include "api/shared/records.h"
#include "base/json.h"
#include "client/features/script_slots/connection/pellacor_server_response_handler.h"
#include "client/features/script_slots/connection/test/scripted_game.h"
#include "client/features/slots/player/event_bus.h"
#include "client/features/slots/player/slot_game_logger.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"

namespace qs::script_slots {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

class ServerResponseTest : public testing::Test {
 protected:
  ServerResponseTest() {
    _bus->Subscribe<api::shared::IPlayer>(
        [this](const auto& player) { _seen.push_back("balance " + std::to_string(player->Balance)); });
    _handler->SettleBetReceived += [this](const PellacorSettleBetResponse& bet) {
      _seen.push_back("win " + std::to_string(bet.Win) + " of " + std::to_string(bet.Wager));
    };
    _handler->JackpotWinReceived += [this](const PellacorJackpotWinResponse& win) {
      _seen.push_back("jackpot " + std::to_string(win.CollectedCoins));
    };
  }

  std::vector<std::string> Receive(const std::string& api, const std::string& data) {
    _events->ServerResponse({api, data});
    return std::exchange(_seen, {});
  }

  FakePlatform _platform;
  const std::shared_ptr<ScriptedEvents> _events = Make<ScriptedEvents>();
  const std::shared_ptr<slots::EventBus> _bus = Make<slots::EventBus>();
  const std::shared_ptr<PellacorServerResponseHandler> _handler =
      Make<PellacorServerResponseHandler>(_events, _bus, Make<slots::SlotGameLogger>());
  std::vector<std::string> _seen;
};

TEST_F(ServerResponseTest, PublishesThePlayerThenTellsTheWin) {
  const std::string settled = R"({"body":{"wager":100,"win":250,"user":{"balance":900}}})";
  EXPECT_THAT(Receive("settle_bet", settled), IsEmpty());
  _handler->Initialise();
  EXPECT_THAT(Receive("settle_bet", settled), ElementsAre("balance 900", "win 250 of 100"));
  EXPECT_THAT(Receive("process_spin", settled), ElementsAre("balance 900", "win 250 of 100"));
  EXPECT_THAT(Receive("settle_bet", R"({"body":{}})"), ElementsAre("win 0 of 0"));
  EXPECT_THAT(Receive("place_bet", settled), ElementsAre("balance 900"));
  EXPECT_THAT(Receive("feature_win", settled), ElementsAre("balance 900"));
  EXPECT_THAT(Receive("jackpot_win", R"({"body":{"collected_coins":70,"user":{"balance":970}}})"),
              ElementsAre("balance 970", "jackpot 70"));
  EXPECT_THAT(Receive("jackpot_win", settled), ElementsAre("balance 900"));
  _handler->Dispose();
  EXPECT_THAT(Receive("settle_bet", settled), IsEmpty());
}

TEST_F(ServerResponseTest, DropsAnAnswerThatItCannotUseAndLogsNoSecrets) {
  _handler->Initialise();
  EXPECT_THAT(Receive("settle_bet", "{}"), IsEmpty());
  EXPECT_THAT(_platform.Log->Texts(LogKind::Log), IsEmpty());
  Receive("settle_bet", R"({"api_token":"hush")");
  Receive("trigger_jackpot_win", R"({"body":{"api_token":"hush"}})");
  EXPECT_THROW(Receive("settle_bet", R"({"body":{"win":"much","user":{"balance":1}}})"), JsonException);
  EXPECT_THROW(Receive("settle_bet", R"({"body":null})"), JsonException);
  EXPECT_THAT(_seen, IsEmpty());

  constexpr const char* kUnread = "[Warning]PellacorServerResponseHandler:Deserialize: unhandled response: ";
  EXPECT_THAT(_platform.Log->Texts(LogKind::Log),
              ElementsAre(HasSubstr(R"(OnServerResponse: can't parse json: {"api_token":"***", exception: )"),
                          HasSubstr("ParseAndPublishResponse: unhandled response: {\"api_token\":\"***\"}, "
                                    "api: trigger_jackpot_win ]"),
                          StartsWith(kUnread), StartsWith(kUnread)));
}

}  // namespace
}  // namespace qs::script_slots
