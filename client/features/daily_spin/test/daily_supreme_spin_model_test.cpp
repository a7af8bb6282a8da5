/*
 * Checks the daily wheel from the collecting of a spin to the purchase of the supreme wheel's
 * multiplier, with the real models behind the fixture's fakes. DailySpin scripts the answers to a
 * spin and covers collecting, failures and restarts. Two fixtures build on it: one drives the
 * lobby handler that opens the popup, the other the store model that sells the wheel. The backend
 * answers at once, so a spin's result can be read right after the call, whereas store reloads and
 * purchases stay pending until the test ends them.
 */
#include "api/bonuses/records.h"
#include "client/core/errors/error_catalogue.h"
#include "client/features/daily_spin/daily_supreme_spin_collected_reward.h"
#include "client/features/daily_spin/open_daily_supreme_spin_command.h"
#include "client/features/daily_spin/supreme_spin_tutorial_configuration.h"
#include "client/features/daily_spin/test/daily_spin_fixture.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::daily_spin {
namespace {

using testing::DoubleEq;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

// The route that carries the supreme wheel's multipliers. The models ask it at startup and after a
// spin, and also before a spin is repeated whose response was lost.
constexpr const char* kStatus = "/bonuses/status";
constexpr const char* kCollect = "/bonuses/collect";
// The ids are the positions counted from 1, so id 4 stands for 5 and id 8 for 10. The highest
// value, 10, sets the largest reward a spin can reach.
const std::vector<int> kTenMultipliers{2, 3, 2, 5, 2, 3, 5, 10, 2, 3};

class DailySpin : public DailySpinFixture {
 protected:
  // The answer to a spin that lands on this segment, and pays a reward pack.
  static std::string Collected(int segment) {
    // The segment is a zero-based index into the prizes and is not checked here, so that tests can
    // also ask for one outside the wheel.
    return R"({"bonuses": [)" + Wheel(R"(, "time_left": 3600, "selected_prize_index": )" + std::to_string(segment)) +
           "," + ReturnBonus(R"(, "collected_prizes": [{"type": "reward_pack"}])") + "]}";
  }
  // The scripted answer stays in place after the call, so a later collect request gets it too
  // unless the test replaces it.
  Task<int> Spin(int segment) {
    _backend->Answers[kCollect] = Collected(segment);
    return Model().CollectDailySpin([this] { ++_steps; });
  }

  // Gives "none" for a spin that has not failed, which includes one that is still running.
  static std::string FailureOf(const Task<int>& spin) {
    spin.Ignore();
    return spin.IsFailed() ? MessageOf(spin.Failure()) : "none";
  }

