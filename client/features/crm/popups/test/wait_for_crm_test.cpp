/*
 * Drives the popup that waits while the backend logs a click on a CRM, and checks what follows:
 * counters, navigation, pack reveals, errors. The fixture publishes a player with equal balances,
 * then `Click` opens a CRM with several targets and taps its picture. A test ends the wait itself
 * by dispatching or failing `ClickReport`, and by answering the reward list where a pack is due.
 * `TakeCalls` empties the record of calls, so each expectation covers just what happened since the
 * last one.
 */
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/features/crm/popups/test/popups_fixture.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/legacy_popup_transition.h"
#include "client/gui/views/tween_view_transition.h"

namespace qs::crm {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// Starts with a balance of 1 in all four wallets, so that a test can tell a counter that moved
// from one that did not.
class WaitForCrmTest : public PopupsFixture {
 protected:
  WaitForCrmTest() { SetBalances(1); }

  void SetBalances(int each) {
    // This fragment ends the string of the type name and closes its object. For `each` = 2,
    // `coins` becomes `{"type": "coins", "value": 2}`.
    const std::string value = R"(", "value": )" + std::to_string(each) + "}";
    _router->Publish<api::shared::IPlayer>(
        api::Read<api::shared::Player>(R"({"currencies": [{"type": "coins)" + value + R"(, {"type": "gems)" + value +
                                       R"(, {"type": "zarnel)" + value + R"(, {"type": "diamonds)" + value + "]}"));
  }
  // Coins, gems, Zarnel and diamonds.
  std::vector<std::int64_t> Counters() {
    using enum wallet::CurrencyType;
    // Reads the displayed balances, which may lag behind the balances that `SetBalances`
    // publishes. The tests depend on this difference.
    auto& wallets = Get<wallet::IWalletsModel>();
    return {wallets.DisplayBalance(Coins), wallets.DisplayBalance(Gems), wallets.DisplayBalance(Zarnel),
            wallets.DisplayBalance(Diamonds)};
  }
  // Taps a CRM that gives all of these.
  std::shared_ptr<PlayedCrm> Click(const std::string& targets) {
    const auto crm = Crm(R"({"type": "multiple", "target_to_award": "all", "targets": [)" + targets + "]}");
    _stage.Tap(Open(ViewDefinitions::MultiTargetCrm, crm).ImageButton);
    // Drops the calls that opening and tapping caused, so that later expectations see only the
    // effects of the backend's answer.
    TakeCalls();
    return crm;
  }
  bool IsWaiting() { return IsOpen(ViewDefinitions::WaitForCrm); }
  void WaitForWaiting() {
    _stage.WaitUntil([this] { return IsWaiting(); });
    // Stays for another second to show that the popup does not close by itself before the answer.
    _stage.Wait(1);
    EXPECT_TRUE(IsWaiting());
  }
};

TEST_F(WaitForCrmTest, ShowsWhatWasGivenOnceTheBackendHasLoggedTheClick) {
  // Brings the counters to the initial balance of 1. The expectations below are counted from
  // there.
  for (const auto currency : {wallet::CurrencyType::Coins, wallet::CurrencyType::Gems, wallet::CurrencyType::Zarnel,
                              wallet::CurrencyType::Diamonds}) {
    Get<wallet::IWalletsModel>().SynchroniseDisplayBalance(currency);
  }
  // The rows build on each other, since a counter keeps its value from row to row. In the second
  // row the gem counter stays at 1, although a `currency` target names gems; it first moves in the
  // third row, with a `gems` target.
  const struct {
    const char* Targets;
    std::vector<std::int64_t> Counters;
    std::vector<std::string> Calls;
  } cases[] = {
      {R"({"type": "badge"})", {1, 1, 1, 1}, {}},
      {R"({"type": "coins"}, {"type": "currency", "value": {"type": "gems"}})", {2, 1, 1, 1}, {}},
      {R"({"type": "gems"}, {"type": "game_ui", "target_id": 5}, {"type": "url", "target_id": 6})",
       {2, 3, 1, 1},
       {"go to 5 of offer"}},
      {R"({"type": "zarnel_points"}, {"type": "allocated_item"})", {2, 3, 4, 1}, {"fetch items"}},
      {R"({"type": "currency", "value": {"type": "diamonds"}})", {2, 3, 4, 5}, {}},
  };
  // Row n publishes a balance of n for all currencies, but only what the row gave may catch up.
  // Zarnel is given in row four, so its counter jumps from 1 to 4, while coins still show 2 from
  // row two.
  int balance = 1;
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Targets);
    const auto crm = Click(each.Targets);
    WaitForWaiting();
    SetBalances(balance++);
    // The new balance is known by now, yet nothing may happen until the click is logged.
    EXPECT_THAT(TakeCalls(), IsEmpty());
    crm->ClickReport->Dispatch();
    EXPECT_EQ(Counters(), each.Counters);
    EXPECT_EQ(TakeCalls(), each.Calls);
    // The next row opens its CRM on the same layer, so the layer has to be empty first.
    _stage.WaitUntil([this] { return !_stage.Views().HasViewOnLayer("Popups"); });
  }
}

