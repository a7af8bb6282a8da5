/*
 * Plays journeys through live-ops events with the client against the sandbox backend: a player
 * opens an event's game, earns, buys, leaves or restarts, and the balances are checked. The
 * fixtures build on each other, from the event's name, through a tiny game whose log tells the
 * test how far it has come, to the event buttons beside the lobby and the games. Taps alternate
 * with waits, and a wait for a log line uses up the log. Backend state that the client should find
 * on its first load has to be set before the start.
 */
#include <algorithm>
#include <string>

#include "api/runtime/http_client.h"
#include "api/shared/records.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/liveops/open_live_ops_command.h"
#include "client/features/liveops/runtime/testing/tiny_game.h"
#include "client/features/liveops/server/live_ops_api.h"
#include "client/features/store/payment_completion_command.h"
#include "client/features/store/transaction_result.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/widgets/downloadable_image.h"
#include "engine/graphics/picture.h"
#include "engine/graphics/texture.h"
#include "engine/scene/game_object.h"
#include "sandbox/backend/downloads.h"
#include "sandbox/backend/game_pictures.h"
#include "sandbox/backend/liveops.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class LiveOpsJourney : public Journey {
 protected:
  static constexpr const char* kParade = "lantern_parade_runtime";

  // Lets calls with different answers stand in one table.
  template <class T>
  static Task<> Ended(Task<T> call) {
    // Waits for the end of the call and drops its answer, so the result is a Task<> whatever T is.
    // The coroutine takes the call by value and thereby keeps it alive until it is done.
    co_await call.Ended();
  }
};

// An event whose game has only three buttons.
class TinyGameJourney : public LiveOpsJourney {
 protected:
  TinyGameJourney() {
    GetFeature<Downloads>().Offer("live_ops/lantern_parade/Android/main",
                                  PackFiles({{"assets.json", liveops::TinyGameRegistration::kBundle}}));
  }

  void OpenTheParade() {
    // The command skips the taps that would lead here, so this works from the lobby and from a
    // game alike. Waiting for "opened with 0" also checks that the opening does not follow a
    // purchase, which shows as "opened with 1".
    _stage.Get<liveops::IOpenLiveOpsCommand>().Execute(kParade, nullptr);
    WaitForLine("opened with 0");
  }
  void Earn() {
    Tap("PlayButton");
    WaitForLine("collected");
  }
  void RefreshTheList() { Await(_stage.Get<liveops::ILiveOpsModel>().Refresh()); }
  // Polls for a line that matches exactly, then empties the whole log. So an old line cannot
  // satisfy a later wait, as with two openings in a row, but lines that came along with the
  // awaited one are lost too. Wait for lines in the order in which the game writes them.
  void WaitForLine(const std::string& line) {
    auto& lines = liveops::TinyGameLog::Lines;
    _stage.WaitUntil([&] { return std::ranges::count(lines, line) > 0; }, 30);
    lines.clear();
  }

  const liveops::TinyGameRegistration _game;
};

TEST_F(TinyGameJourney, BringsItsRewardsToTheLobby) {
  StartToLobby();
  const std::int64_t before = GetPlayer().Balance("coins");
  AnnounceFile("pushes/crm_live_ops.json");
  Tap("Popup_MultiTargetCrm/_imageButton");
  WaitForLine("opened with 0");
  Earn();
  Tap("LeaveButton");
  ReachLobby();
  EXPECT_EQ(GetPlayer().Balance("coins"), before + 5000);
  _stage.WaitUntil([&] { return ClientCoins() == before + 5000; });
}

