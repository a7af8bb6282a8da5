/*
 * Plays persistence missions in the client while the backend's Missions feature supplies the
 * progress. Advance reports a deed for a game, finished milestones add waiting rewards to the
 * backend, and the client shows both in a bar, a list or a map. Games 14, 16 and 19 have different
 * bars, so the tests choose the game by the bar they need. Many start by removing all rewards, so
 * that WaitingRewards counts just those the mission has earned.
 */
#include "client/features/missions/mission.h"
#include "client/features/persistence_missions/persistence_model.h"
#include "client/features/rewards/uncollected/uncollected_rewards_model.h"
#include "client/features/slots/unified_player.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/widgets/base_progress_bar.h"
#include "sandbox/backend/collectables.h"
#include "sandbox/backend/missions.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class PersistenceJourney : public Journey {
 protected:
  persistence_missions::IPersistenceModel& Model() { return _stage.Get<persistence_missions::IPersistenceModel>(); }
  // Keeps the model's order, which the tests compare too.
  std::vector<std::string> Active() {
    std::vector<std::string> ids;
    for (const auto& each : Model().AllActivePersistenceMissions()) ids.push_back(each->InstanceId);
    return ids;
  }
  void OpenGame(int gameId) {
    OpenGameByTaps(gameId);
    _stage.WaitForView(*views::ViewDefinitions::Game);
  }
  // Waits for the start before the end. A single wait for "not playing" could pass before the
  // reels have begun to turn.
  void Spin() {
    auto& player = _stage.Get<slots::IUnifiedPlayer>();
    player.Spin();
    _stage.WaitUntil([&] { return player.IsPlaying(); });
    _stage.WaitUntil([&] { return !player.IsPlaying(); });
  }
  // The offer is made before Start because its popup comes up on the way to the lobby. Accepting
  // it leads to the mission hub, which has to be closed before a game can be opened.
  void OpenGameInOverdrive(int gameId) {
    auto& collectables = GetFeature<Collectables>();
    collectables.AddBoxes(1, -3);  // they would open at once
    collectables.OfferOverdrive(600);
    Start();
    Tap("CollectablesFrenzyStartPopup/Panel/Start");
    Tap("SeasonView_MissionHub/Close");
    _stage.WaitUntil([&] { return IsInLobby(); });
    OpenGame(gameId);
  }
  // Lets a reward wait, and the mission's time run out.
  void OpenGameThatEnds(int gameId, const char* mission) {
    GetFeature<Rewards>().RemoveAll();
    GetFeature<Missions>().EndAt(mission, DateTime::UtcNow() + TimeSpan::FromMinutes(3));
    StartToLobby();
    OpenGame(gameId);
    // Serves two missions. On the map of game 19 the first objective takes 2 spins and the next 3;
    // on the trail of game 14 the first milestone takes 3, which the second deed reaches. Either
    // way a reward is waiting.
    for (const int spins : {2, 3}) GetFeature<Missions>().Advance({{"total_spins", spins}}, gameId);
    EXPECT_GT(WaitingRewards(), 0u);
    WaitForWords("min");
    // The mission ends 3 minutes after the setup, and some of that has passed by now, so 180
    // seconds lead beyond the end. No countdown may be left then.
    _stage.Wait(180);
    EXPECT_FALSE(_stage.Shows("sec"));
  }
  // Reads the bar as it stands, from 0 to 1, even while it is still moving. Callers wait first
  // when they need its final place.
  float FillOf(const std::string& bar) {
    return _stage.Find({bar + "/Widget/Fill"}).Get<widgets::BaseProgressBar>()->Progress();
  }
  std::size_t WaitingRewards() { return GetFeature<Rewards>().Uncollected().size(); }
};

