/*
 * Plays whole visits to the wheel in the client, against a scripted backend and a scripted phone
 * store, and checks that the popup closes after the expected steps and that the displayed coins
 * match the backend's. A table says what the player wants and what goes wrong. For each visit Open
 * resets the bonuses and brings up the popup, and Play polls the screen and taps whatever comes
 * next, while the scripted answers read the current visit as requests arrive. The visits share one
 * client, so coins, versions and payment numbers carry on from one to the next.
 */
#include <gmock/gmock.h>

#include <functional>
#include <map>

#include "client/boot/testing/client_stage.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/daily_spin/daily_respin_model.h"
#include "client/features/daily_spin/daily_supreme_spin_store_model.h"
#include "client/features/daily_spin/wheel/ui/daily_supreme_spin_view.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::daily_spin {
namespace {

using views::ViewDefinitions;

// A visit to the wheel, and what goes wrong in it.
struct Visit {
  std::string Name;
  // Compared with the text that Play builds: steps joined by a comma and a space, with "closed" at
  // the end. A player who finds nothing to do gives a text that ends in "and is stuck" instead.
  std::string Passes;  // what the player does, in order

  bool IsCoolingDown = false;
  bool TriesToSpin = false;  // once, although no free spin is due
  // Measured from the last look at which the wheel was at rest. Zero skips as soon as the button
  // can be tapped.
  float SkipsAfter = -1;     // seconds into each spin; below zero: never
  bool BuysSupremeWheel = false;
  int Respins = 0;  // how many the player buys
  bool BuysRespinsWhileCollecting = false;

  // The count starts when the visit opens. Only that one request fails, so the next of its kind is
  // answered normally.
  std::string FailingRequest;  // "collect 2": the second one of its kind
  float AnswersAfter = 0;      // seconds
  // The wheel has 18 prizes, so 99 points at none of them, and that visit expects the popup to
  // close right after the spin.
  int PrizeIndex = 4;
  int StoreError = 0;  // of the first payment
  // The status answer knows the ids 1 to 10 with multipliers from 2 to 20, so "3" means a
  // multiplier of 6, while "99" and "x" match none.
  std::string MultiplierId = "3";
  bool HasReturnBonus = false;
  bool LosesCollectPopup = false;  // another popup takes its place
  bool HasUnseenRespin = false;    // the last visit ended before a respin that it had bought
};

// The whole client, with a backend and a store that follow the visit's script.
class VisitTest : public testing::Test {
 protected:
  VisitTest() {
    JsonArray flags;
    for (const char* each : {"daily_wheel_flag", "feature_show_diamonds_tab_in_shop", "daily_respin_with_diamonds"}) {
      flags.push_back(JsonObject{{"name", each}, {"value", "enabled"}});
    }
    _stage.Settings["feature_flags"] = std::move(flags);
    _stage.InitData["ab_testing"] =
        JsonArray{JsonObject{{"experiment_name", "daily_wheel"}, {"value", "enabled_multiplier"}}};
    _isSpun = true;  // so that the wheel does not open by itself
    // The JSON is built at once from the current fields, so _isSpun has to be set before this: it
    // makes time_left 3600 instead of 0.
    _stage.InitData["bonuses"] = Bonuses();
    _stage.InitData["user"] = Player();
    _stage.Backend().Answer("GET /api/trade/actions", {.Body = R"({"actions": []})"});
    _stage.Backend().Answer("POST /api/user_profiles/*", {.Body = "{}"});
    ScriptBonuses();
    ScriptPayments();
  }

