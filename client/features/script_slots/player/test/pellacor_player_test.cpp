/*
 * Tests the script game's player from both sides: what it calls on the game when the client acts,
 * and which client events follow when the game speaks. Most tests open the game on the stage, send
 * events or call the player, then take the recorded calls or events. Taking them also empties the
 * record, so each expectation covers what happened since the last one. Further tests cover free
 * spins, touches, the keyboard, the bottom bar and the player's end.
 */
#include <functional>

#include "client/features/script_rendering/bridge/pellacor_connection.h"
#include "client/features/script_rendering/button_deck/game_status_manager.h"
#include "client/features/script_slots/bridge/pellacor_exception.h"
#include "client/features/script_slots/player/test/game_stage.h"
#include "client/features/script_slots/player/ui/pellacor_input_handler.h"
#include "client/features/slots/player/free_spin_provider.h"
#include "client/features/slots/player/network_status_provider.h"
#include "client/features/slots/player/testing/fixed_jackpots.h"
#include "client/features/slots/services/free_spin_model.h"
#include "engine/engine.h"
#include "engine/input/virtual_keyboard.h"
#include "engine/input/virtual_screen.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::script_slots {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PellacorPlayerTest : public testing::Test {
 protected:
  // Drops what was recorded before, so the result holds just the calls that the action causes.
  std::vector<std::string> CallsOf(const std::function<void(IPellacorPlayerContext&)>& action) {
    _game.TakeCalls();
    action(*_game.Player);
    return _game.TakeCalls();
  }

  GameStage _game;
};

TEST_F(PellacorPlayerTest, TellsTheGameWhatTheClientWants) {
  _game.OpenGame();
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("updateBalance [1000]"));
  using P = IPellacorPlayerContext;
  // The rows run in order on one player, so each builds on the state the earlier ones left. A
  // repeated pause is sent again, but making an interactable game interactable sends nothing. The
  // bet of 499 is set while the game is disabled, so it is held back until the game is enabled,
  // and then goes out as level 1, the bet of 200.
  const struct {
    std::function<void(P&)> Do;
    std::vector<std::string> Calls;
  } cases[] = {
      {[](P& player) { player.Spin(); }, {"spin"}},
      {[](P& player) { player.SetIsPaused(true); }, {"setPaused [true]"}},
      {[](P& player) { player.SetIsPaused(true); }, {"setPaused [true]"}},
      {[](P& player) { player.SetIsMuted(true); }, {"setMuted [true]"}},
      {[](P& player) { player.SetIsAutoPlaying(true); }, {"triggerAutoPlay [true]"}},
      {[](P& player) { player.SetInteractable(true); }, {}},
      {[](P& player) { player.SetInteractable(false); }, {"setEnabled [false]"}},
      {[](P& player) { player.SetBet(499); }, {}},
      {[](P& player) { player.SetInteractable(true); }, {"setEnabled [true]", "setBet [1]"}},
      {[](P& player) { player.SetMinMaxBets(150, 600); }, {"updateBetLevels [1,1,2]"}},
      {[](P& player) { player.TriggerFeature(7); }, {"trigger [7]"}},
      {[](P& player) { player.SetSpeed(2.5f); }, {}},
      {[](P& player) { dynamic_cast<slots::IDecoupledBottomBar&>(player).IncreaseBet(); }, {}},
  };
  // The pointer difference prints the index of the row that failed.
  for (const auto& each : cases) EXPECT_EQ(CallsOf(each.Do), each.Calls) << &each - cases;
  EXPECT_TRUE(_game.Player->IsPaused() && _game.Player->IsMuted() && _game.Player->IsAutoPlaying());
  EXPECT_EQ(_game.Player->RenderRect(), (Rectangle{0, 0, 100, 50}));
}

TEST_F(PellacorPlayerTest, PassesOnWhatTheGameTells) {
  _game.OpenGame();
  _game.Game->Send("featureStarted");
  EXPECT_TRUE(_game.Player->IsPlayingFeature());
  _game.Game->Send("featureEnded");
  EXPECT_FALSE(_game.Player->IsPlayingFeature());
  _game.Game->Send("balanceInsufficient", R"({"balance":5,"stake":100})");
  _game.Game->Send("requestExitGame");
  _game.Game->Send("notifyGameRulesActive", R"({"activeState":true})");
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("PlayFeatureStarted", "PlayFeatureEnded", "BalanceInsufficient",
                                              "HomeButtonPressed", "GameRules on"));
}

