/*
 * Raises a deer by feeding it candies in a live event, from the welcome through three stages to
 * the replay, and disturbs this with failed stages, lost answers and the end of the event. The
 * client is driven by taps, while Game gives direct access to the backend's side of the same
 * event, to arrange a state or to compare candies. Where a test sets up candies, a finished game
 * or an early end, it does so before the client opens the event.
 */
#include <string>
#include <utility>

#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/liveops.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class SnowyAdventureJourney : public Journey {
 protected:
  static constexpr const char* kEvent = "lagoon_dive_runtime";

  // The cast is to a reference, so it throws if the event runs another kind of game.
  SnowyAdventure& Game() { return dynamic_cast<SnowyAdventure&>(GetFeature<LiveOps>().Game(kEvent)); }

  void OpenEvent() { Tap("LiveOpsEventButton[1]/Body"); }
  void OpenForTheFirstTime() {
    StartToLobby();
    OpenEvent();
    Tap("SnowyWelcome/Feeding/Panel/Continue");
    Tap("SnowyWelcome/Growing/Panel/Ok");
  }
  void Feed(int candies) {
    for (int i = 0; i < candies; ++i) Tap("Overlay/Feed");
  }
  void FeedToTheWheel() {
    // A stage takes 28 candies: 5, 8 and 10 for the milestones and 5 more to reach the wheel.
    for (const int candies : {5, 8, 10}) {
      Feed(candies);
      WaitForWords("Milestone complete!");
    }
    Feed(5);
    Tap("SnowyWheel/Wheel/SpinButton");
    Tap("SnowyWheelReward/Panel/Collect");
  }
  // The event ends while the player could start again.
  void SeeTheEndBehind(const char* startAgain) {
    GetFeature<LiveOps>().EndAt(kEvent, DateTime::UtcNow() + TimeSpan::FromSeconds(40));
    StartToLobby();
    OpenEvent();
    _stage.WaitUntil([&] { return CanTap(startAgain); }, 20);
    // The event ends 40 seconds after the method began, so this wait passes the end however long
    // the loading took. The button stays on the screen meanwhile, and the tap on it meets an event
    // that is over.
    _stage.Wait(40);
    Tap(startAgain);
    Tap("Ended/Panel/Close");
    ReachLobby();
  }
  void Leave() {
    Tap("Overlay/Close");
    ReachLobby();
    _stage.WaitUntil([this] { return ClientCoins() == GetPlayer().Balance("coins"); });
  }
};

TEST_F(SnowyAdventureJourney, RaisesADeerAndThenAnother) {
  // Enough for the whole test: three stages of 28 are 84, and the second deer gets one more.
  Game().SetQuantity(100);
  OpenForTheFirstTime();
  const std::int64_t coins = GetPlayer().Balance("coins");
  FeedToTheWheel();
  WaitForWords("STAGE 2/3");
  // The three milestones pay 5,000, 10,000 and 20,000, and the wheel pays the last 10,000.
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 5'000 + 10'000 + 20'000 + 10'000);
  EXPECT_EQ(Game().Quantity(), 100 - 28);
  FeedToTheWheel();
  WaitForWords("STAGE 3/3");
  FeedToTheWheel();
  Tap("Replay/Panel/Continue");
  WaitForWords("STAGE 1/3");
  Feed(1);
  Leave();
}

TEST_F(SnowyAdventureJourney, CollectsTheDailyGiftOnce) {
  OpenForTheFirstTime();
  const std::int64_t candies = Game().Quantity();
  Tap("Overlay/Gift/Collect");
  WaitForWords("x5");
  EXPECT_EQ(Game().Quantity(), candies + 5);
  WaitForWords(std::to_string(candies + 5));
  _stage.Wait(3);
  EXPECT_FALSE(CanTap("Overlay/Gift/Collect"));
  Leave();
}

TEST_F(SnowyAdventureJourney, StartsAFailedStageAgain) {
  OpenForTheFirstTime();
  Feed(3);
  // Lets the feeding reach the backend before the candies are counted.
  _stage.Wait(3);
  const std::int64_t candies = Game().Quantity();
  Leave();
  Game().EndStage();
  OpenEvent();
  Tap("SnowyStageReset/Panel/Continue");
  // The failed stage gives back the three candies that were fed in it.
  WaitForWords(std::to_string(candies + 3));
  Feed(1);
  Leave();
}

