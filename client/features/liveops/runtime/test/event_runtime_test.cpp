/*
 * Runs the whole client against a scripted backend and plays a tiny game inside an event, from
 * opening through playing and buying to leaving. The game writes what happens to it into
 * TinyGameLog, and the tests compare those lines, the credited rewards, the reported errors and
 * the requests sent. Most tests call StartWithEvent, then OpenTheGame, then tap buttons. The
 * reading helpers empty what they read, so the order of the checks matters.
 */
#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "api/shared/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/assets/caching.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/liveops/live_ops_active_event.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/liveops/open_live_ops_command.h"
#include "client/features/liveops/runtime/impl/event_services.h"
#include "client/features/liveops/runtime/testing/tiny_game.h"
#include "client/features/liveops/runtime/ui_style.h"
#include "client/features/payments/testing/idle_payments_service.h"
#include "client/features/store/transaction_result.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/packed.h"

namespace qs::liveops {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// Takes the player's payment when the test lets it.
struct HeldPayments final : Object, payments::IdlePaymentsService {
  Task<std::shared_ptr<const payments::PaymentResult>> PurchaseProductAsync(
      std::shared_ptr<api::payments::IProduct> product, std::shared_ptr<api::payments::ICatalog>,
      std::shared_ptr<api::payments::ICatalog>, std::string, CancellationToken) override {
    Asked.push_back(product->ProductId);
    // Stays pending until the test settles Purchase, which lets a test look at the time in
    // between.
    return Purchase.GetTask();
  }
  std::vector<std::string> Asked;
  // Can be settled once, so a test with several payments has to put a new source here for each.
  CompletionSource<std::shared_ptr<const payments::PaymentResult>> Purchase;
};

// The whole client, with an event whose game is the tiny one.
class EventRuntimeTest : public testing::Test, protected app::ClientStage {
 protected:
  // The ending is needed: OpenLiveOpsCommand ignores events without the _runtime suffix.
  static constexpr const char* kEvent = "parade_runtime";
  static constexpr const char* kInstance = "GET /events/instance";
  static constexpr const char* kPlay = "POST /minigames/play";
  static constexpr const char* kConfig = "GET /cdn/event_config.json";
  static constexpr const char* kMain = "GET /cdn/Android/main";