TEST_F(PellacorPlayerTest, CountsWhatTheServerPaysInARound) {
  _game.OpenGame();
  // This win comes before the first load, when the player does not listen to the server yet, so it
  // must not show up in any sum.
  _game.Answer("settle_bet", R"({"win":7})");
  _game.StartRound();  // a recovered one, which has been paid for
  _game.Load();
  _game.Game->Send("roundPresented");
  // The wager of 100 is reported as 0, because the round started before the load that ends
  // recovery.
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("SpinStarted 0", "SpinEnded 0"));

  _game.Load();  // the page was lost and has loaded again
  _game.Game->Send("playStarted", R"({"autoplayActive":true})");
  EXPECT_TRUE(_game.Player->IsPlaying() && _game.Player->IsAutoPlaying());
  _game.StartRound();
  _game.Answer("settle_bet", R"({"win":100})");
  // An answer to process_spin counts like a settled bet, so the round comes to 100 + 50 + 1000 =
  // 1150.
  _game.Answer("process_spin", R"({"win":50})");
  _game.Answer("jackpot_win", R"({"collected_coins":1000})");
  _game.Game->Send("roundPresented");
  _game.Game->Send("playEnded");
  EXPECT_FALSE(_game.Player->IsPlaying() || _game.Player->IsAutoPlaying());
  // The order matters too: the auto play change comes before the start or end of the play it
  // belongs to.
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("AutoPlay on", "PlayStarted", "SpinStarted 100", "SpinEnded 1150",
                                              "AutoPlay off", "PlayEnded"));

  // The sum of absurd wins wraps around, as the wallets do.
  _game.StartRound();
  // Each win is the largest 64-bit signed number, 2^63 - 1. Two of them make 2^64 - 2, which wraps
  // around to -2.
  for (int i = 0; i < 2; ++i) _game.Answer("settle_bet", R"({"win":9223372036854775807})");
  _game.Game->Send("roundPresented");
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("SpinStarted 100", "SpinEnded -2"));
}

TEST_F(PellacorPlayerTest, ReportsErrorsOfALoadedGame) {
  _game.OpenGame();
  std::vector<std::exception_ptr> errors;
  // Listening starts before the load, so the empty list below shows that the player itself held
  // the first error back.
  _game.Player->ErrorOccured += [&](const std::exception_ptr& error) { errors.push_back(error); };
  const char* fatal = R"({"code":17,"message":"reels stuck","fatal":true})";
  _game.Game->Send("error", fatal);
  EXPECT_THAT(errors, IsEmpty()) << "the loader reports it";
  _game.Load();
  _game.Game->Send("error", fatal);
  _game.Game->Send("error", R"({"code":18,"message":"no sound","fatal":false})");
  ASSERT_EQ(errors.size(), 2u);
  // The fatal flag picks the exception type: the first error keeps its message and the second its
  // code of 18.
  EXPECT_TRUE(As<FatalPellacorException>(errors[0]));
  EXPECT_EQ(MessageOf(errors[0]), "reels stuck");
  ASSERT_TRUE(As<NonFatalPellacorException>(errors[1]));
  EXPECT_EQ(As<NonFatalPellacorException>(errors[1])->Code(), 18);
}

TEST_F(PellacorPlayerTest, DisablesTheGameWhileItsServerIsLost) {
  _game.OpenGame();
  _game.Load();
  _game.TakeCalls();
  _game.Game->Send("connectionDropped");
  // The bet changes while the game is disabled, so no setBet may appear until the connection is
  // back.
  _game.Player->SetBet(200);
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("reconnectSocket", "setEnabled [false]"));
  _game.Game->Send("connectionRecovered");
  // The held bet of 200 follows as level 1, after the game is enabled again.
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("setEnabled [true]", "setBet [1]"));
  // Four more drops with no recovery between them end in a single error event for the client.
  for (int drops = 0; drops < 4; ++drops) _game.Game->Send("connectionDropped");
  EXPECT_THAT(_game.TakeEvents(), ElementsAre("Error 4003"));
}

