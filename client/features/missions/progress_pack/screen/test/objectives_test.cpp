/*
 * Checks the list of objectives: their states, grouped rewards, claims of a single objective and
 * the scroll position. Two objectives are set up in advance, one that can be claimed after payment
 * and one in progress. A claim hands its tokens to _pack, which leaves the trade pending until the
 * test completes it or lets it fail, so the tests can close the screen or remove the pack in
 * between. A successful claim leads to the rewards popup, a failed one to an error report.
 */
#include "client/features/missions/progress_pack/screen/test/progress_pack_screen_fixture.h"

namespace qs::missions {
namespace {

using rewards::samples::Coins;
using rewards::samples::Currency;
using rewards::samples::Pack;
using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

class ProgressPackObjectivesTest : public ProgressPackScreenFixture {
 protected:
  using Item = MissionProgressPackObjectiveListItem;

  // Token 1 is held and its objective completed, so it can be claimed as soon as the pack is paid.
  // Token 2 is not held.
  ProgressPackObjectivesTest() {
    _pack->AddObjective(1, Status::Completed, {Coins(40)});
    _pack->AddObjective(2, Status::InProgress, {Coins(50)});
    _pack->HeldTokens = {1};
  }

  // The tile's state, as its animator shows it.
  static std::string StateOf(const Item& item) {
    // The position in the array is the animator's progressState, so the order matters. With
    // isLocked set and a progressState of 1, the result is "locked completed".
    const char* const names[] = {"in progress", "completed", "claimed"};
    return std::string(item.TileAnimator->GetBool("isLocked") ? "locked " : "") +
           names[item.TileAnimator->GetInteger("progressState")];
  }
  static Strings StatesOf(MissionProgressPackMainView& view) {
    Strings states;
    for (const auto& each : view.Objectives->Items()) states.push_back(StateOf(*each));
    return states;
  }
  // Opens the pack and claims its first objective.
  MissionProgressPackMainView& Claim() {
    // Has to come before the click, since an unpaid objective only shows its locked tooltip.
    _pack->IsPaid = true;
    auto& view = OpenPack();
    view.Objectives->Items()[0]->ClaimButton->Click();
    EXPECT_TRUE(view.Objectives->LoadingPanel->IsActive());
    EXPECT_TRUE(IsLoading()) << "the player could claim all rewards meanwhile";
    return view;
  }
};

TEST_F(ProgressPackObjectivesTest, LocksThemUntilThePackIsBought) {
  auto& view = OpenPack();
  EXPECT_THAT(StatesOf(view), ElementsAre("locked completed", "locked in progress"));
  const Handle<Item> item = view.Objectives->Items()[0];
  EXPECT_FALSE(item->LockedTooltip->IsActive());
  item->ClaimButton->Click();
  EXPECT_TRUE(item->LockedTooltip->IsActive());
  item->ClaimButton->Click();
  EXPECT_FALSE(view.Objectives->LoadingPanel->IsActive());
  EXPECT_THAT(_pack->Traded, IsEmpty());
  // Both clicks on the locked objective are recorded, and neither reaches Traded.
  EXPECT_THAT(_neighbours->Calls, ElementsAre("open 7 from lobby", "locked 10", "locked 10"));

  _pack->IsPaid = true;
  // The open list follows the update, so the same view loses its locks without being opened again.
  _pack->ProgressPackUpdated();
  EXPECT_THAT(StatesOf(view), ElementsAre("completed", "in progress"));
  _pack->IsCompleted = true;
  _pack->ProgressPackUpdated();
  EXPECT_TRUE(view.Objectives->AllRewardsCollected->IsActive());
  EXPECT_FALSE(view.Objectives->List->IsActive());
  // Completing the pack also empties the items and does not merely hide their list.
  EXPECT_THAT(StatesOf(view), IsEmpty());
}

TEST_F(ProgressPackObjectivesTest, GroupsTheRewards) {
  const auto pack = Pack("A", {Coins()});
  // Rewards is keyed by token id, so this replaces what the first objective shows. Its five
  // rewards repeat the coins and the pack, leaving three different ones, which still need the
  // second panel. The single reward of the second objective does not.
  _pack->Rewards[1] = {Coins(), Coins(), pack, Currency("diamonds"), pack};
  auto& view = OpenPack();
  const Item& many = *view.Objectives->Items()[0];
  ASSERT_EQ(many.RewardPanels.size(), 2u);
  EXPECT_TRUE(many.RewardPanels[1]->Owner().IsActive());
  EXPECT_TRUE(many.BottomRewards->IsActive());
  EXPECT_TRUE(many.InfoButton->IsActive());
  const Item& one = *view.Objectives->Items()[1];
  EXPECT_FALSE(one.RewardPanels[1]->Owner().IsActive());
  EXPECT_FALSE(one.BottomRewards->IsActive());
  EXPECT_FALSE(one.InfoButton->IsActive());
}

TEST_F(ProgressPackObjectivesTest, LeavesOutWhatTheBackendHasMisconfigured) {
  // The two gaps differ: the first objective loses its token, while the second keeps token 2 but
  // has no rewards listed for it. Both are left out of the list and reported silently, without
  // disturbing the player.
  _pack->Pack->Objectives[0]->Rewards.clear();
  _pack->Rewards.erase(2);
  auto& view = OpenPack();
  EXPECT_THAT(StatesOf(view), IsEmpty());
  Strings messages;
  for (const auto& each : _stage.Errors().Reports) {
    EXPECT_EQ(each.Severity, errors::ErrorSeverity::Silent);
    messages.push_back(MessageOf(each.Reported.Exception()));
  }
  EXPECT_THAT(messages,
              ElementsAre("Progress pack objective allocated item not found for objective instance: objective1, "
                          "template: 10. This should not happen.",
                          "Progress pack rewards not found for allocated item id: 2. This should not happen."));
}

TEST_F(ProgressPackObjectivesTest, ClaimsOne) {
  auto& view = Claim();
  // One trade with one token. It stays pending until the test sets its result.
  EXPECT_THAT(_pack->Traded, ElementsAre(ElementsAre(1)));
  const Handle<Item> item = view.Objectives->Items()[0];
  _pack->Trades.back().TrySetResult(Granted({Coins(40)}));
  // No frame passes after the result is set, so the panel has to end within that call.
  EXPECT_FALSE(view.Objectives->LoadingPanel->IsActive());
  EXPECT_EQ(StateOf(*item), "claimed");
  auto& popup = Popup<rewards::UncollectedRewardsView>(ViewDefinitions::MissionProgressPackUncollectedRewardsPopup);
  _stage.Tap(popup.ClaimButton);
  _stage.WaitUntil([&] { return !IsOpen(ViewDefinitions::MissionProgressPackUncollectedRewardsPopup); });
  EXPECT_TRUE(IsPackOpen());
  EXPECT_THAT(_neighbours->Calls, ElementsAre("open 7 from lobby", "claim 10, the last"));
}

TEST_F(ProgressPackObjectivesTest, ReportsAFailedClaim) {
  auto& view = Claim();
  _pack->Trades.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_FALSE(view.Objectives->LoadingPanel->IsActive());
  // The objective falls back to "completed" and is not shown as claimed, since nothing was
  // granted.
  EXPECT_EQ(StatesOf(view)[0], "completed");
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  const auto report = _stage.Errors().Reports[0];
  EXPECT_EQ(report.Reported.Description, "ERROR_PROGRESS_PACK_OBJECTIVE_MISCONFIGURED");
  // The reporter only records, so the test runs the callback itself. That callback is what closes
  // the pack.
  report.Callback();
  _stage.Step(30);
  EXPECT_FALSE(IsPackOpen());
}

TEST_F(ProgressPackObjectivesTest, CanCloseDuringAClaim) {
  auto& view = Claim();
  // The claim is cut off in two ways: first by closing the view properly, then by destroying its
  // object outright. Neither may be reported as a failed claim.
  _stage.Views().CloseView(view);
  _stage.WaitUntil([&] { return !IsPackOpen(); });
  _stage.Step(3);
  Destroy(Claim().Owner());
  _stage.Step();
  EXPECT_TRUE(_stage.Errors().Reports.empty()) << "the player gets his rewards";
}

TEST_F(ProgressPackObjectivesTest, OutlivesThePackDuringAClaim) {
  Claim();
  // The pack goes while the trade is pending. The rewards popup still has to come first and stay
  // until it is claimed; only then may the expired popup open, and only once.
  _pack->Pack = nullptr;
  _pack->ProgressPackUpdated();
  _stage.Step(5);
  _pack->Trades.back().TrySetResult(Granted({Coins(40)}));
  auto& popup = Popup<rewards::UncollectedRewardsView>(ViewDefinitions::MissionProgressPackUncollectedRewardsPopup);
  _stage.Step(5);
  _stage.Tap(popup.ClaimButton);
  _stage.Tap(Popup<views::BaseClosableView>(ViewDefinitions::MissionProgressPackExpiredPopup).CloseButton);
  _stage.WaitUntil([&] { return !IsPackOpen(); });
  EXPECT_EQ(std::ranges::count(_neighbours->Calls, "expired"), 1);
}

TEST_F(ProgressPackObjectivesTest, ScrollsToTheMostRelevantOne) {
  // Together with the two from the constructor this makes ten objectives, with token n at index n
  // - 1.
  for (int token = 3; token <= 10; ++token) _pack->AddObjective(token, Status::InProgress, {Coins()});
  _pack->IsPaid = true;
  auto& view = OpenPack();
  const auto& scroll = *view.Objectives->Scroll;
  const float width = view.Objectives->ItemTemplate.Original().Rect().Size().X;
  ASSERT_GT(width, 0);
  // Gives the index of the item at the left edge. The content moves left as the list scrolls, so
  // its X is negative: at -6 widths the result is 6. The wait lets the scrolling finish before the
  // position is read.
  const auto scrolledTo = [&] {
    _stage.Wait(1.5f);
    return std::lround(scroll.Content->AnchoredPosition().X / -width);
  };
  EXPECT_EQ(scrolledTo(), 0) << "the first one can be claimed";

  // The first objective is still completed, but without its token there is nothing to claim, so
  // the list moves on to index 1.
  _pack->HeldTokens.clear();
  _pack->ProgressPackUpdated();
  EXPECT_EQ(scrolledTo(), 1) << "the first one in progress";

  for (int i = 0; i < 9; ++i) _pack->Pack->Objectives[i]->Status = Status::Completed;
  // Token 9 belongs to index 8, which is now the one to claim. Four items fill the view, so the
  // list can scroll no further than 10 - 4 = 6, and index 8 is visible there.
  _pack->HeldTokens = {9};
  view.PaymentTile().ClaimButtonClicked();  // its popup is about to open
  _pack->ProgressPackUpdated();
  EXPECT_EQ(scrolledTo(), 1) << "not below a popup";
  // The scrolling that was held back is made up for now, without another ProgressPackUpdated.
  view.PaymentTile().OnUpperPopupClosed();
  EXPECT_EQ(scrolledTo(), 6) << "the last four fill the view";

  // Four items fit the view exactly, so neither edge has anything beyond it to hint at.
  _pack->Pack->Objectives.resize(4);
  _pack->ProgressPackUpdated();
  EXPECT_FALSE(scroll.LeftEdge->IsActive());
  EXPECT_FALSE(scroll.RightEdge->IsActive());
}

}  // namespace
}  // namespace qs::missions