  // The answers and replacements are set up before any test starts the client. Together they
  // describe an event that opens without trouble, and each test then changes the one answer it is
  // about.
  EventRuntimeTest() {
    Settings["liveops"] = JsonObject{{"liveops_server_url", "https://events.test"}};
    InitData["user"] = JsonObject{{"game_account_id", "1001"}, {"profile_language", "en"}};
    // Both events are known to the client, but the second lacks the suffix and so serves as one
    // that must not open.
    Backend().Answer("GET /events/current", {.Body = R"({"events": {"active_events": [
        {"id": 7, "internal_name": "parade_runtime", "end_date": "2100-01-01T00:00:00Z"},
        {"id": 8, "internal_name": "parade", "end_date": "2100-01-01T00:00:00Z"}]}})"});
    Backend().Answer(kInstance, {.Body = R"({"id": 7, "base_cdn_url": "https://events.test/cdn",
        "custom_params": {"appCatalogTag": "parade"}, "collections": [{"id": 3}]})"});
    Backend().Answer("POST /client_events/log", {.Body = "{}"});
    // Playing yields a reward that is still to be collected; the answer below then turns it into
    // coins.
    Backend().Answer(kPlay, {.Body = R"([{"rewards": [{"id": 1, "uncollected_reward_id": 5}]}])"});
    Backend().Answer("POST /rewards/collect", {.Body = R"({"rewards": [{"id": 1, "type": "coins", "value": 100}]})"});
    // The catalog's id equals the appCatalogTag of the instance above, and hammers is the product
    // that BuyButton asks for.
    Backend().Answer("POST /api/payments/catalogs", {.Body = R"({"catalogs": [
        {"catalog_id": "parade", "products": [{"product_id": "hammers", "product_type": "liveops_collectible"}]}]})"});
    Backend().Answer(kConfig, {.Body = R"({"preloader_bundle_name": "preloader", "main_bundle_name": "main",
        "style_bundle_name": "style"})"});
    AnswerBundle("preloader", {{"Preloader.json", R"({"name": "Preloader"})"}});
    AnswerBundle("style", {{"UIStyle.asset", R"({"type": "UiStyle"})"}});
    AnswerBundle("main", {{"assets.json", TinyGameRegistration::kBundle}});
    Container().Instance(Errors).As<errors::IErrorReporter>().Override();
    Container().Instance(Payments).As<payments::IPaymentsService>().OnlyInto<EventServices>();
  }

  void AnswerBundle(const std::string& name, const std::vector<std::pair<std::string, std::string>>& files) {
    Backend().Answer("GET /cdn/Android/" + name, {.Body = Packed(files)});
  }
  void StartWithEvent() {
    StartToLobby();
    WaitUntil([&] { return Model().ActiveEvents() != nullptr; });
    Wait(3);
    // Throws away the requests of the start, so later counts cover just what the test causes.
    Backend().TakeSent();
  }
  void Open(const std::string& event = kEvent, std::shared_ptr<const store::TransactionResult> purchase = nullptr) {
    Container().Get<IOpenLiveOpsCommand>().Execute(event, std::move(purchase));
  }
  void OpenTheGame() {
    Open();
    WaitUntil([&] { return !TinyGameLog::Lines.empty(); });
    // The number is the count of awards from a purchase, 0 here because Open passes no
    // transaction. The lines are taken, so a test's next TakeLines starts after the opening.
    Step(2);
    EXPECT_THAT(TakeLines(), ElementsAre("opened with 0"));
  }
  bool IsHostOpen() { return Get<views::IQuellstarViewManager>().IsViewOpen(*ViewDefinitions::LiveOpsHost); }
  static std::vector<std::string> TakeLines() { return std::exchange(TinyGameLog::Lines, {}); }
  // What the player has read.
  std::vector<std::string> TakeErrors() {
    std::vector<std::string> errors;
    for (const auto& each : std::exchange(Errors->Reports, {})) {
      // Reports of other severities are dropped for good, since the exchange has already emptied
      // the list.
      if (each.Severity == errors::ErrorSeverity::Major) errors.push_back(each.Reported.Description);
    }
    return errors;
  }
  // The logs that the event server has received about the opening and the closing.
  int CountLogs(const std::string& action) {
    int count = 0;
    // Adds at most one for each request, however often the action occurs in its body.
    for (const auto& each : Backend().Sent("POST /client_events/log"))
      count += each.Body.find(action) != std::string::npos;
    return count;
  }
  ILiveOpsModel& Model() { return Get<ILiveOpsModel>(); }

  const TinyGameRegistration Game;
  // Members are built before the constructor's body runs, which hands this reporter and the
  // payments to the container.
  const std::shared_ptr<errors::RecordingErrorReporter> Errors = Make<errors::RecordingErrorReporter>();
  const std::shared_ptr<HeldPayments> Payments = Make<HeldPayments>();
};

// Collecting at the server and crediting in the client are two moments: the first happens while
// playing, the second not until the player leaves.
TEST_F(EventRuntimeTest, CreditsTheRewardsWhenThePlayerLeaves) {
  StartWithEvent();
  std::vector<std::string> credited;
  Model().RewardCollected += [&](const std::string& event, auto) { credited.push_back(event); };
  OpenTheGame();
  EXPECT_NE(UiStyle::Current(), nullptr);
  Tap("PlayButton");
  Wait(1);
  EXPECT_THAT(TakeLines(), ElementsAre("collected"));
  // The game already has its reward here, but the model has not announced it yet.
  EXPECT_THAT(credited, IsEmpty());

  Tap("LeaveButton");
  Wait(1);
  EXPECT_THAT(TakeLines(), ElementsAre("closed", "destroyed"));
  EXPECT_THAT(credited, ElementsAre(kEvent));
  EXPECT_FALSE(IsHostOpen());
  // The client holds the style weakly, so null shows that closing has released the last owner.
  EXPECT_EQ(UiStyle::Current(), nullptr);
  // Each step of opening and closing is logged exactly once.
  for (const char* each :
       {"liveops_event_opened", "liveops_load_completed", "liveops_event_closed", "liveops_show_completed"}) {
    EXPECT_EQ(CountLogs(each), 1) << each;
  }
  EXPECT_THAT(TakeErrors(), IsEmpty());
}

// The event closes while its server works. The answer must find no game any more.
TEST_F(EventRuntimeTest, EndsTheWaitsOfTheGameWhenItCloses) {
  StartWithEvent();
  OpenTheGame();
  // The delay keeps the request pending while the event closes below.
  Backend().Answer(kPlay, {.Body = "[]", .Seconds = 2});
  Tap("PlayButton");
  auto& view = *Find("TinyGameView").Get<TinyGameView>();
  view.CloseEventRequested();
  // A second request to close must change nothing: one closed line and one log are expected.
  view.CloseEventRequested();
  // There is no wait before this check, so the game's wait must end, and the game must close,
  // within the call itself. Its objects are destroyed later.
  EXPECT_THAT(TakeLines(), ElementsAre("cancelled", "closed"));
  // Outlasts the two-second answer, so a game that still received it would add a line.
  Wait(4);
  EXPECT_THAT(TakeLines(), ElementsAre("destroyed"));
  EXPECT_EQ(CountLogs("liveops_event_closed"), 1);
  EXPECT_THAT(TakeErrors(), IsEmpty());
}

