/*
 * Disturbs the client's connection in several ways and checks that it recovers with the backend's
 * balance and without a needless restart. Pings, the push channel and the answers to requests can
 * fail separately: a dropped ping means a lost connection, while a busy backend answers pings but
 * refuses the rest. The tests change the player on the backend during the disturbance, end it, and
 * then compare what the client knows. Counts of requests show whether it caught up or began anew.
 */
#include <algorithm>

#include "client/core/app/catch_up.h"
#include "client/core/network/meridial_service.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_model.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/scene.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"
#include "engine/ui/button.h"
#include "sandbox/backend/request.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/backend/web_store.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class ConnectionJourney : public Journey {
 protected:
  // Adds the experiment to the answer to /init, so it has to be called before the client starts.
  void OfferRetries() {
    GetBackend().AddTo("/init", [](const Request&) {
      const JsonObject experiment{{"experiment_name", "server_busy_error_handling"}, {"value", "popup"}};
      return JsonObject{{"ab_testing", JsonArray{experiment}}};
    });
  }
  // The backend can still be reached.
  void BeBusyWhile(const bool& isBusy) {
    // Holds a reference to the caller's flag, which switches the refusals on and off and must live
    // as long as requests are served. Pings still get through, otherwise the client would take the
    // connection for lost.
    GetBackend().Intercept([&isBusy](const SentRequest& request, const auto& serve) {
      return isBusy && !request.Path.ends_with("/ping") ? ScriptedAnswer{.Status = 503} : serve();
    });
  }
};

