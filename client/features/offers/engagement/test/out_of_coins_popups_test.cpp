/*
 * Checks where the buttons of the out-of-coins popups lead, what they log, and how they cope with
 * late answers, failures and restarts. The tests open a popup directly, tap a button and compare
 * the recorded calls, events and opened views. Requests for help stay pending until a test answers
 * or fails them, and leaving the game stays pending until its task is settled, so a test can close
 * the popup or restart in between.
 */
#include "base/text.h"
#include "client/features/offers/engagement/test/engagement_fixture.h"
#include "client/features/offers/engagement/ui/out_of_coins_with_reward_view.h"

namespace qs::offers {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class OutOfCoinsPopups : public EngagementFixture {
 protected:
  OutOfCoinsPopups() {
    EnterGame();
    SetCoins(500);  // or a visit to the shop would open another popup
  }

  OutOfCoinsWithRewardBaseView& Open(const views::CataloguedView& popup) {
    // The records are emptied before the opening, not after it, because the opening itself logs
    // the event that tests expect at index 0.
    _analytics->Events.clear();
    _around->Calls.clear();
    _help->Calls.clear();
    return _stage.OpenView<OutOfCoinsWithRewardBaseView>(popup);
  }
  OutOfCoinsWithRewardBaseView& OpenHelp() { return Open(ViewDefinitions::OutOfCoinsPopupWithFreeCoins); }

