/*
 * Tests of the command that flies collected currencies to the wallet. Fly() runs it with a list of
 * rewards and a start point and notes in _arrived when the returned promise is fulfilled. The
 * tests then land the recorded flights by hand and step the stage before they look at the result.
 * The other form of Execute takes a callback for the end of the flights.
 */
#include "client/features/collectables/collectables_show_wallet_collection_command.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"

namespace qs::collectables {
namespace {

using rewards::samples::Coins;
using rewards::samples::Currency;
using rewards::samples::Gems;
using rewards::samples::Item;
using rewards::samples::Value;
using testing::ElementsAre;
using testing::IsEmpty;

class ShowWalletCollectionTest : public rewards::CollectionFixture {
 protected:
  ShowWalletCollectionTest() {
    Get<network::IDataRouterService>().Publish<api::shared::IPlayer>(api::Read<api::shared::Player>(
        R"({"currencies": [{"type": "coins", "value": 100}, {"type": "gems", "value": 20}]})"));
  }
  void Fly(rewards::RewardSeq rewards) {
    _arrived = false;
    _command->Execute(std::move(rewards), Vector3(3, 4))->Then([this] { _arrived = true; });
  }

  // The command is created before the constructor body publishes the player, so it already exists
  // when the balances come in.
  const std::shared_ptr<CollectablesShowWalletCollectionCommand> _command =
      _stage.Container().Create<CollectablesShowWalletCollectionCommand>();
  bool _arrived = false;
};

TEST_F(ShowWalletCollectionTest, FliesEachCurrencyOnce) {
  // Two coin rewards make one flight. The item and the owl_fragment make none, and the item is
  // handed to the owner of items.
  Fly({Gems(), Coins(), Coins(), Item({}), Currency("owl_fragment")});
  EXPECT_THAT(Flown(), ElementsAre(ItemType::Coins, ItemType::Gems));
  EXPECT_EQ(_flights[0]->From, Vector3(3, 4));
  EXPECT_THAT(_owners->Given, ElementsAre("items"));
  Land(0);
  _stage.Step(2);
  // One of the two flights is still in the air, and the promise waits for both.
  EXPECT_FALSE(_arrived);
  Land(1);
  _stage.Step(2);
  EXPECT_TRUE(_arrived);
  EXPECT_THAT(Counters(), ElementsAre(100, 20, 0, 0));
}

TEST_F(ShowWalletCollectionTest, ArrivesAtOnceWithoutCurrencies) {
  Fly({Item({}), Currency("owl_fragment")});
  EXPECT_TRUE(_arrived);
  EXPECT_THAT(_flights, IsEmpty());
  EXPECT_THAT(_owners->Given, ElementsAre("items"));
}

TEST_F(ShowWalletCollectionTest, TellsOnceThatNothingFliesAnyMore) {
  int ends = 0;
  _command->Execute([&] { ++ends; });
  EXPECT_EQ(ends, 0);
  // The second round leaves the count at 1, as the callback is used up by the first.
  for (int i = 0; i < 2; ++i) {
    Fly({Coins()});
    Animations().CompleteCollectionAnimation(_flights.back());
    _stage.Step(2);
    EXPECT_EQ(ends, 1);
  }
}

TEST_F(ShowWalletCollectionTest, ASoftRestartEndsTheWait) {
  int ends = 0;
  _command->Execute([&] { ++ends; });
  Fly({Coins()});
  // The restart comes while the coins are in the air. It drops both the callback and the promise,
  // but the landing still brings the counter to 100.
  _restarts->Restart();
  Animations().CompleteCollectionAnimation(_flights.back());
  _stage.Step(2);
  EXPECT_EQ(ends, 0);
  EXPECT_FALSE(_arrived);
  EXPECT_EQ(Counters()[0], 100) << "but the counter follows";
}

}  // namespace
}  // namespace qs::collectables