  // Counts the calls of the callback that Spin passes to CollectDailySpin.
  int _steps = 0;
};

TEST_F(DailySpin, CollectsBothBonusesAndKeepsWhatWasWon) {
  Start();
  SellSupremeWheel();
  _backend->Answers[kStatus] = Status(SupremeWheel(kTenMultipliers));
  std::vector<SupremeSpinTutorialConfiguration> odds;
  // The handler is added before the spin, because the odds are announced while the spin is being
  // processed.
  Model().SupremeSpinTutorialUpdated += [&](const auto& each) { odds.push_back(each); };

  const auto spin = Spin(4);
  EXPECT_EQ(spin.Result(), 4);
  EXPECT_THAT(_backend->Sent, ElementsAre("/bonuses/collect spin_wheel_bonus daily_bonus", kStatus));
  const auto reward = Model().CollectedReward();
  // Segment 4 is the fifth prize, 500. Its largest multiplied reward is 500 * 10 = 5000, and the
  // multiplier stays 0 until one is set.
  EXPECT_EQ(reward->CoinSpinReward, 500);
  EXPECT_EQ(reward->MaxMultipliedReward, 5000);
  EXPECT_EQ(reward->Multiplier, 0);
  EXPECT_EQ(reward->ReturnBonusId, "8");
  EXPECT_EQ(reward->ReturnBonusRewards.size(), 1u);
  ASSERT_EQ(odds.size(), 1u);
  EXPECT_TRUE(odds[0].IsTutorialSeen);
  // Segments with the same multiplier are merged and their probabilities added, with the highest
  // multiplier first: 10 occurs once, 5 twice, 3 three times and 2 four times.
  EXPECT_THAT(odds[0].MultiplierProbabilities, ElementsAre(Pair(10, DoubleEq(0.1)), Pair(5, DoubleEq(0.2)),
                                                           Pair(3, DoubleEq(0.1 + 0.1 + 0.1)), Pair(2, DoubleEq(0.4))));

  // The return bonus has its turn between two steps: the coins must have been collected, and the
  // bonus must not have been revealed yet.
  EXPECT_FALSE(Model().CanShowReturnBonusReward());
  reward->CoinSpinRewardCollected();
  EXPECT_TRUE(Model().CanShowReturnBonusReward());
  reward->ReturnBonusRevealed();
  EXPECT_FALSE(Model().CanShowReturnBonusReward());
  EXPECT_EQ(_steps, 2);

  // The argument is an id and not a value: id 8 is the eighth multiplier, which is 10.
  EXPECT_TRUE(Model().TrySetMultiplier(8));
  EXPECT_EQ(reward->Multiplier, 10);
  // A new spin replaces the kept reward. Segment 0 pays 100, so the largest multiplied reward is
  // now 100 * 10 = 1000.
  Spin(0).Ignore();
  EXPECT_EQ(Model().CollectedReward()->MaxMultipliedReward, 1000);
}

TEST_F(DailySpin, FailsWithEachFailureOfTheCollecting) {
  Start();
  // This status shows the free spin as still there, so an attempt that asks for it first is not
  // turned away.
  _backend->Answers[kStatus] = Status("[]");
  const std::string missing = "No IDailyReturnBonus or ISpinWheelBonus found in the response";
  // One message covers three cases: no bonuses at all, no return bonus beside a null entry, and no
  // wheel. The last two cases test both ends of the range, since the wheel's 18 prizes end at
  // index 17.
  const struct {
    std::string Response;
    std::string Message;
  } cases[] = {
      {"{}", missing},
      {R"({"bonuses": [null, )" + Wheel() + "]}", missing},
      {R"({"bonuses": [)" + ReturnBonus() + "]}", missing},
      {Collected(18), "The daily wheel has no prize with the index 18"},
      {Collected(-1), "The daily wheel has no prize with the index -1"},
  };
  for (const auto& each : cases) {
    _backend->Answers[kCollect] = each.Response;
    EXPECT_EQ(FailureOf(Model().CollectDailySpin({})), each.Message);
    EXPECT_EQ(Model().CollectedReward(), nullptr);
  }
  // With both routes unanswered the message is the same, whichever of them is asked first.
  _backend->Answers.clear();
  EXPECT_EQ(FailureOf(Model().CollectDailySpin({})), "offline");
}

TEST_F(DailySpin, SucceedsAlthoughNothingCanBeFetchedAfterIt) {
  Start();
  SellSupremeWheel();
  _backend->Answers[kStatus] = Status(SupremeWheel(kTenMultipliers));
  // Startup fetches the multipliers while the status can still be answered. After that both the
  // status and the uncollected rewards fail, and the spin has to get by with what is known: 500 *
  // 10 = 5000.
  Model().Startup();
  _backend->Answers.erase(kStatus);
  _rewards->IsOffline = true;
  EXPECT_EQ(Spin(4).Result(), 4);
  EXPECT_TRUE(Model().IsMultiplierPurchaseAvailable());
  EXPECT_EQ(Model().CollectedReward()->MaxMultipliedReward, 5000);
}

// The backend would take diamonds for the second spin.
TEST_F(DailySpin, IsNotCollectedTwiceIfTheFirstResponseWasLost) {
  Start();
  EXPECT_EQ(FailureOf(Model().CollectDailySpin({})), "offline");
  // The collect request could be answered now, but the model first asks for the status, which
  // still fails. It does not collect again before it knows what became of the first attempt.
  EXPECT_EQ(FailureOf(Spin(1)), "offline");
  // The remaining time of 95 seconds tells the model that the first request did take the spin,
  // although its response was lost.
  _backend->Answers[kStatus] = R"({"bonuses": [)" + Wheel(R"(, "time_left": 95)") + "," + ReturnBonus() + "]}";
  EXPECT_EQ(FailureOf(Spin(1)), "The free spin has already been taken");
  // Three attempts led to a single collect request. The other two ended at the status.
  EXPECT_THAT(_backend->Sent, ElementsAre("/bonuses/collect spin_wheel_bonus daily_bonus", kStatus, kStatus));

  // 101 seconds are more than the 95 that were left, so the wheel is free again and the spin goes
  // through.
  PassTime(101);
  EXPECT_EQ(Spin(1).Result(), 1);
}

TEST_F(DailySpin, OffersTheSupremeWheelOnlyWithEnoughMultipliers) {
  Start();
  SellSupremeWheel();
  // One multiplier fewer than the valid list has. The last case below cuts off the closing bracket
  // and adds a null, which makes ten entries, but the null does not count as a multiplier.
  const std::string nine = SupremeWheel({2, 2, 2, 2, 2, 2, 2, 2, 2});
  const struct {
    std::string Status;
    Strings Reports;
  } cases[] = {
      {Status(SupremeWheel(kTenMultipliers)), {}},
      {"{}", {"ERROR_SUPREME_SPIN_NO_PREMIUM_WHEEL_INFO"}},
      {Status("null"), {"ERROR_SUPREME_SPIN_NO_MULTIPLIERS"}},
      {Status(nine), {"ERROR_SUPREME_SPIN_MISCONFIGURED_MULTIPLIERS"}},
      {Status(nine.substr(0, nine.size() - 1) + ", null]"), {"ERROR_SUPREME_SPIN_MISCONFIGURED_MULTIPLIERS"}},
  };
  // The valid status comes first, so the broken ones also show that an offer already made is
  // withdrawn.
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Status);
    _backend->Answers[kStatus] = each.Status;
    Model().Startup();
    EXPECT_EQ(TakeSilentReports(), each.Reports);
    EXPECT_EQ(Model().IsMultiplierPurchaseAvailable(), each.Reports.empty());
  }
  // The status is still the broken one from the last case, so the silence comes from the variant:
  // outside the experiment nothing is reported or offered.
  JoinExperiment("any_other");
  Model().Startup();
  EXPECT_THAT(TakeSilentReports(), IsEmpty());
  EXPECT_FALSE(Model().IsMultiplierPurchaseAvailable());
}