TEST_F(TinyGameJourney, LeadsBackIntoTheEventAfterAPurchase) {
  StartToLobby();
  const std::int64_t before = GetFeature<LiveOps>().Game(kParade).Quantity();
  OpenTheParade();
  GetStore().Preset = PlayStore::Outcome::Buy;
  Tap("BuyButton");
  _stage.WaitForView(*views::ViewDefinitions::LiveOpsCollectiblePaymentResumptionComplete);
  Tap("_claimButton");
  WaitForLine("opened with 1");
  EXPECT_EQ(GetFeature<LiveOps>().Game(kParade).Quantity(), before + 10);
  Tap("LeaveButton");
  ReachLobby();

  // Without a purchase the player ends in the lobby, and can open the event again.
  for (const auto outcome : {PlayStore::Outcome::Cancel, PlayStore::Outcome::Fail, PlayStore::Outcome::Pending}) {
    // Each pass needs "opened with 0", so neither the purchase above nor the failed one of the
    // pass before may count as one to resume.
    OpenTheParade();
    GetStore().Preset = outcome;
    Tap("BuyButton");
    WaitForLine("destroyed");
    _stage.Wait(2);
    FindBackToTheLobby();
  }
}

TEST_F(TinyGameJourney, BringsItsRewardsToTheLobbyThoughItEndsDuringAPurchase) {
  StartToLobby();
  OpenTheParade();
  Earn();
  // The handler is added after Earn() and before the purchase, so it counts the collections from
  // the purchase on. One is expected: none means that the reward got lost with the event, two that
  // it was reported twice.
  int collected = 0;
  _stage.Get<liveops::ILiveOpsModel>().RewardCollected += [&](const auto&, auto) { ++collected; };
  GetStore().Preset = PlayStore::Outcome::Buy;
  Tap("BuyButton");
  _stage.WaitForView(*views::ViewDefinitions::LiveOpsCollectiblePaymentResumptionComplete);
  // The event ends after the purchase and before the claim, and the refresh tells the client about
  // it. With the claim first, the client would return to an event that still runs.
  GetFeature<LiveOps>().EndAt(kParade, DateTime::UtcNow());
  RefreshTheList();
  Tap("_claimButton");
  ReachLobby();
  _stage.Wait(5);
  EXPECT_EQ(collected, 1);
  EXPECT_EQ(WrongBalances(), "");
}

// The client fetches the list again, for example because the push channel of the events has reopened.
TEST_F(TinyGameJourney, LeadsBackAfterAPurchaseThoughTheListOfEventsCannotBeFetched) {
  StartToLobby();
  OpenTheParade();
  // Without a preset outcome the store keeps asking until Decide(). That holds the purchase open,
  // so the failed refresh falls between the tap on the button and the store's answer.
  GetStore().Preset.reset();
  Tap("BuyButton");
  _stage.WaitUntil([&] { return !GetStore().Asking().empty(); });
  FailOnce("GET {host}/live_ops/events/current");
  RefreshTheList();
  GetStore().Decide(PlayStore::Outcome::Buy);
  Tap("_claimButton");
  WaitForLine("opened with 1");
}

// The restart comes while the game waits for its server.
TEST_F(TinyGameJourney, EndsWithASoftRestart) {
  StartToLobby();
  OpenTheParade();
  // Tapped directly and not through Earn(), which would wait for "collected" and so let the
  // server's answer arrive before the restart.
  Tap("PlayButton");
  SoftRestart();
  EXPECT_TRUE(IsInLobby());
  OpenTheParade();
  Tap("LeaveButton");
  ReachLobby();
}

TEST_F(TinyGameJourney, OpensFromThePopupForABoughtItem) {
  StartToLobby();
  const api::shared::LiveOpsCollectible item{.EventInternalName = kParade, .Quantity = 5};
  const auto award = std::make_shared<api::shared::TypedAward<api::shared::LiveOpsCollectible>>(
      std::make_shared<api::shared::LiveOpsCollectible>(item));
  award->Type = api::shared::AwardType::LiveopsCollectible;
  _stage.Container().Resolve<store::IPaymentCompletionCommand>()->Execute(std::make_shared<store::TransactionResult>(
      store::TransactionResult{.ProductType = "liveops_collectible", .Awards = {award}}));
  _stage.WaitForView(*views::ViewDefinitions::LiveOpsCollectiblePaymentResumptionComplete);
  Tap("_claimButton");
  WaitForLine("opened with 1");
  Tap("LeaveButton");
  ReachLobby();
}