TEST_F(PellacorPlayerTest, SendsTheJackpotsOfTheBet) {
  const auto jackpots = Make<slots::FixedJackpots>();
  // Must be bound before OpenGame, since the player gets its jackpots when it is created.
  _game.Container().Instance(jackpots).As<slots::IInGameJackpotsStorageReader>().OnlyInto<PellacorPlayer>();
  _game.OpenGame();
  _game.TakeCalls();
  // Builds the expected call. Just the first ticker varies with the bet, while the second stays at
  // 7.
  const auto update = [](const char* ticker) {
    return std::string(R"(updateJackpotLevels {"jackpotLevels":[1,2],"tickerLevels":[)") + ticker +
           R"(,7],"tickingIntervals":[3,3]})";
  };
  // A load that failed must not send jackpots or a balance.
  _game.Game->Send("loaded", R"({"success":false})");
  EXPECT_THAT(_game.TakeCalls(), IsEmpty());
  _game.Load();
  EXPECT_THAT(_game.TakeCalls(), ElementsAre(update("1000"), "updateBalance [1000]"));
  _game.Game->Send("stakeChanged", R"({"value":500})");
  // Fetches the event and raises it, as if the jackpots had changed.
  jackpots->Updated()();
  // One update comes from the new bet and one from the jackpots, though both carry the same
  // values. At a bet of 500 the first ticker has grown from 1000 to 5000.
  EXPECT_THAT(_game.TakeCalls(), ElementsAre(update("5000"), update("5000")));
  EXPECT_EQ(_game.Bets->TotalBet(), 500);
}

TEST_F(PellacorPlayerTest, OffersAFreeSpinOnce) {
  // With no coins of the player's own, whatever balance the game is shown must come from the free
  // spin.
  _game.InitData["user"] = JsonObject{{"balance", 0}, {"profile_language", "en"}};
  _game.InitData["allocated_items"] =
      Json::Parse(R"([{"item_type":"free_spins","internal_name":"gift","game_id":-1,"max_bet_index":1}])");
  _game.OpenGame();
  _game.Load();
  // The 200 matches the bet at index 1, the highest that the item allows. It is shown again
  // further down, when the bet is 100.
  EXPECT_EQ(_game.TakeCalls().back(), "updateBalance [200]") << "the free spin pays for the bet";

  const auto offer = [](const char* bet) {
    return std::string(R"(setPayloadData {"type":"sponsored_spin","payloadData":{"method":"allocated_item",)") +
           R"("item_method_data":{)" + bet + R"(,"game_category":"wild"}}})";
  };
  const std::string withdrawal = R"(setPayloadData {"type":"sponsored_spin"})";
  // Index 1 is the limit, so 200 and 100 can be offered, but 500 at index 2 cannot. The second 500
  // changes nothing and sends nothing, which leaves three calls for four stakes.
  _game.Game->Send("stakeChanged", R"({"value":200})");
  _game.Game->Send("stakeChanged", R"({"value":500})");
  _game.Game->Send("stakeChanged", R"({"value":500})");
  _game.Game->Send("stakeChanged", R"({"value":100})");
  EXPECT_THAT(_game.TakeCalls(),
              ElementsAre(offer(R"("wager":200,"bet_index":1)"), withdrawal, offer(R"("wager":100,"bet_index":0)")));

  // The game has loaded already, so the spin handler's own recovery is over. That this round still
  // starts with 0 is due to the free spin handler.
  _game.Game->Send("recoveryStarted");
  _game.StartRound();
  _game.Game->Send("roundPresented");
  EXPECT_THAT(_game.TakeCalls(), ElementsAre(offer(R"("wager":100,"bet_index":0)"))) << "paid for in another session";
  _game.StartRound();
  // Raises the provider's update in the middle of the round. The balance is sent again, but the
  // offer must not be repeated or replaced.
  _game.Get<slots::IFreeSpinProvider>().Updated();
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("updateBalance [200]")) << "the round goes on with the first offer";
  _game.Game->Send("roundPresented");
  // With the round over the free spin is gone, so the offer is withdrawn and the balance drops to
  // the player's own 0.
  EXPECT_THAT(_game.TakeCalls(), ElementsAre(withdrawal, "updateBalance [0]", "updateBalance [0]"));
  _game.StartRound();
  // The recovered round and the free one cost 0. The third round has no free spin left and reports
  // its wager of 100.
  EXPECT_THAT(_game.TakeEvents(),
              ElementsAre("SpinStarted 0", "SpinEnded 0", "SpinStarted 0", "SpinEnded 0", "SpinStarted 100"));
}

TEST_F(PellacorPlayerTest, OffersNoFreeSpinThatAnAbandonedRoundHasUsed) {
  _game.InitData["allocated_items"] = Json::Parse(R"([{"item_type":"free_spins","game_id":-1}])");
  _game.OpenGame();
  _game.Load();
  _game.Game->Send("stakeChanged", R"({"value":100})");
  _game.Game->Send("playStarted", R"({"autoplayActive":false})");
  _game.StartRound();
  // The wager of 0 proves that the round has taken the free spin before it is abandoned.
  EXPECT_EQ(_game.TakeEvents().back(), "SpinStarted 0");
  // Has to be in place before the player is destroyed. The backend then lists no items, as the
  // free spin is used up.
  _game.Backend().Answer("POST /api/game_updates", {.Body = R"({"allocated_items":[]})"});
  // The round has not been presented yet, so the player goes away in the middle of it.
  Spawn(_game.Get<slots::IUnifiedPlayer>().Destroy());
  _game.Wait(3);
  EXPECT_FALSE(_game.Get<slots::IFreeSpinModel>().CurrentFreeSpin());
}