TEST_F(DailySpin, RefusesABoughtMultiplierThatIsNotOnTheWheel) {
  Start();
  SellSupremeWheel();
  _backend->Answers[kStatus] = Status(SupremeWheel(kTenMultipliers));
  Model().Startup();
  // The ids run from 1 to 10. Id 4 sets the multiplier 5, and the refused id 11 leaves that value
  // as it was.
  EXPECT_TRUE(Model().TrySetMultiplier(4));
  EXPECT_FALSE(Model().TrySetMultiplier(11));
  EXPECT_EQ(Model().GetMultiplierValue(), 5);
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  // The reports are read in place, because TakeSilentReports keeps the descriptions but drops the
  // exceptions. The reference points into the recorder's list, so the list must not be emptied
  // while it is in use.
  const auto& error = _stage.Errors().Reports[0].Reported;
  EXPECT_EQ(error.Description, "ERROR_SUPREME_SPIN_PURCHASE_MISCONFIGURED_MULTIPLIERS");
  EXPECT_THAT(
      MessageOf(error.Exception()),
      testing::StartsWith("Purchase Multiplier received ID:11 from product wheel_1. Multipliers Expected ({ Id = "
                          "1, Multiplier = 2 }, { Id = 2, Multiplier = 3 }, "));
  EXPECT_THAT(MessageOf(error.Exception()), testing::EndsWith("Multiplier = 3 }), for spin wheel bonus 7"));
}

TEST_F(DailySpin, ForgetsThePlayerAtARestart) {
  Start();
  SellSupremeWheel();
  _backend->Answers[kStatus] = Status(SupremeWheel(kTenMultipliers));
  // From here on the test gathers state that the restart has to drop: the popup's mark, a kept
  // reward, a chosen multiplier and two running cooldowns.
  Model().UpdateViewNeedsToShown(true);
  Spin(4).Ignore();
  EXPECT_TRUE(Model().TrySetMultiplier(8));
  Receive("[" + Wheel(R"(, "time_left": 95)") + "," + ReturnBonus(R"(, "time_left": 95)") + "]");
  // Clearing the log makes sure that the later check sees just the requests sent after the
  // restart.
  _backend->Sent.clear();

  Composition::Reset(_stage.Container());
  EXPECT_EQ(Model().CollectedReward(), nullptr);
  EXPECT_EQ(Model().GetMultiplierValue(), 0);
  EXPECT_FALSE(Get<IDailySupremeSpinStoreModel>().CanPurchaseSupremeWheel());
  // Both cooldowns had 95 seconds left. A timer that outlived the restart would run out within
  // these 200 and ask the backend.
  PassTime(200);
  EXPECT_THAT(_backend->Sent, IsEmpty());
  Receive("[]");
  EXPECT_FALSE(Model().IsDailySpinAvailable()) << "the next account has no wheel";
  Receive("[" + Wheel() + "," + ReturnBonus() + "]");
  // Being ready shows that the earlier UpdateViewNeedsToShown(true) was forgotten too, since that
  // mark would hold the spin back.
  EXPECT_TRUE(Model().IsSpinReady());
}