// Covers the late branch of OpenedEventApi::Collect. Playing is answered at once and collecting
// takes two seconds, so leaving after one falls between the request and its answer.
TEST_F(EventRuntimeTest, CreditsARewardWhoseAnswerComesAfterTheEventHasClosed) {
  StartWithEvent();
  std::vector<std::string> credited;
  Model().RewardCollected += [&](const std::string& event, auto) { credited.push_back(event); };
  OpenTheGame();
  Backend().Answer("POST /rewards/collect",
                   {.Body = R"({"rewards": [{"id": 1, "type": "coins", "value": 100}]})", .Seconds = 2});
  Tap("PlayButton");
  Wait(1);
  Tap("LeaveButton");
  Wait(3);
  // The game never writes collected, as its wait has been cancelled, yet the reward is credited
  // once.
  EXPECT_THAT(TakeLines(), ElementsAre("cancelled", "closed", "destroyed"));
  EXPECT_THAT(credited, ElementsAre(kEvent));
}

TEST_F(EventRuntimeTest, APurchaseReplacesTheEventInsideItsOwnCall) {
  StartWithEvent();
  OpenTheGame();
  Tap("BuyButton");
  Wait(1);
  // The order shows that the event closes while the game is still inside its Purchase call, which
  // then returns to a closed game.
  EXPECT_THAT(TakeLines(), ElementsAre("closed", "bought", "destroyed"));
  EXPECT_THAT(Payments->Asked, ElementsAre("hammers"));
  EXPECT_FALSE(IsHostOpen());
  // Giving up the payment must leave no popup behind.
  Payments->Purchase.TrySetCancelled();
  Wait(1);
  EXPECT_FALSE(Get<views::IQuellstarViewManager>().HasViewOnLayer("Popups"));

  // A completed purchase is imitated by opening the event again with a result that holds one
  // award, which the game reports as opened with 1.
  const auto award = std::make_shared<api::shared::Award>();
  Open(kEvent, std::make_shared<store::TransactionResult>(store::TransactionResult{.Awards = {award}}));
  WaitUntil([&] { return !TinyGameLog::Lines.empty(); });
  EXPECT_THAT(TakeLines(), ElementsAre("opened with 1"));
}

// Rewards collected before a purchase are held back while the payment is undecided. The two passes
// cover a cancelled and a declined payment, and both must credit them exactly once.
TEST_F(EventRuntimeTest, CreditsTheRewardsWhenThePlayerDoesNotBuy) {
  StartWithEvent();
  std::vector<std::string> credited;
  Model().RewardCollected += [&](const std::string& event, auto) { credited.push_back(event); };
  for (const bool isCancelled : {true, false}) {
    OpenTheGame();
    Tap("PlayButton");
    Wait(1);
    Tap("BuyButton");
    Wait(1);
    EXPECT_THAT(credited, IsEmpty());
    // A fresh source goes in before the old one is settled, so the next pass starts with a pending
    // payment.
    auto purchase = std::exchange(Payments->Purchase, {});
    isCancelled ? purchase.TrySetCancelled()
                : purchase.TrySetException(std::make_exception_ptr(InvalidOperationException("declined")));
    Step(2);
    Errors->Reports.clear();  // the player closes the popup with the error
    Wait(1);
    // Emptied for the next pass, which again expects nothing before the payment ends.
    EXPECT_THAT(std::exchange(credited, {}), ElementsAre(kEvent)) << isCancelled;
    // Otherwise these lines would break the exact check in OpenTheGame.
    TakeLines();
  }
}

// The held rewards must also survive a failed return: the payment stays open, the event is opened
// again, and its instance request is refused.
TEST_F(EventRuntimeTest, CreditsTheRewardsIfTheEventCannotBeOpenedAgain) {
  StartWithEvent();
  std::vector<std::string> credited;
  Model().RewardCollected += [&](const std::string& event, auto) { credited.push_back(event); };
  OpenTheGame();
  Tap("PlayButton");
  Wait(1);
  Tap("BuyButton");
  Wait(1);
  EXPECT_THAT(credited, IsEmpty());

  // Applies to one request, the one made by the second opening.
  Backend().AnswerOnce(kInstance, {.Status = 422});
  Open();
  WaitUntil([&] { return !Errors->Reports.empty(); });
  Wait(1);
  EXPECT_THAT(credited, ElementsAre(kEvent));
  TakeLines();
}

