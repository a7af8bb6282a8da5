/*
 * Plays the bonus of the lobby from its button to the return to the lobby, and compares what the
 * client shows with what the backend has recorded. The fixture sets and reads the number of ready
 * bonuses on the backend's side, while the tests tap and look on the client's side. A play takes
 * one ready bonus and sends one collect, also if it is skipped; a failed collect leaves the bonus
 * ready. State that the client should find at its start is set before it starts, and later changes
 * reach it through a trip to the background.
 */
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/ui/canvas_group.h"
#include "sandbox/backend/bonuses.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

constexpr const char* kZarnelBonus = "zarnel_bonus";
constexpr const char* kCollectBonus = "POST /bonuses/collect";
constexpr const char* kPlayBonus = "BonusArea/Play";

class HoldAndSpinJourney : public Journey {
 protected:
  // Asks the backend's record, not the client, so it also tells whether a play was really booked.
  int Ready() { return GetFeature<Bonuses>().Bonus(kZarnelBonus)["stack_count"].As<int>(); }
  void SetReady(int count) { GetFeature<Bonuses>().Offer(kZarnelBonus, {{"stack_count", count}}); }

  bool IsPlaying() { return _stage.IsOpen(*views::ViewDefinitions::HoldAndSpinBonusView); }
  // Expects that the counters show the backend's balances once the bonus has closed by itself.
  void WaitForTheLobby() {
    // The view has to close without a tap within 60 seconds. The two seconds after it are for the
    // counters.
    _stage.WaitUntil([&] { return !IsPlaying(); }, 60);
    _stage.Wait(2);
    ExpectBackendsBalance();
    EXPECT_EQ(_stage.Get<wallet::IGemWalletModel>().DisplayBalance().Value(), GetPlayer().Balance("gems"));
  }
};

TEST_F(HoldAndSpinJourney, PlaysTheBackendsGameAndPaysItOnce) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins"), gems = GetPlayer().Balance("gems");
  Tap(kPlayBonus);
  WaitForWords("spins left");
  WaitForWords("65,000");
  WaitForTheLobby();
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 65'000);
  EXPECT_EQ(GetPlayer().Balance("gems"), gems + 5);
  EXPECT_EQ(CountRequests(kCollectBonus), 1u);
  // The backend begins with one ready bonus, so a single play leaves none and the button goes
  // dead.
  EXPECT_EQ(Ready(), 0);
  EXPECT_FALSE(CanTap(kPlayBonus));
}

