/*
 * Plays spin-to-win on a stage with its own model, service and tutorial manager, while the API,
 * the flags, the player and the journeys are fakes. A test that expects an amount in the tooltip
 * requests the settings first and then opens the game. After that it changes the bet, taps or
 * publishes wins through the router, lets time pass with Wait, and reads the tooltip, the banners
 * and the balances. Flights of collected prizes are recorded and land only when a test says so,
 * which separates what was won from what is displayed.
 */
#include <gmock/gmock.h>

#include "api/event_settings_tooltip/client.h"
#include "api/games_play/records.h"
#include "api/runtime/reader.h"
#include "client/core/app/testing/fake_catch_up.h"
#include "client/core/app/testing/fake_feature_flags_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/features/rewards/packs/reward_pack_id.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/slots/player/bet_configuration.h"
#include "client/features/slots/player/testing/fake_unified_player.h"
#include "client/features/tutorials/testing/fake_journeys_model.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/zarnel/spin_to_win/impl/spin_to_win_next_gen_tutorial_manager.h"
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_currency_tooltip_item.h"
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_reward_notification_widget.h"
#include "client/features/zarnel/spin_to_win/ui/spin_to_win_next_gen_tool_tip_widget.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::zarnel {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// Must equal the journey name of the tutorial manager, or the journey added here is not the one it
// looks for.
constexpr const char* kJourney = "s2w_nextgen_journey";

// Answers with points for the bets 100 and 200.
struct TooltipApi final : Object, api::event_settings_tooltip::IEventSettingsTooltipApi {
  using Response = std::shared_ptr<api::event_settings_tooltip::IEventSettingsTooltipResponse>;

  Task<Response> EventSettingsTooltipGet(int gameId, CancellationToken) override {
    // This is a coroutine, so the exception stays in the task and comes out where a test asks for
    // the Result.
    if (gameId != 7) throw IoException("no connection");
    const std::string points = R"("event_subtype": "points", "actions": [{
        "action_trigger_argument": {"relational_operator": ">="}, "rewards": [{"type": "zarnel", "values": [
            {"bet_value": 100, "calculated_value": 3}, {"bet_value": 200, "calculated_value": 8}]}]}])";
    const std::string type = R"({"event_type": ")" + EventType + R"(", )";
    // Answers with three tooltips: the points under a foreign event type, the same points under
    // EventType, and one of EventType whose subtype has no template. With the default type the
    // model keeps the last two.
    co_return api::Read<api::event_settings_tooltip::EventSettingsTooltipResponse>(
        R"({"event_settings_tooltip": [{"event_type": "else", )" + points + "}, " + type + points + "}, " + type +
        R"("event_subtype": "without a template"}]})");
  }

  // A test changes this to get an answer in which the model finds nothing of its type.
  std::string EventType = "spin_to_win";
};

struct NothingMissed final : Object, app::FakeCatchUp {};

struct Game final : Object, slots::FakeUnifiedPlayer {
  std::shared_ptr<slots::IBetConfiguration> BetConfiguration() const override { return Bets; }

  // The two levels are the bets for which the API above has amounts. A test sets this to null for
  // a game without bets.
  std::shared_ptr<slots::BetConfiguration> Bets = std::make_shared<slots::BetConfiguration>(
      *api::Read<slots::BetConfiguration::BetLevels>(R"([{"bet_enabled": true, "bet_value": 100},
                                                         {"bet_enabled": true, "bet_value": 200}])"));
};

// A plain game screen with both widgets.
class GameHost final : public views::RootView {
 public:
  Ref<SpinToWinNextGenToolTipWidget> Tooltip{"Tooltip"};
  Ref<SpinToWinNextGenRewardNotificationWidget> Notifications{"Notifications"};
};