TEST_F(LiveOpsJourney, TheListFollowsItsPushes) {
  StartToLobby();
  // Fetched once and read after the pushes, so the checks hold only if the pushes change this same
  // list. The size is asserted because at(1) below needs two events.
  const auto events = _stage.Get<liveops::ILiveOpsModel>().ActiveEvents();
  ASSERT_EQ(events->size(), 2u);
  AnnounceFile("pushes/live_ops_update.json");
  AnnounceFile("pushes/live_ops_progress.json");
  EXPECT_EQ(events->at(0)->Balance.ServerAmount.Value(), 60);
  EXPECT_EQ(events->at(0)->UncollectedRewards, 3);
  EXPECT_EQ(events->at(1)->Progress.Percent, 100);
}

TEST_F(LiveOpsJourney, OffersAnEventsRewardWithItsPictureUntilTheEventEnds) {
  // Clears the rewards that the backend holds from the outset, so that the parade's is the only
  // one, and does so before Start() because the rewards screen comes up on the way to the lobby.
  GetFeature<Rewards>().RemoveAll();
  GetFeature<Rewards>().Grant("objective", "finished",
                              JsonObject{{"type", "liveops_collectible"},
                                         {"value", JsonObject{{"event_internal_name", kParade},
                                                              {"collectible_internal_name", "hammers"},
                                                              {"quantity", 3}}}});
  Start();
  _stage.WaitForView(*views::ViewDefinitions::UncollectedPersistenceRewards);
  const auto& picture = *_stage.Find("UncollectedPersistenceRewards/Picture").Get<widgets::DownloadableImage>();
  _stage.WaitUntil([&] { return picture.Image->MainTexture() != nullptr; });
  const std::string& file = EmblemFile("Parade");
  EXPECT_EQ(picture.Image->MainTexture()->DrawnPixels(), Picture::Decode({file.begin(), file.end()})->Pixels);

  GetFeature<LiveOps>().EndAt(kParade, DateTime::UtcNow());
  // With its event over, the unclaimed reward no longer stops the player on the way to the lobby.
  // It stays uncollected on the backend, hence the count of 1.
  SoftRestart();
  EXPECT_TRUE(IsInLobby());
  EXPECT_EQ(GetFeature<Rewards>().Uncollected().size(), 1u);
}

// The server may have acted before its answer was lost.
TEST_F(LiveOpsJourney, NeverPaysTwiceWhenAnAnswerIsLost) {
  StartToLobby();
  GetBackend().Intercept([](const SentRequest& request, const auto& serve) {
    // Serving first lets the backend act on the request; only then is the answer dropped. Dropping
    // it without serving would test a lost request instead.
    ScriptedAnswer answer = serve();
    if (request.Path.starts_with("/live_ops")) answer.Fault = Mishap::Drop;
    return answer;
  });
  const auto api = liveops::MakeLiveOpsApi(
      {.Host = GetBackend().Host() + "/live_ops", .Token = "t", .GameAccountId = "1", .EventId = 2},
      _stage.Container().Resolve<api::IHttpClient>());
  // Building the table makes the calls, and the loop merely waits until each is done. IsRepeated
  // says whether the client may send the request again after losing the answer: a GET only reads,
  // while a repeated POST could trade, sell or play twice.
  const struct {
    const char* Route;
    Task<> Call;
    bool IsRepeated = false;
  } cases[] = {
      {"POST {host}/live_ops/collectibles/trade", Ended(api->Trade(2, 21, 1))},
      {"POST {host}/live_ops/collectibles/sell", Ended(api->Sell({}))},
      {"POST {host}/live_ops/minigames/play", Ended(api->Play(2, 201, {{{"action", "Wheel"}}}, "{}", "sandbox-snow"))},
      {"POST {host}/live_ops/events/replay", Ended(api->ResetEvent())},
      {"POST {host}/live_ops/events/item_generator/collect", Ended(api->CollectItemGenerator())},
      {"GET {host}/live_ops/events/instance", Ended(api->GetInstance()), true},
  };
  for (const auto& each : cases) {
    _stage.WaitUntil([&] { return each.Call.IsDone(); });
    EXPECT_EQ(CountRequests(each.Route) > 1, each.IsRepeated) << each.Route;
  }
  // Each change has reached the backend once: 30 - 1 + 5 = 34. Applied twice, the same changes
  // would give 30 - 2 + 10 = 38.
  EXPECT_EQ(GetFeature<LiveOps>().Game("lagoon_dive_runtime").Quantity(), 30 - 1 + 5);
  _stage.TakeErrors();
}

