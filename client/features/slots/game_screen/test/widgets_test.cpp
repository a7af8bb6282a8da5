/*
 * Runs the bet-up tooltip, the spin-to-win orb and the bet warning inside a whole client, and the
 * tiers' model in a client that stops at the lobby. The tests first script the server's answers,
 * swap services in the container and add widgets to the screen's template, then start the game,
 * change the bet and read the result back. That order matters, because the game shows a copy of
 * the template as it was when it opened.
 */
#include <gmock/gmock.h>

#include "api/runtime/reader.h"
#include "api/shared/records.h"
#include "base/log/logger.h"
#include "client/core/monitoring/new_relic_events.h"
#include "client/core/network/data_router.h"
#include "client/features/slots/bet_up_model.h"
#include "client/features/slots/game_screen/impl/bet_warning_model.h"
#include "client/features/slots/game_screen/testing/game_stage.h"
#include "client/features/slots/game_screen/ui/bet_up_tooltip_presenter.h"
#include "client/features/slots/game_screen/ui/bet_warning_widget.h"
#include "client/features/slots/game_screen/ui/spin_to_win_orb_view.h"
#include "client/features/tutorials/tutorial_subject.h"
#include "client/features/zarnel/spin_to_win_next_gen_model.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/recording_log.h"
#include "engine/testing/test_clock.h"
#include "engine/ui/canvas.h"

namespace qs::slots {
namespace {

constexpr const char* kTiersRoute = "GET /api/event_tiers";
// The second group is empty, so the model ends up with two tiers, 1,000 and 5,000.
constexpr const char* kTwoTiers = R"({"eventTiers": [{"tiers": [{"value": 1000}, {"value": 5000}]}, {"tiers": []}]})";

struct NextGenSpinToWin final : Object, zarnel::ISpinToWinNextGenModel {
  bool FeatureFlagEnabled() const override { return true; }
  const Tooltips& TooltipsData() const override { return _none; }
  Task<> RequestToolTipSettings(int, CancellationToken) override { co_return; }

 private:
  const Tooltips _none;
};

struct RecordingMonitoring final : Object, monitoring::INewRelicEvents {
  using Context = std::optional<std::string>;
  void RecordEvent(const std::string& name, JsonObject payload, const std::string&) override {
    // Joins both metadata fields into one line that a test can compare whole; a missing field
    // becomes an empty string.
    Events.push_back(name + ": " + payload["metadata_0"].Or("") + ", " + payload["metadata_1"].Or(""));
  }
  void RecordExceptionEvent(const std::string&, const std::string&, const Context&, const std::string&) override {}
  void RecordExceptionWithName(const std::string&, const std::string&, const std::string&, const Context&) override {}
  bool RecordHandledException(std::exception_ptr, JsonObject) override { return true; }
  bool RecordBreadcrumb(const std::string&, JsonObject) override { return true; }

