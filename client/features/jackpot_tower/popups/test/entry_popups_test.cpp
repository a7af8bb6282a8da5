/*
 * Tests the way from the loading screen to the entry popups and the start of a run, free or paid.
 * A test typically starts a tower in a chosen state, opens a view, taps its buttons and then plays
 * the backend by answering or failing the request that is waiting. In between it checks what the
 * player sees, such as the open popup and the diamonds shown. Moving the clock to 12:30 makes the
 * next free run due in a tower from PaidTower, and midnight ends the event.
 */
#include "client/features/jackpot_tower/popups/test/tower_popups_fixture.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_entry_popups.h"
#include "client/features/jackpot_tower/popups/ui/jackpot_tower_loading_screen.h"

namespace qs::jackpot_tower {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewLayerNames;

class TowerEntryPopupsTest : public TowerPopupsFixture {
 protected:
  TowerEntryPopupsTest() { LoadTrades(OrbTrade(1)); }

  // The next free run is due at half past twelve.
  static Json PaidTower(Json run = Run(0)) {
    return TowerWith(std::move(run), {{"replay_limit", JsonObject{{"reset_timestamp", "2026-03-02T12:30:00Z"}}}});
  }
  // The default of 100 diamonds is exactly the price of a run, so a purchase brings the balance to
  // 0.
  JackpotTowerPaidEntryPopupView& OpenPaidEntry(std::int64_t diamonds = 100) {
    Start(PaidTower());
    GiveDiamonds(diamonds);
    return _stage.OpenView<JackpotTowerPaidEntryPopupView>(ViewDefinitions::JackpotTowerPaidEntryPopup,
                                                           {.Payload = views::Payload("lobby")});
  }
  // The displayed balance, which falls as soon as the player confirms, before the backend has
  // answered.
  std::int64_t ShownDiamonds() { return Diamonds().DisplayBalance().Value(); }
};

TEST_F(TowerEntryPopupsTest, LeadsFromTheLoadingScreenToWhatFits) {
  const auto load = [&] {
    const auto loading = Make<TaskReference<>>();
    loading->CancellationTokenSource.emplace();
    const CompletionSource<> bundle;
    loading->Task = bundle.GetTask();
    auto& screen = _stage.OpenView<JackpotTowerLoadingScreenView>(
        ViewDefinitions::JackpotTowerLoadingScreen,
        {.Payload = views::Payload(JackpotTowerLoadingScreenPayload{loading, "lobby"})});
    loading->Progress.Set(0.6f);
    // The bundle fills the first half of the bar: 0.6 of it gives 0.3, and the finished bundle
    // gives 0.5.
    EXPECT_FLOAT_EQ(screen.ProgressBar->Progress(), 0.3f);
    bundle.TrySetResult();
    EXPECT_FLOAT_EQ(screen.ProgressBar->Progress(), 0.5f);
    _stage.Wait(2);
  };
  const JsonObject limit{{"replay_limit", JsonObject{{"enabled", true}, {"limit", 3}}}};
  // The second argument of Run makes the difference: 0 leads to the free popup, 1 to the paid one,
  // and 3 with a limit of 3 to the one that refuses access.
  const std::pair<Json, const views::CataloguedView*> cases[] = {
      {TowerWith(Run(0, 0)), &ViewDefinitions::JackpotTowerFreeEntryPopup},
      {TowerWith(Run(0, 1)), &ViewDefinitions::JackpotTowerPaidEntryPopup},
      {TowerWith(Run(0, 3), limit), &ViewDefinitions::JackpotTowerNoAccessPopup},
  };
  for (const auto& [tower, popup] : cases) {
    Start(tower);
    load();
    EXPECT_TRUE(IsOpen(*popup));
  }

  // The free run is due by now, so the entry command fetches the tower again; when that fails, the
  // loading screen closes and the error is reported.
  Start(PaidTower());
  SetTime("2026-03-02T12:30:00Z");
  _stage.Step(2);
  load();
  _api->Fail();
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerLoadingScreen));
  EXPECT_THAT(Reported(), ElementsAre("JACKPOT_TOWER_ERROR:REWARD_TOWER_GET_API_ERROR"));

  SetTime("2026-03-03T00:00:00Z");
  Start(TowerWith(Run(0)));
  load();
  EXPECT_FALSE(_stage.Views().HasViewOnLayer(ViewLayerNames::Popups)) << "nothing fits an ended event";
}

