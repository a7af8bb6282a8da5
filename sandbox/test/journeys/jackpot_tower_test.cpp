#include "sandbox/backend/jackpot_tower.h"
#include "api/reward_tower/records.h"
#include "api/trade/records.h"
#include "client/features/jackpot_tower/testing/tower_models.h"
#include "sandbox/backend/asset_bundles.h"
#include "sandbox/backend/rewards.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using jackpot_tower::JackpotTowerModel;
using jackpot_tower::JackpotTowerStatus;
using jackpot_tower::JackpotTowerTradeModel;
using Door = JackpotTower::Door;

class JackpotTowerJourney : public Journey {
 protected:
  static constexpr const char* kKeys = "jackpot_tower_currency_7";

  JackpotTowerJourney() { GetFeature<JackpotTower>().Open(); }

  JackpotTowerModel& Tower() { return _stage.Get<JackpotTowerModel>(); }
  void WaitFor(JackpotTowerStatus status) {
    _stage.WaitUntil([&] { return Tower().Status().Value() == status; }, 30);
  }
};

TEST_F(JackpotTowerJourney, LoadsTheTowerFromTheLobby) {
  StartToLobby();
  WaitFor(JackpotTowerStatus::FreeAccessAvailable);
  Tap("ExpandButton");
  Tap("JackpotTowerButton");
  const auto& bundles = GetFeature<AssetBundles>();
  _stage.WaitUntil([&] { return bundles.Requests("jackpot_tower", "jackpot_tower_main") > 0; });
}

TEST_F(JackpotTowerJourney, CountsWhatAClimbBringsAndCosts) {
  StartToLobby();
  WaitFor(JackpotTowerStatus::FreeAccessAvailable);
  const std::int64_t coins = GetPlayer().Balance("coins"), diamonds = GetPlayer().Balance("diamonds");
  GetFeature<JackpotTower>().Hide({Door::Key, Door::Key, Door::Wrong, Door::Key, Door::Key});

  Await(Tower().UnlockTower());
  for (int pick = 0; pick < 3; ++pick) Await(Tower().SelectDoor());
  EXPECT_EQ(Tower().UserInfo()->FloorStatus, api::reward_tower::FloorStatus::Fail);
  Await(Tower().RetryFloor());
  EXPECT_EQ(GetPlayer().Balance("diamonds"), diamonds - 40);
  for (int pick = 0; pick < 2; ++pick) Await(Tower().SelectDoor());
  EXPECT_EQ(Tower().CurrentFloorIndex(), 5);
  EXPECT_EQ(Tower().SpecialKeyCount(), 4);

  auto& trades = _stage.Get<JackpotTowerTradeModel>();
  const std::size_t orbs = GetFeature<Rewards>().Uncollected().size();
  Await(trades.Trade(trades.GetJackpotTowerOrbTradeAction(kKeys)->Id));
  EXPECT_EQ(GetFeature<Rewards>().Uncollected().size(), orbs + 1);
  EXPECT_EQ(Tower().SpecialKeyCount(), 0);

  Await(Tower().CollectRewards());
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 120'000);
  Await(Tower().UnlockTower());
  EXPECT_EQ(GetPlayer().Balance("diamonds"), diamonds - 140);
  WaitFor(JackpotTowerStatus::InProgress);
}

TEST_F(JackpotTowerJourney, KeepsTheRewardsOfARunThatTheEventEnds) {
  GetFeature<JackpotTower>().Enter(3);
  StartToLobby();
  WaitFor(JackpotTowerStatus::InProgress);
  const std::size_t rewards = GetFeature<Rewards>().Uncollected().size();
  GetFeature<JackpotTower>().EndIn(2);
  Await(Tower().Refresh());
  WaitFor(JackpotTowerStatus::Expired);
  EXPECT_EQ(GetFeature<Rewards>().Uncollected().size(), rewards + 2);
}

}  // namespace
}  // namespace qs::sandbox
