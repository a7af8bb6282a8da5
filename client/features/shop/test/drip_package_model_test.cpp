/*
 * Tests how the drip package model loads, refreshes and pays out, by keeping its requests open
 * until the test answers them. The fixture puts two held services into the container, one for the
 * uncollected rewards and one for the packages, and counts DripPackageChanged in _changes. An
 * answer goes to the newest request of its service, so a test must first make the model send one.
 * The package and the reward that makes it collectable arrive separately, and the tests check what
 * the model shows in between.
 */
#include "client/features/shop/drip_package_model.h"

#include "api/recurrent_rewards/records.h"
#include "client/features/rewards/recurring_rewards_service.h"
#include "client/features/rewards/uncollected/testing/collection_fixture.h"
#include "client/features/shop/test/shop_models_test.h"

namespace qs::shop {
namespace {

using rewards::HeldRewardsApi;

// The requests wait until the test answers them.
struct HeldPackages final : Object, rewards::IRecurringRewardsService {
  using Response = std::shared_ptr<api::recurrent_rewards::IRecurringRewardsUpdateResponse>;
  // Each call adds its own source, so earlier tasks stay pending. A deque grows at its end without
  // moving the sources already held.
  Task<Response> Update(CancellationToken) override { return Held.emplace_back().GetTask(); }
  std::deque<CompletionSource<Response>> Held;
};

class DripPackageTest : public ShopModelsTest {
 protected:
  DripPackageTest() {
    Container& container = _stage.Container();
    container.Instance(_rewards).As<api::uncollected_rewards::IRewardsApi>();
    container.Instance(_packages).As<rewards::IRecurringRewardsService>();
    for (const char* each : {"PersistentStoreModel", "UncollectedRewardsModel", "DripPackageModel"}) {
      app::BindSlot(container, each);
    }
    // Must follow the bindings, because fetching the model needs the services and slots bound
    // above.
    Model().DripPackageChanged += [this] { ++_changes; };
  }

  IDripPackageModel& Model() { return Get<IDripPackageModel>(); }
  // Dereferences the current package, so call it only while one is loaded.
  bool IsReady() { return Model().CurrentDripPackage()->IsReadyToCollect(); }

  // Takes the list's elements as JSON objects separated by commas. At least one list request must
  // have been sent, as back() on an empty container is undefined.
  void AnswerRewards(const std::string& rewards) {
    using api::uncollected_rewards::UncollectedRewardsData;
    _rewards->Lists.back().TrySetResult(
        api::Read<UncollectedRewardsData>(R"({"uncollected_rewards": [)" + rewards + "]}"));
  }
  void AnswerPackages(const std::string& packages) {
    using api::recurrent_rewards::RecurringRewardsUpdateResponse;
    _packages->Held.back().TrySetResult(
        api::Read<RecurringRewardsUpdateResponse>(R"({"drip_packages": [)" + packages + "]}"));
  }

  const std::shared_ptr<HeldRewardsApi> _rewards = Make<HeldRewardsApi>();
  const std::shared_ptr<HeldPackages> _packages = Make<HeldPackages>();
  int _changes = 0;
};

// The amounts differ so that a mix-up shows: the one-time coins give the initial 1,000,000, the
// recurring coins the daily 100,000, and the recurring gems must not count as coins.
constexpr const char* kPackage = R"({"expiry_date": "2026-03-05T12:00:00Z", "seconds_to_next_reward": 60,
  "recurring_rewards": [
    {"type": "coins", "recurring": false, "amount": 1000000},
    {"type": "coins", "recurring": true, "amount": 100000},
    {"type": "gems", "recurring": true, "amount": 5}]})";
// Two list elements in one string. Only number 4 comes from a drip package; number 3 checks that
// the model passes over other sources.
constexpr const char* kReward = R"({"uncollected_reward_id": 3, "source": "mission"},
                                   {"uncollected_reward_id": 4, "source": "drip_package"})";