TEST_F(TowerEntryPopupsTest, StartsAFreeRun) {
  Start(TowerWith(Run(0, 0)));
  auto& popup = _stage.OpenView<JackpotTowerFreeEntryPopupView>(ViewDefinitions::JackpotTowerFreeEntryPopup);
  _stage.Tap(popup.ClaimButton);
  // While the request is under way, neither a second tap nor the back button has an effect.
  EXPECT_FALSE(_stage.CanTap(popup.ClaimButton));
  _stage.PressBack();
  EXPECT_TRUE(IsOpen(ViewDefinitions::JackpotTowerFreeEntryPopup));
  _api->Answer(TowerWith(Run(1)));
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerFreeEntryPopup));
  EXPECT_THAT(TakeEvents(), ElementsAre("jackpot_tower_event_screen_opened", "jackpot_tower_play_button_clicked"));
}

TEST_F(TowerEntryPopupsTest, SellsARun) {
  auto& popup = OpenPaidEntry(99);
  // One diamond short of the price, the unlock button is hidden; it appears with the new balance
  // while the popup stays open.
  EXPECT_FALSE(popup.DiamondTrade->UnlockButton->Owner().IsActive());
  GiveDiamonds(100);
  EXPECT_TRUE(popup.DiamondTrade->UnlockButton->Owner().IsActive());
  EXPECT_EQ(_stage.TextOf(popup.DiamondTrade->UnlockCost), "100");

  _stage.Tap(popup.ClaimButton);
  _stage.PressBack();
  EXPECT_EQ(ShownDiamonds(), 100);
  _stage.Wait(1);
  _stage.Tap(popup.ClaimButton);
  _stage.Tap("_confirmButton");
  EXPECT_EQ(ShownDiamonds(), 0);
  EXPECT_EQ(_api->Asked.back(), "unlock");
  _api->Answer(TowerWith(Run(1)));
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerPaidEntryPopup));
}

// After a failed unlock the popup asks for the tower: a run that has started counts as paid,
// otherwise the diamonds come back and the failure is reported.
TEST_F(TowerEntryPopupsTest, AsksForTheRunBeforeItReportsAFailure) {
  for (const bool hasPaid : {true, false}) {
    _stage.Tap(OpenPaidEntry().ClaimButton);
    _stage.Tap("_confirmButton");
    _api->Fail();
    EXPECT_EQ(_api->Asked.back(), "get");
    // Drops the events so far, so that only those caused by the answer are compared.
    TakeEvents();
    _api->Answer(PaidTower(Run(hasPaid ? 1 : 0)));
    if (hasPaid) {
      EXPECT_THAT(TakeEvents(), ElementsAre("jackpot_tower_play_button_clicked"));
      Reported();
    } else {
      EXPECT_EQ(ShownDiamonds(), 100);
      _stage.Errors().Reports.back().Callback();
      EXPECT_THAT(Reported(), ElementsAre("JACKPOT_TOWER_ERROR:REWARD_TOWER_UNLOCK_API_ERROR"));
    }
    EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerPaidEntryPopup));
  }
}

TEST_F(TowerEntryPopupsTest, EndsAPaymentWhosePopupIsClosed) {
  auto& popup = OpenPaidEntry();
  _stage.Tap(popup.ClaimButton);
  _stage.Tap("_confirmButton");
  _stage.Wait(1);
  _stage.Tap(popup.CloseButton);
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerPaidEntryPopup));
  // The first failure is for the unlock, the second for the request for the tower that follows it.
  _api->Fail();
  _api->Fail();
  EXPECT_EQ(ShownDiamonds(), 100);
  EXPECT_THAT(Reported(), IsEmpty());
}