// The first banner of a skeleton shows points, the second one orbs.
const bool kBanners = FinishSkeleton<SpinToWinNextGenRewardNotificationItemConfig>([](auto& config) {
  // Drops the items that the skeleton came with, so that a win can match only the two templates
  // added below.
  config.RewardNotificationItems.Clear();
  const auto add = [&](const char* type, const std::shared_ptr<GameObject>& original) {
    auto& banner = *original->Get<SpinToWinNextGenRewardNotificationBaseItem>();
    banner.NotificationType = type;
    config.RewardNotificationItems.Add().Set(original);
  };
  add("points", GrowTemplate<SpinToWinNextGenRewardNotificationZarnel>());
  add("orbs", GrowTemplate<SpinToWinNextGenRewardNotificationRewardPack>());
});
// The constant exists for its initialiser, which hands the lambda over before the tests run.
const bool kTooltips = FinishSkeleton<SpinToWinNextGenTooltipItemConfig>([](auto& config) {
  config.TooltipItems.Clear();
  const auto original = GrowTemplate<SpinToWinCurrencyTooltipItem>();
  // The subtype "points" is the only one with a template here, so the API's third tooltip has
  // nothing to show it.
  original->template Get<SpinToWinCurrencyTooltipItem>()->TooltipType = "points";
  original->template Get<SpinToWinCurrencyTooltipItem>()->CurrencyType =
      api::event_settings_tooltip::RewardTooltipEnum::Zarnel;
  config.TooltipItems.Add().Set(original);
});

class SpinToWinScreens : public testing::Test {
 protected:
  // The order matters: first the fakes and the shared services are bound, then the named steps,
  // and only then is the composition initialised. What follows takes its objects from the finished
  // container.
  SpinToWinScreens() {
    Container& container = _stage.Container();
    container.Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container.Instance(_rewards).As<api::uncollected_rewards::IRewardsApi>();
    container.Instance(Make<rewards::RewardOwners>()).AsAllInterfaces();
    container.Bind<NothingMissed>().As<app::ICatchUp>();
    container.Instance(_flags).As<app::IFeatureFlagsModel>();
    container.Instance(_api).As<api::event_settings_tooltip::IEventSettingsTooltipApi>();
    container.Instance(_game).As<slots::IUnifiedPlayer>();
    container.Instance(_journeys).As<tutorials::IJourneysModel>();
    // The last three names are the steps of spin-to-win's own table; the others bring the wallets,
    // the collection of rewards and the journey view that it works with.
    for (const char* each : {"WalletInstaller", "UncollectedRewardsModel", "CollectionAnimationModel",
                             "RefreshUncollectedRewardsAndOrbBalanceCommand", "UncollectedRewardsCollectionHelper",
                             "TutorialJourneyViewInstaller", "SpinToWinNextGenTutorialManager", "SpinToWinNextGenModel",
                             "SpinToWinNextGenService"}) {
      app::BindSlot(container, each);
    }
    Composition::Initialize(container);
    _flags->Enabled.insert("feature_s2w_nextgen");
    // Points and orbs each need a target to fly to; the canvas serves for both.
    for (const auto type : {effects::CollectionItemType::Zarnel, effects::CollectionItemType::RewardPack}) {
      Animations().RegisterTarget(type, _stage.Canvas().Rect());
    }
    // Keeps the flights in the order of their start, which gives the indices that Land takes. The
    // payload can also change to nothing, which is no flight.
    Animations().FlyThroughPayload().OnChange += [this](auto flight) {
      if (flight) _flights.push_back(std::move(flight));
    };
    // The game starts at bet 100, for which the API gives 3, so that is the first amount a tooltip
    // shows.
    _game->Bets->SetMinMaxBets(100, 200);
    _game->Bets->SetStartBet(100);
  }

  template <class T>
  T& Get() {
    return _stage.Container().Get<T>();
  }
  effects::ICollectionAnimationModel& Animations() { return Get<effects::ICollectionAnimationModel>(); }

  // Game 7 is the one that the API answers; any other number makes the request fail.
  Task<> RequestSettings(int gameId = 7) { return Get<ISpinToWinNextGenModel>().RequestToolTipSettings(gameId, {}); }
  void OpenGame() {
    _stage.Presenters().Bind<GameHost, views::BasePresenter<GameHost>>();
    const auto original = GrowTemplate<GameHost>();
    auto& widget = *original->Get<GameHost>()->Tooltip;
    // The timeout sits on the tooltip object itself, and that object begins hidden, so a test sees
    // it only once something has shown it.
    widget.AutoHide = &widget.Tooltip->Add<widgets::AutoHideOnTimeOut>();
    widget.Tooltip->SetActive(false);
    // Puts the plain screen under the asset path of the lobby, so that opening the lobby view
    // brings up a GameHost.
    _stage.Bundles().Add(ViewDefinitions::Lobby->LandscapeAssetPath, original);
    _host = &_stage.OpenView<GameHost>(ViewDefinitions::Lobby);
  }
  // The amount in the tooltip; empty while it is hidden.
  std::string Tooltip() {
    const auto& tooltip = *_host->Tooltip->Tooltip;
    if (!tooltip.IsActiveInHierarchy()) return "";
    const auto* item = _host->Tooltip->ItemContainer->GetInChildren<SpinToWinCurrencyTooltipItem>();
    // The word "nothing" tells a visible tooltip without an item from a hidden one, which gives an
    // empty text.
    return item ? item->Amount->GetText() : "nothing";
  }

