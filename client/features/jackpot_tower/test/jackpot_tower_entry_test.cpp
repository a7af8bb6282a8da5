/*
 * Drives the ways into the tower from the lobby and what remains after it ends: the open command
 * with its downloads, the entry popup, the trading and converting of keys, the analytics and the
 * tutorial. Each test brings the models into a state through the fixture, runs a command or
 * handler from the container, and then reads what the recording view manager, the error reporter
 * and the analytics have kept. Some of these reads clear what they read, so the order of the
 * checks matters.
 */
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_analytics_model.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_event_end_conversion_handler.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_payloads.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_tutorials.h"
#include "client/features/jackpot_tower/impl/open_jackpot_tower_entry_popup_command.h"
#include "client/features/jackpot_tower/open_jackpot_tower_command.h"
#include "client/features/jackpot_tower/testing/tower_fixture.h"
#include "client/gui/views/testing/recording_view_manager.h"

namespace qs::jackpot_tower {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;
using enum JackpotTowerStatus;

class JackpotTowerEntryTest : public TowerFixture {
 protected:
  // The base constructor has bound the fakes by now and SetUp has not yet initialized the
  // composition, so the recording view manager can still take the place of the real one. A test
  // that wants a download to fail erases one of these three bundles.
  JackpotTowerEntryTest() {
    _stage.Container().Instance(_views).As<views::IQuellstarViewManager>().Override();
    for (const char* each : {"jackpot_tower_loading_screen", "jackpot_tower_main", "jackpot_tower_expired"}) {
      Bundles().Bundles[each] = {};
    }
  }

  assets::FakeAssetBundlesProviderModel& Bundles() { return Get<assets::FakeAssetBundlesProviderModel>(); }
  void Open() { _stage.Container().Resolve<IOpenJackpotTowerCommand>()->Execute("lobby"); }
  // Gives back the running task, so that a test can answer the held request before it asks for the
  // result.
  Task<bool> Enter(CancellationToken token = {}) {
    return _stage.Container().Resolve<OpenJackpotTowerEntryPopupCommand>()->Execute(token, "lobby");
  }
  // Takes the view out while comparing it. One opening therefore cannot satisfy two checks, and a
  // later comparison of Opened with null covers everything since the last call.
  bool HasOpened(const views::CataloguedView& view) {
    return std::exchange(_views->Opened, nullptr) == std::shared_ptr<const views::ViewDefinition>(view);
  }
  // Looks at the latest report, so at least one must be there. Call it before Reported(), which
  // empties the list.
  bool RestartsAfterwards() { return _stage.Errors().Reports.back().Callback == _stage.Restarts().RestartAction(); }