// The player claims other coins, and plays while they fly.
TEST_F(HoldAndSpinJourney, IsCountedAtItsEndAlsoWhenOtherCoinsLand) {
  GetFeature<Rewards>().RemoveAll();
  GetFeature<Rewards>().Grant("crm", "", JsonObject{{"id", 1}, {"type", "coins"}, {"value", 70'000}});
  Start();
  Tap("UncollectedPersistenceRewards/Panel/Claim");
  _stage.Wait(0.5f);
  Tap(kPlayBonus);
  WaitForWords("spins left");
  _stage.Wait(5);
  // 2,500,000 at the start and the 70,000 claimed. The bonus is still running, so its own win must
  // not be counted yet.
  EXPECT_EQ(_stage.Get<wallet::ICoinWalletModel>().DisplayBalance().Value(), 2'570'000);
  WaitForTheLobby();
}

TEST_F(HoldAndSpinJourney, TellsOfNoWinBeforeItsAnswer) {
  StartToLobby();
  // The answer takes 6 seconds and the screen is examined after 5, so the client can't know the
  // win yet.
  DelayAnswers("/bonuses/collect", 6);
  Tap(kPlayBonus);
  _stage.Wait(5);
  EXPECT_TRUE(IsPlaying());
  const auto shows = [this](const std::string& news) {
    // Compared with exactly 1, so a part that is still fading in or out counts as not shown.
    return _stage.Find("HoldAndSpinBonusView/" + news).Get<CanvasGroup>()->Alpha() == 1;
  };
  EXPECT_TRUE(shows("Hint"));
  EXPECT_FALSE(shows("CentreWin"));
  _stage.WaitUntil([&] { return shows("Spins"); });
}

TEST_F(HoldAndSpinJourney, SkipsTheWaitForDiamondsAfterAConfirmation) {
  SetReady(0);
  StartToLobby();
  const std::int64_t diamonds = GetPlayer().Balance("diamonds");
  // The first round declines and the second confirms. The checks at the top of the second round
  // thus also show that declining cost no diamonds and brought no bonus.
  for (const char* answer : {"_closeButton", "_confirmButton"}) {
    EXPECT_FALSE(CanTap(kPlayBonus));
    Tap("Diamonds/Skip");
    _stage.WaitForView(*views::ViewDefinitions::DiamondTradeConfirmationBonusPopup);
    EXPECT_EQ(GetPlayer().Balance("diamonds"), diamonds);
    Tap(std::string("DiamondsConfirmationBonusPopup/") + answer);
    _stage.Wait(1);
  }
  EXPECT_EQ(GetPlayer().Balance("diamonds"), diamonds - 10);
  EXPECT_EQ(_stage.Get<wallet::IDiamondWalletModel>().DisplayBalance().Value(), diamonds - 10);
  EXPECT_EQ(Ready(), 1);
  EXPECT_TRUE(CanTap(kPlayBonus));
}

TEST_F(HoldAndSpinJourney, CountsABonusWhenItsWaitEndsAndTellsOnceThatNoMoreFit) {
  // The wait of 20 seconds is set before the start, so the client learns of it while it loads. One
  // bonus is ready and shows no badge; the end of the wait makes it two.
  GetFeature<Bonuses>().StartWait(kZarnelBonus, 20);
  StartToLobby();
  EXPECT_FALSE(_stage.Find("BonusArea/Badge").IsActive());
  _stage.WaitUntil([&] { return _stage.Find("BonusArea/Badge").IsActive(); }, 30);
  EXPECT_EQ(_stage.TextOf("BonusArea/Badge"), "2");
  EXPECT_EQ(Ready(), 2);
  _stage.Wait(1);
  EXPECT_TRUE(_stage.Shows("Next bonus")) << "it has a price for skipping the next wait";

  const std::string limit = "Your Hold & Spin bonuses have reached their limit";
  // Changes just the backend. The client goes on without this wait until it returns from the
  // background.
  GetFeature<Bonuses>().StartWait(kZarnelBonus, 20);
  StayInBackground(1);  // brings the shorter wait
  EXPECT_FALSE(_stage.Shows(limit));
  WaitForWords(limit, 30);
  EXPECT_EQ(_stage.TextOf("BonusArea/Badge"), "3");
  Tap("OkButton");
  // Coming back after a minute must not bring the message again, although the count is still at
  // its limit.
  StayInBackground(60);
  EXPECT_FALSE(_stage.Shows(limit));
}

TEST_F(HoldAndSpinJourney, EndsInTheLobbyWheneverItIsSkipped) {
  GetFeature<Missions>().Advance({{"bonus_collection", 2}});  // else its reward would cover the lobby in between
  GetFeature<Rewards>().RemoveAll();
  // One bonus for each of the three moments below.
  SetReady(3);
  StartToLobby();
  for (const float moment : {0.0f, 1.0f, 20.0f}) {
    SCOPED_TRACE(moment);
    Tap(kPlayBonus);
    _stage.Wait(moment);
    EXPECT_TRUE(IsPlaying());
    // The skip button can't be tapped at each moment of the bonus, so it is tried again after each
    // step until the view has closed.
    while (IsPlaying()) {
      if (CanTap("HoldAndSpinBonusView/_skipButton")) _stage.Tap("HoldAndSpinBonusView/_skipButton");
      _stage.Step(10);
    }
    WaitForTheLobby();
  }
  // A skipped bonus is collected like one that is watched to its end.
  EXPECT_EQ(CountRequests(kCollectBonus), 3u);
}

TEST_F(HoldAndSpinJourney, ReturnsToTheLobbyAfterAFailedCollect) {
  StartToLobby();
  FailOnce(kCollectBonus);
  Tap(kPlayBonus);
  WaitForWords("This bonus could not be shown.");
  // The view stays open behind the error, and closes once the player has confirmed it.
  EXPECT_TRUE(IsPlaying());
  Tap("ErrorView/_button");
  WaitForTheLobby();
  EXPECT_EQ(Ready(), 1);
  EXPECT_TRUE(CanTap(kPlayBonus));
}

}  // namespace
}  // namespace qs::sandbox
