/*
 * Plays a live event in which moles hide rewards and hammers pay for the hits. The fixture opens
 * the first stage and reads from the backend's saved data which moles hide a given reward, so the
 * tests can choose what a tap brings. They follow prizes, purchases and the timer, and disturb the
 * game with an ended event, lost or slow answers and an absence. Quantity is the backend's count
 * of hammers, and End the time at which the event is over.
 */
#include <string>
#include <vector>

#include "base/scope_guard.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/backend/liveops.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class WhackAMoleJourney : public Journey {
 protected:
  static constexpr const char* kParade = "lantern_parade_runtime";

  LiveOpsGame& Parade() { return GetFeature<LiveOps>().Game(kParade); }
  void OpenParade() { Tap("LiveOpsEventButton[0]/Body"); }
  // For a player who has seen the welcome.
  void OpenFirstStage() {
    Parade().Event();
    OpenParade();
    Tap("Stage0/Point");
    Tap("MolePrizes/Start");
  }

  // The moles of the first stage that hide a reward of this kind.
  std::vector<std::string> MolesWith(const std::string& reward) {
    // There may be no saved field yet, so this waits until there is something to read. Callers
    // therefore start the stage first.
    Json saved;
    _stage.WaitUntil([&] {
      saved = Parade().Event()["collections"][0]["saved_data"];
      return !saved.IsNull();
    });
    std::vector<std::string> moles;
    // saved_data is a string that holds JSON itself and has an array of the same name inside. The
    // index in that array is the mole's number: a reward "Coins_1" at index 3 gives
    // "MolesField/Mole3/TapArea".
    const Json holes = Json::Parse(saved.As<std::string>())["saved_data"];
    for (std::size_t i = 0; i < holes.Items().size(); ++i) {
      // A prefix is enough, so "Coins" also finds "Coins_1". A hole without a reward counts as
      // empty text and does not match.
      if (holes[i]["Reward"].Or("").starts_with(reward)) {
        moles.push_back("MolesField/Mole" + std::to_string(i) + "/TapArea");
      }
    }
    return moles;
  }
};

TEST_F(WhackAMoleJourney, LeadsFromTheWelcomeToTheSecondStage) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  const std::int64_t hammers = Parade().Quantity();
  OpenParade();
  for (const char* words : {"stolen the keys", "Each hit takes a hammer", "what you have won already"}) {
    WaitForWords(words);
    Tap("MoleWelcome/Next");
  }
  WaitForWords("You got more hammers!");
  Tap("Stage0/Point");
  WaitForWords("LEVEL 1");
  Tap("MolePrizes/Start");

  Tap(MolesWith("Coins_1").at(0));
  Tap("MoleCelebration/Collect");
  _stage.WaitUntil([&] { return GetPlayer().Balance("coins") == coins + 5000; });
  for (const std::string& each : MolesWith("Next_lvl")) Tap(each);
  Tap("MoleCelebration/Continue");
  Tap("MoleSpinToWin/Close");
  // One hit for the coins and three for the next level, at a hammer each.
  EXPECT_EQ(Parade().Quantity(), hammers - 4);

  Tap("MoleWheel/SpinButton");
  WaitForWords("You win!");
  Tap("MoleWheelPrize/Close");
  Tap("Stage1/Point");
  WaitForWords("LEVEL 2");
  EXPECT_GT(GetPlayer().Balance("coins"), coins + 5000);
}

TEST_F(WhackAMoleJourney, LeavesAPrizeInTheLobbyIfItEndsWhileThePlayerIsAway) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  OpenFirstStage();
  Tap(MolesWith("Coins_1").at(0));
  // Waits for the prize but leaves it uncollected, so that the end of the event catches it open.
  _stage.WaitUntil([this] { return CanTap("MoleCelebration/Collect"); });
  Parade().End = DateTime::UtcNow();
  _stage.Restart();
  WaitForWords("Your rewards");
  EXPECT_EQ(GetPlayer().Balance("coins"), coins);
  FindBackToTheLobby();
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 5000);
  _stage.Wait(5);  // until the coins have flown
  EXPECT_EQ(WrongBalances(), "");
}

