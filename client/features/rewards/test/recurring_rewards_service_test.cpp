/*
 * Runs the recurring rewards service against a local test server and listens on the data router
 * for what it publishes. Each test sets a canned answer, calls the update and compares the
 * announced lists with the answer. The fixture must compose the app and bind the service before an
 * update can run.
 */
#include "client/features/rewards/recurring_rewards_service.h"

#include <gmock/gmock.h>

#include "api/recurrent_rewards/records.h"
#include "api/shared/records.h"
#include "client/core/network/data_router.h"
#include "client/core/network/test/backend_test.h"
#include "client/core/wiring/testing/composition_slot.h"

namespace qs::rewards {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

class RecurringRewardsTest : public network::BackendTest {
 protected:
  // The token set here is the one expected back as api_token in the query.
  RecurringRewardsTest() {
    Compose(_server.Url());
    _context->Token = "token";
    auto start = std::make_shared<api::init::InitData>();
    start->Settings = std::make_shared<api::init::Settings>();
    Get<network::IDataRouterService>().Publish<api::init::IInitData>(start);
    for (const char* slot : {"RecurrentRewardsApi", "RecurringRewardsService"}) app::BindSlot(*_container, slot);
    Hear<api::shared::IUncollectedReward>("rewards");
    Hear<api::shared::ISubscription>("subscriptions");
    Hear<api::shared::IDripPackage>("packages");
  }
  // Subscribes to lists of one record type and notes each arrival as its size and name, such as "2
  // packages".
  template <class T>
  void Hear(const std::string& name) {
    // The name is captured by copy because the handler outlives this call.
    Get<network::IDataRouterService>().Subscribe<network::RecordList<T>>(
        [this, name](const auto& records) { _heard.push_back(std::to_string(records.size()) + " " + name); });
  }
  // The answer must be registered before the request goes out. Returns null on success, otherwise
  // the failure.
  std::exception_ptr Update(const char* answer) {
    _server.Answer("POST /api/recurring_rewards_updates", {.Body = answer});
    return FailureOf(Get<IRecurringRewardsService>().Update());
  }

  std::vector<std::string> _heard;
};

TEST_F(RecurringRewardsTest, PublishesWhatTheBackendGrants) {
  EXPECT_EQ(Update(R"({"drip_packages": [{}, {}], "subscriptions": [{}], "uncollected_rewards": []})"), nullptr);
  // Packages come first, then subscriptions, then rewards. An empty list is still published.
  EXPECT_THAT(_heard, ElementsAre("2 packages", "1 subscriptions", "0 rewards"));
  EXPECT_THAT(_server.Sent("POST /api/recurring_rewards_updates").at(0).Query,
              ElementsAre(Pair("recurring_reward_option", "drip_package"), Pair("include_rewards", "true"),
                          Pair("api_token", "token")));
}

TEST_F(RecurringRewardsTest, LeavesAloneWhatTheAnswerLacks) {
  EXPECT_EQ(Update(R"({"drip_packages": []})"), nullptr);
  // Keys missing from the answer publish nothing, so subscribers keep what they have; an empty
  // list is announced as empty.
  EXPECT_THAT(_heard, ElementsAre("0 packages"));
  _heard.clear();
  // An answer that cannot be parsed fails the update before anything is published.
  EXPECT_NE(Update("no JSON"), nullptr);
  EXPECT_THAT(_heard, IsEmpty());
}

}  // namespace
}  // namespace qs::rewards