  // Balance, coins and version come from the same fields, so one answer cannot contradict itself.
  // The diamonds stay at 5000 even after respins, which cost 100 each.
  Json Player() const {
    const auto currency = [&](const char* type, std::int64_t value) {
      return JsonObject{{"type", type}, {"value", value}, {"update_version", _version}};
    };
    return JsonObject{{"balance", _coins},
                      {"update_version", _version},
                      {"currencies", JsonArray{currency("coins", _coins), currency("diamonds", 5000)}}};
  }
  Json Wheel() const {
    JsonArray prizes;
    for (int i = 1; i <= 18; ++i) {
      prizes.push_back(JsonObject{{"amount", i * 1000}, {"segment_type", i == 1 ? "daily_wheel_jackpot" : ""}});
    }
    // A collect request pays its 5000 coins before it builds this, so balance_before is the
    // balance from before the spin: the first spin from 100'000 coins answers with 105'000 and
    // 100'000.
    return JsonObject{{"id", 1},
                      {"type", "spin_wheel_bonus"},
                      {"time_left", _isSpun ? 3600 : 0},
                      {"prizes_array", std::move(prizes)},
                      {"selected_prize_index", _visit.PrizeIndex},
                      {"balance", _coins},
                      {"balance_before", _coins - 5000},
                      {"unlock_currency", JsonObject{{"available_spins", _respinsLeft},
                                                     {"cost", JsonObject{{"type", "diamonds"}, {"amount", 100}}}}}};
  }
  static Json Orb() {
    return JsonObject{{"type", "reward_pack"},
                      {"value", JsonObject{{"id", 1}, {"asset_id", "gold"}, {"rewards", JsonArray()}}}};
  }
  Json ReturnBonus() const {
    return JsonObject{
        {"id", 2},
        {"type", "daily_bonus"},
        {"visits", 3},
        {"time_left", _isSpun ? 3600 : 0},
        {"tiers", JsonArray{JsonObject{{"start", 1}, {"end", 7}, {"last_day_rewards", JsonArray{Orb()}}}}},
        {"collected_prizes", _visit.HasReturnBonus ? JsonArray{Orb()} : JsonArray()}};
  }
  Json Bonuses() const { return JsonArray{Wheel(), ReturnBonus()}; }

  // A request that the visit lets fail changes nothing.
  void Script(const std::string& route, const std::string& name, std::function<Json()> make) {
    // The handler looks at _visit when a request arrives, not when it is scripted, so routes
    // scripted once serve all the visits.
    _stage.Backend().Answer(route, [this, name, make = std::move(make)](const SentRequest&) {
      // Counts failing requests too, or "collect 1" would match again on the next try and no retry
      // could succeed.
      const bool isFailing = _visit.FailingRequest == name + ' ' + std::to_string(++_requests[name]);
      if (isFailing) return ScriptedAnswer{.Status = 400, .Headers = {{"OV_ERROR_CODE", "7"}}};
      // The changes in make happen as soon as the request is handled, even if the answer takes
      // seconds, so _coins can be ahead of the client for a while. The delay is given to
      // successful answers only.
      return ScriptedAnswer{.Body = make().ToString(), .Seconds = _visit.AnswersAfter};
    });
  }

  void ScriptBonuses() {
    Script("POST /api/bonuses/status", "status", [this] {
      JsonArray multipliers;
      for (int i = 1; i <= 10; ++i) {
        multipliers.push_back(JsonObject{{"id", i}, {"multiplier", i * 2}, {"probability", 0.1}});
      }
      return JsonObject{{"bonuses", Bonuses()}, {"premium_wheel", JsonObject{{"multipliers", std::move(multipliers)}}}};
    });
    Script("POST /api/bonuses/collect", "collect", [this] {
      // The old value tells a free spin from a respin, and the exchange marks the free one as
      // used. Everything is changed before the answer is built, so the answer already holds the
      // new balance and the respins that remain.
      const bool isFree = !std::exchange(_isSpun, true);
      if (!isFree) --_respinsLeft;
      Pay(5000);
      return JsonObject{{"bonuses", isFree ? Bonuses() : JsonArray{Wheel()}}, {"user", Player()}};
    });
    Script("POST /api/rewards/uncollected", "rewards", [this] {
      const Json orb = JsonObject{{"uncollected_reward_id", 7}, {"source", "daily_bonus"}, {"item", Orb()}};
      return JsonObject{{"uncollected_rewards", _visit.HasReturnBonus ? JsonArray{orb} : JsonArray()}};
    });
    Script("POST /api/rewards/collect", "orbs",
           [this] { return JsonObject{{"collected_rewards", JsonArray()}, {"user", Player()}}; });
  }