TEST_F(WhackAMoleJourney, CountsOnlyDown) {
  StartToLobby();
  Parade().End = DateTime::UtcNow() + TimeSpan::FromMinutes(30);
  OpenParade();
  WaitForWords("stolen the keys");
  std::string shown = "30m 00s", jumps;
  const Action watch([&] {
    // Text order equals time order here because minutes and seconds keep two digits: "29m 59s"
    // after "29m 58s" is greater and gets noted as a jump.
    const std::string now = _stage.TextOf("LiveOpsEvenHome/Timer/Left");
    if (now > shown) jumps += shown + " to " + now + "\n";
    shown = now;
  });
  Event<>& frames = _stage.Engine().At(Moment::Render);
  frames += watch;
  // Declared after the variables that the watcher uses, so it is destroyed first and unsubscribes
  // while they still exist, also when the test ends early.
  const ScopeGuard end([&] { frames -= watch; });
  _stage.Wait(5);
  for (int i = 0; i < 3; ++i) Tap("MoleWelcome/Next");
  WaitForWords("You got more hammers!");
  Tap("Stage0/Point");
  Tap("MolePrizes/Start");
  for (const std::string& each : MolesWith("Next_lvl")) {
    Tap(each);
    _stage.Wait(3.3f);
  }
  Tap("MoleCelebration/Continue");
  EXPECT_EQ(jumps, "");
}

TEST_F(WhackAMoleJourney, SellsHammersToAPlayerWithoutAny) {
  StartToLobby();
  Parade().SetQuantity(0);
  OpenFirstStage();
  Tap(MolesWith("Coins").at(0));
  WaitForWords("No hammers left");
  Tap("MoleWarning/Shop");
  GetStore().Preset = PlayStore::Outcome::Buy;
  Tap("MoleShop/Pack0/Buy");
  _stage.WaitForView(*views::ViewDefinitions::LiveOpsCollectiblePaymentResumptionComplete);
  Tap("_claimButton");
  WaitForWords("Your hammers are here");
  Tap("MolePurchaseSuccess/Close");
  WaitForWords("10/100");
  Tap("LiveOpsEvenHome/Quit");
  ReachLobby();
}

TEST_F(WhackAMoleJourney, SellsALostStageBack) {
  StartToLobby();
  OpenFirstStage();
  Tap(MolesWith("Minus_stage").at(0));
  GetStore().Preset = PlayStore::Outcome::Buy;
  Tap("MoleStageBack/Stop");
  _stage.WaitForView(*views::ViewDefinitions::LiveOpsCollectiblePaymentResumptionComplete);
  Tap("_claimButton");
  WaitForWords("The mole has given your stage back");
}

// The server has acted each time.
TEST_F(WhackAMoleJourney, PaysARewardOnceWhenAnswersAreLost) {
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  const std::int64_t hammers = Parade().Quantity();
  const auto lost = std::make_shared<std::string>("/minigames/play");  // the client still sends something at its end
  GetBackend().Intercept([lost](const SentRequest& request, const auto& serve) {
    ScriptedAnswer answer = serve();
    // serve has run already, so the backend has done its part and just the answer is lost. The
    // check for empty is needed because every path ends with an empty text, and clearing the
    // string would otherwise lose all answers.
    if (!lost->empty() && request.Path.ends_with(*lost)) answer.Fault = Mishap::Drop;
    return answer;
  });
  OpenFirstStage();
  Tap(MolesWith("Coins_1").at(0));
  WaitForWords("Something went wrong");
  FindBackToTheLobby();
  EXPECT_EQ(GetPlayer().Balance("coins"), coins);

  *lost = "/rewards/collect";
  OpenParade();
  Tap("MoleCelebration/Collect");
  WaitForWords("Something went wrong");
  FindBackToTheLobby();

  lost->clear();
  OpenParade();
  Tap("Stage0/Point");
  _stage.Wait(5);
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 5000);
  // The hit has cost one hammer, although its answer was lost.
  EXPECT_EQ(Parade().Quantity(), hammers - 1);
  _stage.TakeErrors();
}

TEST_F(WhackAMoleJourney, FinishesAHitAfterAnAbsence) {
  const std::string route = "POST {host}/live_ops/minigames/play";
  StartToLobby();
  OpenFirstStage();
  const auto moles = MolesWith("Coins_1");
  DelayAnswers(route, 1);
  Tap(moles.at(0));
  // The request has to be under way before the client goes to the background.
  _stage.WaitUntil([&] { return CountRequests(route) == 1; });
  StayInBackground(40);
  Tap("MoleCelebration/Collect");
}

TEST_F(WhackAMoleJourney, LetsThePlayerLeaveWhenTheEventEndsMeanwhile) {
  StartToLobby();
  OpenFirstStage();
  // Chosen while the event still runs, so that just the tap meets its end.
  const std::string mole = MolesWith("Coins").at(0);
  Parade().End = DateTime::UtcNow();
  Tap(mole);
  WaitForWords("Something went wrong");
  FindBackToTheLobby();
}

}  // namespace
}  // namespace qs::sandbox
