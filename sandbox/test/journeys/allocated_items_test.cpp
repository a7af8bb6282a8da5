/*
 * Checks that the client's list of boosts and free spins follows the backend through pauses,
 * restarts, pushes and spins. Items are added to the backend directly, before a start or restart
 * that fetches them, or announced by a push file while the client runs. The tests then read the
 * model by name and compare it with what the player sees, such as the boosted balance. The free
 * spin tests play rounds in a game and check which item was used and when the coins are counted.
 */
#include "sandbox/backend/allocated_items.h"

#include "api/shared/records.h"
#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/rewards/allocated_items/zarnel_boosts_model.h"
#include "client/features/slots/services/free_spin_model.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/wallet_model.h"
#include "client/gui/views/view_definitions.h"
#include "engine/motion/animator.h"
#include "sandbox/backend/missions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class AllocatedItemsJourney : public Journey {
 protected:
  rewards::IAllocatedItemsModel& Items() { return _stage.Get<rewards::IAllocatedItemsModel>(); }
  // Keeps the model's order, which some tests rely on: a newly won boost is expected in front of
  // the older items.
  std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (const auto& each : Items().AllocatedItems()) names.push_back(each->GetInternalName());
    return names;
  }
  // Also checks that the balance's animator agrees with the model, so MoneyBalanceText must be on
  // the screen. Inside WaitUntil this check is repeated with every poll.
  bool HasBoost() {
    const bool hasBoost = _stage.Get<rewards::IZarnelBoostsModel>().CurrentZarnelBoost() != nullptr;
    EXPECT_EQ(_stage.Find("MoneyBalanceText").GetInParents<Animator>()->GetBool("IsBoosterEnabled"), hasBoost);
    return hasBoost;
  }
  // The id is fixed, so this is meant for one boost per test.
  void GiveBoost(int seconds) {
    GetFeature<AllocatedItems>().Add(JsonObject{{"allocated_item_id", "1"},
                                                {"item_type", "zarnel_multiplier"},
                                                {"internal_name", "short_boost"},
                                                {"expiration_type", "within_period"},
                                                {"original_expiration_in_seconds", seconds}});
  }
};

TEST_F(AllocatedItemsJourney, LosesABoostThatExpiresInTheBackgroundOrOnScreen) {
  StartToLobby();
  StayInBackground(60);
  EXPECT_THAT(Names(), testing::ElementsAre("welcome_boost", "early_bird"));
  EXPECT_TRUE(HasBoost());
  // The welcome boost lasts longer than the first 60 seconds but not the 660 in total.
  StayInBackground(600);
  EXPECT_THAT(Names(), testing::ElementsAre("early_bird"));
  EXPECT_FALSE(HasBoost());

  GiveBoost(15);
  SoftRestart();
  EXPECT_THAT(Names(), testing::ElementsAre("short_boost", "early_bird"));
  // Here the boost must go while the lobby is open, without a pause or restart to refresh the
  // list.
  _stage.WaitUntil([&] { return !HasBoost(); }, 15);
}

TEST_F(AllocatedItemsJourney, FetchesAnAnnouncedItemAndMarksItAsSeen) {
  StartToLobby();
  AnnounceFile("pushes/boost_won.json");
  // An ASSERT, because the next lines access items by index and would read past a shorter list.
  ASSERT_THAT(Names(), testing::ElementsAre("big_win_boost", "welcome_boost", "early_bird"));

  Items().UpdateAllocatedItemsSeen({Items().AllocatedItems()[0]});
  _stage.Wait(1);
  EXPECT_TRUE(Items().AllocatedItems().at(0)->GetSeen());
  EXPECT_FALSE(Items().AllocatedItems().at(1)->GetSeen());
}

TEST_F(AllocatedItemsJourney, KeepsTheOtherFreeSpinsWhenOneIsUsed) {
  constexpr int kNativeGame = 2, kScriptGame = 7;
  const auto give = [&](const char* id, const char* name, int gameId) {
    GetFeature<AllocatedItems>().Add(JsonObject{{"allocated_item_id", id},
                                                {"item_type", "free_spins"},
                                                {"internal_name", name},
                                                {"game_id", gameId},
                                                {"expiration_type", "never"}});
  };
  // Neither of these may be used in place of the announced spin: one belongs to game 4, the other
  // has -1 and fits any game.
  give("76", "for_another_game", 4);
  give("77", "for_any_game", -1);
  StartToLobby();
  auto& game = _stage.Get<slots::IUnifiedPlayer>();
  for (const int gameId : {kNativeGame, kScriptGame}) {
    AnnounceFile("pushes/free_spin_won.json");
    OpenGameByTaps(gameId);
    _stage.WaitForView(*views::ViewDefinitions::Game);
    game.SetBet(1000);
    _stage.Wait(1);
    game.Spin();
    _stage.WaitUntil([&] { return game.IsPlaying(); });
    // Set only once the round is running, so the failure hits the update that follows the spin.
    // The used item must disappear all the same, and the other four must stay.
    FailOnce("POST /game_updates");
    _stage.WaitUntil([&] { return !game.IsPlaying(); });
    EXPECT_FALSE(GetFeature<AllocatedItems>().Has("4"));
    _stage.Wait(10);
    EXPECT_THAT(Names(),
                testing::UnorderedElementsAre("welcome_boost", "early_bird", "for_another_game", "for_any_game"));
    TapHomeInGame();
    ReachLobby();
  }
}

// The free spin wins nothing, so its round ends before the coins of the objective fly.
TEST_F(AllocatedItemsJourney, LeavesCoinsUncountedUntilTheyLandWhenAFreeSpinIsUsed) {
  StartToLobby();
  const auto& shown = _stage.Get<wallet::ICoinWalletModel>().DisplayBalance();
  auto& game = _stage.Get<slots::IUnifiedPlayer>();
  // Waits for the round to begin before waiting for its end; otherwise the second condition would
  // hold at once, before the reels have started.
  const auto spin = [&] {
    Tap("TolvarNativeView/Spin");
    _stage.WaitUntil([&] { return game.IsPlaying(); });
    _stage.WaitUntil([&] { return !game.IsPlaying(); });
  };
  OpenGameByTaps(6);
  _stage.WaitForView(*views::ViewDefinitions::Game);
  _stage.Wait(2);
  spin();
  GetFeature<Missions>().Advance({{"total_spins", 18}}, 6);
  AnnounceFile("pushes/free_spin_won.json");
  game.SetBet(500);
  _stage.Wait(2);
  const std::int64_t before = shown.Value();
  spin();
  // The balance is compared while the coins are still flying and must not have moved. Five seconds
  // later they have landed, and it is 50,000 higher.
  _stage.WaitUntil([&] { return _stage.Get<effects::ICollectionAnimationModel>().HasActiveCollectionAnimation(); });
  EXPECT_EQ(shown.Value(), before);
  _stage.Wait(5);
  EXPECT_EQ(shown.Value(), before + 50'000);
}

TEST_F(AllocatedItemsJourney, GrantsAFreeSpinForAnyGame) {
  StartToLobby();
  auto& freeSpins = _stage.Get<slots::IFreeSpinModel>();
  EXPECT_FALSE(freeSpins.CanApplyFreeSpin());
  AnnounceFile("pushes/free_spin_won.json");
  EXPECT_TRUE(freeSpins.CanApplyFreeSpin());
}

}  // namespace
}  // namespace qs::sandbox
