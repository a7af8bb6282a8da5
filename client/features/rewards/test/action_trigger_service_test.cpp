/*
 * Publishes triggered-action messages through the router and checks which of them make the service
 * fetch rewards and items. One fake object stands in for both models, so a single list holds the
 * calls to both in order. The service must be initialised before the first message, and the list
 * is emptied before each one.
 */
#include <gtest/gtest.h>

#include "api/shared/records.h"
#include "client/core/network/testing/init_data_fixture.h"
#include "client/features/rewards/allocated_items/testing/fake_allocated_items_model.h"
#include "client/features/rewards/impl/action_trigger_service.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/rewards/uncollected/testing/fake_uncollected_rewards_model.h"

namespace qs::rewards {
namespace {

// Being both models at once lets the test check the order of calls across the two interfaces.
class PlayersThings final : public FakeUncollectedRewardsModel, public FakeAllocatedItemsModel {
 public:
  std::shared_ptr<IPromise<>> GetUncollectedRewards() override { return Note("rewards"); }
  std::shared_ptr<IPromise<>> UpdateAllocatedItems() override { return Note("items"); }
  std::vector<std::string> Fetched;

 private:
  // The promise returned here stays pending, so seeing both calls proves that the second fetch
  // does not wait for the first.
  std::shared_ptr<IPromise<>> Note(const char* what) {
    Fetched.push_back(what);
    return Make<Promise<>>();
  }
};

class ActionTriggerServiceTest : public network::InitDataFixture {};

TEST_F(ActionTriggerServiceTest, FetchesWhatPlayHasGranted) {
  using api::shared::RewardSourceType;
  const auto things = Make<PlayersThings>();
  container->Instance(things).As<IAllocatedItemsModel, IUncollectedRewardsModel>();
  const auto service = container->Create<ActionTriggerService>();
  service->Initialize();
  const auto coins = samples::Coins(), item = samples::Item({});
  // A fetch needs both an item, in either Reward or Rewards, and one of the three accepted
  // sources. The first row has its item just in the list, the second just in the single field.
  const std::pair<api::shared::EventActionTriggered, bool> cases[] = {
      {{.Source = RewardSourceType::LowOnCoins, .Reward = coins, .Rewards = {coins, item}}, true},
      {{.Source = RewardSourceType::BigWin, .Reward = item, .Rewards = {coins}}, true},
      {{.Source = RewardSourceType::SessionSpinCount, .Reward = item}, true},
      {{.Source = RewardSourceType::SessionSpinCount, .Reward = coins, .Rewards = {coins}}, false},
      {{.Source = RewardSourceType::Ads, .Reward = item}, false},
      {{.Reward = item}, false},
      {{.Source = RewardSourceType::BigWin}, false},
  };
  for (const auto& [message, isFetched] : cases) {
    things->Fetched.clear();
    Router().Publish<api::shared::IEventActionTriggered>(std::make_shared<api::shared::EventActionTriggered>(message));
    EXPECT_EQ(things->Fetched, isFetched ? std::vector<std::string>({"rewards", "items"}) : std::vector<std::string>())
        << message.ToString();
  }
}

}  // namespace
}  // namespace qs::rewards