// The game keeps the screen's first size, and is centred when the screen has another aspect ratio.
TEST_F(PellacorPlayerTest, SendsTouchesInTheGamesPixels) {
  _game.OpenGame();
  _game.TakeCalls();
  auto* surface = _game.Engine().GetScene().FindFirst<PellacorInputHandler>();
  ASSERT_TRUE(surface);
  _game.TapAt({100, 300});
  // The screen still has its first size, so the point passes through unchanged. The press is sent
  // as 0 and the release as 3.
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("touch 0 100 300", "touch 3 100 300"));

  // The game keeps 1920 by 1080, which is 960 wide at a height of 540. That leaves 20 pixels on
  // each side, so x = 20 becomes 0 and y = 270 becomes 270 / 540 * 1080 = 540.
  _game.Screen().Resize(1000, 540);
  PointerEvent event;
  event.Position = {20, 270};
  surface->OnPointerDown(event);
  surface->OnPointerExit(event);
  // Leaving the surface sends a point far outside the game instead of the pointer's own position.
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("touch 0 0 540", "touch 1 -1000 -1000"));
}

TEST_F(PellacorPlayerTest, SendsAPetsNameThatTheBackendAllows) {
  // The answer must be ready before the text is submitted, as the name goes to the game after this
  // check.
  _game.Backend().Answer("POST /api/profanity_check", {.Body = R"({"text":"Rex","profanity_check_passed":true})"});
  _game.OpenGame();
  _game.TakeCalls();
  _game.Game->Send("openKeyboard", R"({"tokenName":"petmetainputname","inputConfig":[
      {"minInputLength":1,"maxInputLength":12,"keyboardType":"Default"}]})");
  _game.Step();
  _game.Keyboard().SetText("Rex");
  _game.Step();
  _game.Keyboard().Submit();
  _game.Wait(1);
  EXPECT_THAT(_game.TakeCalls(),
              ElementsAre(R"(sendKeyboardTextString {"tokenName":"petmetainputname","value":"Rex"})"));
  // Typing the name must not ask the backend as well, so one submitted name makes one request.
  EXPECT_EQ(_game.Backend().Sent("POST /api/profanity_check").size(), 1u);
}

// Stands in for the game's buttons. It keeps the handlers that the player subscribes, so the test
// can call them as the game would, and records clicks and resets.
struct Buttons final : Object, script_rendering::IGameStatusManager {
  void SubscribeToTotalBetMeterUpdates(Callback<const script_rendering::TotalBetMeterEvent&> handler) override {
    TotalBet = std::move(handler);
  }
  void SubscribeToButtonUpdates(Callback<const script_rendering::ButtonEvent&> handler) override {
    Button = std::move(handler);
  }
  void SubscribeToFrameByFrameWinMeterUpdates(Callback<std::int64_t> handler) override { Win = std::move(handler); }
  void HandleButtonClick(script_rendering::ButtonId id, script_rendering::ClickType) override { Clicks.push_back(id); }
  // Just counts and leaves the handlers in place, so the test can still call them after the player
  // is destroyed.
  void Reset() override { ++Resets; }
  void SetShortClickToDisableAutoplay(bool value) override { ShortClickToDisableAutoplay = value; }

  Callback<const script_rendering::TotalBetMeterEvent&> TotalBet;
  Callback<const script_rendering::ButtonEvent&> Button;
  Callback<std::int64_t> Win;
  std::vector<script_rendering::ButtonId> Clicks;
  int Resets = 0;
  // Starts as true, so the test can tell that the player has set it to false.
  bool ShortClickToDisableAutoplay = true;
};