  // Publishes through the router that the model subscribes to. The rewards are raw JSON, so an
  // empty text makes a win without any.
  void Win(const std::string& subtype, const std::string& rewards) {
    Get<network::IDataRouterService>().Publish<api::shared::IEventActionTriggered>(
        api::Read<api::shared::EventActionTriggered>(R"({"source": "spin_to_win", "event_subtype": ")" + subtype +
                                                     R"(", "rewards": [)" + rewards + "]}"));
  }
  void WinPoints(int amount) { Win("points", R"({"type": "zarnel", "value": )" + std::to_string(amount) + "}"); }
  // The amount is fixed at 2, which is the number that the banner and the orb balance are checked
  // for.
  void WinOrb(const std::string& assetId) {
    Win("orbs", R"({"type": "reward_pack", "value": {"asset_id": ")" + assetId + R"(", "amount": 2}})");
  }
  // Reads the banners that are in the container now, so an empty result means that none is up, not
  // that none was shown.
  std::vector<std::string> Banners() {
    std::vector<std::string> texts;
    for (auto* each : _host->Notifications->RewardNotificationContainer
                          ->GetAllInChildren<SpinToWinNextGenRewardNotificationBaseItem>()) {
      texts.push_back(each->NotificationText->GetText());
    }
    return texts;
  }
  // Ends a flight, the moment at which its prize is to show in the balance. An index whose flight
  // has not started throws.
  void Land(std::size_t index) { Animations().CompleteCollectionAnimation(_flights.at(index)); }
  std::int64_t Points() { return Get<wallet::IWalletsModel>().DisplayBalance(wallet::CurrencyType::Zarnel); }
  std::int64_t Orbs() { return Get<wallet::IUncollectedOrbWalletModel>().DisplayBalance().Value(); }

  // Takes the reports out while reading them, so a second call sees only newer ones. Each must
  // have been silent.
  std::vector<std::string> TakeErrors() {
    std::vector<std::string> errors;
    for (const auto& each : std::exchange(_stage.Errors().Reports, {})) {
      EXPECT_EQ(each.Severity, errors::ErrorSeverity::Silent);
      errors.push_back(each.Reported.Description);
    }
    return errors;
  }

  // Declared first, so it is destroyed last, after the flights and the handle to the open screen.
  views::ViewStage _stage;
  const std::shared_ptr<rewards::HeldRewardsApi> _rewards = Make<rewards::HeldRewardsApi>();
  const std::shared_ptr<app::FakeFeatureFlagsModel> _flags = Make<app::FakeFeatureFlagsModel>();
  const std::shared_ptr<TooltipApi> _api = Make<TooltipApi>();
  const std::shared_ptr<Game> _game = Make<Game>();
  const std::shared_ptr<tutorials::FakeJourneysModel> _journeys = Make<tutorials::FakeJourneysModel>();
  std::vector<std::shared_ptr<effects::CollectionAnimationPayload>> _flights;
  Handle<GameHost> _host;
};

TEST_F(SpinToWinScreens, TheTooltipFollowsTheBetUntilASpinStarts) {
  RequestSettings().Result();
  OpenGame();
  EXPECT_EQ(Tooltip(), "3");
  _game->SpinStarted({});
  EXPECT_EQ(Tooltip(), "");
  _game->Bets->ReportCurrentTotalBet(200);
  EXPECT_EQ(Tooltip(), "8");
  // The tooltip must outlast 3 seconds but be gone 4.5 seconds after the last change. It still
  // shows 6 seconds after bet 200 was reported, because bet 100 came halfway and started the time
  // again.
  _stage.Wait(3);
  _game->Bets->ReportCurrentTotalBet(100);
  _stage.Wait(3);
  EXPECT_EQ(Tooltip(), "3") << "each bet starts its time again";
  _stage.Wait(1.5f);
  EXPECT_EQ(Tooltip(), "");
}

