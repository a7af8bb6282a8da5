/*
 * Plays the charms' in-game features through a running client: bets, charging, boost and rest, the
 * quick panel, and the rewards of a boost. A test prepares the data, starts into a game, pushes
 * what the backend would tell and taps or spins as a player, then looks at the widgets, wallets or
 * requests. The waits matter, because looks, popups and timers change over time.
 */
#include <string>
#include <utility>
#include <vector>

#include "base/text.h"
#include "client/core/app/server_time_provider.h"
#include "client/core/utils/timing/time.h"
#include "client/features/charms/in_game/test/in_game_fixture.h"
#include "client/features/charms/in_game/ui/charms_in_game_activation_presenter.h"
#include "client/features/charms/models/charms_selected_model.h"
#include "engine/graphics/camera.h"
#include "engine/ui/canvas.h"

namespace qs::charms {
namespace {

using tutorials::TutorialEvent;
using views::ViewDefinitions;

class CharmInGame : public InGameFixture {
 protected:
  std::int64_t Bet() { return Player().BetConfiguration()->TotalBet(); }
  // The charge is full, and the boost runs for a minute.
  void Complete() {
    TellOfCompletion();
    WaitForView(*ViewDefinitions::CharmChargingCompletePopup);
  }
  // Both times count from the server's clock at the moment of the push. The boost ends after 60
  // seconds and the cooldown after 90, so the charm rests for the 30 between them.
  void TellOfCompletion() {
    const DateTime now = Get<app::IServerTimeProvider>().Time().Now();
    PushProgress(Charge(100, 100, "completed"),
                 {{"boost", JsonObject{{"type", "win_multiplier"},
                                       {"value", 3},
                                       {"seconds_to_expire", 60},
                                       {"expire_time", (now + TimeSpan::FromSeconds(60)).ToIso()}}},
                  {"cooldown_end_ts", (now + TimeSpan::FromSeconds(90)).ToIso()}});
  }
  void ClosePopup() {
    PressBack();
    WaitUntil([this] { return !IsOpen(*ViewDefinitions::CharmChargingCompletePopup); });
  }
};

TEST_F(CharmInGame, RaisesTheBetUntilItCharges) {
  struct Case {
    int Threshold;
    std::optional<TutorialEvent> Step;
    std::int64_t Expected;
  };
  // The game begins with a bet of 500. The tutorial also lowers it.
  for (const Case& each :
       std::vector<Case>{{.Threshold = 0, .Expected = 500},
                         {.Threshold = 501, .Expected = 1000},
                         {.Threshold = 5001, .Expected = 500},  // no bet is high enough
                         {.Threshold = 10, .Step = TutorialEvent::CharmsBoostInMachine, .Expected = 50},
                         {.Threshold = 10, .Step = TutorialEvent::BetUp, .Expected = 500}}) {
    SCOPED_TRACE(each.Expected);
    // With 501 the bet of 500 is one coin short and goes up to 1000. With 10 the boost step lowers
    // it to 50, which is still enough.
    SetThreshold(each.Threshold);
    Tutorial->Step = each.Step;
    // The first case starts the client. The later ones reopen the game, with a refresh in between,
    // as the new threshold has to reach the model before the bet is chosen.
    if (Provider->Player) {
      LeaveGame();
      Await(Charms().Refresh());
      OpenGame();
    } else {
      StartToGameWith(1);
    }
    EXPECT_EQ(Bet(), each.Expected);
  }
}

TEST_F(CharmInGame, DoesNotRaiseTheBetAboveWhatThePlayerHas) {
  SetThreshold(1000);
  JsonObject user = InitData["user"].Members();
  user["balance"] = 999;
  InitData["user"] = std::move(user);
  StartToGameWith(1);
  EXPECT_EQ(Bet(), 500);
}

TEST_F(CharmInGame, ChargesDrainsAndSleeps) {
  StartToGameWith(1);
  EXPECT_TRUE(Looks("Active"));
  PushProgress(Charge(42, 100));
  EXPECT_FLOAT_EQ(Icon().ChargeBar->Progress(), 0.42f);
  Player().SetBet(50);
  Wait(1);
  EXPECT_TRUE(Looks("Sleeping"));
  Player().SetBet(500);
  Wait(1);
  EXPECT_TRUE(Looks("Active"));
}

TEST_F(CharmInGame, SleepsWhileThePlayerSpinsWithATooLowBet) {
  SetThreshold(5001);
  StartToGameWith(1);
  // No bet reaches 5001, yet the charm looks awake until a spin shows that the player goes on
  // without charging it.
  EXPECT_TRUE(Looks("Active"));
  Player().Spin();
  Wait(1);
  EXPECT_TRUE(Looks("Sleeping"));
}

TEST_F(CharmInGame, SleepsAfterItsRestIfTheBetWasLoweredDuringItsBoost) {
  StartToGameWith(1);
  Complete();
  ClosePopup();
  Wait(1);
  Player().SetBet(50);
  Player().Spin();
  Wait(1);
  EXPECT_TRUE(Looks("Charged"));
  Player().FinishSpin();
  // Boost and cooldown both end within these 90 seconds, since they began before the wait. The
  // charm is then free to show the low bet.
  Wait(90);
  Player().Spin();
  Wait(1);
  EXPECT_TRUE(Looks("Sleeping"));
}

TEST_F(CharmInGame, StartsTheTutorialWhenThePlayerCanTapIt) {
  StartToGameWith(1);
  Tutorial->Step = TutorialEvent::CharmsSlotInteraction;
  const auto hasStarted = [this] { return Tutorial->Current.Value() == *Tutorial->Step; };
  Charm(1)->IncreaseUsageAmount(-2);
  Tutorial->StepFinished();
  EXPECT_FALSE(hasStarted()) << "a charm without uses leaves after its boost";
  Charm(1)->IncreaseUsageAmount(2);

  Player().SetIsAutoPlaying(true);
  // The signal comes during auto play and has to be remembered. Neither the end of a round nor the
  // end of auto play is enough; the tutorial starts when a round ends with auto play off.
  Tutorial->StepFinished();
  Player().FinishSpin();
  EXPECT_FALSE(hasStarted());
  Player().SetIsAutoPlaying(false);
  EXPECT_FALSE(hasStarted());
  Player().FinishSpin();
  EXPECT_TRUE(hasStarted());

  // Clears the event of the first start, or hasStarted would already be true in the second half.
  Tutorial->Current.Set({});
  Player().Spin();
  Tutorial->StepFinished();
  EXPECT_FALSE(hasStarted());
  Player().PlayEnded();  // in the crash game, before IsPlaying is false
  EXPECT_TRUE(hasStarted());
}

TEST_F(CharmInGame, BoostsWhenItIsChargedAndThenRests) {
  StartToGameWith(1);
  EXPECT_FALSE(Timer().Container->IsActive());
  Complete();
  EXPECT_FALSE(Looks("Charged")) << "the popup announces it first";
  EXPECT_FALSE(Timer().Container->IsActive());
  ClosePopup();
  Wait(1);
  EXPECT_TRUE(Looks("Charged"));
  EXPECT_TRUE(Timer().BoostTimer->Owner().IsActiveInHierarchy());
  TellOfCompletion();
  Wait(1);
  EXPECT_FALSE(IsOpen(*ViewDefinitions::CharmChargingCompletePopup)) << "the player knows it";

  // 62 seconds after the repeated message the boost of 60 is over and the cooldown of 90 still
  // runs. Another 31 make 93, and the charm is awake again.
  Wait(61);
  EXPECT_TRUE(Looks("Sleeping"));
  EXPECT_EQ(Icon().ChargeBar->Progress(), 0);
  EXPECT_TRUE(Timer().CooldownTimer->Owner().IsActiveInHierarchy());
  Wait(31);
  EXPECT_TRUE(Looks("Active"));
  EXPECT_FALSE(Timer().Container->IsActive());
}

TEST_F(CharmInGame, CountsNothingDownIfItPaysAtOnce) {
  StartToGameWith(1);
  // Without a boost and a cooldown in the message there is no end to count towards.
  PushProgress(Charge(100, 100, "completed"), {});
  WaitForView(*ViewDefinitions::CharmChargingCompletePopup);
  ClosePopup();
  Wait(0.5f);
  EXPECT_FALSE(Timer().Container->IsActive());
}

TEST_F(CharmInGame, CelebratesARewardOnlyDuringItsBoost) {
  StartToGameWith(1);
  Complete();
  ClosePopup();
  const auto finishBoostedRound = [this] {
    PushBoost(R"({"additional_rewards": [{"type": "gems", "value": 3}]})");
    Player().FinishSpin();
    Wait(1);
  };
  Player().Spin();
  finishBoostedRound();
  EXPECT_TRUE(Looks("Rewarded"));
  Player().Spin();
  // The second round starts in the boost and ends after it, so its reward arrives too late to be
  // celebrated.
  Wait(61);
  finishBoostedRound();
  EXPECT_TRUE(Looks("Sleeping"));
}

TEST_F(CharmInGame, IsAbsentWhereNoCharmCharges) {
  CharmsData = JsonArray{CharmsData[1]};  // Frost, which charges in another game
  StartToGameWith(2);
  EXPECT_FALSE(Icon().Owner().IsActive());
}

TEST_F(CharmInGame, DoesNotRaiseTheBetIfItChargesInAnotherGame) {
  SetThreshold(1000);
  // With an empty list the charm charges in this game, as the tests above show; with 9 in it, the
  // threshold of 1000 no longer concerns the bet here.
  CharmsData = Json::Parse(ReplaceAll(CharmsData.ToString(), R"("game_ids":[])", R"("game_ids":[9])"));
  StartToGameWith(1);
  EXPECT_EQ(Bet(), 500);
}

// The quick panel.
class CharmQuickPanel : public InGameFixture {
 protected:
  CharmsInGamePanelView& Panel() { return *Icon().QuickPanel; }
  void OpenPanel() {
    // Clicks both buttons, so that it works with an empty socket as well as with a charm in it.
    Icon().EmptySocketButton->Click();
    Icon().CharmButton->Click();
    Wait(1);
  }
};

TEST_F(CharmQuickPanel, ClosesUnlessItIsUsed) {
  StartToGameWith(1);
  OpenPanel();
  EXPECT_TRUE(Panel().IsOpen());
  // The panel has been open for 9 seconds when it is touched. Without the touch it would not last
  // the next 8, and 11 after the touch it is gone.
  Wait(8);
  TapAt(WorldToScreen(CameraOf(Panel().Owner()), Panel().PanelAreas[0]->Position()));
  Wait(8);
  EXPECT_TRUE(Panel().IsOpen()) << "a touch on the panel starts the time anew";
  Wait(3);
  EXPECT_FALSE(Panel().IsOpen());

  OpenPanel();
  TapAt({3, 3});
  EXPECT_FALSE(Panel().IsOpen()) << "the player has touched something else";

  Tutorial->Step = TutorialEvent::CharmsSlotInteraction;
  Tutorial->StepFinished();
  OpenPanel();
  TapAt({3, 3});
  Wait(20);
  EXPECT_TRUE(Panel().IsOpen()) << "the tutorial explains it";
  // The step changes first and the charm loses its uses, so the new step can't start when the
  // signal comes.
  Tutorial->Step = TutorialEvent::CharmsBoostInMachine;
  Charm(1)->IncreaseUsageAmount(-2);
  Tutorial->StepFinished();
  EXPECT_FALSE(Panel().IsOpen()) << "also if the next step cannot start";
}

TEST_F(CharmQuickPanel, ClosesWithTheBackKeyBeforeTheGame) {
  StartToGameWith(1);
  OpenPanel();
  PressBack();
  Wait(1);
  EXPECT_FALSE(Panel().IsOpen());
  EXPECT_TRUE(IsOpen(*ViewDefinitions::Game));
  PressBack();
  WaitForLobby();
}

TEST_F(CharmQuickPanel, LeadsToTheHubUnlessThePlayerSpins) {
  StartToGame();
  Player().Spin();
  Player().PlayEnded();  // in the crash game, he has cashed out while the round still runs
  OpenPanel();
  EXPECT_TRUE(CanTap(Panel().CharmsHubButton));
  Player().PlayStarted();
  EXPECT_FALSE(CanTap(Panel().CharmsHubButton));
}

TEST_F(CharmQuickPanel, ActivatesAndDeactivatesOnce) {
  StartToGame();
  OpenPanel();
  ASSERT_EQ(Get<CharmsSelectedModel>().SelectedCharm().Value(), Charm(1));
  Panel().ActivationView->ActivateCharmButtonEnabled->Click();
  EXPECT_FALSE(Panel().IsOpen());
  OpenPanel();
  // A second click while the first activation may still be under way must not send another
  // request; one is counted below.
  Panel().ActivationView->ActivateCharmButtonEnabled->Click();
  WaitUntil([this] { return Charms().ActiveCharm() != nullptr; });
  Wait(1);
  EXPECT_EQ(Backend().Sent(kActivate).size(), 1u);
  EXPECT_TRUE(Looks("Active"));

  OpenPanel();
  EXPECT_TRUE(Panel().ActivationView->DeactivateCharmButton->Owner().IsActive());
  Panel().ActivationView->DeactivateCharmButton->Click();
  WaitUntil([this] { return Charms().ActiveCharm() == nullptr; });
  EXPECT_TRUE(Icon().PlainIcon->IsActive());
}

TEST_F(CharmQuickPanel, TellsThatAnActivationHasFailed) {
  StartToGame();
  Backend().Answer(kActivate, {.Status = 400});
  OpenPanel();
  Panel().ActivationView->ActivateCharmButtonEnabled->Click();
  WaitUntil([this] { return !Errors->Reports.empty(); });
  EXPECT_EQ(Errors->Reports[0].Reported.Description, "ERROR_CHARM_ACTIVATE");
  // After the failure the panel has to offer the activation again, not stay in its waiting state.
  OpenPanel();
  EXPECT_TRUE(Panel().ActivationView->ActivateCharmButtonEnabled->Owner().IsActive());
}

TEST_F(CharmQuickPanel, OffersOnlyCharmsThatCanBeActivated) {
  StartToGameWith(1);
  const DateTime now = Get<app::IServerTimeProvider>().Time().Now();
  EXPECT_EQ(GetCharmActivation(*Charm(1), true, now), CharmActivation::Active);
  // Whether the charm is active comes from the argument and not from the socket, in which Charm(1)
  // sits.
  EXPECT_EQ(GetCharmActivation(*Charm(1), false, now), CharmActivation::Possible);
  EXPECT_EQ(GetCharmActivation(*Charm(2), false, now), CharmActivation::Impossible) << "not owned";
  Charm(3)->UpdateCooldownEndTime(now + TimeSpan::FromSeconds(1));
  EXPECT_EQ(GetCharmActivation(*Charm(3), false, now), CharmActivation::Impossible) << "resting";
  Charm(4)->IncreaseUsageAmount(-1);
  EXPECT_EQ(GetCharmActivation(*Charm(4), false, now), CharmActivation::Impossible) << "without uses";
}

// What a boost brings. The player has 10,000 coins and bets 500.
class CharmRewards : public InGameFixture {
 protected:
  void Boost(std::int64_t extra, std::int64_t balance) {
    PushBoost(Json(JsonObject{{"boost_type", "win_multiplier"},
                              {"multiplier", 3},
                              {"user", JsonObject{{"balance", balance}, {"update_version", ++_version}}},
                              {"multiplier_rewards",
                               JsonArray{JsonObject{{"type", "coins"}, {"base_value", 0}, {"total_value", extra}}}}})
                  .ToString());
  }
  int FloatingRewards() {
    return static_cast<int>(Rewards().RewardsParent->GetAllInChildren<CharmGameReward>().size());
  }