// The buttons of the events, at the side of the lobby and of games.
class EventPanelsJourney : public TinyGameJourney {
 protected:
  static constexpr int kLandscapeGame = 7;
  static constexpr int kPortraitGame = 8;

  void WaitForBalance(const std::string& balance) {
    _stage.WaitUntil([&] { return _stage.TextOf("LiveOpsEventButton[0]/Balance/Amount") == balance; });
  }
  void EarnAndLeave() {
    Earn();
    Tap("LeaveButton");
    // Leaves time for the coins to fly to the counter, because the client's shown balance lags
    // until they land.
    _stage.Wait(8);
    ExpectBackendsBalance();
  }
};

TEST_F(EventPanelsJourney, LeadsIntoAnEventWhoseRewardsFlyFromItsButton) {
  StartToLobby();
  WaitForBalance("15");
  WaitForWords("47:5");
  Tap("LiveOpsEventButton[0]/Body");
  EarnAndLeave();
  EXPECT_TRUE(IsInLobby());
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(EventPanelsJourney, CountsTheCoinsOfAnEventWhenTheyLand) {
  StartToLobby();
  const auto& shown = _stage.Get<wallet::ICoinWalletModel>().DisplayBalance();
  auto& flights = _stage.Get<effects::ICollectionAnimationModel>();
  for (const int game : {0, kLandscapeGame, kPortraitGame}) {
    SCOPED_TRACE(game);
    if (game != 0) {
      OpenGameByTaps(game);
      _stage.WaitForView(*views::ViewDefinitions::Game);
      _stage.Wait(3);
    }
    const std::int64_t before = shown.Value();
    OpenTheParade();
    Earn();
    Tap("LeaveButton");
    // The second condition ends the wait if the coins are counted without a flight, so that the
    // next check fails with both values instead of a timeout.
    _stage.WaitUntil([&] { return flights.HasActiveCollectionAnimation() || shown.Value() != before; });
    EXPECT_EQ(shown.Value(), before);
    const Vector3 landing = flights.FlyThroughPayload().Value()->To;
    _stage.Wait(8);
    EXPECT_EQ(shown.Value(), before + 5000);
    const RectTransform& counter = *flights.GetTarget(effects::CollectionItemType::Coins);
    EXPECT_EQ(landing, counter.ToWorld(counter.LocalRectangle().Center()));
    if (game != 0) TapHomeInGame();
    ReachLobby();
  }
}

TEST_F(EventPanelsJourney, ShowsWhatIsLeftAfterACancelledPurchase) {
  StartToLobby();
  Tap("LiveOpsEventButton[0]/Body");
  Earn();
  GetStore().Preset = PlayStore::Outcome::Cancel;
  Tap("BuyButton");
  WaitForBalance("14");
  EXPECT_TRUE(IsInLobby());
}

TEST_F(EventPanelsJourney, FollowsAnEventThatTheServerDidNotListForAWhile) {
  StartToLobby();
  WaitForBalance("15");
  FailOnce("GET {host}/live_ops/events/current", {.Status = 422});
  RefreshTheList();
  EXPECT_THAT(*_stage.Get<liveops::ILiveOpsModel>().ActiveEvents(), testing::IsEmpty());
  // Changed while the event is missing from the client's list, so 20 can come only from the next
  // answer and not from the old 15.
  GetFeature<LiveOps>().Game(kParade).SetQuantity(20);
  RefreshTheList();
  WaitForBalance("20");
}

// The next opening begins before the backend has answered what the last one has earned.
TEST_F(EventPanelsJourney, CountsAllCoinsOfQuickOpenings) {
  StartToLobby();
  DelayAnswers("/game_updates", 3);
  // These two rounds leave without waiting, so their answers are still due when the next opening
  // starts. Only the third ends with the wait that lets all the coins land.
  for (int i = 0; i < 2; ++i) {
    Tap("LiveOpsEventButton[0]/Body");
    Earn();
    Tap("LeaveButton");
  }
  Tap("LiveOpsEventButton[0]/Body");
  EarnAndLeave();
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(EventPanelsJourney, CountsWhatTheRoundsOfAGameEarn) {
  StartToLobby();
  OpenGameByTaps(kLandscapeGame);
  _stage.WaitForView(*views::ViewDefinitions::Game);
  WaitForBalance("15");
  for (int i = 0; i < 10; ++i) GetFeature<LiveOps>().CountRound();
  WaitForBalance("18");
  GetFeature<LiveOps>().EndAt(kParade, DateTime::UtcNow());
  SoftRestart();
  // With the parade over, the other event moves up to index 0 and shows its own balance, and no
  // button is left at index 1.
  WaitForBalance("35");
  EXPECT_FALSE(CanTap("LiveOpsEventButton[1]"));
}

TEST_F(EventPanelsJourney, AlsoHoldsAnOfferInAGame) {
  StartToLobby();
  OpenGameByTaps(kLandscapeGame);
  _stage.WaitForView(*views::ViewDefinitions::Game);
  AnnounceFile("pushes/crm_banner_rolling_offer.json");
  Tap("RollingOfferOfferButton");
  _stage.WaitForView(*views::ViewDefinitions::RollingOfferHomeView);
}

TEST_F(EventPanelsJourney, UnfoldInAPortraitGameHoweverQuickTheTap) {
  StartToLobby();
  OpenGameByTaps(kPortraitGame);
  _stage.WaitForView(*views::ViewDefinitions::Game);
  _stage.Wait(2);
  _stage.TapAt({5, 5});  // folds them
  _stage.Wait(1);
  TapWithinAFrame(FindPlace("Fold/More"));
  _stage.Wait(1);
  EXPECT_TRUE(CanTap("LiveOpsEventButton[0]/Body"));
}

TEST_F(EventPanelsJourney, AsksToRotateBeforeAnEventOpensFromAPortraitGame) {
  StartToLobby();
  OpenGameByTaps(kPortraitGame);
  _stage.WaitForView(*views::ViewDefinitions::Game);
  _stage.Wait(2);
  _stage.TapAt({5, 5});  // beside the panel, which folds
  _stage.Wait(1);
  EXPECT_FALSE(CanTap("LiveOpsEventButton[0]/Body"));
  EXPECT_EQ(_stage.TextOf("Fold/Count"), "3") << "two events and the progress pack";
  Tap("Fold/More");
  Tap("LiveOpsEventButton[0]/Body");
  _stage.WaitForView(*views::ViewDefinitions::OrientationChangeConfirmationPopup);
  Tap("OrientationChangePopup/_okButton");
  EarnAndLeave();
}

TEST_F(EventPanelsJourney, ShowsTheEventsOfAnotherAccountAfterARestart) {
  // 42 differs from the 15 of an account that has not been touched, so the label cannot be a
  // leftover of the first account after the restart.
  GetFeature<LiveOps>().Game(kParade).SetQuantity(42);
  StartToLobby();
  WaitForBalance("42");
  GetBackend().PlayAs("2002");
  SoftRestart();
  WaitForBalance("15");
}

}  // namespace
}  // namespace qs::sandbox