  // Such as "loc_popup_clicked loc_orbs shop".
  std::vector<std::string> Logged() const {
    std::vector<std::string> lines;
    for (const auto& each : _analytics->Events) {
      lines.push_back(each.ActionType);
      for (const auto& detail : {each.ItemId, each.AdditionalData}) {
        // A missing detail adds nothing, not even a space, so an event without details is just its
        // type.
        if (detail) lines.back() += ' ' + *detail;
      }
    }
    return lines;
  }
};

TEST_F(OutOfCoinsPopups, LeadToTheShopOrToTheCoins) {
  const struct {
    const views::CataloguedView& Popup;
    std::string Name;
    std::string Button;
    std::string LeadsTo;
    // Tells whether the lobby button closes the popup by itself; the shop button does so in each
    // of these cases.
    bool Closes;
  } kCases[] = {
      {ViewDefinitions::OutOfCoinsPopupWithMilestoneRewards, "loc_zarnel_milestones", "zarnel_milestones",
       "season's rewards", false},  // the season's screen closes it
      {ViewDefinitions::OutOfCoinsPopupWithZarnelStrikes, "loc_zarnel_strikes", "zarnel_strikes",
       "strikes loc_zarnel_strikes", true},
      {ViewDefinitions::OutOfCoinsPopupWithLowerBet, "loc_lower_bet", "lower_bet", "", true},
  };
  for (const auto& each : kCases) {
    SCOPED_TRACE(each.Name);
    _stage.Tap(Open(each.Popup).ConfirmLobbyButton);
    // An empty text means that no call went out: lowering the bet keeps the player in his game.
    EXPECT_EQ(Join(_around->Calls, ", "), each.LeadsTo);
    EXPECT_EQ(Logged().at(0), "loc_popup_shown " + each.Name);
    EXPECT_EQ(Logged().at(1), "loc_popup_clicked " + each.Name + " " + each.Button);
    // A popup that stays open logs the opening of the rewards in place of its closing.
    EXPECT_EQ(Logged().at(2), each.Closes ? "loc_popup_closed" : "ui_rewards_shown_topbar");
    _stage.Wait(1);
    EXPECT_EQ(OpenPopup() == "none", each.Closes);

    _stage.Tap(Open(each.Popup).ConfirmShopButton);
    // The shop is told the name of the popup that led to it.
    EXPECT_THAT(_around->Calls, ElementsAre("shop " + each.Name));
    EXPECT_THAT(Logged(), ElementsAre("loc_popup_shown " + each.Name, "loc_popup_clicked " + each.Name + " shop",
                                      "loc_popup_closed"));
    _stage.Wait(1);
    EXPECT_EQ(OpenPopup(), "none");
  }
  EXPECT_EQ(_around->Recordings, 0);
}

// Kept out of the table above because the orbs open as a view, which is recorded apart from the
// calls.
TEST_F(OutOfCoinsPopups, OpenTheOrbs) {
  _stage.Tap(Open(ViewDefinitions::OutOfCoinsPopupWithOrbs).ConfirmLobbyButton);
  EXPECT_TRUE(_opened->HasOpened(ViewDefinitions::UncollectedOrbsView));
  _stage.Wait(1);
  EXPECT_EQ(OpenPopup(), "none");
}

TEST_F(OutOfCoinsPopups, CloseWithoutAnyHelp) {
  auto& popup = OpenHelp();
  // The back button must not close the popup.
  _stage.PressBack();
  _stage.Wait(1);
  EXPECT_EQ(OpenPopup(), "OutOfCoinsPopupWithFreeCoins");
  popup.CloseButton->Click();
  // The closing takes time, and the buttons still receive clicks meanwhile. The first choice must
  // win, so neither the shop, the lobby nor a request may follow.
  popup.ConfirmShopButton->Click();  // while the popup plays out
  popup.ConfirmLobbyButton->Click();
  _stage.Wait(1);
  EXPECT_EQ(OpenPopup(), "none");
  EXPECT_THAT(_around->Calls, IsEmpty());
  EXPECT_THAT(_help->Calls, IsEmpty());
}

TEST_F(OutOfCoinsPopups, AskForTheHelpThatTheBackendHas) {
  // With the flow off, the backend's offer decides between free coins and a free spin. With the
  // flow on, free coins are asked for even if that offer is absent. Coins that are already ready
  // need no request.
  const struct {
    const char* Name;
    bool IsFlowOn;
    bool HasFreeCoins;
    bool IsReady;
    std::vector<std::string> Calls;
  } kCases[] = {
      {"free spin", false, false, false, {"free spin"}},
      {"free coins", false, true, false, {"free coins"}},
      {"free coins of the flow", true, false, false, {"free coins"}},
      {"already ready", true, true, true, {}},
  };
  for (const auto& each : kCases) {
    SCOPED_TRACE(each.Name);
    _flags->Enabled.clear();
    if (each.IsFlowOn) _flags->Enabled.insert("engagement_flow");
    _help->HasFreeCoins = each.HasFreeCoins;
    _help->IsReady = each.IsReady;
    auto& popup = OpenHelp();
    _stage.Tap(popup.ConfirmLobbyButton);
    EXPECT_EQ(_help->Calls, each.Calls);
    // More clicks after the first must change nothing: the list of calls ends as a single "lobby",
    // without a shop or a second visit.
    popup.ConfirmLobbyButton->Click();
    popup.ConfirmShopButton->Click();
    // The player goes to the lobby only after the answer; when nothing was asked, he is already on
    // his way.
    if (!each.Calls.empty()) {
      EXPECT_THAT(_around->Calls, IsEmpty());
      _help->Answer();
    }
    EXPECT_THAT(_around->Calls, ElementsAre("lobby"));
    ClosePopup();
  }
}

TEST_F(OutOfCoinsPopups, LeadToTheLobbyAfterAFailure) {
  _stage.Tap(OpenHelp().ConfirmLobbyButton);
  _help->Fail();
  EXPECT_THAT(_around->Calls, IsEmpty());
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(_stage.Errors().Reports[0].Reported.Description, "OOC_ERROR_FREE_COINS_AWARD_FAILED");
  // The way to the lobby hangs on the callback of the error, so he stays in the game until it
  // runs.
  _stage.Errors().Reports[0].Callback();
  EXPECT_THAT(_around->Calls, ElementsAre("lobby"));
}

TEST_F(OutOfCoinsPopups, LeaveAPlayerInHisGameWhoHasClosedThem) {
  auto& popup = OpenHelp();
  _stage.Tap(popup.ConfirmLobbyButton);
  _stage.Tap(popup.CloseButton);
  _stage.Wait(1);
  // The answer comes after the popup has closed and must not pull the player out of his game.
  _help->Answer();
  EXPECT_THAT(_around->Calls, IsEmpty());
  _stage.Tap(OpenHelp().ConfirmLobbyButton);
  ClosePopup();
  // A failure after the closing is dropped, not reported, as nobody waits for the result any more.
  _help->Fail();
  EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
}

class BonusReadyPopup : public OutOfCoinsPopups {
 protected:
  // Returns with the game still being left and the loading panel up. The test then settles the
  // task to decide how the leaving ends.
  void Play() {
    _stage.Tap(Open(ViewDefinitions::OutOfCoinsPopupWithBonusReady).ConfirmLobbyButton);
    EXPECT_TRUE(IsLoading());
  }
  bool IsLoading() { return Get<app::IUIStateModel>().GetActiveStatus(app::UIState::ShowingLoadingPanel); }
};

TEST_F(BonusReadyPopup, OpensTheBonusInTheLobby) {
  Play();
  _around->Leaving.TrySetResult();
  EXPECT_TRUE(_opened->HasOpened(ViewDefinitions::HoldAndSpinBonusView));
  EXPECT_FALSE(IsLoading());
}

TEST_F(BonusReadyPopup, PlaysTheTransitionOfTheTiersFirst) {
  _extraTiers->IsOn = true;
  Play();
  // Unlike the request for free coins, this path goes on after the popup has closed: the player
  // has already chosen the bonus.
  ClosePopup();
  _around->Leaving.TrySetResult();
  ASSERT_TRUE(_opened->HasOpened(ViewDefinitions::BonusReadyTransitionView));
  // The transition receives the next step as its payload and must call it at its end; only then
  // does the bonus with tiers open.
  const auto onTransitionEnd = _opened->PayloadAs<Action>();
  onTransitionEnd();
  EXPECT_TRUE(_opened->HasOpened(ViewDefinitions::HoldAndSpinBonusTiersView));
}

TEST_F(BonusReadyPopup, CanBeLeftWhenTheGameCannot) {
  Play();
  _around->Leaving.TrySetException(std::make_exception_ptr(Exception("stuck")));
  // The loading panel must also go away on failure, or it would cover a popup that the player
  // still has to close.
  EXPECT_FALSE(IsLoading());
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(_stage.Errors().Reports[0].Severity, errors::ErrorSeverity::Silent);
  ClosePopup();
}

TEST_F(BonusReadyPopup, OpensNothingAfterARestart) {
  Play();
  // The restart comes while the game is being left. The continuation still runs when the task
  // completes, but must not open a view in the new session.
  _stage.Restarts().Restart();
  _around->Leaving.TrySetResult();
  EXPECT_FALSE(_opened->Opened);
}

TEST_F(BonusReadyPopup, LogsWhatElseWaits) {
  // Opens the popup anew for each reading; this also empties the events, so index 0 belongs to
  // this opening.
  const auto shownAs = [this] {
    Open(ViewDefinitions::OutOfCoinsPopupWithBonusReady);
    ClosePopup();
    return Logged().at(0);
  };
  ReceiveBonuses(R"([{"type": "zarnel_bonus", "ready_to_collect": true}])");
  EXPECT_EQ(shownAs(), "loc_popup_shown loc_bonus_ready");
  _tiers->Uncollected.Set(1);
  AddReward(RewardSourceType::ZarnelMilestone);
  EXPECT_EQ(shownAs(), "loc_popup_shown loc_bonus_ready_zarnel_milesones");
}

}  // namespace
}  // namespace qs::offers
