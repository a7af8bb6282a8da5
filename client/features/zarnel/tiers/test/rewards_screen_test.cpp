/*
 * Drives the rewards screen from the outside and checks what it shows and which calls it sends to
 * its neighbours. A test sets points and waiting rewards, opens the screen, acts as the player,
 * and then answers the pending price, refresh, collection or unlock request by hand. That makes
 * the time between request and answer testable, which is where double clicks, late answers and
 * failures matter. Calls are recorded as strings in the order they happen, and taking them empties
 * the record, so each check covers what came after the previous one.
 */
#include "client/features/zarnel/boosted_reward_data.h"
#include "client/features/zarnel/tiers/test/rewards_screen_fixture.h"
#include "client/features/zarnel/tiers/ui/rewards_tier_info_popup.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::zarnel {
namespace {

using rewards::RewardSourceType;
using rewards::RewardType;
using testing::ElementsAre;
using testing::IsEmpty;
using wallet::CurrencyType;
using wallet::DiamondTradeStatus;

// Runs while the program's globals are initialised, before a test opens the view. The leaderboard
// test needs three rows to show cases such as 1, 6, 7.
const bool kHasThreePlaces = AmendSkeleton<TopTierJackpotRewardItemView>("_leaderboardPlaceItems", {.Count = 3});

class RewardsScreenTest : public RewardsScreenFixture {
 protected:
  // The rewards of these milestones wait to be collected.
  void AddWaiting(const std::vector<int>& milestones) {
    // The number serves both as the reward's id and, as text, as its link to the milestone.
    // AddWaiting({100}) therefore belongs to the milestone at 100 points and shows up as "collect
    // 100".
    for (const int each : milestones) {
      _neighbours->Waiting.push_back(std::make_shared<api::shared::UncollectedReward>(api::shared::UncollectedReward{
          .UncollectedRewardId = each, .LinkedId = std::to_string(each), .Item = rewards::samples::Coins(1, each)}));
    }
  }
  // The trade has to be on before the screen opens, or no price is requested and there is nothing
  // to answer. The calls made so far are dropped, so a test starts with an empty record.
  void OpenWithPrice(std::int64_t cost) {
    _neighbours->IsTradeOn = true;
    Open();
    _neighbours->AnswerPrice(cost);
    TakeCalls();
  }
  // Answers the question asked last, so the confirmation popup has to be requested first.
  void Confirm(DiamondTradeStatus answer = DiamondTradeStatus::Accepted) { _neighbours->Answer->Dispatch(answer); }
  // The list is emptied before the callbacks run, so a report raised by a callback would wait for
  // the next call and not disturb this loop. Running the callback stands for the player dismissing
  // the message.
  std::vector<std::string> TakeReported() {
    std::vector<std::string> reported;
    for (const auto& each : std::exchange(_stage.Errors().Reports, {})) {
      reported.push_back(each.Reported.Description);
      if (each.Callback) each.Callback();
    }
    return reported;
  }
};

TEST_F(RewardsScreenTest, ShowsThePriceOfTheNextMilestone) {
  SetPoints(150);
  _neighbours->IsTradeOn = true;
  Open();
  EXPECT_TRUE(IsLoading());
  EXPECT_TRUE(_stage.States().Active.contains(app::UIState::Rewards));
  _neighbours->AnswerPrice(40);
  EXPECT_FALSE(IsLoading());
  EXPECT_EQ(ShownPrice(), "40");
  EXPECT_THAT(_neighbours->Sources,
              ElementsAre(RewardSourceType::ZarnelMilestone, RewardSourceType::ZarnelMilestoneBoost));

  // The third milestone is the step into the next tier, which has no row of its own.
  SetPoints(299);
  // Going from 150 to 299 points changes the next milestone, so a new price is loaded even though
  // none is shown for this one.
  EXPECT_TRUE(IsLoading());
  _neighbours->AnswerPrice(50);
  EXPECT_FALSE(IsLoading());
  EXPECT_EQ(ShownPrice(), "");
  SetPoints(300);
  _neighbours->AnswerPrice(60);
  EXPECT_EQ(ShownPrice(), "60");

  // Clears the earlier requests, so that the empty record below proves that neither one more point
  // nor a changed balance asks for a price again.
  TakeCalls();
  SetPoints(301);
  _wallets->IncrementDisplayBalance(CurrencyType::Diamonds, 5);
  EXPECT_THAT(TakeCalls(), IsEmpty()) << "the same milestone keeps its price";
  SetPoints(500);
  _neighbours->AnswerPrice(70);
  EXPECT_EQ(ShownPrice(), "");

  Close();
  EXPECT_FALSE(_stage.States().Active.contains(app::UIState::Rewards));
}

TEST_F(RewardsScreenTest, OpensWithoutAPriceToo) {
  Open();
  EXPECT_EQ(Rows().size(), 3u);
  EXPECT_THAT(TakeCalls(), IsEmpty());
  Close();

  _neighbours->IsTradeOn = true;
  Open();
  // A refused price must still end the loading, as the rewards can be collected without it.
  _neighbours->RefusePrice();
  EXPECT_FALSE(IsLoading());
  EXPECT_EQ(Rows().size(), 3u);
  _list->Updated();
  _neighbours->AnswerPrice(40);
  EXPECT_EQ(ShownPrice(), "40") << "it asks again";
  // The next milestone is another one from here on, so the 40 on display no longer applies and has
  // to go even though its replacement was refused.
  SetPoints(100);
  _neighbours->RefusePrice();
  EXPECT_EQ(ShownPrice(), "") << "the player would pay another price";
  _list->Updated();
  _neighbours->AnswerPrice(60);
  EXPECT_EQ(ShownPrice(), "60");
  Close();

  // The trade is still on, so this opening leaves a price request pending when the screen closes.
  Open();
  Close();
  _neighbours->AnswerPrice(40);  // nobody waits for it any more
  EXPECT_THAT(TakeReported(), IsEmpty());
}

TEST_F(RewardsScreenTest, CollectsOneMilestone) {
  AddWaiting({100, 200, 777});
  // The first milestone gets an extra reward with the id 777, which matches the third waiting
  // entry. One click has to collect both ids in a single call.
  _track->Ladder.Value()->front()->Milestones.front()->MilestoneExtraReward = std::make_shared<BoostedRewardData>(
      100, BoostedRewardData::Rewards{rewards::samples::Value(RewardType::Gems, 5, 777)});
  SetPoints(250);
  Open();
  CollectButton(0).Click();
  // The second click comes while the first request is unanswered and must not send another. The
  // single block stays until the answer arrives.
  CollectButton(0).Click();
  EXPECT_THAT(TakeCalls(), ElementsAre("milestone topbar", "collect 100 777"));
  EXPECT_EQ(_neighbours->Blocks, 1);
  _neighbours->Collection->Dispatch({});
  EXPECT_EQ(_neighbours->Blocks, 0);
  EXPECT_FALSE(CollectButton(0).Interactable);

  // The hub changes the origin reported with the milestone from "topbar" to "mission_hub".
  _hub->IsOn = true;
  CollectButton(1).Click();
  EXPECT_THAT(TakeCalls(), ElementsAre("milestone mission_hub", "collect 200"));
  _neighbours->Collection->ReportFail(std::make_exception_ptr(TimeoutException()));
  EXPECT_EQ(_neighbours->Blocks, 0);
  EXPECT_TRUE(CollectButton(1).Interactable) << "the player can try again";
}

TEST_F(RewardsScreenTest, AsksForARewardOnceWhileOthersAreCollected) {
  AddWaiting({100, 200, 400});
  _track->Uncollected.Set(3);
  SetPoints(450);
  Open();
  CollectButton(0).Click();
  // The next click replaces the pending collection in the fake, so the first one is kept here to
  // be answered on its own.
  const auto first = _neighbours->Collection;
  CollectButton(1).Click();
  TakeCalls();
  first->Dispatch({});
  // The update rebuilds nothing for the second milestone: its request is still unanswered, and an
  // enabled button would let the player ask twice.
  _list->Updated();
  EXPECT_FALSE(CollectButton(1).Interactable);

  // Takes out the collected 100. Of the remaining 200 and 400, the former is already on its way,
  // so collecting everything may ask for 400 alone.
  _neighbours->Waiting.erase(_neighbours->Waiting.begin());
  _view->FooterParent->GetInChildren<RewardsFooterView>()->CollectAllButton->Click();
  EXPECT_THAT(TakeCalls(), ElementsAre("milestone topbar", "collect 400"));
}

TEST_F(RewardsScreenTest, FetchesTheRewardsWhenThePlayerReturns) {
  Open();
  Arrive();
  EXPECT_TRUE(IsLoading());
  _neighbours->Refresh->Dispatch();
  EXPECT_THAT(TakeCalls(), ElementsAre("refresh rewards"));
  _list->IsReceived = true;
  // Arriving again without having left must not fetch anything. Once the state has moved to the
  // popup layer, the next arrival counts as a return and fetches again.
  Arrive();  // a banner has changed another state
  EXPECT_FALSE(IsLoading());
  _stage.States().Properties.Set(
      std::make_shared<app::StateProperties>(app::StateProperties{.Layer = app::UILayer::Popup}));
  EXPECT_THAT(TakeCalls(), IsEmpty());
  Arrive();
  EXPECT_THAT(TakeCalls(), ElementsAre("refresh rewards"));
}

TEST_F(RewardsScreenTest, CollectsARewardThatIsNotListedYet) {
  SetPoints(100);
  Open();
  // Nothing is waiting for this milestone yet, so the click refreshes the list first instead of
  // collecting.
  CollectButton(0).Click();
  _neighbours->Refresh->Dispatch();
  EXPECT_THAT(TakeCalls(), ElementsAre("refresh rewards"));
  EXPECT_TRUE(CollectButton(0).Interactable) << "it is still not listed";
  CollectButton(0).Click();
  // The reward appears before the refresh is answered. The click is remembered across the refresh
  // and leads to the collection without a second one.
  AddWaiting({100});
  _neighbours->Refresh->Dispatch();
  EXPECT_THAT(TakeCalls(), ElementsAre("refresh rewards", "milestone topbar", "collect 100"));
}

TEST_F(RewardsScreenTest, OffersNoRewardThatWasCollectedOnAnotherPhone) {
  SetPoints(100);
  Open();
  CollectButton(0).Click();
  // The reward becomes collected while the refresh started by the click is pending. Unlike a
  // reward that is merely not listed, it must not get its button back.
  _track->Ladder.Value()->front()->Milestones.front()->Rewards.front()->SetIsCollected(true);
  _list->Updated();
  _neighbours->Refresh->Dispatch();
  EXPECT_FALSE(CollectButton(0).Interactable);
}

TEST_F(RewardsScreenTest, CollectsEverythingAndRevealsOrbs) {
  AddWaiting({100});
  // This pack is linked to the milestone at 200 and appears as the 0 in "collect 100 0".
  _neighbours->Waiting.push_back(rewards::samples::Uncollected(rewards::samples::Pack("orb"), "200"));
  _track->Uncollected.Set(2);
  SetPoints(250);
  Open();
  const auto footer = [&]() -> auto& { return *_view->FooterParent->GetInChildren<RewardsFooterView>(); };
  EXPECT_EQ(_stage.TextOf(footer().AmountLabel), "2");
  footer().CollectAllButton->Click();
  // Neither this click nor the one on the single milestone may send anything, since everything is
  // already being collected. The amount drops to 0 at once and returns to 2 when the request
  // fails.
  footer().CollectAllButton->Click();
  CollectButton(0).Click();
  EXPECT_EQ(_stage.TextOf(footer().AmountLabel), "0");
  EXPECT_THAT(TakeCalls(), ElementsAre("milestone topbar", "collect 100 0"));
  EXPECT_EQ(_neighbours->Blocks, 2);
  _neighbours->Collection->ReportFail(std::make_exception_ptr(TimeoutException()));
  EXPECT_EQ(_stage.TextOf(footer().AmountLabel), "2");
  EXPECT_TRUE(CollectButton(0).Interactable);

  Arrive();
  _neighbours->Refresh->Dispatch();
  TakeCalls();
  footer().CollectAllButton->Click();
  Close();  // what the orbs held is only counted then
  // The answer arrives after the screen has closed and must still release the blocks, or the
  // player would stay locked out of input.
  _neighbours->Collection->Dispatch({std::make_shared<rewards::RewardPacksPayload>(_neighbours->Waiting)});
  EXPECT_THAT(TakeCalls(), ElementsAre("milestone topbar", "collect 100 0"));
  EXPECT_EQ(_neighbours->Blocks, 0);
}

TEST_F(RewardsScreenTest, SellsTheNextMilestoneOnce) {
  _wallets->SetServerBalance(CurrencyType::Diamonds, 100);
  OpenWithPrice(40);
  _view->ShowDiamondConfirmationPopup();
  // A cancelled question leaves "ask 40" as the one call, with no unlock after it.
  Confirm(DiamondTradeStatus::Cancelled);
  EXPECT_THAT(TakeCalls(), ElementsAre("ask 40"));

  _view->ShowDiamondConfirmationPopup();
  Confirm();
  // The unlock is still pending, so a further attempt must not even ask.
  _view->ShowDiamondConfirmationPopup();
  EXPECT_THAT(TakeCalls(), ElementsAre("ask 40", "unlock"));
  EXPECT_EQ(_neighbours->Blocks, 1);
  _list->CanFetch = false;  // the milestone is paid all the same
  _neighbours->Unlocks.back().TrySetResult();
  EXPECT_THAT(TakeCalls(), ElementsAre("get rewards", "price"));
  _neighbours->AnswerPrice(50);
  EXPECT_EQ(_neighbours->Blocks, 0);
  // The displayed balance agrees with the server's 100, so no local deduction is left over after
  // the unlock.
  EXPECT_EQ(_wallets->DisplayBalance(CurrencyType::Diamonds), 100);
  EXPECT_THAT(TakeReported(), IsEmpty());

  // The player reached the milestone while he read the question, and the next one is dearer.
  _view->ShowDiamondConfirmationPopup();
  // The question named 50 but the price is now 60. The acceptance was for the old price, so no
  // "unlock" may follow.
  _neighbours->Cost = 60;
  Confirm();
  EXPECT_THAT(TakeCalls(), ElementsAre("ask 50"));

  _frenzy->IsActive.Set(true);
  // Drops what the start of the frenzy triggered, leaving the question as the first call on
  // record.
  TakeCalls();
  _view->ShowDiamondConfirmationPopup();
  _frenzy->IsActive.Set(false);  // the milestone brings less now
  Confirm();
  EXPECT_THAT(TakeCalls(), ElementsAre("ask 60"));
}

TEST_F(RewardsScreenTest, TellsThePlayerWhatFailed) {
  OpenWithPrice(40);
  _view->ShowDiamondConfirmationPopup();
  Confirm();
  _neighbours->Unlocks.back().TrySetException(std::make_exception_ptr(TimeoutException()));
  EXPECT_EQ(_neighbours->Blocks, 0);
  // Taking the report also runs its callback, so calls made from there are included in the check
  // that follows.
  EXPECT_THAT(TakeReported(), ElementsAre("ERROR_ZARNEL_MILESTONE_UNLOCK"));
  EXPECT_THAT(TakeCalls(), ElementsAre("ask 40", "unlock", "close"));

  Arrive();
  _neighbours->Refresh->ReportFail(std::make_exception_ptr(TimeoutException()));
  EXPECT_THAT(TakeReported(), ElementsAre("ERROR_NETWORK_GENERIC"));
  EXPECT_THAT(TakeCalls(), ElementsAre("refresh rewards", "close"));
}

TEST_F(RewardsScreenTest, ShowsTheLeaderboardAroundThePlayer) {
  // The places are out of order on purpose, as the rows must come out sorted.
  for (const int each : {3, 6, 1, 7, 2}) _leaderboard->Top.push_back({.Place = each});
  struct {
    std::optional<int> Own;
    // For place 7 the rows are the leader, the place just ahead and the player: 1, 6, 7. Places 2
    // and 3 fall within the first three, and 0 gets those too. Without an own entry no row is
    // shown.
    std::vector<int> Places;
  } const cases[] = {{7, {1, 6, 7}}, {2, {1, 2, 3}}, {3, {1, 2, 3}}, {0, {1, 2, 3}}, {std::nullopt, {}}};
  _track->Ladder.Value()->back()->TierIndex = TierConstants::TierFiveIndex;  // has the leaderboard
  Open();
  const auto& rows = _view->RewardsContainer->GetTopTierJackpotRewardItemView()->PlaceItems;
  const auto shownFor = [&](std::optional<int> own) {
    _leaderboard->Own.reset();
    if (own) _leaderboard->Own = seasons::LeaderboardUser{.Place = *own};
    _leaderboard->LeaderboardUpdated();
    std::vector<int> places;
    // Rows are reused between cases and may hold old text, so hidden ones are skipped.
    for (const auto& row : rows) {
      if (row->Owner().IsActive()) places.push_back(std::stoi(row->UserRankLabel->GetText()));
    }
    return places;
  };
  for (const auto& each : cases) EXPECT_EQ(shownFor(each.Own), each.Places);
  // With two leaders, the second row goes to the other first place and not to 6, the place just
  // ahead of the player.
  _leaderboard->Top.push_back({.Place = 1});
  EXPECT_THAT(shownFor(7), ElementsAre(1, 1, 7)) << "two players share the first place";

  const auto& item = *_view->RewardsContainer->GetTopTierJackpotRewardItemView();
  item.Owner().SetParent(&*_view->ContentPanel);
  _leaderboard->IsRunning.Set(true);
  EXPECT_TRUE(item.LeaderboardAnimator->GetBool("IsActive"));
  _frenzy->HasEnded.Set(true);
  EXPECT_TRUE(item.LeaderboardAnimator->GetBool("IsActive")) << "the race goes on after a frenzy";
}

TEST_F(RewardsScreenTest, FollowsAFrenzy) {
  _track->Uncollected.Set(1);
  Open();
  // Looks the footer up on each call, because the start and end of a frenzy replace it and a kept
  // reference would dangle.
  const auto footer = [&]() -> auto& { return *_view->FooterParent->GetInChildren<RewardsFooterView>(); };
  EXPECT_FALSE(dynamic_cast<FrenzyFooterView*>(&footer()));
  _frenzy->Increase = 0.25;
  _frenzy->IsActive.Set(true);
  _stage.Step();
  auto* frenzyFooter = dynamic_cast<FrenzyFooterView*>(&footer());
  ASSERT_TRUE(frenzyFooter);
  EXPECT_EQ(_stage.TextOf(frenzyFooter->AmountLabel), "1");
  _clock->TimeChanged(0);
  EXPECT_EQ(_stage.TextOf(frenzyFooter->Timer), "00:01:30");
  // A negative time must leave the last text standing instead of being formatted.
  _frenzy->Left = -1;
  _clock->TimeChanged(0);
  EXPECT_EQ(_stage.TextOf(frenzyFooter->Timer), "00:01:30") << "the frenzy is over";

  _frenzy->IsActive.Set(false);
  _frenzy->HasEnded.Set(true);
  _stage.Step();
  EXPECT_FALSE(dynamic_cast<FrenzyFooterView*>(&footer()));
  EXPECT_TRUE(_view->FrenzyEnd->Owner().IsActive());
  EXPECT_FALSE(_frenzy->HasEnded.Value()) << "the player has seen it";

  // Hidden by hand, so that the check below can tell whether the end is shown again.
  _view->FrenzyEnd->Owner().SetActive(false);
  _frenzy->IsActive.Set(true);
  _frenzy->HasEnded.Set(true);
  _stage.Step();
  EXPECT_TRUE(dynamic_cast<FrenzyFooterView*>(&footer())) << "a frenzy runs, although an earlier one has ended";
  EXPECT_FALSE(_view->FrenzyEnd->Owner().IsActive()) << "it would seem to be over already";
  EXPECT_FALSE(_frenzy->HasEnded.Value());
  EXPECT_FALSE(IsLoading());
}

TEST_F(RewardsScreenTest, LeadsToOtherScreens) {
  Open();
  _view->LeaderboardButtonClicked("banner");
  _view->OpenShop(shop::ShopTab::Diamonds);
  EXPECT_THAT(TakeCalls(), ElementsAre("open Leaderboard", "get more zarnel_rewards_view", "shop Diamonds"));
  // With the presenter bound, the popup really opens and can be closed by a tap. Both take time,
  // hence the waits.
  _stage.Presenters().Bind<RewardsTierInfoView, RewardsTierInfoPresenter>();
  _view->InfoButtonClicked();
  const auto isOpen = [&] { return _stage.Views().IsViewOpen(*views::ViewDefinitions::RewardsTierInfoPopup); };
  _stage.WaitUntil(isOpen);
  _stage.Tap("ExtraTiers_Navigation_InfoPopup_V2/_closeButton");
  _stage.WaitUntil([&] { return !isOpen(); });
}

}  // namespace
}  // namespace qs::zarnel