 private:
  // Raised before each push, so the first carries 11 and a later one is newer.
  int _version = 10;
};

TEST_F(CharmRewards, FloatUpAfterTheRoundThatEarnedThem) {
  StartToGameWith(1);
  for (const bool isAutoSpin : {false, true}) {
    const std::int64_t before = Coins().DisplayBalance().Value();
    Player().SetIsAutoPlaying(isAutoSpin);
    // Auto play starts its round itself, so a spin here would be one too many.
    if (!isAutoSpin) Player().Spin();
    // From 10,000 coins: 500 are bet, 200 won and 600 added by the boost, which makes 10,300. The
    // display stays at 9,500 until the round ends.
    Boost(600, before - 500 + 200 + 600);  // the balance includes the round's win
    Wait(1);
    EXPECT_EQ(FloatingRewards(), 0);
    EXPECT_EQ(Coins().DisplayBalance().Value(), before - 500);

    Player().FinishSpin(200);
    // Both gains appear together, 300 more than before the round. In auto play the next round has
    // by then taken its bet of 500.
    EXPECT_EQ(Coins().DisplayBalance().Value(), before + 300 - (isAutoSpin ? 500 : 0));
    Wait(0.5f);
    EXPECT_EQ(FloatingRewards(), 1);
    Wait(5);
    EXPECT_EQ(FloatingRewards(), 0);
  }
}

TEST_F(CharmRewards, AreShownAtOnceIfTheRoundIsOver) {
  StartToGameWith(1);
  Player().Spin();
  Player().FinishSpin(0);
  Boost(600, 10100);
  EXPECT_EQ(Coins().DisplayBalance().Value(), 10100);
}

TEST_F(CharmRewards, AreCountedThoughThePlayerHasLeft) {
  StartToGameWith(1);
  auto& gems = Get<wallet::IGemWalletModel>();
  Player().Spin();
  PushBoost(R"({"additional_rewards": [{"type": "gems", "value": 3}],
      "user": {"update_version": 9, "currencies": [{"type": "gems", "value": 3}]}})");
  EXPECT_EQ(gems.DisplayBalance().Value(), 0);
  // The gems are held back while the round runs; leaving the game has to release them, or the
  // display would lack them.
  LeaveGame();
  EXPECT_EQ(gems.DisplayBalance().Value(), 3);