TEST_F(TowerEntryPopupsTest, StartsNoRunInATowerThatHasJustEnded) {
  HoldExitOf<JackpotTowerFreeEntryPopupView>(ViewDefinitions::JackpotTowerFreeEntryPopup);
  for (const bool hasStarted : {true, false}) {
    // The former round left the clock at the end of the event.
    SetTime("2026-03-02T12:00:00Z");
    Start(TowerWith(Run(0, 0)));
    _stage.Tap(
        _stage.OpenView<JackpotTowerFreeEntryPopupView>(ViewDefinitions::JackpotTowerFreeEntryPopup).ClaimButton);
    SetTime("2026-03-03T00:00:00Z");
    _stage.Step(2);
    if (hasStarted) {
      _api->Answer(TowerWith(Run(1)));
    } else {
      _api->Fail(TowerNotFound());
      _api->Fail(TowerNotFound());
    }
    LetItGo();
    _stage.Wait(1);
    EXPECT_FALSE(_stage.Views().HasViewOnLayer(ViewLayerNames::Popups));
    EXPECT_THAT(Reported(), IsEmpty());
  }
}

TEST_F(TowerEntryPopupsTest, SellsNothingOnceThePlayerHasClosedIt) {
  HoldExitOf<JackpotTowerPaidEntryPopupView>(ViewDefinitions::JackpotTowerPaidEntryPopup);
  auto& popup = OpenPaidEntry();
  // The held exit keeps the closed popup on its layer, where its claim button must no longer work.
  _stage.Tap(popup.CloseButton);
  EXPECT_FALSE(_stage.CanTap(popup.ClaimButton));
  LetItGo();
}

TEST_F(TowerEntryPopupsTest, HandsOverToTheNextFreeRun) {
  auto& popup = OpenPaidEntry();
  EXPECT_TRUE(popup.NextFreeEntryCaption->IsActive());
  _stage.Tap(popup.ClaimButton);
  SetTime("2026-03-02T12:30:00Z");
  _stage.Wait(2);
  EXPECT_FALSE(IsOpen(ViewDefinitions::DiamondTradeConfirmationPopup));
  _api->Answer(TowerWith(Run(0, 0)));
  EXPECT_TRUE(IsOpen(ViewDefinitions::JackpotTowerFreeEntryPopup));
  EXPECT_EQ(ShownDiamonds(), 100);
}

TEST_F(TowerEntryPopupsTest, AsksAgainIfTheBackendsClockIsBehind) {
  OpenPaidEntry();
  SetTime("2026-03-02T12:30:00Z");
  _stage.Wait(2);
  _api->Answer(PaidTower());
  _stage.Wait(2);
  // One request from the start, one when the free run fell due, and one more because the answer
  // still showed a paid tower.
  EXPECT_THAT(_api->Asked, ElementsAre("get", "get", "get"));
  _api->Answer(TowerWith(Run(0, 0)));
  EXPECT_TRUE(IsOpen(ViewDefinitions::JackpotTowerFreeEntryPopup));
}

TEST_F(TowerEntryPopupsTest, ClosesWithTheEvent) {
  Start(TowerWith(Run(0)));
  GiveDiamonds(100);
  auto& popup = _stage.OpenView<JackpotTowerPaidEntryPopupView>(ViewDefinitions::JackpotTowerPaidEntryPopup);
  // A tower without a time for the next free run leaves the caption hidden.
  EXPECT_FALSE(popup.NextFreeEntryCaption->IsActive());
  _stage.Tap(popup.ClaimButton);
  SetTime("2026-03-03T00:00:00Z");
  _stage.Step(2);
  EXPECT_FALSE(IsOpen(ViewDefinitions::DiamondTradeConfirmationPopup));
  EXPECT_FALSE(IsOpen(ViewDefinitions::JackpotTowerPaidEntryPopup));
}

}  // namespace
}  // namespace qs::jackpot_tower