TEST_F(WaitForCrmTest, ClosesItsPopupEvenIfTheAnswerComesFirst) {
  // A transition of half a second keeps the CRM popup busy while the answer is already there. The
  // view is registered under the landscape asset path, from which the popup is then built.
  const auto slow = GrowTemplate<MultiTargetCrmView>();
  slow->Add<views::TweenViewTransition>().Duration = 0.5f;
  slow->Add<views::LegacyPopupTransition>();
  _stage.Bundles().Add(ViewDefinitions::MultiTargetCrm->LandscapeAssetPath, slow);
  const auto crm = Crm(R"({"type": "currency", "value": {"type": "diamonds"}})");
  // Reported before the tap, so the click has its answer from the start and there is nothing left
  // to wait for.
  crm->ClickReport->Dispatch();
  SetBalances(7);
  _stage.Tap(Open(ViewDefinitions::MultiTargetCrm, crm).ImageButton);
  EXPECT_EQ(Counters().back(), 7);
  _stage.Wait(3);
  EXPECT_FALSE(_stage.Views().HasViewOnLayer("Popups"));
}

TEST_F(WaitForCrmTest, RevealsPacksAfterTheirCollection) {
  // In the second round the list holds a pack from ads instead of one from a CRM. It must not be
  // revealed, but the wait must end all the same.
  for (const bool hasPack : {true, false}) {
    const auto crm = Click(R"({"type": "reward_pack"}, {"type": "coin_shop", "target_id": 5})");
    WaitForWaiting();
    crm->ClickReport->Dispatch();
    _stage.Wait(1);
    // A logged click is not enough here: with a pack among the targets, the popup also waits for
    // the list of rewards, and navigation waits with it.
    EXPECT_TRUE(IsWaiting());
    EXPECT_THAT(TakeCalls(), IsEmpty());
    const auto pack = std::make_shared<api::shared::UncollectedReward>(api::shared::UncollectedReward{
        .UncollectedRewardId = 1,
        .Source = hasPack ? api::shared::RewardSourceType::Crm : api::shared::RewardSourceType::Ads,
        .Item = rewards::samples::Pack("reward_pack_gold", {rewards::samples::Coins(100)})});
    _rewards->AnswerList({pack});
    // Only a pack from a CRM is collected, so only then is there a request to answer.
    if (hasPack) _rewards->AnswerCollect(100);
    if (hasPack) {
      EXPECT_THAT(TakeCalls(), ElementsAre("go to 5 of offer", "reveal"));
    } else {
      EXPECT_THAT(TakeCalls(), ElementsAre("go to 5 of offer"));
    }
    _stage.WaitUntil([this] { return !IsWaiting(); });
  }
}

// Covers both failures. If the click cannot be logged, the error's callback closes the popup
// without navigation; if the rewards cannot be listed, the callback is the restart action.
TEST_F(WaitForCrmTest, ShowsAFailureOverThePopup) {
  const auto failure = std::make_exception_ptr(Exception("offline"));
  // A reference to the live list, so the second failure is found at index 1, after the first.
  auto& reports = _stage.Errors().Reports;
  auto crm = Click(R"({"type": "coins"}, {"type": "coin_shop", "target_id": 5})");
  WaitForWaiting();
  crm->ClickReport->ReportFail(failure);
  _stage.Wait(1);
  EXPECT_TRUE(IsWaiting());
  ASSERT_EQ(reports.size(), 1u);
  reports[0].Callback();
  _stage.WaitUntil([this] { return !IsWaiting(); });
  EXPECT_THAT(TakeCalls(), IsEmpty());

  crm = Click(R"({"type": "reward_pack"}, {"type": "coin_shop", "target_id": 5})");
  WaitForWaiting();
  crm->ClickReport->Dispatch();
  _rewards->Lists.back().TrySetException(failure);
  _stage.Wait(1);
  EXPECT_TRUE(IsWaiting());
  ASSERT_EQ(reports.size(), 2u);
  EXPECT_EQ(reports[1].Callback, _stage.Restarts().RestartAction());
  EXPECT_THAT(TakeCalls(), IsEmpty());
}

TEST_F(WaitForCrmTest, EndsWithASoftRestart) {
  for (const bool succeeds : {true, false}) {
    const auto crm = Click(R"({"type": "coins"}, {"type": "coin_shop", "target_id": 5})");
    WaitForWaiting();
    _stage.Restarts().Restart();
    // Clears the layer while the wait is still pending. The late answer, be it a success or a
    // cancellation, must then neither navigate nor report an error.
    _stage.Layers().GetLayer("Popups").ClearLayer();
    if (succeeds) {
      crm->ClickReport->Dispatch();
    } else {
      crm->ClickReport->ReportFail(std::make_exception_ptr(OperationCancelledException()));
    }
    EXPECT_THAT(TakeCalls(), IsEmpty());
    EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
  }
}

}  // namespace
}  // namespace qs::crm