  std::vector<std::string> Events;
};

TEST(BetUpModel, KeepsItsTiersUntilAValidResponseArrivesOrTheClientRestarts) {
  app::ClientStage stage;
  stage.StartToLobby();
  auto& model = stage.Get<IBetUpModel>();
  // Scripts the answer to the next request only, waits until its promise settles and returns the
  // outcome with the number of tiers then held.
  const auto request = [&](ScriptedAnswer answer) {
    stage.Backend().AnswerOnce(kTiersRoute, std::move(answer));
    const auto promise = model.RequestTiers();
    stage.WaitUntil([&] { return promise->State() != PromiseState::Pending; });
    return std::pair(promise->State(), std::ssize(model.Tiers()));
  };
  struct Reports final : Object {
    int Count = 0;
  };
  const auto reports = Make<Reports>();
  BasePromise::OnCallbackException += {reports.get(), [&](std::exception_ptr) { ++reports->Count; }};
  using enum PromiseState;
  using testing::Pair;

  EXPECT_THAT(request({.Body = kTwoTiers}), Pair(Fulfilled, 2));
  EXPECT_THAT(request({.Status = 400}), Pair(Failed, 2));
  // This body and the next one arrive with success but lack a list the model needs, so the promise
  // is fulfilled while the old tiers stay.
  EXPECT_THAT(request({.Body = R"({"event_tiers": []})"}), Pair(Fulfilled, 2));
  EXPECT_THAT(request({.Body = R"({"eventTiers": [{}]})"}), Pair(Fulfilled, 2));
  // An empty list is valid, unlike a missing one, and does clear the tiers.
  EXPECT_THAT(request({.Body = R"({"eventTiers": []})"}), Pair(Fulfilled, 0));
  // Matches the two fulfilled answers that left the tiers as they were.
  EXPECT_EQ(reports->Count, 2);

  EXPECT_THAT(request({.Body = kTwoTiers}), Pair(Fulfilled, 2));
  stage.Restart();
  stage.WaitForLobby();
  // The reference dates from before the restart, so the model object has to outlive it although
  // its tiers do not.
  EXPECT_TRUE(model.Tiers().empty());
}

// The skeleton has two orbs.
class BetUpTooltip : public testing::Test {
 protected:
  // All of this goes in before StartToGame, which each test calls after its own changes. The
  // recorder is bound only into the tooltip's presenter, so events from the rest of the client do
  // not reach it.
  BetUpTooltip() {
    _stage.Backend().Answer(kTiersRoute, {.Body = kTwoTiers});
    _stage.Container().Instance(_monitoring).As<monitoring::INewRelicEvents>().OnlyInto<BetUpTooltipPresenter>();
    _stage.AddToScreen<BetUpTooltipView>().MinBet->TranslationKey = "BET_UP:MIN_BET";
  }
  BetUpTooltipView& View() { return _stage.Shown<BetUpTooltipView>(); }
  bool IsShown() { return View().Tooltip->GetBool("IsShown"); }

