/*
 * Tests the profile statistics model with a service whose answers the test releases. The fixture
 * creates the model in a container that holds this service. The tests then start requests,
 * complete or fail them, and compare the promise states and the shown name.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "api/user_profiles/records.h"
#include "base/completion_source.h"
#include "client/core/account/profile_service.h"
#include "client/features/account/profile/impl/player_profile_stats_model.h"

namespace qs::account {
namespace {

using api::user_profiles::UserProfile;
using testing::ElementsAre;

// A request stays pending until the test sets a result or an exception on Fetch or Change.
class ScriptedProfileService final : public Object, public IProfileService {
 public:
  int MaxNameLength() const override { return 12; }
  Task<> RequestPlayerProfile() override {
    // An exception set on Fetch is rethrown here, so the event below is not raised.
    const auto name = co_await Fetch.GetTask();
    PlayerProfileReceived(std::make_shared<UserProfile>(UserProfile{.ProfileName = name}));
  }
  Task<> ChangeUserName(std::string name, CancellationToken) override {
    // Keeps the name as passed, which shows whether the model altered it.
    Names.push_back(std::move(name));
    return Change.GetTask();
  }
  Task<> UpdatePlayerProfile(std::string, CancellationToken) override { return Task<>::FromResult(); }

  CompletionSource<std::string> Fetch;
  CompletionSource<> Change;
  std::vector<std::string> Names;
};

class PlayerProfileStatsModelTest : public testing::Test {
 protected:
  PlayerProfileStatsModelTest() {
    // Must come before Create, because the model injects the service while it is constructed.
    container->Instance(service).As<IProfileService>();
    model = container->Create<PlayerProfileStatsModel>();
    model->Initialize();
  }
  std::string ShownName() const {
    const auto profile = model->PlayerProfile().Value();
    return profile ? profile->ProfileName : "none";
  }

  const std::shared_ptr<Container> container = Make<Container>();
  const std::shared_ptr<ScriptedProfileService> service = Make<ScriptedProfileService>();
  // Declared last and so destroyed first, while the service it refers to still exists.
  std::shared_ptr<PlayerProfileStatsModel> model;
};

TEST_F(PlayerProfileStatsModelTest, HoldsTheProfileThatWasFetchedLast) {
  EXPECT_EQ(ShownName(), "none");
  const auto fetch = model->Startup();
  EXPECT_EQ(fetch->State(), PromiseState::Pending);
  std::string nameAtTheEnd;
  // Reads the name at the moment of fulfilment: the profile must be stored before callers hear of
  // the success.
  fetch->Then([&] { nameAtTheEnd = ShownName(); });
  service->Fetch.TrySetResult("Ann");
  EXPECT_EQ(nameAtTheEnd, "Ann");

  // The spaces show that the model passes the name on untrimmed.
  const auto change = model->ChangeUserName(" Bea ");
  service->Change.TrySetResult();
  EXPECT_EQ(change->State(), PromiseState::Fulfilled);
  EXPECT_THAT(service->Names, ElementsAre(" Bea "));
  EXPECT_EQ(ShownName(), "Ann") << "until the next fetch";

  model->Reset();
  EXPECT_EQ(ShownName(), "none");
}

TEST_F(PlayerProfileStatsModelTest, KeepsTheProfileWhenARequestFails) {
  // Raises the event directly, which leaves Fetch unused for the request that is to fail.
  service->PlayerProfileReceived(std::make_shared<UserProfile>(UserProfile{.ProfileName = "Ann"}));
  const auto fetch = model->Startup();
  const auto change = model->ChangeUserName("Bea");
  service->Fetch.TrySetException(std::make_exception_ptr(std::runtime_error("offline")));
  service->Change.TrySetException(std::make_exception_ptr(std::runtime_error("offline")));
  EXPECT_EQ(fetch->State(), PromiseState::Failed);
  EXPECT_EQ(change->State(), PromiseState::Failed);
  EXPECT_EQ(ShownName(), "Ann");
}

}  // namespace
}  // namespace qs::account