TEST_F(PersistenceJourney, TheRewardsOfARunningMissionWaitAndThoseOfAnEndedOneAreOffered) {
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  EXPECT_THAT(Active(), testing::ElementsAre("trail", "space", "cave"));
  GetFeature<Missions>().Advance({{"total_spins", 3}}, 14);
  // The last argument is the size of the bet. The mission asks for at least 20,000, so the amount
  // wagered at 10,000 does not count and one reward is still waiting.
  GetFeature<Missions>().Advance({{"bet_amount", 100'000}}, 14, 10'000);  // this bet is too low
  EXPECT_EQ(WaitingRewards(), 1u);
  GetFeature<Missions>().Advance({{"bet_amount", 100'000}}, 14, 20'000);
  // The second milestone gives two rewards, so 1 becomes 3.
  EXPECT_EQ(WaitingRewards(), 3u);
  SoftRestart();
  EXPECT_TRUE(IsInLobby()) << "the rewards of a running mission are not left over";

  // Once the mission has ended, the same rewards are left over, and the next start offers them.
  GetFeature<Missions>().EndAt("trail", DateTime::UtcNow());
  SoftRestart();
  EXPECT_THAT(Active(), testing::ElementsAre("space", "cave"));
  _stage.WaitForView(*views::ViewDefinitions::UncollectedPersistenceRewards);
}

TEST_F(PersistenceJourney, SpinsFillTheBarUntilTheMissionIsCompleted) {
  StartToLobby();
  OpenGame(14);
  EXPECT_EQ(FillOf("PersistenceV3Bar"), 0);
  Spin();
  _stage.WaitUntil([&] { return FillOf("PersistenceV3Bar") > 0; });
  _stage.Wait(2);  // the bar moves to its new place
  // The bar spans the whole mission: one spin of the three for the first of four milestones is 1/3
  // of 1/4.
  EXPECT_FLOAT_EQ(FillOf("PersistenceV3Bar"), 1.0f / 12);

  auto& missions = GetFeature<Missions>();
  // With the spin already made this is the third, so the bar turns to the bet milestone.
  missions.Advance({{"total_spins", 2}}, 14);
  WaitForWords("Bet at least 20,000");
  // Each deed completes the milestone that is current, so their order matters. The waits let the
  // bar show one before the next arrives.
  for (const Missions::Deed& each : {Missions::Deed{"bet_amount", 100'000}, {"total_spins", 5}, {"total_spins", 8}}) {
    missions.Advance({each}, 14, 20'000);
    _stage.Wait(5);
  }
  _stage.WaitForView(*views::ViewDefinitions::PersistenceCompletedPopup);
  EXPECT_TRUE(_stage.Shows("Mission completed!"));
  Tap("PersistenceCompletedPopup/Panel/Close");
  TapHomeInGame();
  ReachLobby();
}

TEST_F(PersistenceJourney, TheListOfMilestonesPaysEachRewardOnce) {
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  OpenGame(14);
  GetFeature<Missions>().Advance({{"total_spins", 3}}, 14);
  GetFeature<Missions>().Advance({{"bet_amount", 100'000}}, 14, 20'000);
  _stage.Wait(5);
  Tap("PersistenceV3Bar/Widget");
  WaitForWords("Reach every milestone of the trail");
  // Three rewards are waiting in two rows. The first row pays one and leaves 2, the second pays
  // two together. A paid row loses its button, so index 0 then means the next one.
  for (const std::size_t left : {2u, 0u}) {
    Tap("PersistenceRow/Collect[0]");
    _stage.WaitUntil([&] { return WaitingRewards() == left; });
    _stage.Wait(1);
  }
  EXPECT_FALSE(CanTap("PersistenceRow/Collect[0]"));
  Tap("PersistenceSlotView/Panel/Close");
  TapHomeInGame();
  ReachLobby();
  // One request per row, not per reward.
  EXPECT_EQ(CountRequests("POST /rewards/collect"), 2u);
  ExpectBackendsBalance();
}

TEST_F(PersistenceJourney, TheMapPaysTheRewardsOfItsMilestones) {
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  OpenGame(19);
  for (const int spins : {2, 3}) GetFeature<Missions>().Advance({{"total_spins", spins}}, 19);
  GetFeature<Missions>().Advance({{"bet_amount", 100'000}}, 19, 20'000);
  _stage.Wait(8);
  Tap("PersistenceV4Bar/Widget");
  WaitForWords("Fly from planet to planet");
  for (const char* milestone : {"2", "1"}) {  // the furthest one opens first
    Tap({std::string("Planets/") + milestone + "/Tooltip/Tip/Collect"});
    // The button has to be gone before the next planet is tapped.
    _stage.WaitUntil([&] { return !CanTap({std::string("Planets/") + milestone + "/Tooltip/Tip/Collect"}); });
  }
  _stage.WaitUntil([&] { return WaitingRewards() == 0; });
  // Seen after 1 second and gone after 5.
  for (int i = 0; i < 2; ++i) {  // the tooltip closes by itself and can be opened again
    Tap("Planets/1/Tooltip/Show");
    _stage.Wait(1);
    EXPECT_TRUE(_stage.Shows("Collected"));
    _stage.Wait(4);
    EXPECT_FALSE(_stage.Shows("Collected"));
  }
  Tap("PersistenceSpaceMapView/Panel/Close");
  TapHomeInGame();
  ReachLobby();
  ExpectBackendsBalance();
}

TEST_F(PersistenceJourney, AMapsBarFillsForEachObjective) {
  StartToLobby();
  OpenGame(19);
  GetFeature<Missions>().Advance({{"total_spins", 1}}, 19);
  // One spin of the two that the first objective takes. Half is exact in a float, so plain
  // equality works.
  _stage.WaitUntil([&] { return FillOf("PersistenceV4Bar") == 0.5f; });
  GetFeature<Missions>().Advance({{"total_spins", 1}}, 19);
  WaitForWords("On to the next stop");
  // Unlike the trail's bar, this one starts again from 0 for the next objective.
  _stage.WaitUntil([&] { return FillOf("PersistenceV4Bar") == 0; });
  WaitForWords("Spin 3 times");
}

TEST_F(PersistenceJourney, ThePortraitBarFoldsIntoALittleOne) {
  StartToLobby();
  OpenGame(16);
  _stage.Wait(1);
  // A drag to the right folds the bar. A tap on the little one only unfolds it, and another on the
  // big one opens the list.
  _stage.Drag({"PersistenceSideBar/Big/Widget"}, {60, 0});
  _stage.Wait(1);
  EXPECT_FALSE(CanTap("PersistenceSideBar/Big/Widget"));
  Tap("PersistenceSideBar/Little/Widget");
  _stage.Wait(1);
  Tap("PersistenceSideBar/Big/Widget");
  WaitForWords("Reach every milestone of the trail");
  _stage.PressBack();
  _stage.Wait(2);
  // Leaving the list folds the bar again without a drag.
  EXPECT_FALSE(CanTap("PersistenceSideBar/Big/Widget"));
  EXPECT_TRUE(CanTap("PersistenceSideBar/Little/Widget"));
}

TEST_F(PersistenceJourney, ABarWhoseTimeIsUpStaysUntilTheRewardsAreClaimed) {
  OpenGameThatEnds(14, "trail");
  // The time is up, yet the bar can still be tapped, because a reward is waiting behind it.
  Tap("PersistenceV3Bar/Widget");
  Tap("PersistenceRow/Collect[0]");
  _stage.WaitUntil([&] { return WaitingRewards() == 0; });
  Tap("PersistenceSlotView/Panel/Close");
  _stage.Wait(1);
  EXPECT_FALSE(CanTap("PersistenceV3Bar/Widget"));
  ExpectBackendsBalance();
}

TEST_F(PersistenceJourney, TheNumberOfWaitingRewardsLeadsToThem) {
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  for (const auto& [game, bar] : {std::pair(14, "PersistenceV3Bar"), {16, "PersistenceSideBar/Big"}}) {
    OpenGame(game);
    GetFeature<Missions>().Advance({{"total_spins", 3}}, game);
    _stage.Wait(3);
    Tap(std::string(bar) + "/Widget/Waiting");
    _stage.WaitForView(*views::ViewDefinitions::PersistenceSlotView);
    // Leads back to the lobby for the second game. The first game's reward stays uncollected, but
    // its mission is still running, so it is not offered at the start.
    SoftRestart();
  }
}

TEST_F(PersistenceJourney, AMapsBarComesBackForTheWaitingRewards) {
  OpenGameThatEnds(19, "space");
  Tap("PersistenceV4Bar/Widget");
  // After the mission's end the bar opens the popup for leftover rewards instead of the map, and
  // one tap there claims them all.
  Tap("UncollectedPersistenceRewards/Panel/Claim");
  _stage.WaitUntil([&] { return WaitingRewards() == 0; });
  _stage.Wait(3);
  EXPECT_FALSE(CanTap("PersistenceV4Bar/Widget"));
  ExpectBackendsBalance();
}

TEST_F(PersistenceJourney, TheBarIsGoneOnceACompletedMissionHasPaid) {
  GetFeature<Rewards>().RemoveAll();
  StartToLobby();
  OpenGame(16);
  for (const Missions::Deed& each :
       {Missions::Deed{"total_spins", 3}, {"bet_amount", 100'000}, {"total_spins", 5}, {"total_spins", 8}}) {
    GetFeature<Missions>().Advance({each}, 16, 20'000);
  }
  Tap("PersistenceCompletedPopup/Panel/Claim");
  WaitForWords("Reach every milestone of the trail");
  // Collects row by row for as long as a button is left. The wait lets the list settle, or the
  // next look could still meet the old row.
  while (CanTap("PersistenceRow/Collect[0]")) {
    Tap("PersistenceRow/Collect[0]");
    _stage.Wait(3);
  }
  for (const char* each : {"Choice/Open", "Skipping/Skip", "Collecting/Collect"}) Tap(each);  // the last one is an orb
  Tap("PersistenceSlotView/Panel/Close");
  _stage.Wait(8);
  // The bar may be big or folded, so both forms have to be gone.
  EXPECT_FALSE(CanTap("PersistenceSideBar/Big/Widget"));
  EXPECT_FALSE(CanTap("PersistenceSideBar/Little/Widget"));
}

TEST_F(PersistenceJourney, TheCardsFrenzyHasABarOfItsOwn) {
  OpenGameInOverdrive(14);
  GetFeature<Missions>().Advance({{"total_spins", 10}}, 14);
  // 10 of the 20 spins that complete this mission.
  _stage.WaitUntil([&] { return FillOf("PersistenceLabOverdriveBar") == 0.5f; });
  Tap("PersistenceLabOverdriveBar/Widget");
  _stage.WaitForView(*views::ViewDefinitions::PersistenceLabOverdriveSlotView);
  Tap("PersistenceSlotView_Overdrive/Panel/Close");
  Tap("PersistenceLabOverdriveBar/Widget/Lab/Cards");
  _stage.WaitForView(*views::ViewDefinitions::CollectablesHome);
}

TEST_F(PersistenceJourney, TheCardsFrenzyGivesItsBarUpOnceItHasPaid) {
  OpenGameInOverdrive(14);
  GetFeature<Missions>().Advance({{"total_spins", 20}}, 14);
  Tap("PersistenceCompletedPopup/Panel/Claim");
  Tap("PersistenceRow/Collect[0]");
  _stage.Wait(3);
  Tap("PersistenceSlotView_Overdrive/Panel/Close");
  Tap("MissionsButton");
  Tap("SeasonView_MissionHub/BoltOn/Button");
  WaitForWords("Comet trail");
  Tap("PersistenceMissionItem/Several/Play[0]");
  _stage.Wait(3);
  // The 20 spins counted for the game's ordinary mission as well, so its bar returns already
  // partly filled.
  EXPECT_GT(FillOf("PersistenceV3Bar"), 0);
}

TEST_F(PersistenceJourney, TheCardsFrenzyKeepsItsBarUntilItsRewardsAreKnown) {
  OpenGameInOverdrive(14);
  Tap("MissionsButton");
  Tap("SeasonView_MissionHub/BoltOn/Button");
  WaitForWords("Comet trail");
  // Set before the mission is completed. The game is opened after 1 second, while the answer about
  // the rewards is held back for 5, and the popup must still come.
  DelayAnswers("POST /rewards/uncollected", 5);
  GetFeature<Missions>().Advance({{"total_spins", 20}}, 14);
  _stage.Wait(1);
  Tap("PersistenceMissionItem/Several/Play[0]");
  Tap("PersistenceCompletedPopup/Panel/Claim");
}

}  // namespace
}  // namespace qs::sandbox