TEST_F(PellacorPlayerTest, ConnectsTheGamesButtonsWithTheBottomBar) {
  using enum script_rendering::ButtonId;
  using State = script_rendering::SecondaryDisplayState;
  const auto buttons = Make<Buttons>();
  // Assigned before OpenGame, which passes the bar on to the player.
  const auto bar = _game.BottomBar = std::make_shared<slots::SlotBottomBar>();
  _game.OpenGame();
  _game.Player->InitializeBottomBar(*buttons);
  auto& player = dynamic_cast<slots::IDecoupledBottomBar&>(*_game.Player);
  EXPECT_EQ(player.TryGetSlotBottomBar(), bar);
  EXPECT_FALSE(buttons->ShortClickToDisableAutoplay);

  // With a bottom bar, these commands become button clicks and must not reach the game as calls
  // too.
  EXPECT_THAT(CallsOf([&](auto& each) {
                each.Spin();
                player.IncreaseBet();
                player.DecreaseBet();
                player.SetMaxBet();
                player.ToggleGameRules(true);
                player.ToggleGameRules(false);
              }),
              IsEmpty());
  EXPECT_THAT(buttons->Clicks, ElementsAre(Spin, BetIncrement, BetDecrement, MaxBet, GameRulesEnter, GameRulesExit));

  buttons->TotalBet({.BetValue = 500, .SufficientBalance = true});
  buttons->Win(1150);
  EXPECT_EQ(bar->CurrentBetText.Value(), 500);
  EXPECT_TRUE(bar->HasBalanceForCurrentBet.Value());
  EXPECT_EQ(bar->WinMeterText.Value(), 1150);
  const std::pair<script_rendering::ButtonId, const bindings::BindableProperty<bool>*> switches[] = {
      {BetIncrement, &bar->IncreaseBetInteractable}, {BetDecrement, &bar->DecreaseBetInteractable},
      {GameRulesEnter, &bar->GameRulesInteractable}, {MaxBet, &bar->MaxBetInteractable},
      {ExitGame, &bar->ExitGameInteractable},        {Spin, &bar->SpinInteractable}};
  // Each switch starts off, which shows that it is the game's event that turns it on.
  for (const auto& [button, isInteractable] : switches) {
    EXPECT_FALSE(isInteractable->Value());
    buttons->Button({.ButtonId = button, .Enabled = true});
    EXPECT_TRUE(isInteractable->Value()) << static_cast<int>(button);
  }
  // Five display states fold into three spin states: both kinds of stop look alike, and so do
  // Feature and FeatureSpin.
  const std::pair<State, slots::BottomBarSpinState> states[] = {
      {State::Stop, slots::BottomBarSpinState::Stop},
      {State::Feature, slots::BottomBarSpinState::FeatureSpin},
      {State::FeatureStop, slots::BottomBarSpinState::Stop},
      {State::FeatureSpin, slots::BottomBarSpinState::FeatureSpin},
      {State::Spin, slots::BottomBarSpinState::StandardSpin}};
  for (const auto& [shown, expected] : states) {
    buttons->Button({.ButtonId = Spin, .SecondaryDisplayState = shown, .MsgLine1 = "3", .MsgLine2 = "left"});
    EXPECT_EQ(bar->SpinState.Value(), expected);
  }
  EXPECT_EQ(bar->SpinPrimaryText.Value() + bar->SpinSecondaryText.Value(), "3left");
  // A state with no counterpart on the bar is refused with an exception.
  EXPECT_THROW(buttons->Button({.ButtonId = Spin, .SecondaryDisplayState = State::None}), ArgumentOutOfRangeException);

  Spawn(_game.Player->Destroy());
  EXPECT_EQ(buttons->Resets, 1);
  // The old handler is called once more after the player's end, and the bar must keep the 1150 it
  // showed before.
  buttons->Win(1);
  EXPECT_EQ(bar->WinMeterText.Value(), 1150);
}

TEST_F(PellacorPlayerTest, DestroysTheGameOnce) {
  _game.OpenGame();
  _game.Load();
  // Gives the network status something to lose, so the Unknown below shows that destroying the
  // player resets it.
  _game.Game->Send("connectionDropped");
  _game.TakeCalls();
  EXPECT_TRUE(_game.Player->Destroy().IsDone());
  // The second call finishes at once as well, and destroyGame still appears a single time.
  EXPECT_TRUE(_game.Player->Destroy().IsDone());
  EXPECT_THAT(_game.TakeCalls(), ElementsAre("destroyGame"));
  EXPECT_EQ(_game.Get<slots::INetworkStatusProvider>().ReachabilityStatus(), slots::NetworkReachabilityStatus::Unknown);
  // An event that arrives late from the game must not make the client leave a game that is already
  // gone.
  _game.Game->Send("requestExitGame");
  _game.Step();
  EXPECT_THAT(_game.TakeEvents(), IsEmpty());
  EXPECT_THAT(_game.TakeCalls(), IsEmpty());
  EXPECT_FALSE(_game.Engine().GetScene().FindFirst<PellacorInputHandler>());
}

}  // namespace
}  // namespace qs::script_slots