class OpeningTheDailyWheel : public DailySpin {
 protected:
  // Starts the models and finds the popup handler by its name in the lobby's order. The events
  // from the start are dropped, so a test sees just its own.
  OpeningTheDailyWheel() {
    Start();
    const auto* slot = popups::HandlerSlot::LobbyOrder().Find("DailySupremeSpinReadyHandler");
    _handler = slot->Value(_stage.Container());
    TakeEvents();
  }
  bool IsOpen() { return _views->HasOpened(views::ViewDefinitions::DailySupremeSpinPopup); }

  std::shared_ptr<popups::IHandler> _handler;
};

TEST_F(OpeningTheDailyWheel, HappensOnceForEachFreeSpin) {
  EXPECT_TRUE(Model().IsSpinReady());
  // Marks the popup as shown for the current free spin. The spin is then no longer ready, and the
  // handler declines to act.
  Model().UpdateViewNeedsToShown(true);
  EXPECT_FALSE(Model().IsSpinReady() || _handler->TryExecuteAction());

  Receive("[" + Wheel(R"(, "time_left": 95)") + "," + ReturnBonus(R"(, "time_left": 195)") + "]");
  Model().UpdateViewNeedsToShown(true);
  EXPECT_FALSE(Model().IsSpinReady());
  // After 101 seconds the wheel's 95 are over, but the return bonus needs 195. The cooldown has
  // ended, and the spin is still not ready.
  PassTime(101);
  EXPECT_FALSE(Model().IsInCooldownPeriod() || Model().IsSpinReady()) << "the return bonus still waits";
  _backend->Answers[kStatus] = Status("[]");
  // At 201 seconds the return bonus is free as well. The spin is ready again although the popup
  // was marked as shown, so the mark holds for one free spin.
  PassTime(100);
  EXPECT_TRUE(Model().IsSpinReady());
  EXPECT_THAT(TakeEvents(), IsEmpty());
}

TEST_F(OpeningTheDailyWheel, WaitsForThePriceOfTheSupremeWheel) {
  // The blocks are compared with their number at the start, because the stage may already hold
  // some of its own.
  const int blocks = _stage.Restarts().Blocks;
  EXPECT_TRUE(_handler->TryExecuteAction());
  EXPECT_THAT(TakeEvents(), ElementsAre("daily_wheel_shown_popup"));
  EXPECT_THAT(_store->Reloaded, ElementsAre("premium_wheel"));
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ(_stage.Restarts().Blocks, blocks + 1) << "the loading panel shows";
  // Even a failed reload opens the popup and releases the block, so a missing price does not keep
  // the player from the free spin.
  _store->Reload->ReportFail(SpinBackend::Offline());
  EXPECT_TRUE(IsOpen());
  EXPECT_EQ(_stage.Restarts().Blocks, blocks);
}

TEST_F(OpeningTheDailyWheel, DoesNotWaitDuringAPurchaseWhosePopupTheLoadingPanelWouldCover) {
  const int blocks = _stage.Restarts().Blocks;
  // A blocked catalog reload stands for the running purchase. The handler then opens the popup in
  // the same call and adds no block.
  _catalogReloads->BlockCatalogReload();
  _handler->TryExecuteAction();
  EXPECT_TRUE(IsOpen());
  EXPECT_EQ(_stage.Restarts().Blocks, blocks);
}

TEST_F(OpeningTheDailyWheel, EndsWithARestart) {
  const int blocks = _stage.Restarts().Blocks;
  _handler->TryExecuteAction();
  // The restart falls between the request for the catalog and its answer. The late answer must not
  // open the popup, and the block has to be released all the same.
  _stage.Restarts().Restart();
  _store->Reload->Dispatch();
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ(_stage.Restarts().Blocks, blocks);
}

class SupremeWheelPurchase : public DailySpin {
 protected:
  SupremeWheelPurchase() { Start(); }
  IDailySupremeSpinStoreModel& Store() { return Get<IDailySupremeSpinStoreModel>(); }
};