TEST_F(SpinToWinScreens, TheInfoPopupLeadsBackToTheTooltip) {
  RequestSettings().Result();
  OpenGame();
  // The popup is closed once by its button and once by going back; both ways must bring the
  // tooltip back.
  for (const bool isBack : {false, true}) {
    _stage.Tap(_host->Tooltip->InfoButton);
    _stage.WaitUntil([&] { return _stage.Views().IsViewOpen(*ViewDefinitions::SpinToWinNextGenInfoView); });
    // Five seconds exceed the tooltip's time, so it must be hidden by now, and closing the popup
    // has to show it anew.
    _stage.Wait(5);
    EXPECT_EQ(Tooltip(), "");
    isBack ? _stage.PressBack() : _stage.Tap("_closeButton");
    EXPECT_EQ(Tooltip(), "3");
    // The tooltip returns at once, while the popup gets a second to disappear.
    _stage.Wait(1);
    EXPECT_FALSE(_stage.Views().IsViewOpen(*ViewDefinitions::SpinToWinNextGenInfoView));
  }
}

TEST_F(SpinToWinScreens, NothingShowsWithoutUsableSettings) {
  RequestSettings().Result();
  // The request for game 8 fails after the settings of game 7 were loaded. They must be gone all
  // the same, since the model clears its list before it asks.
  const auto failed = RequestSettings(8);
  EXPECT_THROW(failed.Result(), IoException);
  EXPECT_THAT(Get<ISpinToWinNextGenModel>().TooltipsData(), IsEmpty()) << "these were of another game";
  _api->EventType = "tournament";
  RequestSettings().Result();
  // Just one report for two bad requests: the exception went to the caller, and only the answer
  // without a fitting tooltip was reported.
  EXPECT_THAT(TakeErrors(), ElementsAre("S2W_NEXTGEN_INVALID_SPIN_TO_WIN_TOOLTIP_RESPONSE"));
  OpenGame();
  EXPECT_EQ(Tooltip(), "");
}

TEST_F(SpinToWinScreens, AGameWithoutBetsIsReported) {
  // Has to happen before the game opens. The settings were not requested either, yet the single
  // report is about the bets.
  _game->Bets = nullptr;
  OpenGame();
  EXPECT_THAT(TakeErrors(), ElementsAre("S2W_NEXTGEN_BET_CONFIGURATION_IS_NULL"));
  EXPECT_EQ(Tooltip(), "");
}

TEST_F(SpinToWinScreens, ARestartForgetsTheSettings) {
  RequestSettings().Result();
  // Resets through the composition, as a restart does, and not by calling the model, so this also
  // covers that the model is reached.
  Composition::Reset(_stage.Container());
  EXPECT_THAT(Get<ISpinToWinNextGenModel>().TooltipsData(), IsEmpty());
}

TEST_F(SpinToWinScreens, TheTutorialOpensWithTheFirstGameAndEndsInTheTooltip) {
  _journeys->Add(kJourney, {{}});
  // Startup comes before the game opens, so that the manager is ready for the event that the
  // opening brings.
  Get<SpinToWinNextGenTutorialManager>().Startup();
  RequestSettings().Result();
  OpenGame();
  _stage.WaitUntil([&] { return _stage.Views().IsViewOpen(*ViewDefinitions::SpinToWinNextGenJourneyView); });
  _stage.Wait(5);
  EXPECT_EQ(Tooltip(), "");
  // The step is finished by hand: the manager is told to advance, the fake journeys move on, and
  // then the move is announced. The tooltip must be up right after that.
  Get<SpinToWinNextGenTutorialManager>().AdvanceNextJourneyStep();
  _journeys->Advance();
  _journeys->OnJourneyAdvanced(kJourney);
  EXPECT_EQ(Tooltip(), "3");
  // A finished tutorial must refuse to start a second time for the same event.
  EXPECT_FALSE(Get<SpinToWinNextGenTutorialManager>().TryStartTutorial({tutorials::TutorialEvent::SpinToWinNextGen}));
}

