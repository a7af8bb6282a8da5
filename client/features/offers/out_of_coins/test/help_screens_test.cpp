/*
 * Drives three screens of the out-of-coins help through the stage: the plain popup, the bar at the
 * bottom of the lobby and the bar at the top. The tests change the bonus, the free spin, the
 * balance or the bet, and then read what the screen shows and what its neighbours were asked to
 * do. Calls to the neighbours gather in one log that TakeDone empties, so each expectation covers
 * the time since the last look.
 */
#include "client/features/offers/out_of_coins/test/out_of_coins_stage.h"
#include "client/features/offers/out_of_coins/ui/free_spin_lobby_bottom_bar.h"
#include "client/features/offers/out_of_coins/ui/free_spin_top_bar.h"
#include "client/features/offers/out_of_coins/ui/out_of_coins_view.h"
#include "client/gui/views/view_definitions.h"
#include "engine/scene/game_object.h"

namespace qs::offers {
namespace {

using api::shared::AllocatedItem;
using api::shared::UsageType;
using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

class HelpScreens : public testing::Test, protected OutOfCoinsStage {
 protected:
  OutOfCoinsView& OpenPopup() { return Stage.OpenView<OutOfCoinsView>(ViewDefinitions::OutOfCoinsPopup); }
  template <class View>
  View& OpenPart() {
    // The bars are opened straight on the stage and not through a view definition, so their
    // initialisation and their presenter, in this order, are up to the test.
    auto& part = Stage.Open<View>();
    part.Initialize();
    Stage.Presenters().CreatePresenter(part);
    return part;
  }
};

TEST_F(HelpScreens, ThePlainPopupLeadsToTheShopOrBackToTheGame) {
  // The log is compared as a whole and in order. Leaving for the shop first reports the closed
  // popup, then the click, and opens the shop last.
  const struct {
    void (*Leave)(OutOfCoinsStage&, OutOfCoinsView&);
    std::vector<std::string> Done;
  } cases[] = {
      {[](OutOfCoinsStage& s, OutOfCoinsView& view) { s.Stage.Tap(view.CloseButton); }, {"shown loc_legacy", "closed"}},
      {[](OutOfCoinsStage& s, OutOfCoinsView&) { s.Stage.PressBack(); }, {"shown loc_legacy", "closed"}},
      {[](OutOfCoinsStage& s, OutOfCoinsView& view) { s.Stage.Tap(view.ConfirmButton); },
       {"shown loc_legacy", "closed", "clicked loc_legacy shop", "shop"}},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    each.Leave(*this, OpenPopup());
    // Closing takes time, so the popup may still count as open before this wait.
    Stage.Wait(1);
    EXPECT_EQ(TakeDone(), each.Done);
    EXPECT_FALSE(Stage.Views().IsViewOpen(*ViewDefinitions::OutOfCoinsPopup));
  }
}

TEST_F(HelpScreens, ThePlainPopupHasTheFreeCoinsSentToTheLobby) {
  OpenPopup();
  EXPECT_THAT(TakeDone(), ElementsAre("shown loc_legacy"));

  SwitchOn(true);
  // The smallest bet of all games is 100, so a player with exactly 100 can still play and no free
  // coins are requested. With 99 the popup requests them as it opens.
  Near->Server.Set(100);
  OpenPopup();
  EXPECT_THAT(TakeDone(), ElementsAre("shown loc_legacy"));

  Near->Server.Set(99);
  OpenPopup();
  EXPECT_THAT(TakeDone(), ElementsAre("shown loc_legacy", "free coins"));

  // The request now ends in a TimeoutException. The popup turns it into one error report, whose
  // callback closes the popup.
  Near->RefusesHelp = true;
  OpenPopup();
  ASSERT_EQ(Stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(Stage.Errors().Reports[0].Reported.Description, "OOC_ERROR_FREE_COINS_AWARD_FAILED");
  Stage.Errors().Reports[0].Callback();
  Stage.Wait(1);
  EXPECT_FALSE(Stage.Views().IsViewOpen(*ViewDefinitions::OutOfCoinsPopup));
}

TEST_F(HelpScreens, TheLobbyBarOffersTheWheelWhileItsBonusIsReady) {
  SwitchOn(false);
  auto& bar = OpenPart<FreeSpinLobbyBottomBarView>();
  const auto isActive = [&] { return bar.LobbyButtonAnimator->GetBool("Active"); };
  EXPECT_FALSE(isActive());
  ReceiveReadyBonus();
  EXPECT_TRUE(isActive());

  // This collection is started past the bar and answered with an empty list. Ignore drops its
  // outcome, as the test looks at nothing but the effect on the bar and its button.
  Model().CollectFreeSpinBonus().Ignore();
  Backend->Answer(R"({"bonuses": []})");
  Stage.Tap(bar.ClaimButton);
  Stage.Wait(1);
  EXPECT_FALSE(isActive()) << "there was no prize";
  EXPECT_FALSE(Stage.Views().IsViewOpen(*ViewDefinitions::OutOfCoinsPopupWheel));

  ReceiveReadyBonus();
  // The look of the bar and its button are checked apart. A held free spin makes the bar inactive
  // even though a bonus is ready, yet a tap still leads to the wheel.
  GiveFreeSpin();
  EXPECT_FALSE(isActive());

  Stage.Tap(bar.ClaimButton);
  Stage.Wait(1);
  EXPECT_TRUE(Stage.Views().IsViewOpen(*ViewDefinitions::OutOfCoinsPopupWheel));
}

TEST_F(HelpScreens, TheLobbyBarIsHiddenIfOthersOfferTheHelp) {
  // Here the whole object of the bar is inactive, whereas the test above reads a flag of its
  // animator. The engagement switch goes off again before the second check, so that result has to
  // come from the free coins.
  Engagement->IsOn = true;
  EXPECT_FALSE(OpenPart<FreeSpinLobbyBottomBarView>().Owner().IsActive());
  Engagement->IsOn = false;
  SwitchOn(true);
  EXPECT_FALSE(OpenPart<FreeSpinLobbyBottomBarView>().Owner().IsActive());
}

std::vector<std::string> LookOf(const FreeSpinTopBarView& bar) {
  // Lists the flags that are set in a fixed order, so both together always read "Active",
  // "Disabled" and neither gives an empty list.
  std::vector<std::string> look;
  for (const char* each : {"Active", "Disabled"}) {
    if (bar.BarAnimator->GetBool(each)) look.emplace_back(each);
  }
  return look;
}

TEST_F(HelpScreens, TheTopBarShowsWhetherTheFreeSpinPaysTheNextSpin) {
  const auto give = [this](int gameId, std::optional<UsageType> usage) {
    AllocatedItem item;
    item.GameId = gameId;
    item.UsageType = usage;
    GiveFreeSpin(std::move(item));
  };
  constexpr int kAnyGame = -1;
  const auto& inLobby = OpenPart<FreeSpinTopBarView>();
  // With the game id -1, the bar stays without either flag, whether the usage is absent or
  // multi-use. The spin given after the loop differs in both its game and its usage.
  for (const auto usage : {std::optional<UsageType>(), std::optional(UsageType::MultiUse)}) {
    give(kAnyGame, usage);
    EXPECT_THAT(LookOf(inLobby), IsEmpty());
  }
  give(7, UsageType::SingleUse);
  EXPECT_THAT(LookOf(inLobby), ElementsAre("Active"));

  Near->OpenGameWithBets(7);
  // Opened when the free spin is already held, so the bar has to read the present state and cannot
  // wait for an update.
  const auto& inGame = OpenPart<FreeSpinTopBarView>();
  EXPECT_THAT(LookOf(inGame), ElementsAre("Active"));
  // Raises the bet from its start value of 200 to 500, which adds "Disabled" without taking
  // "Active" away.
  Near->Bets->ReportCurrentTotalBet(500);
  EXPECT_THAT(LookOf(inGame), ElementsAre("Active", "Disabled"));
  give(8, UsageType::SingleUse);
  EXPECT_THAT(LookOf(inGame), ElementsAre("Active", "Disabled")) << "the animation for another game decides";
}

TEST_F(HelpScreens, TheTopBarCountsDownToTheEndOfTheFreeSpin) {
  const auto& bar = OpenPart<FreeSpinTopBarView>();
  const std::string before = bar.Countdown->Label->GetText();
  GiveFreeSpin();
  // A free spin without an end leaves the label as it was even when the clock ticks. The one given
  // below ends in 90 seconds, and the same tick changes the label.
  Clocks->TimeChanged(1);
  EXPECT_EQ(bar.Countdown->Label->GetText(), before);

  AllocatedItem item;
  item.ExpireTime = Clocks->Time().Now() + TimeSpan::FromSeconds(90);
  GiveFreeSpin(std::move(item));
  Clocks->TimeChanged(1);
  EXPECT_NE(bar.Countdown->Label->GetText(), before);
}

}  // namespace
}  // namespace qs::offers