  // Outside the game nothing waits for a round: the coins come to 10,000 - 500 + 600 at once.
  PushBoost(R"({"additional_rewards": [{"type": "coins", "value": 600}, {"type": "reward_pack", "value": {}}],
      "user": {"update_version": 10, "balance": 10100}})");
  EXPECT_EQ(Coins().DisplayBalance().Value(), 10100);
  EXPECT_EQ(Get<wallet::IUncollectedOrbWalletModel>().DisplayBalance().Value(), 1);
}

TEST_F(CharmRewards, WaitForThePopup) {
  StartToGameWith(1);
  PushProgress(Charge(100, 100, "completed"));
  WaitForView(*ViewDefinitions::CharmChargingCompletePopup);
  Player().Spin();
  Boost(600, 10100);
  Player().FinishSpin(0);
  Wait(1);
  EXPECT_EQ(FloatingRewards(), 0);
  // Must not give away the 600 that the popup still holds back, so the display stays at 10,000
  // less the bet.
  Coins().SynchronizeDisplayBalance();  // as the next round does
  EXPECT_EQ(Coins().DisplayBalance().Value(), 9500);
  PressBack();
  Wait(1);
  EXPECT_EQ(FloatingRewards(), 1);
  EXPECT_EQ(Coins().DisplayBalance().Value(), 10100);
}

}  // namespace
}  // namespace qs::charms