TEST_F(DripPackageTest, IsLoadedOnceTheRewardsAreKnown) {
  Model().Startup();
  Model().Startup();  // a soft restart
  EXPECT_TRUE(Model().IsHot());
  EXPECT_TRUE(_packages->Held.empty());
  Get<rewards::IUncollectedRewardsModel>().GetUncollectedRewards();
  AnswerRewards(kReward);
  Get<rewards::IUncollectedRewardsModel>().Updated();
  // Startup ran twice, yet only one request is open.
  ASSERT_EQ(_packages->Held.size(), 1u);
  EXPECT_EQ(Model().CurrentDripPackage(), nullptr);
  AnswerPackages(kPackage);
  EXPECT_EQ(_changes, 2);

  const auto package = Model().CurrentDripPackage();
  ASSERT_NE(package, nullptr);
  EXPECT_TRUE(package->IsReadyToCollect());
  EXPECT_EQ(package->InitialCoinAmount(), 1'000'000);
  EXPECT_EQ(package->DailyCoinAmount(), 100'000);
  // Noon on 5 March less three days puts the stage's clock at noon on 2 March.
  EXPECT_EQ(package->RemainingTime(), TimeSpan::FromDays(3));
  _stage.Wait(90);
  // 60 seconds less the 90 waited gives -30: an overdue reward is not clamped to zero.
  EXPECT_EQ(package->TimeToNextReward(), TimeSpan::FromSeconds(-30));
  EXPECT_FALSE(Model().IsHot());

  Model().Startup();
  // The rewards are known by now, so this Startup sends its request without waiting for them.
  EXPECT_EQ(_packages->Held.size(), 2u);
  AnswerPackages("");
  EXPECT_EQ(_changes, 4);
  EXPECT_EQ(Model().CurrentDripPackage(), nullptr);
  EXPECT_FALSE(Model().IsHot());
}

TEST_F(DripPackageTest, RefreshesWithItsRewards) {
  auto refresh = Model().Refresh();
  AnswerPackages(kPackage);
  // The package alone is not collectable; its reward is still outstanding.
  EXPECT_FALSE(IsReady());
  EXPECT_EQ(refresh->State(), PromiseState::Pending);
  AnswerRewards(kReward);
  EXPECT_TRUE(IsReady());
  EXPECT_EQ(refresh->State(), PromiseState::Fulfilled);

  refresh = Model().Refresh();
  // When one half fails, the whole refresh fails, and the other half's answer must not alter the
  // loaded package.
  _packages->Held.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
  AnswerRewards("");
  EXPECT_EQ(refresh->State(), PromiseState::Failed);
  EXPECT_TRUE(IsReady()) << "the package stays as it was";
}

TEST_F(DripPackageTest, PaysOutOnce) {
  EXPECT_EQ(Model().CollectRecurringReward()->State(), PromiseState::Failed);
  const auto refresh = [this] {
    Model().Refresh();
    AnswerPackages(kPackage);
    AnswerRewards(kReward);
  };
  refresh();
  auto collection = Model().CollectRecurringReward();
  EXPECT_FALSE(IsReady());
  _rewards->Collects.back().TrySetException(std::make_exception_ptr(Exception("no connection")));
  EXPECT_EQ(collection->State(), PromiseState::Failed);
  // A failed collection does not make the package ready again; that takes a refresh.
  EXPECT_FALSE(IsReady());

  refresh();
  EXPECT_TRUE(IsReady());
  _changes = 0;
  collection = Model().CollectRecurringReward();
  // Listeners hear nothing when the request goes out, only when it succeeds.
  EXPECT_EQ(_changes, 0);
  _rewards->Collects.back().TrySetResult(std::make_shared<api::uncollected_rewards::RewardsCollectedData>());
  EXPECT_EQ(collection->State(), PromiseState::Fulfilled);
  EXPECT_EQ(_changes, 1);
  EXPECT_FALSE(IsReady());
  EXPECT_EQ(Model().CollectRecurringReward()->State(), PromiseState::Failed);
  // Two requests for three attempts with a package loaded: the last failed without sending
  // anything. Both carried reward 4 alone.
  EXPECT_THAT(_rewards->Sent, testing::ElementsAre(testing::ElementsAre(4), testing::ElementsAre(4)));
}

}  // namespace
}  // namespace qs::shop