TEST_F(SnowyAdventureJourney, ComesBackWithTheCandyThatThePlayerHasBought) {
  OpenForTheFirstTime();
  const std::int64_t candies = Game().Quantity();
  GetStore().Preset = PlayStore::Outcome::Buy;
  Tap("Overlay/Candy/Shop");
  Tap("SnowyShop/Panel/Product0/Buy");
  _stage.WaitForView(*views::ViewDefinitions::LiveOpsCollectiblePaymentResumptionComplete);
  Tap("_claimButton");
  WaitForWords("x20");
  WaitForWords(std::to_string(candies + 20));
  Leave();
}

// The server has acted on the request. The player leaves by the error and finds everything as it should be.
TEST_F(SnowyAdventureJourney, PaysOnceWhenAnAnswerIsLost) {
  std::string lost;
  int times = 0;
  GetBackend().Intercept([&](const SentRequest& request, const auto& serve) {
    // The request is served first and its answer dropped afterwards, so the backend has paid while
    // the client knows nothing of it. With an empty text in lost, everything passes.
    ScriptedAnswer answer = serve();
    if (lost.empty() || !request.Path.ends_with(lost)) return answer;
    ++times;
    answer.Fault = Mishap::Drop;
    return answer;
  });
  OpenForTheFirstTime();
  const std::int64_t coins = GetPlayer().Balance("coins"), candies = Game().Quantity();
  // The coins are running totals: 5,000, then 10,000 more, then 20,000 more. The candies are those
  // of one milestone, and fed adds them up to 5, 13 and 23.
  const struct {
    const char* Lost;
    int Candies;
    std::int64_t Coins;
  } milestones[] = {
      {"/collectibles/trade", 5, 5'000}, {"/minigames/play", 8, 15'000}, {"/rewards/collect", 10, 35'000}};
  int fed = 0;
  for (const auto& each : milestones) {
    SCOPED_TRACE(each.Lost);
    lost = each.Lost;
    Feed(each.Candies);
    fed += each.Candies;
    _stage.Wait(8);
    lost.clear();
    // Makes sure that an answer was really lost in this pass, and sets the count back for the
    // next. The client may have tried more than once, so the exact number is left open.
    EXPECT_GT(std::exchange(times, 0), 0);
    FindBackToTheLobby();
    OpenEvent();
    _stage.WaitUntil([this] { return CanTap("Overlay/Feed"); }, 30);
    _stage.Wait(5);
    EXPECT_EQ(GetPlayer().Balance("coins"), coins + each.Coins);
    EXPECT_EQ(Game().Quantity(), candies - fed);
  }
  Leave();
  _stage.TakeErrors();
}

TEST_F(SnowyAdventureJourney, TellsThatTheEventHasEnded) {
  // The loading and the first candy have to fit into these 40 seconds. The second wait of 40 then
  // passes the end for certain, and the next candy is refused.
  GetFeature<LiveOps>().EndAt(kEvent, DateTime::UtcNow() + TimeSpan::FromSeconds(40));
  OpenForTheFirstTime();
  Feed(1);
  _stage.Wait(40);
  Tap("Overlay/Feed");
  Tap("Ended/Panel/Close");
  ReachLobby();
}

TEST_F(SnowyAdventureJourney, TellsThatTheEventHasEndedInsteadOfStartingTheStageAgain) {
  Game().Event();  // the player has seen its welcome
  // Feeds through the backend, without the client, so that the stage has progress to lose when it
  // ends.
  ASSERT_TRUE(Game().Trade(SnowyAdventure::kFedCandy, 3));
  Game().EndStage();
  SeeTheEndBehind("SnowyStageReset/Panel/Continue");
}

TEST_F(SnowyAdventureJourney, TellsThatTheEventHasEndedInsteadOfRaisingAnotherDeer) {
  Game().Event();
  Game().Complete();
  SeeTheEndBehind("Replay/Panel/Continue");
}

}  // namespace
}  // namespace qs::sandbox