  // Made by its initializer before the constructor's body runs, which binds it.
  const std::shared_ptr<views::RecordingViewManager> _views = Make<views::RecordingViewManager>();
};

TEST_F(JackpotTowerEntryTest, LoadsTheTowerBehindItsLoadingScreen) {
  Open();  // no tower yet
  EXPECT_THAT(Bundles().Requested, IsEmpty());

  Start(TowerWith(Run(1)));
  LoadTrades(OrbTrade(1));
  Open();
  // The loading screen's bundle has to be asked for first, because that screen covers the wait for
  // the main one.
  EXPECT_THAT(Bundles().Requested,
              ElementsAre("jackpot_tower/jackpot_tower_loading_screen", "jackpot_tower/jackpot_tower_main"));
  EXPECT_TRUE(HasOpened(ViewDefinitions::JackpotTowerLoadingScreen));
  const auto payload = _views->PayloadAs<JackpotTowerLoadingScreenPayload>();
  EXPECT_TRUE(payload.Loading->Task->IsDone());
  EXPECT_EQ(payload.OverrideLocation, "lobby");
  EXPECT_THAT(Reported(), IsEmpty());

  // Without its bundle the loading screen is still opened, but the failure is reported with the
  // restart as its callback.
  Bundles().Bundles.erase("jackpot_tower_loading_screen");
  Open();
  EXPECT_TRUE(HasOpened(ViewDefinitions::JackpotTowerLoadingScreen));
  EXPECT_TRUE(RestartsAfterwards());
  EXPECT_THAT(Reported(), ElementsAre("ERROR_GENERIC"));
}

TEST_F(JackpotTowerEntryTest, OpensNothingAfterARestart) {
  Start(TowerWith(Run(1)));
  // The single former key has a trade that takes it, so the conversion handler has something to
  // offer beside the open tower.
  LoadTrades(OrbTrade(1) + "," + KeyTrade(2, 1, "jackpot_tower_currency_6"));
  GiveKeys(1, "jackpot_tower_currency_6");
  Bundles().HoldDownloads();
  Open();
  // True says that the handler has taken its turn. Its popup, like the tower, still waits for a
  // held download.
  EXPECT_TRUE(_stage.Container().Create<JackpotTowerEventEndConversionHandler>()->TryExecuteAction());
  // The restart comes while both are pending. When the downloads finish afterwards, neither may
  // open a view or report an error.
  _stage.Restarts().Restart();
  Bundles().FinishDownloads();
  EXPECT_EQ(_views->Opened, nullptr);
  EXPECT_THAT(Reported(), IsEmpty());
}

TEST_F(JackpotTowerEntryTest, ReportsATowerWithoutItsOrb) {
  Start(TowerWith(Run(1)));
  // The orb is sold for currency 6 while the tower collects currency 7, and the trade that does
  // take currency 7 has no orb among its rewards.
  LoadTrades(OrbTrade(1, "jackpot_tower_currency_6") + "," + KeyTrade(2, 3, kKeys));
  Open();
  EXPECT_TRUE(RestartsAfterwards());
  EXPECT_THAT(Reported(), ElementsAre("JACKPOT_TOWER_ERROR:MISSING_TRADE_ACTION_FOR_ORB"));

  Json tower = TowerWith(Run(1));
  // The event and the run are kept, but the empty tower_info names no collectable currency.
  Start(JsonObject{
      {"tower_set_info", tower["tower_set_info"]}, {"tower_info", JsonObject()}, {"user_info", tower["user_info"]}});
  Open();
  EXPECT_THAT(Reported(), ElementsAre("JACKPOT_TOWER_ERROR:MISSING_COLLECTABLE_CURRENCY_FOR_TOWER_ERROR"));
  // Nothing has taken the opened view out since the test began, so this check covers both
  // attempts.
  EXPECT_EQ(_views->Opened, nullptr);
}

TEST_F(JackpotTowerEntryTest, AsksAgainWhetherADueRunIsFree) {
  // The free run comes back half an hour after the fixture's noon.
  const JsonObject due{{"replay_limit", JsonObject{{"reset_timestamp", "2026-03-02T12:30:00Z"}}}};
  Start(TowerWith(Run(0), due));
  // No request is answered here: before the reset time the known state suffices. One run has been
  // played already, so the popup is the paid one.
  EXPECT_TRUE(Enter().Result());
  EXPECT_TRUE(HasOpened(ViewDefinitions::JackpotTowerPaidEntryPopup));
  EXPECT_EQ(_views->PayloadAs<std::string>(), "lobby");

  SetTime("2026-03-02T12:30:00Z");
  _stage.Step(2);
  // The reset time has come, so entering first asks the backend again and waits for it. A failure
  // reaches the caller as an exception, while a cancelled request gives false.
  const auto failing = Enter();
  _api->Fail();
  EXPECT_THROW(failing.Result(), Exception);
  const auto cancelled = Enter();
  _api->Fail(std::make_exception_ptr(OperationCancelledException()));
  EXPECT_FALSE(cancelled.Result());
  EXPECT_EQ(_views->Opened, nullptr);

  const auto entering = Enter();
  // The fresh answer counts no runs, which makes the entry free.
  _api->Answer(TowerWith(Run(0, 0)));
  EXPECT_TRUE(entering.Result());
  EXPECT_TRUE(HasOpened(ViewDefinitions::JackpotTowerFreeEntryPopup));

  Start(TowerWith(Run(1)));
  // A player who already stands on a floor needs no entry popup.
  EXPECT_FALSE(Enter().Result());
  EXPECT_EQ(_views->Opened, nullptr);
}

TEST_F(JackpotTowerEntryTest, TradesKeysOfTheRightCurrency) {
  const std::string b = "jackpot_tower_currency_b";
  const auto idOf = [](const JackpotTowerTradeModel::TradeAction& action) { return action ? action->Id : 0; };
  // Neither the key trade with its currency in capitals nor the trade that has nothing but an id
  // provides a currency to convert.
  LoadTrades(OrbTrade(1) + "," + KeyTrade(2, 3, "JACKPOT_TOWER_CURRENCY") + "," + R"({"id": 3})");
  EXPECT_EQ(Trades().ConversionCurrency(), "");
  EXPECT_EQ(Trades().GetRewardsForJackpotTowerOrbTrade().size(), 1u);

  // Two currencies are mixed on purpose. Keys of currency 7 are taken by trades 1, 2 and 4 for 1,
  // 2 and 3 keys; the other currency has trades 3 and 5 and the orb.
  LoadTrades(KeyTrade(1, 1, kKeys) + "," + KeyTrade(2, 2, kKeys) + "," + KeyTrade(3, 2, b) + "," +
             KeyTrade(4, 3, kKeys) + "," + KeyTrade(5, 5, b) + "," + OrbTrade(6, b));
  EXPECT_THAT(_trade->Asked.back(), ElementsAre("jackpot_tower_trade"));
  EXPECT_EQ(Trades().ConversionCurrency(), kKeys);
  EXPECT_EQ(idOf(Trades().GetJackpotTowerOrbTradeAction(b)), 6);
  EXPECT_EQ(idOf(Trades().GetJackpotTowerOrbTradeAction(kKeys)), 0);
  EXPECT_EQ(idOf(Trades().GetConversionTradeAction(0)), 0);
  EXPECT_EQ(idOf(Trades().GetConversionTradeAction(2)), 2);
  // The dearest affordable trade wins, within the conversion currency: ten keys get trade 4, which
  // takes 3, and not trade 5, which takes 5 of the other currency.
  EXPECT_EQ(idOf(Trades().GetConversionTradeAction(10)), 4);

  Spawn(Trades().TradeCurrency(2));
  EXPECT_THAT(_trade->Sold, ElementsAre(2));
  // No trade fits zero keys, so there is nothing to sell and the call throws.
  EXPECT_THROW(Trades().TradeCurrency(0).Result(), InvalidOperationException);
}

TEST_F(JackpotTowerEntryTest, OffersToConvertTheKeysOfAnEndedTower) {
  const std::string trades = OrbTrade(1) + "," + KeyTrade(2, 2, "jackpot_tower_currency_6");
  // Makes a new handler at each call, as if the player came to the lobby anew. The handler kept in
  // lobby below shows what one visit remembers.
  const auto visit = [&] { return _stage.Container().Create<JackpotTowerEventEndConversionHandler>(); };
  Start(TowerWith(Run(1)));
  LoadTrades(OrbTrade(1) + "," + KeyTrade(2, 2, kKeys));
  GiveKeys(2);
  EXPECT_FALSE(visit()->TryExecuteAction());  // the tower still stands
  Start(JsonObject());
  EXPECT_FALSE(visit()->TryExecuteAction());  // perhaps it does
  Start(TowerWith(Run(1)));

  const auto lobby = visit();
  SetTime("2026-03-03T00:00:00Z");
  _stage.Step(2);
  // Everything below depends on the ended event, so the test stops here if the status is wrong.
  ASSERT_EQ(Tower().Status().Value(), Expired);
  EXPECT_FALSE(lobby->TryExecuteAction());  // its trades are being fetched
  _trade->AnswerList(KeyTrade(2, 2, kKeys));
  EXPECT_TRUE(lobby->TryExecuteAction());
  EXPECT_TRUE(HasOpened(ViewDefinitions::JackpotTowerEventEndConversionPopup));
  // The same handler does not offer the same two keys twice, but a new one does.
  EXPECT_FALSE(lobby->TryExecuteAction());
  EXPECT_TRUE(visit()->TryExecuteAction());

  // A changed balance makes the kept handler offer again.
  GiveKeys(4);
  EXPECT_TRUE(lobby->TryExecuteAction());
  GiveKeys(1);
  EXPECT_FALSE(lobby->TryExecuteAction());  // no trade takes a single key
  GiveKeys(2);
  // Two keys could be converted, as before, so the refusal comes from the missing feature flag.
  _flags->Enabled.clear();
  EXPECT_FALSE(visit()->TryExecuteAction());
}

TEST_F(JackpotTowerEntryTest, ConvertsFormerKeysWhileTheNextTowerStands) {
  const std::string former = "jackpot_tower_currency_6";
  LoadTrades(OrbTrade(1) + "," + KeyTrade(2, 1, former));
  GiveKeys(1, former);
  const auto lobby = _stage.Container().Create<JackpotTowerEventEndConversionHandler>();
  Spawn(Tower().Startup());
  EXPECT_FALSE(lobby->TryExecuteAction());  // which tower stands is not known yet
  _api->Answer(TowerWith(Run(1)));
  // The handler still takes its turn when the popup's bundle cannot be loaded. The player gets the
  // error with a restart instead of the popup.
  Bundles().Bundles.erase("jackpot_tower_expired");
  EXPECT_TRUE(lobby->TryExecuteAction());
  EXPECT_TRUE(RestartsAfterwards());
  EXPECT_THAT(Reported(), ElementsAre("ERROR_GENERIC"));
  EXPECT_EQ(_views->Opened, nullptr);
}

TEST_F(JackpotTowerEntryTest, LogsWhatThePlayerDoes) {
  auto& analytics = Get<JackpotTowerAnalyticsModel>();
  // Stands in for events that bring no location of their own, such as the opening of the main
  // view.
  _analytics->SetLocation("here");
  analytics.LogFeatureAccessPopupOpened("");
  analytics.LogFeatureAccessPopupOpened("lobby");
  analytics.LogMainViewOpened(0);
  analytics.LogMainViewOpened(3);
  analytics.LogGiveUpPopupShown(4);
  analytics.LogRetryConfirmed(1);
  analytics.LogTutorialSkipped(2);
  Strings logged;
  // Flattens each event into one line of text: action, location, argument type, change and new
  // value. A dash marks a missing argument type.
  for (const auto& each : _analytics->Events) {
    logged.push_back(Format("{0} {1} {2} {3} {4}", each.ActionType, each.Location.value_or(""),
                            each.ArgumentType.value_or("-"), each.ArgumentChange, each.ArgumentNewValue));
  }
  // A replay count of 0 is logged as -1, while 3 stays 3. The skipped tutorial puts its step, 2,
  // where the others have their location.
  EXPECT_THAT(
      logged,
      ElementsAre("jackpot_tower_event_screen_opened here - 0 0", "jackpot_tower_event_screen_opened lobby - 0 0",
                  "jackpot_tower_entry here replay_count 0 -1", "jackpot_tower_entry here replay_count 0 3",
                  "jackpot_tower_give_up_shown jackpot_tower floor 4 0",
                  "retry_confirmed jackpot_tower retry_count 1 0", "jackpot_tower_tutorial_skipped 2 - 0 0"));
}

TEST_F(JackpotTowerEntryTest, TeachesOncePerPlayer) {
  auto& tutorial = Get<JackpotTowerInteractiveJourneysTutorialManager>();
  const auto starts = [&] {
    return tutorial.TryStartTutorial({tutorials::TutorialEvent::JackpotTowerInteractiveStep});
  };
  // The flag is read at startup: without it the journey cannot start, and a second startup with
  // the flag makes it available.
  _flags->Enabled.clear();
  _journeys->Add("jackpot_tower_interactive", {{}});
  tutorial.Startup();
  EXPECT_FALSE(starts());

  _flags->Enabled.insert(std::string(app::FeatureFlags::JackpotTower));
  tutorial.Startup();
  EXPECT_TRUE(starts());
  EXPECT_TRUE(HasOpened(ViewDefinitions::JackpotTowerTutorialJourneyView));
  EXPECT_EQ(_analytics->Events.back().ActionType, "jackpot_tower_tutorial_opened");
  tutorial.AdvanceNextJourneyStep();
  // The test plays the journeys model here: it moves the journey on and then tells the manager so
  // by name, which closes the tutorial and bars another start.
  _journeys->Advance();
  _journeys->OnJourneyAdvanced("jackpot_tower_interactive");
  EXPECT_EQ(_analytics->Events.back().ActionType, "jackpot_tower_tutorial_closed");
  EXPECT_FALSE(starts());
}

}  // namespace
}  // namespace qs::jackpot_tower