  void ScriptPayments() {
    const auto catalog = [](const char* type) {
      const Json price = JsonObject{{"amount", 4.99}, {"currency", "USD"}, {"display_string", "$4.99"}};
      const Json product = JsonObject{
          {"id", type}, {"product_id", type}, {"store_product_id", type}, {"product_type", type}, {"price", price}};
      return JsonObject{{"id", type}, {"catalog_id", type}, {"type", type}, {"products", JsonArray{product}}};
    };
    const Json catalogs = JsonObject{{"catalogs", JsonArray{catalog("diamonds"), catalog("premium_wheel")}}};
    _stage.Backend().Answer("POST /api/payments/catalogs", {.Body = catalogs.ToString()});
    _stage.Backend().Answer("POST /api/purchase_intent", {.Body = R"({"intent_id": "1"})"});
    _stage.Backend().Answer("DELETE /api/purchase_intent", {.Body = "{}"});
    Script("POST /api/payments", "payment", [this] {
      // Not reached if the visit lets the payment fail, so a refused payment adds no coins. The
      // transaction below has the same id as in the store's answer, because only the store raises
      // the payment number.
      Pay(25'000);
      const Json coins = JsonObject{{"type", "coins"}, {"award_data", JsonObject{{"amount", 25'000}}}};
      return JsonObject{{"payment", JsonObject{{"type", "payment"},
                                               {"transaction_id", Transaction()},
                                               {"product_id", "premium_wheel"},
                                               {"product_type", "premium_wheel"},
                                               {"multiplier_id", _visit.MultiplierId},
                                               {"awards", JsonArray{coins}}}},
                        {"user", Player()}};
    });

    // The phone's store tells the result, the error or neither.
    const auto answer = [this](const char* call, const char* callback, std::function<std::vector<JavaValue>()> make) {
      FakeJavaBridge& java = *_stage.Platform().Java;
      // The lambda outlives this method, so it copies callback and make, and keeps a reference
      // only to the bridge, which belongs to the stage.
      java.On("com.orvane.android.purchasing.Purchasing", call, [&java, callback, make](const JavaArguments&) {
        constexpr const char* kListener = "com.orvane.android.purchasing.PurchasingCallback";
        // The number of values decides how the callback is called: one value for init and finish,
        // two for a result and an error. With any other number there is no callback at all.
        const std::vector<JavaValue> told = make();
        if (told.size() == 1) java.CallBackFromJavaThread(kListener, callback, told[0]);
        if (told.size() == 2) java.CallBackFromJavaThread(kListener, callback, told[0], told[1]);
        return JavaValue();
      });
    };
    // Fills the place of whatever is absent: the error after a success, the result after a
    // failure.
    const JavaValue none = nullptr;
    answer("init", "initComplete", [=] { return std::vector{none}; });
    answer("finish", "finishComplete", [=] { return std::vector{none}; });
    answer("resync", "resyncComplete", [=] { return std::vector{JavaValue("[]"), none}; });
    answer("fetch", "fetchComplete", [=] {
      const auto product = [](const char* id) {
        // The price is in millionths, so 4'990'000 is the same 4.99 that the backend's catalog
        // gives.
        return JsonObject{{"productId", id},           {"priceAmountMicros", 4'990'000},
                          {"formattedPrice", "$4.99"}, {"priceCurrencyCode", "USD"},
                          {"description", ""},         {"originalJson", "{}"}};
      };
      return std::vector{JavaValue(Json(JsonArray{product("diamonds"), product("premium_wheel")}).ToString()), none};
    });
    answer("purchase", "purchaseComplete", [=, this] {
      // The error is taken out of the visit as it is told, so the first purchase fails and the
      // next one goes through. A failed purchase does not use up a payment number.
      if (const int error = std::exchange(_visit.StoreError, 0)) {
        return std::vector{none, JavaValue(Json(JsonObject{{"responseCode", error}}).ToString())};
      }
      ++_payments;
      const Json payment = JsonObject{{"orderId", Transaction()},
                                      {"productIds", JsonArray{"premium_wheel"}},
                                      {"purchaseState", 1},
                                      {"signature", "s"},
                                      {"originalJson", "{}"}};
      return std::vector{JavaValue(payment.ToString()), none};
    });
  }
  // The number is not reset between visits, so no two payments share an id: "t1", then "t2" and so
  // on.
  std::string Transaction() const { return "t" + std::to_string(_payments); }

  // Coins and version change together, so each new balance carries a higher version than the one
  // before it.
  void Pay(std::int64_t coins) {
    _coins += coins;
    ++_version;
  }

  void Open(const Visit& visit) {
    // An error left over from the previous visit would cover the popup. If its button cannot be
    // tapped yet, the loop tries again a second later.
    while (HasError()) {
      Tap("ErrorView/_button");
      _stage.Wait(1);
    }
    // The refresh runs under a default visit, so that the failure and the delay of the new one
    // cannot hit it. It tells the client whether a free spin is due.
    _visit = {};
    _isSpun = visit.IsCoolingDown;
    _respinsLeft = 2;
    _respinsBought = 0;
    const auto refresh = _stage.Get<bonuses::IBonusService>().RefreshBonuses();
    _stage.WaitUntil([&] { return refresh.IsDone(); });
    // Set after the refresh, and the counts are cleared with it, so that "status 1" means the
    // first status request of the visit itself.
    _visit = visit;
    _requests.clear();
    _stage.Wait(1);
    if (visit.HasUnseenRespin) {
      _stage.Get<IDailyRespinModel>().RespinUnblocked(nullptr, std::make_shared<RespinData>(), true);
    }
    // The lobby offers a free spin by itself.
    if (!IsOpen()) Views().OpenView(ViewDefinitions::DailySupremeSpinPopup);
    _stage.WaitForView(*ViewDefinitions::DailySupremeSpinPopup);
  }

  // Plays until the popup has closed. Returns what the player did.
  std::string Play() {
    std::string done;
    while (IsOpen()) {
      const std::string step = WaitForNextStep();
      // An empty step has two meanings: the popup closed during the wait, which is a normal end,
      // or it is still open and the player is stuck.
      if (!IsOpen() && step.empty()) break;
      if (step.empty()) return done + "and is stuck";
      done += step + ", ";
    }
    return done + "closed";
  }

  // Returns an empty text if the player can do nothing for half a minute.
  std::string WaitForNextStep() {
    // Looks before it waits, so a step that is ready costs no time. The limit leaves ample room
    // for the slowest answers in the table, which take 8 seconds.
    for (float waited = 0; waited < 30 && IsOpen(); waited += 0.1f) {
      if (std::string step = TakeNextStep(); !step.empty()) return step;
      _stage.Wait(0.1f);
    }
    return "";
  }

  // Goes through the popups from the top down, and each that is open ends the search. If it cannot
  // be tapped yet, the result is empty and the next look comes a moment later, so the player never
  // reaches for something beneath it.
  std::string TakeNextStep() {
    if (HasError()) return Tap("ErrorView/_button") ? "dismiss" : "";
    if (Views().IsViewOpen(*ViewDefinitions::DiamondTradeConfirmationPopup)) {
      return Tap("DiamondTradeConfirmationPopup/_confirmButton") ? "confirm" : "";
    }
    if (Views().IsViewOpen(*ViewDefinitions::DailySupremeSpinOrbCollectPopup)) {
      return Tap("DailySupremeSpinOrbCollectView/_collectButton") ? "collect orbs" : "";
    }
    if (Views().IsViewOpen(*ViewDefinitions::DailySupremeSpinCollectPopup)) {
      // Checked before the popup is lost or a respin is bought, so that both happen only once the
      // popup is ready for the player.
      if (!Can("DailySupremeSpinCollectView/_collectButton")) return "";
      if (_visit.LosesCollectPopup) {
        Views().CloseCurrentViewOnLayer(views::ViewLayerNames::PopupsUpper);
        return "lose";
      }
      const char* const offer = "DailySupremeSpinCollectView/_dailyRespinConfirmationSubview";
      if (_visit.BuysRespinsWhileCollecting && BuyRespin(offer)) return "respin";
      return Tap("DailySupremeSpinCollectView/_collectButton") ? "collect" : "";
    }
    // Some other popup lies on top, or one is still on its way out, so the player waits.
    if (Views().HasViewOnLayer(views::ViewLayerNames::PopupsUpper)) return "";

    auto& view = *_stage.Engine().GetScene().FindAll<DailySupremeSpinView>().at(0);
    if (view.LoadingPanel->IsActive()) return "";
    const Animator& wheel = *view.Wheel->WheelAnimator;
    if (wheel.GetBool(DailySupremeSpinWheelSubview::SpinningAnimation)) return Skip(view) ? "skip" : "";
    // Renewed at every look while the wheel is at rest, so during a spin it keeps the last moment
    // before the start.
    _spinStart = Now();
    const Animator& popup = *view.PopupAnimator;
    // The supreme wheel is offered but not paid for, so the player must decide before anything
    // else. After a failed purchase this is true again, which gives the second "buy" in the
    // cancelled visit.
    if (popup.GetBool(DailySupremeSpinView::IsSupreme) && !popup.GetBool(DailySupremeSpinView::IsPurchased)) {
      if (!_visit.BuysSupremeWheel) return Tap(view.Purchase->ContinueButton) ? "decline" : "";
      return Tap(view.Purchase->PurchaseButton) ? "buy" : "";
    }
    if (BuyRespin("DailySupremeSpinView/_respinConfirmationSubview")) return "respin";
    const bool isSupreme = wheel.GetBool(DailySupremeSpinWheelSubview::IsUnlocked);
    // The exchange is reached only if no spin is due, and it uses up the attempt. In the cooldown
    // visit the first look therefore gives "spin" and a later one "close".
    const bool isSpinning = isSupreme || !_isSpun || std::exchange(_visit.TriesToSpin, false);
    if (isSpinning && Tap(view.Wheel->SpinButton)) return isSupreme ? "spin supreme" : "spin";
    return Tap(view.CloseButton) ? "close" : "";
  }

  bool BuyRespin(const std::string& offer) {
    // The count is checked first, so nothing is tapped once the visit has its respins. It rises
    // only after a successful tap.
    const bool isBought = _respinsBought < _visit.Respins && Tap(offer + "/_unlockButton");
    if (isBought) ++_respinsBought;
    return isBought;
  }
  bool Skip(DailySupremeSpinView& view) {
    return _visit.SkipsAfter >= 0 && Now() - _spinStart >= _visit.SkipsAfter && Tap(view.Wheel->SkipButton);
  }

  // Both return false if the player cannot do so.
  bool Tap(const Part& part) {
    if (!Can(part)) return false;
    _stage.Tap(part);
    return true;
  }
  bool Can(const Part& part) {
    // A part that the stage cannot resolve counts as one that cannot be tapped, so the polling
    // goes on instead of ending the test.
    try {
      return _stage.CanTap(part);
    } catch (const StageException&) {
      return false;
    }
  }
  bool HasError() { return _stage.Get<app::IUIStateModel>().GetActiveStatus(app::UIState::Error); }
  bool IsOpen() { return _stage.IsOpen(*ViewDefinitions::DailySupremeSpinPopup); }
  views::IQuellstarViewManager& Views() { return _stage.Get<views::IQuellstarViewManager>(); }
  // The engine's clock, which moves with the stage's waits and not with real time.
  double Now() { return _stage.Engine().Time().SinceStart; }

  app::ClientStage _stage;
  Visit _visit;
  std::map<std::string, int> _requests;
  std::int64_t _coins = 100'000;
  int _version = 1;
  int _payments = 0;
  int _respinsLeft = 2;
  int _respinsBought = 0;
  bool _isSpun = false;
  double _spinStart = 0;
};

TEST_F(VisitTest, AlwaysHasAWayOut) {
  // Some endings depend on the respins left. The visit with two respins uses up both and expects
  // the popup to close without a "close" step, while visits that buy one still have one left and
  // expect that step.
  const Visit visits[] = {
      {.Name = "decline", .Passes = "spin, decline, collect, close, closed"},
      {.Name = "unknown prize", .Passes = "spin, closed", .PrizeIndex = 99},
      {.Name = "slow", .Passes = "spin, skip, decline, collect, close, closed", .SkipsAfter = 0.2f, .AnswersAfter = 8},
      {.Name = "collect fails", .Passes = "spin, closed", .FailingRequest = "collect 1"},
      {.Name = "status fails", .Passes = "spin, decline, collect, close, closed", .FailingRequest = "status 1"},
      {.Name = "orbs are found later",
       .Passes = "spin, decline, collect, collect orbs, close, closed",
       .FailingRequest = "rewards 1",
       .HasReturnBonus = true},
      {.Name = "lose", .Passes = "spin, decline, lose, close, closed", .LosesCollectPopup = true},
      {.Name = "no orbs", .Passes = "spin, decline, collect, collect orbs, close, closed", .HasReturnBonus = true},
      {.Name = "buy", .Passes = "spin, buy, spin supreme, collect, close, closed", .BuysSupremeWheel = true},
      {.Name = "buy and lose",
       .Passes = "spin, buy, spin supreme, lose, close, closed",
       .BuysSupremeWheel = true,
       .LosesCollectPopup = true},
      {.Name = "after an unseen respin", .Passes = "spin, decline, collect, close, closed", .HasUnseenRespin = true},
      {.Name = "buy and skip",
       .Passes = "spin, skip, buy, spin supreme, skip, collect, close, closed",
       .SkipsAfter = 0.5f,
       .BuysSupremeWheel = true},
      {.Name = "cancelled",
       .Passes = "spin, buy, buy, spin supreme, collect, close, closed",
       .BuysSupremeWheel = true,
       .StoreError = 1},
      {.Name = "store fails",
       .Passes = "spin, buy, dismiss, buy, spin supreme, collect, close, closed",
       .BuysSupremeWheel = true,
       .StoreError = 4},
      {.Name = "unknown multiplier",
       .Passes = "spin, buy, dismiss, closed",
       .BuysSupremeWheel = true,
       .MultiplierId = "99"},
      {.Name = "unreadable multiplier",
       .Passes = "spin, buy, dismiss, closed",
       .BuysSupremeWheel = true,
       .MultiplierId = "x"},
      {.Name = "cooldown", .Passes = "spin, close, closed", .IsCoolingDown = true, .TriesToSpin = true},
      {.Name = "respins",
       .Passes = "respin, confirm, decline, collect, respin, confirm, decline, collect, closed",
       .IsCoolingDown = true,
       .Respins = 2},
      {.Name = "respin and buy",
       .Passes = "respin, confirm, skip, buy, spin supreme, skip, collect, close, closed",
       .IsCoolingDown = true,
       .SkipsAfter = 0,
       .BuysSupremeWheel = true,
       .Respins = 1},
      {.Name = "respin without multipliers",
       .Passes = "respin, confirm, collect, close, closed",
       .IsCoolingDown = true,
       .Respins = 1,
       .FailingRequest = "status 1"},
      {.Name = "respin fails",
       .Passes = "respin, confirm, closed",
       .IsCoolingDown = true,
       .Respins = 1,
       .FailingRequest = "collect 1"},
      {.Name = "respin from the collect popup",
       .Passes = "spin, decline, respin, confirm, decline, collect, close, closed",
       .Respins = 1,
       .BuysRespinsWhileCollecting = true},
      {.Name = "respin and orbs",
       .Passes = "spin, decline, respin, confirm, collect orbs, decline, collect, close, closed",
       .Respins = 1,
       .BuysRespinsWhileCollecting = true,
       .HasReturnBonus = true},
      {.Name = "payment is not credited",
       .Passes = "spin, buy, dismiss, closed",
       .BuysSupremeWheel = true,
       .FailingRequest = "payment 1"},
  };
  _stage.StartToLobby();
  const auto load = _stage.Get<IDailySupremeSpinStoreModel>().ReloadSupremeSpinCatalog();
  // Waits for any outcome, not just success. Without a loaded catalog the first visits that buy
  // could find no product.
  _stage.WaitUntil([&] { return load->State() != PromiseState::Pending; });
  for (const Visit& each : visits) {
    SCOPED_TRACE(each.Name);
    Open(each);
    EXPECT_EQ(Play(), each.Passes);
    // Gives the displayed balance time to catch up before it is compared.
    _stage.Wait(2);
    // Holds for failed visits too, since a refused request leaves _coins alone. A free spin adds
    // 5000, and a paid supreme wheel adds another 25'000.
    EXPECT_EQ(_stage.Get<wallet::IWalletsModel>().DisplayBalance(wallet::CurrencyType::Coins), _coins);
  }
}

}  // namespace
}  // namespace qs::daily_spin
