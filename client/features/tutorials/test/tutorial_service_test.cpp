/*
 * Checks the tutorial service against an in-memory store and an API that fails each call, and
 * checks the service's mock on its own. The fixture registers both fakes in the container, so
 * services created one after the other share the store, as two runs of the client would. Init data
 * is published through the base fixture, and a listener on the configuration event records what
 * the service makes of it.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

#include "api/tutorial/client.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/network/testing/init_data_fixture.h"
#include "client/features/tutorials/impl/tutorial_service.h"
#include "client/features/tutorials/impl/tutorial_service_mock.h"

namespace qs::tutorials {
namespace {

using testing::ElementsAre;

// Keeps integers only. The string and double overloads refuse, so a service that stored its values
// in another type would fail the tests.
class NumberStore final : public Object, public app::IPersistentStoreModel {
 public:
  bool AddOrUpdateKeyAndValue(const std::string&, const std::string&) override { return false; }
  bool AddOrUpdateKeyAndValue(const std::string& key, std::int64_t value) override {
    Numbers[key] = value;
    return true;
  }
  bool AddOrUpdateKeyAndValue(const std::string&, double) override { return false; }
  bool GetValueWithKey(const std::string&, std::string&) override { return false; }
  bool GetValueWithKey(const std::string& key, std::int64_t& value) override {
    // Looks for the key first because Numbers[key] would insert a zero for a missing one, and the
    // comparison of the whole map would then fail after the question about BetUp.
    value = ContainsKey(key) ? Numbers[key] : 0;
    return ContainsKey(key);
  }
  bool GetValueWithKey(const std::string&, double&) override { return false; }
  bool RemoveKey(const std::string& key) override { return Numbers.erase(key) > 0; }
  bool ContainsKey(const std::string& key) override { return Numbers.contains(key); }

  std::map<std::string, std::int64_t> Numbers;

 private:
  bool AddOrUpdateObject(const std::string&, const std::string&) override { return false; }
};

class OfflineTutorialApi final : public Object, public api::tutorial::ITutorialApi {
 public:
  Task<> SetTutorialSeen(CancellationToken) override {
    ++Calls;
    // The failure travels in the returned task instead of being thrown from the call.
    return Task<>::FromFailure(std::make_exception_ptr(Exception("offline")));
  }
  int Calls = 0;
};

class TutorialServiceTest : public network::InitDataFixture {
 protected:
  TutorialServiceTest() {
    container->Instance(store).As<app::IPersistentStoreModel>();
    container->Instance(tutorialApi).As<api::tutorial::ITutorialApi>();
  }
  static api::init::InitData WithTutorial(bool show) {
    // Designated initialisers can't go through make_shared's argument list, so a temporary is
    // built and passed to it.
    return {.Tutorial = std::make_shared<api::init::TutorialConfiguration>(
                api::init::TutorialConfiguration{.Show = show, .GameConfiguration = 7})};
  }

  const std::shared_ptr<NumberStore> store = Make<NumberStore>();
  const std::shared_ptr<OfflineTutorialApi> tutorialApi = Make<OfflineTutorialApi>();
};

TEST_F(TutorialServiceTest, CountsForTheTutorialsAcrossProcesses) {
  auto tutorials = container->Create<TutorialService>();
  EXPECT_EQ(tutorials->GetSessionCount(), 0);
  EXPECT_EQ(tutorials->GetIncrementedSessionCount(), 1);
  tutorials->IncrementStarBeenOpenedCount();
  tutorials->IncrementSlotPlayCount();
  tutorials->SetTutorialSeenStatusForEvent(TutorialEvent::LetsSpin, true);

  // The new service has only the store to learn from: the session count goes on from 1 to 2.
  tutorials = container->Create<TutorialService>();
  EXPECT_EQ(tutorials->GetIncrementedSessionCount(), 2);
  EXPECT_EQ(tutorials->GetStarsBeenOpenedCount(), 1);
  EXPECT_EQ(tutorials->GetSlotPlayCount(), 1);
  EXPECT_TRUE(tutorials->GetTutorialSeenStatusOfEvent(TutorialEvent::LetsSpin));
  EXPECT_FALSE(tutorials->GetTutorialSeenStatusOfEvent(TutorialEvent::BetUp));

  // Other versions of the client read the same keys.
  const std::map<std::string, std::int64_t> expected{
      {"LetsSpin", 1}, {"SlotsPlayCount", 1}, {"StarBeenOpenedCount", 1}, {"UniqueSessionCount", 2}};
  EXPECT_EQ(store->Numbers, expected);

  tutorials->ClearSavedData();
  // Clearing writes zeros and keeps the keys, so the store grows from 4 entries to 68.
  EXPECT_EQ(store->Numbers.size(), 3u + 65u);
  for (const auto& [key, value] : store->Numbers) EXPECT_EQ(value, 0) << key;
}

TEST_F(TutorialServiceTest, TellsTheBackendOfTheTutorialUntilItKnows) {
  const auto tutorials = container->Create<TutorialService>();
  std::vector<int> games;
  tutorials->TutorialConfigurationUpdated += [&](const std::shared_ptr<api::init::ITutorialConfiguration>& tutorial) {
    games.push_back(tutorial ? tutorial->GameConfiguration : 0);
  };
  Publish(WithTutorial(true));
  tutorials->SetTutorialIsSeen();
  // The first call failed and the configuration still says Show, so this one is sent as well.
  tutorials->SetTutorialIsSeen();
  EXPECT_EQ(tutorialApi->Calls, 2);
  Publish(WithTutorial(false));
  Publish({});
  tutorials->SetTutorialIsSeen();
  EXPECT_EQ(tutorialApi->Calls, 2);
  // Each publish raises the event, also the one without a tutorial, whose null pointer the handler
  // records as 0. SetTutorialIsSeen adds no entry.
  EXPECT_THAT(games, ElementsAre(7, 7, 0));
}

TEST_F(TutorialServiceTest, CanPretendThatThePlayerIsNew) {
  const auto tutorials = Make<TutorialServiceMock>();
  tutorials->Init();
  int game = 0;
  tutorials->TutorialConfigurationUpdated += [&](const auto& tutorial) { game = tutorial->GameConfiguration; };
  // The first Init ran before there was a listener, so a second one is needed to observe the
  // event.
  tutorials->Init();
  EXPECT_EQ(game, 91);
  tutorials->SetTutorialIsSeen();
  tutorials->SetTutorialSeenStatusForEvent(TutorialEvent::BetUp, false);
  EXPECT_TRUE(tutorials->GetTutorialSeenStatusOfEvent(TutorialEvent::LetsSpin));
  EXPECT_FALSE(tutorials->GetTutorialSeenStatusOfEvent(TutorialEvent::BetUp));
}

}  // namespace
}  // namespace qs::tutorials