// Each failure leads back to the lobby, and the event opens again once its cause is gone.
TEST_F(EventRuntimeTest, ShowsAnErrorIfTheEventCannotBeOpened) {
  StartWithEvent();
  // Some answers fail as HTTP responses. Others arrive but hold the wrong content, such as null, a
  // sign-in page instead of the config, a bundle name of two dots, or a package without the
  // expected assets.
  const struct {
    const char* Route;
    ScriptedAnswer Answer;
  } cases[] = {{kInstance, {.Status = 422}},
               {kInstance, {.Body = "null"}},
               {kConfig, {.Body = "<html>Sign in to our Wi-Fi</html>"}},
               {kConfig, {.Body = "[]"}},
               {kConfig, {.Body = R"({"preloader_bundle_name": "..", "main_bundle_name": "main"})"}},
               {kConfig, {.Status = 404}},
               {"GET /cdn/Android/preloader", {.Body = Packed({{"assets.json", "[]"}})}},
               {kMain, {.Status = 404}},
               {kMain, {.Body = "broken"}},
               {kMain, {.Body = Packed({{"assets.json", "[]"}})}},
               {kMain, {.Body = Packed({{"LiveOpsEvenHome.json", R"({"name": "Nothing"})"}})}},
               {"POST /api/payments/catalogs", {.Status = 400}}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Route + each.Answer.Body);
    Get<assets::ICaching>().DeleteCacheGroup("LO_Events");  // so that the bundles are downloaded
    // Used up by the first opening, so OpenTheGame below gets the regular answer again and shows
    // that the failure left nothing behind.
    Backend().AnswerOnce(each.Route, each.Answer);
    Open();
    WaitUntil([&] { return !Errors->Reports.empty(); });
    Wait(1);
    // The player reads the same message whatever the cause, and reads it once.
    EXPECT_THAT(TakeErrors(), ElementsAre("ERROR_UNABLE_TO_OPEN_LIVE_OPS"));
    EXPECT_FALSE(IsHostOpen());
    OpenTheGame();
    Tap("LeaveButton");
    Wait(1);
    TakeLines();
  }
  // Qualified because the fixture's own TakeErrors hides the one of the base class.
  ClientStage::TakeErrors();
}

TEST_F(EventRuntimeTest, StopsLoadingWhenAnotherPopupReplacesIt) {
  // The slow main bundle leaves time to replace the popup after Wait(1), when the host is already
  // visible but the game is not there yet.
  Backend().Answer(kMain, {.Body = Packed({{"assets.json", TinyGameRegistration::kBundle}}), .Seconds = 2});
  StartWithEvent();
  Open();
  Wait(1);
  EXPECT_TRUE(IsHostOpen());
  Get<views::IQuellstarViewManager>().CloseCurrentViewOnLayer("Popups");
  // Outlasts the download. No line from the game means that it was never started.
  Wait(4);
  EXPECT_THAT(TakeLines(), IsEmpty());
  EXPECT_EQ(UiStyle::Current(), nullptr);
  EXPECT_THAT(TakeErrors(), IsEmpty());
}

// Packages are large. Only the one that was opened last stays in the cache.
TEST_F(EventRuntimeTest, KeepsTheBundlesOfTheLastEvent) {
  StartWithEvent();
  for (int opening = 0; opening < 2; ++opening) {
    OpenTheGame();
    Tap("LeaveButton");
    Wait(1);
    TakeLines();
  }
  // Two openings download the main bundle once, so the second takes it from the cache. The config
  // and the style are requested each time.
  EXPECT_EQ(Backend().Sent(kMain).size(), 1u);
  EXPECT_EQ(Backend().Sent(kConfig).size(), 2u);
  EXPECT_EQ(Backend().Sent("GET /cdn/Android/style").size(), 2u);
}

TEST_F(EventRuntimeTest, OpensOnlyEventsThatItKnows) {
  StartWithEvent();
  // The first name is a known event without the suffix, the second has the suffix but is unknown,
  // and the third differs from the real event only in case.
  for (const char* each : {"parade", "other_runtime", "PARADE_RUNTIME", ""}) {
    Open(each);
    Step(2);
    EXPECT_FALSE(IsHostOpen()) << each;
  }
  // This name is not among the active events and has no suffix. It opens because the command
  // compares it before looking anything up, and it gets a popup of its own.
  Open("l38a_coinzappy");
  WaitForView(*ViewDefinitions::LiveOpsCoinZappyInformationPopup);
}

}  // namespace
}  // namespace qs::liveops