  const std::shared_ptr<RecordingMonitoring> _monitoring = Make<RecordingMonitoring>();
  GameStage _stage;
};

TEST_F(BetUpTooltip, LightsTheOrbsThatTheBetReaches) {
  _stage.StartToGame();
  EXPECT_THAT(_monitoring->Events,
              testing::ElementsAre("BetInitStatus: Unified player is null: False, BetConfiguration is null: False"));
  // This caption shows only for a bet below 1,000; the load answer gives 500 as the automatic bet.
  EXPECT_TRUE(_stage.Shows("Bet at least 1,000"));

  const Color locked{1, 1, 0.3f, 1}, active{0, 1, 1, 1}, maxActive{1, 1, 1, 1};
  // A bet equal to a tier already reaches it. The 50 comes last, so the orbs lit by 5,000 have to
  // go back to locked.
  const struct {
    std::int64_t Bet;
    Color Orbs[2];
    GameObject* Caption;
  } cases[] = {
      {1'000, {active, locked}, View().TextNormal.Get()},
      {5'000, {active, maxActive}, View().TextMaxBet.Get()},
      {50, {locked, locked}, View().TextMinBet.Get()},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Bet);
    // Lets the orb clips of the bet before run out: locking an orb does not stop its clip, so the
    // last case could otherwise find them still playing.
    _stage.Wait(2);
    _stage.Player().SetBet(each.Bet);
    for (const int orb : {0, 1}) {
      EXPECT_EQ(*View().OrbImages[orb]->Tint, each.Orbs[orb]);
      EXPECT_EQ(View().OrbAnims[orb]->IsPlaying(), each.Orbs[orb] != locked);
    }
    for (GameObject* caption : {View().TextMinBet.Get(), View().TextNormal.Get(), View().TextMaxBet.Get()}) {
      EXPECT_EQ(caption->IsActive(), caption == each.Caption);
    }
    EXPECT_EQ(View().Tooltip->GetBool("isMaxBet"), each.Bet == 5'000);
  }
}

// Each pause of 1.25 seconds is shorter than the 1.5 after which the tooltip hides, and each bet
// starts that time anew, so it is still up after 3.75 seconds. The last 0.5 makes it 1.75 since
// the final change.
TEST_F(BetUpTooltip, HidesOnlyAfterTheLastBetChange) {
  _stage.StartToGame();
  for (const std::int64_t bet : {50, 1'000, 5'000}) {
    EXPECT_TRUE(IsShown());
    _stage.Player().SetBet(bet);
    _stage.Wait(1.25f);
  }
  EXPECT_TRUE(IsShown());
  _stage.Wait(0.5f);
  EXPECT_FALSE(IsShown());
}

TEST_F(BetUpTooltip, IsDisabledIfTheTiersDoNotFitItsOrbs) {
  _stage.StartToGame();
  _stage.LeaveGame();
  Logger::Instance().SetLogLevel(qs::LogLevel::Warn);
  _stage.Platform().Log->SetMinimum(LogKind::Log);
  // Replaces the fixture's lasting answer for one request, the one made when the game opens again.
  _stage.Backend().AnswerOnce(kTiersRoute, {.Body = R"({"eventTiers": [{"tiers": [{"value": 1}]}]})"});
  _stage.OpenGame();

  EXPECT_FALSE(View().Owner().IsActive());
  EXPECT_THAT(
      _stage.Platform().Log->Texts(LogKind::Warning),
      testing::Contains(testing::HasSubstr("1 Bet up tiers are configured, but view is designed to handle 2!")));
}

// The loader hands over a player without a bet ladder. The warning widget has no expectation of
// its own here: it has to let the game open, as OpenGame fails on the error state.
TEST_F(BetUpTooltip, ReportsAMissingLadderAndLikeTheWarningStaysInert) {
  _stage.AddToScreen<BetWarningWidget>();
  _stage.Provider->Script = {
      ScriptedLoader::Do([](ScriptedLoader&, const auto& call) { call.OnPlayer(Make<ScriptedPlayer>()); })};
  _stage.StartToGame();

  EXPECT_THAT(_monitoring->Events, testing::ElementsAre(testing::EndsWith("BetConfiguration is null: True")));
  EXPECT_FALSE(View().Owner().IsActive());
}

// The presenter returns before it subscribes or reports, so the bet change does not reach it and
// no event is recorded.
TEST_F(BetUpTooltip, LeavesTheFieldToNextGenSpinToWin) {
  _stage.Container().Instance(Make<NextGenSpinToWin>()).As<zarnel::ISpinToWinNextGenModel>().Override();
  _stage.StartToGame();
  _stage.Player().SetBet(5'000);
  EXPECT_FALSE(IsShown());
  EXPECT_THAT(_monitoring->Events, testing::IsEmpty());
}

TEST_F(BetUpTooltip, CanBeRaisedAboveATutorial) {
  _stage.StartToGame();
  View().InitializeTutorialSubject();
  EXPECT_EQ(*Handle(View().Owner().Get<Canvas>())->SortingLayer, "TutorialSubject");
  View().ResetTutorialSubject();
  // Gives the engine a frame to finish removing the components before they are looked for.
  _stage.Step();
  EXPECT_FALSE(View().Owner().Get<Canvas>() || View().Owner().Get<tutorials::TutorialSubject>());
}

// A flight is judged by its effect, one more request for uncollected rewards. The first case
// carries two rewards and still expects a single request, as Flies adds 0 or 1 to the count.
TEST(SpinToWinOrb, FliesOnlyForASpinToWinRewardAndNotWithNextGen) {
  const std::string orb = R"({"type": "reward_pack", "value": {"asset_id": "reward_pack_gold", "amount": 1}})";
  const struct {
    std::string Source, Rewards;
    bool HasNextGen, Flies;
  } cases[] = {
      {"spin_to_win", orb + ", " + orb, false, true},
      {"spin_to_win", "", false, false},
      {"spin_to_win_daily", orb, false, false},
      {"spin_to_win", orb, true, false},
  };
  for (const auto& each : cases) {
    const std::string event = R"({"source": ")" + each.Source + R"(", "rewards": [)" + each.Rewards + "]}";
    SCOPED_TRACE(event);
    GameStage stage;
    if (each.HasNextGen)
      stage.Container().Instance(Make<NextGenSpinToWin>()).As<zarnel::ISpinToWinNextGenModel>().Override();
    stage.AddToScreen<SpinToWinOrbView>();
    stage.StartToGame();
    const std::size_t refreshes = stage.Backend().Sent("POST /api/rewards/uncollected").size();

    stage.Get<network::IDataRouterService>().Publish<api::shared::IEventActionTriggered>(
        api::Read<api::shared::EventActionTriggered>(event));

    stage.Wait(5);  // each landing refreshes the rewards
    EXPECT_EQ(stage.Backend().Sent("POST /api/rewards/uncollected").size(), refreshes + each.Flies);
  }
}

// With the 10,000 coins of GameStage, 0.5 puts the threshold at 5,000. The limit of 120 equals the
// player's XP and still lets the warning through; 119 does not.
JsonObject WarningSettings() {
  return {
      {"enabled", true}, {"balance_percent", 0.5}, {"life_time_show_count", 2}, {"cooldown", 1}, {"max_xp_value", 120}};
}

TEST(BetWarning, OpensAtTheThresholdAfterTheCooldownAndOnlySoManyTimes) {
  GameStage stage;
  stage.Settings["bet_warning_popup"] = WarningSettings();
  stage.AddToScreen<BetWarningWidget>();
  stage.StartToGame();
  // Drops to 50 first, so that the bet under test is a raise even if it repeats the last one, and
  // closes the popup to leave the screen clear for the next call.
  const auto warnsOf = [&](std::int64_t bet) {
    stage.Player().SetBet(50);
    stage.Player().SetBet(bet);
    stage.Wait(2);
    if (!stage.Shows("A high bet")) return false;
    stage.Tap("_okButton");
    stage.Wait(2);
    return true;
  };
  const auto pass = [&](int seconds) { stage.Clock().Advance(TimeSpan::FromSeconds(seconds)); };

  EXPECT_FALSE(warnsOf(4'999));
  EXPECT_TRUE(warnsOf(5'000));
  // The cooldown of 1 is a minute: after 55 seconds even 9,000 opens nothing, and 5 more end it.
  pass(55);
  EXPECT_FALSE(warnsOf(9'000));
  pass(5);
  stage.Player().SetBet(8'000);
  stage.Wait(2);
  EXPECT_FALSE(stage.Shows("A high bet")) << "the player has lowered it";
  // This is the second showing, the last that life_time_show_count allows.
  EXPECT_TRUE(warnsOf(5'000));

  stage.Restart();
  stage.WaitForLobby();
  stage.OpenGame();
  // Rules the cooldown out, so it is the used-up count, kept across the restart, that holds the
  // warning back.
  pass(200);
  EXPECT_FALSE(warnsOf(5'000));
}

TEST(BetWarning, IsOffWithoutSettingsWhenDisabledAndForExperiencedPlayers) {
  // Changes one setting in an otherwise working set, so that each case is off for that reason
  // alone.
  const auto with = [](const char* name, Json value) {
    JsonObject settings = WarningSettings();
    settings[name] = std::move(value);
    return Json(settings);
  };
  for (const Json& settings : {Json(), with("enabled", false), with("max_xp_value", 119)}) {
    GameStage stage;
    stage.Settings["bet_warning_popup"] = settings;
    stage.StartToGame();
    stage.Player().SetBet(5'000);
    EXPECT_FALSE(stage.Get<BetWarningModel>().IsEnabled()) << settings.ToString();
  }
}

}  // namespace
}  // namespace qs::slots