TEST_F(ConnectionJourney, CoversTheLobbyWhileTheConnectionIsLost) {
  StartToLobby();
  // Collected while the lobby is uncovered. Buttons that the notice itself brings are not among
  // them, so they cannot make canTapAny true.
  const auto buttons = _stage.Engine().GetScene().FindAll<Button>();
  const auto canTapAny = [&] {
    return std::ranges::any_of(buttons, [&](Button* each) { return _stage.CanTap(*each); });
  };
  ASSERT_TRUE(canTapAny());

  _stage.Backend().Answer("GET /api/ping", {.Fault = Mishap::Drop});
  WaitForWords("Connection lost");
  EXPECT_FALSE(canTapAny());
  ASSERT_TRUE(GetPlayer().Spend("coins", 400'000));  // on another device

  _stage.Backend().Answer("GET /api/ping", {.Body = "{}"});
  _stage.WaitUntil([&] { return !_stage.Shows("Connection lost"); }, 30);
  _stage.Wait(1);
  EXPECT_TRUE(canTapAny());
  ExpectBackendsBalance();
  // The second request for missions shows that the client caught up, and the single init that it
  // did so without a restart.
  EXPECT_EQ(CountRequests("POST /missions"), 2u);
  EXPECT_EQ(CountRequests("POST /init"), 1u);
  ExpectOneSession();
}

// Some thirty requests in one frame would hold up the game.
TEST_F(ConnectionJourney, CatchesUpOverManyFrames) {
  StartToLobby();
  const auto count = [this] { return _stage.Backend().Sent().size(); };
  const std::size_t before = count();
  _stage.Get<app::ICatchUp>().FetchEverything();
  std::size_t most = 0;
  for (int frame = 0; frame < 120; ++frame) {
    const std::size_t sent = count();
    _stage.Step();
    // Compares the count before and after each single frame and keeps the highest difference. More
    // than 20 requests in all, yet fewer than 5 in any frame, means that they were spread.
    most = std::max(most, count() - sent);
  }
  EXPECT_GT(count() - before, 20u);
  EXPECT_LT(most, 5u);
}

TEST_F(ConnectionJourney, CanStartAgainIfAStartFailedWhileTheConnectionWasLost) {
  StartToLobby();
  _stage.Backend().Answer("GET /api/ping", {.Fault = Mishap::Drop});
  WaitForWords("Connection lost");
  // The restart runs into this failure while pings still fail. They are answered again before the
  // popup's button is tapped, so the second start can succeed.
  FailOnce("POST /init");
  _stage.Restart();
  WaitForWords("The game could not start");

  _stage.Backend().Answer("GET /api/ping", {.Body = "{}"});
  Tap("Popup_Error/_button");
  ReachLobby();
  ExpectOneSession();
}

TEST_F(ConnectionJourney, RegainsItsPushChannel) {
  Start(Fault::DroppedPush);
  ReachLobby();
  // The channel ends once by a drop and once by a proper close. Each time the client has a minute
  // to come back, with one session and no new init.
  for (const Parting how : {Parting::Drop, Parting::Close}) {
    _stage.PushServer().End(how);
    _stage.Wait(60);
    ExpectOneSession();
  }
  EXPECT_EQ(CountRequests("POST /init"), 1u);
}

TEST_F(ConnectionJourney, KnowsWhatHappenedWhileThePushChannelWasClosed) {
  using Opening = PushScript::Opening;
  GetFeature<Rewards>().RemoveAll();
  // The coins, the gift and the sale all happen while nobody listens, which the assertion makes
  // sure of. Only then may the channel open again, so the client has to ask for what it missed.
  const auto earnAndPayUnheard = [&] {
    ASSERT_FALSE(GetBackend().Push().IsHeard(PushChannel::kPlayer));
    GetPlayer().Add("coins", 500'000);
    GetBackend().Publish(GetBackend().File("pushes/coin_gift.json"));
    GetFeature<WebStore>().Sell();
    _stage.PushServer().SetOpening(Opening::Accept);
    Tap("PaymentReceiptPopup/Panel/Summary/Claim", 120);
    _stage.Wait(10);
    ExpectBackendsBalance();
  };

  // Set before the start, so that the very first attempt to open the channel is refused.
  _stage.PushServer().SetOpening(Opening::Refuse);
  Start();
  _stage.WaitForLobby();
  earnAndPayUnheard();  // before the channel was ever open
  _stage.PushServer().End(Parting::Drop);
  // The server accepts connections again since the first round. The second round therefore needs
  // the client to be still away after this second, and the helper's assertion fails if it is not.
  _stage.Wait(1);
  earnAndPayUnheard();
  EXPECT_EQ(GetPlayer().Balance("coins"), 4'700'000);
}

TEST_F(ConnectionJourney, LearnsDuringAutoSpinWhichMissionsHaveGoneOn) {
  StartToLobby();
  OpenGameByTaps(1);
  _stage.WaitForView(*views::ViewDefinitions::Game);
  // Refusing comes before ending the channel, or the client could reconnect in between and hear of
  // the missions.
  _stage.PushServer().SetOpening(PushScript::Opening::Refuse);
  _stage.PushServer().End(Parting::Drop);
  auto& player = _stage.Get<slots::IUnifiedPlayer>();
  player.SetIsAutoPlaying(true);
  _stage.WaitUntil([this] { return GetPlayer().Deeds["spins"] >= 20; }, 300);
  _stage.PushServer().SetOpening(PushScript::Opening::Accept);
  const auto& missions = _stage.Get<missions::IMissionsModel>();
  // A mission has gone on when its first open objective is no longer its first one. Each mission
  // needs at least one objective for this.
  const auto hasStepDone = [&] {
    return std::ranges::any_of(missions.DailyMissions(), [](const auto& each) {
      return missions::MissionExtensions::GetFirstUncompletedObjective(each) != each->Objectives.front();
    });
  };
  // No frame has run since the server accepts again, so the client cannot know of the progress
  // yet. Otherwise the wait below would prove nothing.
  EXPECT_FALSE(hasStepDone());
  _stage.WaitUntil(hasStepDone, 120);
  EXPECT_TRUE(player.IsAutoPlaying());
}

TEST_F(ConnectionJourney, SubscribesToBothJackpotChannelsDespiteAnInterruption) {
  const auto isHeard = [&](const char* channel) { return GetBackend().Push().IsHeard(channel); };
  // Half a second on each answer opens a gap between the player's channel and the jackpot
  // channels, in which the connection can be stalled.
  GetBackend().DelayAnswers([] { return 0.5; });
  Start();
  _stage.WaitUntil([&] { return isHeard(PushChannel::kPlayer); });
  _stage.Wait(0.1f);
  ASSERT_FALSE(isHeard("jackpots_player"));
  _stage.PushServer().Stall();  // the client closes the silent connection after a minute, and opens another
  _stage.WaitUntil([&] { return isHeard("jackpots_player") && isHeard("jackpots_everybody"); }, 120);
}

// The backend is too busy for minutes, and the last push event was missed just before.
TEST_F(ConnectionJourney, AsksABusyBackendLessAndLess) {
  StartToLobby();
  bool isBusy = true;
  BeBusyWhile(isBusy);
  _stage.PushServer().End(Parting::Drop);
  // These two minutes are not counted, so that the pauses between attempts can grow first. In the
  // 300 seconds after them, three attempts a minute make 15, and 18 leaves some room.
  _stage.Wait(120);
  const std::size_t before = CountRequests("POST /game_updates");
  _stage.Wait(300);
  EXPECT_LE(CountRequests("POST /game_updates") - before, 18u) << "three attempts a minute";
  EXPECT_FALSE(_stage.Shows("Something went wrong"));

  GetPlayer().Add("coins", 500'000);
  isBusy = false;
  _stage.Wait(70);
  ExpectBackendsBalance();
  _stage.TakeErrors();
}

TEST_F(ConnectionJourney, OffersARetryToABusyBackendAlsoAfterARestart) {
  OfferRetries();
  StartToLobby();
  bool isBusy = true;
  BeBusyWhile(isBusy);
  // Sends a request right away instead of waiting for the client's next one, so that the popup
  // comes up.
  Spawn(_stage.Get<network::IMeridialService>().GameUpdateCall({.User = true}));
  WaitForWords("Many players are here right now");
  _stage.Restart();
  _stage.Wait(40);
  isBusy = false;
  // The popup may return after a retry, so it is tapped again every 45 seconds until it stays
  // away.
  for (; _stage.Shows("Many players are here right now"); _stage.Wait(45)) Tap("_retryButton");
  ReachLobby();
  ExpectOneSession();
}

// The backend collects, but the gateway gives up waiting for it. So the backend refuses the player's next attempt.
TEST_F(ConnectionJourney, CreditsQuietlyWhatABusyBackendHasCollected) {
  OfferRetries();
  GetFeature<Rewards>().RemoveAll();
  GetFeature<Rewards>().Grant("crm", "", JsonObject{{"type", "coins"}, {"value", 250'000}});
  StartToLobby();
  int claims = 0;
  // The first claim is served, so the backend books the coins, but its answer is replaced by a
  // 504. Later claims are refused without being served, so the coins cannot be booked twice.
  GetBackend().Intercept([&claims](const SentRequest& request, const auto& serve) {
    if (!request.Path.ends_with("/rewards/collect")) return serve();
    if (++claims > 1) return Refusal(82, "Concurrent");
    serve();
    return ScriptedAnswer{.Status = 504};
  });
  Tap("UncollectedPersistenceRewards/Panel/Claim");
  WaitForWords("Many players are here right now");
  Tap("_retryButton");
  // The second claim has to be out before the popups are checked, or their absence would say
  // nothing.
  _stage.WaitUntil([&] { return claims > 1; }, 60);
  _stage.Wait(10);
  EXPECT_FALSE(_stage.Shows("Something went wrong"));
  EXPECT_FALSE(_stage.Shows("Your rewards are being collected already."));
  ExpectBackendsBalance();
}

}  // namespace
}  // namespace qs::sandbox