TEST_F(SpinToWinScreens, ShowsEachPrizeAfterTheOther) {
  OpenGame();
  WinPoints(1500);
  WinPoints(20);
  WinOrb("reward_pack_gold");
  // Neither this subtype nor the next has a template, so both wins must vanish without a banner or
  // a flight.
  Win("general", R"({"type": "zarnel", "value": 4})");
  Win("without a template", R"({"type": "zarnel", "value": 4})");
  // The number is the count of flights so far, which shows that each flight starts with its own
  // banner and not when the win arrives.
  const std::pair<const char*, std::size_t> banners[] = {{"+1500 Zarnel", 1}, {"+20 Zarnel", 2}, {"+2 Rare Orb", 3}};
  for (const auto& [text, flights] : banners) {
    EXPECT_THAT(Banners(), ElementsAre(text));
    EXPECT_EQ(_flights.size(), flights);
    // A banner is gone after 1.25 seconds and the next is up 0.375 later, so each prize takes at
    // most 1.625 seconds.
    _stage.Wait(1.25f);
    EXPECT_THAT(Banners(), IsEmpty());
    _stage.Wait(0.375f);
  }
  _stage.Wait(1);
  EXPECT_THAT(Banners(), IsEmpty());
  EXPECT_EQ(_flights.size(), 3u);
}

TEST_F(SpinToWinScreens, CountsWhatHasLanded) {
  OpenGame();
  WinPoints(1500);
  WinPoints(20);
  WinOrb("reward_pack_gold");
  // The third prize starts at about 3.25 seconds, so after 4 seconds all three flights exist and
  // none has landed; the balances must still be 0.
  _stage.Wait(4);
  EXPECT_EQ(Points(), 0);
  EXPECT_EQ(Orbs(), 0);
  // The second flight lands first, so each landing must add its own amount: 20, and then 1500 for
  // 1520.
  Land(1);
  EXPECT_EQ(Points(), 20);
  Land(0);
  EXPECT_EQ(Points(), 1520);
  Land(2);
  EXPECT_EQ(Orbs(), 2);
  EXPECT_EQ(_rewards->Lists.size(), 1u);

  // Lets the third banner run out, so that the next win gets its flight at once.
  _stage.Wait(1);
  WinPoints(5);
  // Brings the display up to date while the flight of the 5 is still under way, so its landing
  // must not add the 5 again. The full sum is 1520 + 5 + 3 = 1528.
  Get<wallet::IWalletsModel>().SynchroniseDisplayBalance(wallet::CurrencyType::Zarnel);
  WinPoints(3);
  Land(3);
  EXPECT_LE(Points(), 1528) << "the first of the two was counted before";
  // The win of 3 waits behind the banner of the 5; its flight has to start before it can land as
  // number 4.
  _stage.Wait(2);
  Land(4);
  EXPECT_EQ(Points(), 1528);
}

TEST_F(SpinToWinScreens, APrizeThatCannotBeShownDoesNotHoldUpOthers) {
  OpenGame();
  // A win without rewards still gets a banner, but no flight.
  Win("points", "");
  EXPECT_THAT(Banners(), testing::SizeIs(1)) << "with the text of its template";
  WinOrb("reward_pack_of_next_year");
  WinPoints(7);
  // This is the time of a single banner, so the orb of an unknown kind must have taken none. The
  // one flight is that of the 7 points.
  _stage.Wait(1.625f);
  EXPECT_THAT(Banners(), ElementsAre("+7 Zarnel"));
  EXPECT_EQ(_flights.size(), 1u);
}

TEST_F(SpinToWinScreens, LeavingTheGameCountsTheOrbsThatWait) {
  OpenGame();
  WinPoints(1);
  WinOrb("reward_pack_gold");
  // The banner of the point is still up and the orbs are waiting behind it. Closing the screen
  // must credit them to the server balance without a flight, so the only flight is that of the
  // point.
  _stage.Views().CloseView(*_host);
  _stage.Wait(3);
  EXPECT_EQ(Get<wallet::IUncollectedOrbWalletModel>().ServerBalance().Value(), 2);
  EXPECT_EQ(_flights.size(), 1u);
}

TEST_F(SpinToWinScreens, NothingHappensWhileTheFeatureIsOff) {
  // Cleared before Startup, which reads the flag at that moment; a later change would not hold the
  // tutorial back.
  _flags->Enabled.clear();
  _journeys->Add(kJourney, {{}});
  Get<SpinToWinNextGenTutorialManager>().Startup();
  OpenGame();
  WinPoints(3);
  _game->Bets->ReportCurrentTotalBet(200);
  EXPECT_EQ(Tooltip(), "");
  EXPECT_THAT(Banners(), IsEmpty());
  EXPECT_FALSE(_stage.Views().IsViewOpen(*ViewDefinitions::SpinToWinNextGenJourneyView));
}

}  // namespace
}  // namespace qs::zarnel