TEST_F(SupremeWheelPurchase, ReadsTheProductWheneverTheCatalogWasLoaded) {
  // Each entry pairs the product with what CanPurchaseSupremeWheel says during the event. For
  // wheel_1 that is still false, and it turns true by the time the loading has finished. For
  // wheel_2 it is true from the start.
  std::vector<std::pair<std::string, bool>> told;
  Store().SupremeSpinWheelUpdated +=
      [&](const auto& product) { told.emplace_back(product->ProductId(), Store().CanPurchaseSupremeWheel()); };
  EXPECT_EQ(Store().ProductPrice(), std::nullopt);
  SellSupremeWheel("wheel_1");
  EXPECT_TRUE(Store().CanPurchaseSupremeWheel() && Store().ProductPrice());
  EXPECT_EQ(Store().ItemId(), "wheel_1");

  // The reload hands on the store's own promise, so the test can change the catalog first and then
  // settle it. The product is read again when it settles.
  const auto reload = Store().ReloadSupremeSpinCatalog();
  _payments->Store().UpdateStore(
      api::Read<api::payments::CatalogData>(
          R"({"catalogs": [{"type": "premium_wheel", "products": [{"product_id": "wheel_2"}]}]})"),
      {});
  _store->Reload->Dispatch();
  EXPECT_EQ(reload, _store->Reload);
  EXPECT_THAT(told, ElementsAre(Pair("wheel_1", false), Pair("wheel_2", true)));

  // With purchases disabled, a loaded catalog takes the offer back and raises no further update.
  _store->IsDisabled = true;
  _store->CatalogsLoaded();
  EXPECT_FALSE(Store().CanPurchaseSupremeWheel());
  EXPECT_EQ(told.size(), 2u);
}

TEST_F(SupremeWheelPurchase, ReportsEachOutcomeAndThenAllowsRestarts) {
  std::vector<std::pair<std::string, int>> outcomes;  // with the number of blocks at that time
  // Reading the blocks inside the event shows whether restarts are still held off while the
  // listeners run.
  const auto tell = [&](std::string outcome) { outcomes.emplace_back(std::move(outcome), _stage.Restarts().Blocks); };
  Store().PurchaseSuccess += [&](const auto& result) { tell("bought " + *result.MultiplierId); };
  Store().PurchasedFailed += [&](const auto& error) { tell(error.Description); };
  Store().PurchaseProduct();  // there is no product

  SellSupremeWheel();
  // Runs one purchase from its start to the given end. The resumption mark is set beforehand, so
  // finding it cleared proves that the end of the purchase cleared it. By then the block is gone
  // too.
  const auto buy = [this](auto end) {
    _store->SetResumptionAttempted(true);
    Store().PurchaseProduct();
    EXPECT_EQ(_store->Purchase->Starts, 1);
    end(*_store->Purchase);
    EXPECT_EQ(_stage.Restarts().Blocks, 0);
    EXPECT_FALSE(_store->ResumptionAttempted());
  };
  buy([](auto& purchase) { purchase.OnFail(errors::PaymentError::PaymentFailed()); });
  buy([](auto& purchase) { purchase.OnCancel(); });
  const auto result = std::make_shared<const store::TransactionResult>(store::TransactionResult{.MultiplierId = "4"});
  buy([&](auto& purchase) { purchase.OnSuccess(result); });
  // The first attempt fails before a purchase starts, so it holds no block. The other three are
  // reported while their block is still held, and buy sees it released afterwards.
  EXPECT_THAT(outcomes, ElementsAre(Pair("ERROR_PAYMENT_LOAD_CATALOG", 0), Pair("ERROR_PAYMENT_FAILED", 1),
                                    Pair("ERROR_PAYMENT_TRANSACTION_CANCELED", 1), Pair("bought 4", 1)));
}

TEST_F(SupremeWheelPurchase, ShowsTheCoinsItselfIfThePopupIsGone) {
  using wallet::CurrencyType;
  SellSupremeWheel();
  Store().PurchaseProduct();
  // Nobody listens to PurchaseSuccess here, as when the popup is gone. The server's balance is
  // already 700, and the success has to bring the displayed balance up to it.
  _wallets->SetServerBalance(CurrencyType::Coins, 700);
  _store->Purchase->OnSuccess(std::make_shared<const store::TransactionResult>());
  EXPECT_EQ(_wallets->DisplayBalance(CurrencyType::Coins), 700);
  EXPECT_EQ(_stage.Restarts().Blocks, 0);
}

}  // namespace
}  // namespace qs::daily_spin
