/*
 * Tests the orb wallet, whose balance is a number of reward packs. The packs reach it in two ways:
 * Count sets the list of uncollected rewards and announces it, while Win publishes a reward event
 * that waits in a queue until a screen asks for it. The tests check which packs count, when the
 * queue is added and what empties it.
 */
#include <gtest/gtest.h>

#include "api/charms/records.h"
#include "api/runtime/reader.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/wallet/testing/orb_sources.h"
#include "client/features/wallet/wallet_model.h"

namespace qs::wallet {
namespace {

using Source = api::shared::RewardSourceType;

class OrbWallet : public testing::Test {
 protected:
  OrbWallet() {
    _container->Instance(_router).As<network::IDataRouterService>();
    app::BindSlot(*_container, "WalletInstaller");
    Composition::Initialize(*_container);
  }

  IUncollectedOrbWalletModel& Orbs() { return _container->Get<IUncollectedOrbWalletModel>(); }
  std::int64_t Balance() { return Orbs().ServerBalance().Value(); }

  void Count(const std::vector<Source>& packSources) {
    using namespace rewards::samples;
    // Neither of these two is a pack, one being coins and the other no reward at all, so they must
    // not add to the count.
    OrbSources::List rewards{Uncollected(Coins(), "", Source::SpinToWin), Uncollected(nullptr, "", Source::SpinToWin)};
    for (const Source each : packSources) rewards.push_back(Uncollected(Pack("reward_pack_gold"), "", each));
    _sources->SetUncollectedRewards(rewards);
    _sources->Updated();
  }
  // `source` is JSON.
  void Win(const std::string& source, int amount) {
    // Of the three rewards only the last one counts, with its amount: the coins and the pack
    // without a value add nothing.
    _router->Publish<api::shared::IEventActionTriggered>(api::Read<api::shared::EventActionTriggered>(
        R"({"source": )" + source + R"(, "rewards": [{"type": "coins", "value": 9}, {"type": "reward_pack"},
            {"type": "reward_pack", "value": {"amount": )" +
        std::to_string(amount) + "}}]}"));
  }

  std::shared_ptr<Container> _container = Make<Container>();
  std::shared_ptr<network::DataRouterService> _router = Make<network::DataRouterService>();
  std::shared_ptr<OrbSources> _sources = OrbSources::BindTo(*_container);
};

TEST_F(OrbWallet, CountsThePacksOfItsSources) {
  const std::vector sources{Source::SpinToWinMini, Source::Mission, Source::JackpotTower, Source::ZarnelStrikeReward};
  Count(sources);
  EXPECT_EQ(Balance(), 2);
  _sources->AreStrikeRewardsAsync = true;
  // The same four sources now give 3 instead of 2.
  Count(sources);
  EXPECT_EQ(Balance(), 3);
  EXPECT_EQ(Orbs().DisplayBalance().Value(), 0);

  Orbs().SetCanSynchronizeDisplayBalance(false);
  // The forced call copies the 3 to the display although the wallet is held.
  Orbs().ForceSynchroniseDisplayBalance();
  EXPECT_EQ(Orbs().DisplayBalance().Value(), 3);
  Count({});
  EXPECT_EQ(Balance(), 0);
}

TEST_F(OrbWallet, QueuesTheOrbsOfSpinsUntilAScreenHasShownThem) {
  Win(R"("starscapes")", 10);
  Win("null", 20);
  Win(R"("spin_to_win")", 0);
  Win(R"("spin_to_win_daily")", 3);
  Win(R"("spin_to_win_seasonal")", 1);
  // Worth 3 orbs, one for each reward_pack in the two lists; the amount of 5 makes no difference.
  _router->Publish<api::charms::ICharmSpinBoostPush>(api::Read<api::charms::CharmSpinBoostPush>(R"({
      "additional_rewards": [{"type": "reward_pack", "value": {"amount": 5}}, {"type": "gems"}, {"type": "reward_pack"}],
      "multiplier_rewards": [{"type": "coins"}, {"type": "reward_pack"}]})"));
  EXPECT_EQ(Balance(), 0);

  // Adds only the 3 of the daily spin. The wins from "starscapes" and from no source are left out.
  Orbs().UpdateBalance();
  EXPECT_EQ(Balance(), 3);
  // Adds all that still waits, 1 from the seasonal spin and 3 from the push, so the next
  // UpdateBalance finds nothing.
  Orbs().SynchroniseQueuedBalance();
  EXPECT_EQ(Balance(), 3 + 1 + 3);
  Orbs().UpdateBalance();
  EXPECT_EQ(Balance(), 7);
}

TEST_F(OrbWallet, DropsTheQueueWithANewCountAndAtARestart) {
  Win(R"("spin_to_win")", 1);
  // The new count gives 1 and drops the queued win; if that lived on, the calls below would lead
  // to 2.
  Count({Source::SpinToWin});
  Orbs().UpdateBalance();
  Orbs().SynchroniseQueuedBalance();
  EXPECT_EQ(Balance(), 1);

  Win(R"("spin_to_win")", 1);
  Composition::Reset(*_container);
  Orbs().SynchroniseQueuedBalance();
  EXPECT_EQ(Balance(), 0);
}

}  // namespace
}  // namespace qs::wallet
