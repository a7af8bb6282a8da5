/*
 * Tests the services against a real data router and small fakes for storage, backend and device. A
 * test creates its service from the container, publishes messages as the backend would and then
 * checks events, stored numbers or recorded calls. The fixture is built anew for each test, so
 * stored values and bindings don't leak from one to the next. Fakes that a service takes in its
 * constructor have to be bound before the service is created.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

#include "api/init/records.h"
#include "api/shared/records.h"
#include "api/tutorial/client.h"
#include "api/user_profiles/client.h"
#include "base/completion_source.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/network/data_router.h"
#include "client/features/marketing/app_tracking_service.h"
#include "client/features/rewards/allocated_items_model.h"
#include "client/features/rewards/fake_uncollected_rewards_model.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/features/services/impl/action_trigger_service.h"
#include "client/features/services/impl/current_user_info_model.h"
#include "client/features/services/impl/idfa_model.h"
#include "client/features/services/impl/never_sleep_service.h"
#include "client/features/services/impl/profile_service.h"
#include "client/features/services/impl/tutorial_service.h"
#include "client/features/services/impl/tutorial_service_mock.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"

namespace qs::services {
namespace {

using api::init::IInitData;
using testing::ElementsAre;
using tutorials::TutorialEvent;

// Holds integers only; the overloads for text and fractions report failure. Numbers is public so
// that tests can compare the raw keys.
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
    // A missing key gives 0 and false, so a caller that ignores the result still reads a defined
    // value.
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

// Fails each call but counts it first, so a test can see that the service tries again after a
// failure.
class OfflineTutorialApi final : public Object, public api::tutorial::ITutorialApi {
 public:
  Task<> SetTutorialSeen(CancellationToken) override {
    ++Calls;
    return Task<>::FromFailure(std::make_exception_ptr(Exception("offline")));
  }
  int Calls = 0;
};

class ProfilesApi final : public Object, public api::user_profiles::IUserProfilesApi {
 public:
  using Profile = std::shared_ptr<api::user_profiles::IUserProfile>;

  Task<Profile> GetUserProfile(std::optional<bool> profileName, std::optional<bool> badges, std::optional<bool> stats,
                               CancellationToken) override {
    // The service has to ask for all three parts explicitly: a flag left out counts as false and
    // fails the test.
    EXPECT_TRUE(profileName.value_or(false) && badges.value_or(false) && stats.value_or(false));
    return Answer.GetTask();
  }
  Task<> SetUserProfileLanguage(std::string language, CancellationToken) override {
    return Note("language " + language);
  }
  Task<> SetUserProfileName(std::string name, CancellationToken) override { return Note("name " + name); }

  // Left open until the test sets a result, which makes the time before the answer observable.
  CompletionSource<Profile> Answer;
  std::vector<std::string> Changes;

 private:
  Task<> Note(std::string change) {
    Changes.push_back(std::move(change));
    return Task<>::FromResult();
  }
};

// Gives back whatever status the test has set, and asking for permission doesn't change it.
class AppTracking final : public Object, public marketing::IAppTrackingService {
 public:
  void Initialise() override {}
  device::AppTrackingStatus AppTrackingStatus() const override { return Status; }
  Task<device::AppTrackingStatus> RequestAppTrackingPermission() override { co_return Status; }
  device::AppTrackingStatus Status = device::AppTrackingStatus::NotDetermined;
};

// Serves both models with one object, so that Fetched records the order across them.
class PlayersThings final : public rewards::FakeUncollectedRewardsModel, public rewards::IAllocatedItemsModel {
 public:
  std::shared_ptr<IPromise<>> GetUncollectedRewards() override { return Note("rewards"); }
  std::shared_ptr<IPromise<>> UpdateAllocatedItems() override { return Note("items"); }
  std::vector<std::string> Fetched;

 private:
  std::shared_ptr<IPromise<>> Note(const char* what) {
    Fetched.push_back(what);
    // Nothing here fulfils this promise, so a service that waited for the rewards before fetching
    // the items would never note the second name.
    return Make<Promise<>>();
  }
};

class ServicesTest : public testing::Test {
 protected:
  // The members below are initialised before this body runs, so they can be bound here.
  ServicesTest() {
    container->Bind<network::DataRouterService>().As<network::IDataRouterService>();
    container->Instance(store).As<app::IPersistentStoreModel>();
    container->Instance(tutorialApi).As<api::tutorial::ITutorialApi>();
    container->Instance(profilesApi).As<api::user_profiles::IUserProfilesApi>();
  }
  void Publish(api::init::InitData data) {
    // Published under the interface, the type that the services listen for, and not under the
    // concrete record.
    Router().Publish<IInitData>(std::make_shared<api::init::InitData>(std::move(data)));
  }
  static api::init::InitData WithTutorial(bool show) {
    // The 7 is arbitrary; it lets a test recognise this configuration in what the service passes
    // on.
    return {.Tutorial = std::make_shared<api::init::TutorialConfiguration>(
                api::init::TutorialConfiguration{.Show = show, .GameConfiguration = 7})};
  }
  void PublishExperiment(const char* name, const char* variant) {
    const auto test = std::make_shared<api::init::AbTest>(api::init::AbTest{.ExperimentName = name, .Value = variant});
    Publish({.AbTesting = {{test}}});
  }
  network::IDataRouterService& Router() { return container->Get<network::IDataRouterService>(); }

  const std::shared_ptr<Container> container = Make<Container>();
  const std::shared_ptr<NumberStore> store = Make<NumberStore>();
  const std::shared_ptr<OfflineTutorialApi> tutorialApi = Make<OfflineTutorialApi>();
  const std::shared_ptr<ProfilesApi> profilesApi = Make<ProfilesApi>();
};

TEST_F(ServicesTest, CountsForTheTutorialsAcrossProcesses) {
  auto tutorials = container->Create<TutorialService>();
  EXPECT_EQ(tutorials->GetSessionCount(), 0);
  EXPECT_EQ(tutorials->GetIncrementedSessionCount(), 1);
  tutorials->IncrementStarBeenOpenedCount();
  tutorials->IncrementSlotPlayCount();
  tutorials->SetTutorialSeenStatusForEvent(TutorialEvent::LetsSpin, true);

  // A second service on the same store stands for a new start of the app: the session count goes
  // from 1 to 2, while the other counts and the seen flag are read back unchanged.
  tutorials = container->Create<TutorialService>();
  EXPECT_EQ(tutorials->GetIncrementedSessionCount(), 2);
  EXPECT_EQ(tutorials->GetStarsBeenOpenedCount(), 1);
  EXPECT_EQ(tutorials->GetSlotPlayCount(), 1);
  EXPECT_TRUE(tutorials->GetTutorialSeenStatusOfEvent(TutorialEvent::LetsSpin));
  EXPECT_FALSE(tutorials->GetTutorialSeenStatusOfEvent(TutorialEvent::BetUp));

  // Other versions of the client read the same keys.
  const std::map<std::string, std::int64_t> expected{
      {"LetsSpin", 1}, {"SlotsPlayCount", 1}, {"StarBeenOpenedCount", 1}, {"UniqueSessionCount", 2}};
  // BetUp was read but is not among the keys, so reading must not write anything.
  EXPECT_EQ(store->Numbers, expected);

  tutorials->ClearSavedData();
  // Clearing overwrites with zero instead of removing keys: the 4 keys from above grow to 68, and
  // all of them hold 0.
  EXPECT_EQ(store->Numbers.size(), 3u + 65u);
  for (const auto& [key, value] : store->Numbers) EXPECT_EQ(value, 0) << key;
}

TEST_F(ServicesTest, TellsTheBackendOfTheTutorialUntilItKnows) {
  const auto tutorials = container->Create<TutorialService>();
  std::vector<int> games;
  tutorials->TutorialConfigurationUpdated += [&](const std::shared_ptr<api::init::ITutorialConfiguration>& tutorial) {
    // A missing configuration is noted as 0, to tell it from one that was delivered.
    games.push_back(tutorial ? tutorial->GameConfiguration : 0);
  };
  Publish(WithTutorial(true));
  tutorials->SetTutorialIsSeen();
  // The first call failed and the backend still wants the tutorial shown, so the second must reach
  // it again.
  tutorials->SetTutorialIsSeen();
  EXPECT_EQ(tutorialApi->Calls, 2);
  Publish(WithTutorial(false));
  Publish({});
  tutorials->SetTutorialIsSeen();
  // Still 2, because the backend has since said that the tutorial needn't be shown.
  EXPECT_EQ(tutorialApi->Calls, 2);
  // The listener hears of all three messages: the configuration with 7 while shown and when no
  // longer shown, then 0 for the one without a tutorial.
  EXPECT_THAT(games, ElementsAre(7, 7, 0));
}

TEST_F(ServicesTest, CanPretendThatThePlayerIsNew) {
  const auto tutorials = Make<TutorialServiceMock>();
  tutorials->Init();
  int game = 0;
  tutorials->TutorialConfigurationUpdated += [&](const auto& tutorial) { game = tutorial->GameConfiguration; };
  // The first Init came before there was a listener. The second shows that the configuration is
  // sent again.
  tutorials->Init();
  EXPECT_EQ(game, 91);
  tutorials->SetTutorialIsSeen();
  // Set after the tutorial as a whole was marked as seen, and the single event wins: BetUp is
  // unseen while LetsSpin stays seen.
  tutorials->SetTutorialSeenStatusForEvent(TutorialEvent::BetUp, false);
  EXPECT_TRUE(tutorials->GetTutorialSeenStatusOfEvent(TutorialEvent::LetsSpin));
  EXPECT_FALSE(tutorials->GetTutorialSeenStatusOfEvent(TutorialEvent::BetUp));
}

TEST_F(ServicesTest, RemembersWhoPlays) {
  const auto user = container->Create<CurrentUserInfoModel>();
  // The order matters, as one model goes through all the cases. Without an id it starts out empty,
  // takes "first", keeps it through a blank and a missing id, and gives it up only for "second".
  const std::pair<std::optional<std::string>, const char*> cases[] = {
      {std::nullopt, ""}, {"first", "first"}, {"  ", "first"}, {std::nullopt, "first"}, {"second", "second"}};
  for (const auto& [id, expected] : cases) {
    Router().Publish<api::shared::IPlayer>(
        std::make_shared<api::shared::Player>(api::shared::Player{.GameAccountId = id}));
    EXPECT_EQ(user->GameAccountId(), expected);
  }
}

TEST_F(ServicesTest, FetchesAndChangesTheProfile) {
  const auto profiles = container->Create<ProfileService>();
  profiles->Initialize();
  // The limit is 0 until settings have arrived.
  EXPECT_EQ(profiles->MaxNameLength(), 0);
  std::vector<std::string> received;
  profiles->PlayerProfileLanguageReceived += [&](const std::string& language) { received.push_back(language); };
  profiles->PlayerProfileReceived +=
      [&](const ProfilesApi::Profile& profile) { received.push_back(profile->ProfileName); };

  const auto player = std::make_shared<api::shared::Player>(api::shared::Player{.ProfileLanguage = "fr"});
  const auto limits =
      std::make_shared<api::init::PlayerProfileConfiguration>(api::init::PlayerProfileConfiguration{.NameMaxChar = 12});
  const auto settings = std::make_shared<api::init::Settings>(api::init::Settings{.PlayerProfile = limits});
  Publish({.User = player, .Settings = settings});
  EXPECT_EQ(profiles->MaxNameLength(), 12);

  Spawn(profiles->RequestPlayerProfile());
  // Only the language from the init data is there so far; the request is still waiting for its
  // answer.
  EXPECT_THAT(received, ElementsAre("fr"));
  profilesApi->Answer.TrySetResult(
      std::make_shared<api::user_profiles::UserProfile>(api::user_profiles::UserProfile{.ProfileName = "Ann"}));
  EXPECT_THAT(received, ElementsAre("fr", "Ann"));

  Spawn(profiles->ChangeUserName("Bea", {}));
  Spawn(profiles->UpdatePlayerProfile("de", {}));
  EXPECT_THAT(profilesApi->Changes, ElementsAre("name Bea", "language de"));

  profiles->Dispose();
  Publish({.User = player});
  // Neither the two changes nor the message after Dispose have reached the listeners, so the count
  // stays at the 2 from before. A service that kept its subscription would report "fr" again.
  EXPECT_EQ(received.size(), 2u);
}

TEST_F(ServicesTest, KeepsTheScreenOnForAnExperiment) {
  // The service isn't handed the device, so the fake platform has to exist before it and outlive
  // its use.
  const FakePlatform platform;
  FakeDevice& device = *platform.Device;
  const auto service = container->Create<NeverSleepService>();
  service->Initialize();
  PublishExperiment("qs_anrs_never_sleep", "enabled");
  EXPECT_EQ(device.Sleep, IDevice::kNeverSleep);
  // Init data without the experiment must undo the setting, not leave the screen on.
  Publish({});
  EXPECT_EQ(device.Sleep, IDevice::kSystemSleep);
  // The same variant has no effect on an iPhone, where the system setting from the step before
  // remains.
  device.Facts.Platform = RuntimePlatform::IPhone;
  PublishExperiment("qs_anrs_never_sleep", "enabled");
  EXPECT_EQ(device.Sleep, IDevice::kSystemSleep);
}

TEST_F(ServicesTest, AsksForTrackingAtTheStartUntilThePlayerHasDecided) {
  using Status = device::AppTrackingStatus;
  const auto tracking = Make<AppTracking>();
  // Bound before the model is created, because the model takes the service in its constructor.
  container->Instance(tracking).As<marketing::IAppTrackingService>();
  const auto model = container->Create<IdfaModel>();
  // No experiment has been published yet, so the undecided status alone isn't enough.
  EXPECT_FALSE(model->ShouldRequestIdfaOnStartup());
  for (const char* variant : {"enabled", "enabled_rich"}) {
    PublishExperiment("idfa_onstartup", variant);
    const std::pair<Status, bool> cases[] = {{Status::Unknown, true},
                                             {Status::NotDetermined, true},
                                             {Status::Denied, false},
                                             {Status::Restricted, false},
                                             {Status::Authorized, false}};
    for (const auto& [status, isAsked] : cases) {
      // Changed without publishing anew, so the model has to read the status at the time of the
      // question and not keep an old one.
      tracking->Status = status;
      EXPECT_EQ(model->ShouldRequestIdfaOnStartup(), isAsked);
    }
  }
  // The loop ends on Authorized, which would give false by itself. An undecided status makes sure
  // that the variant is what decides here.
  tracking->Status = Status::Unknown;
  PublishExperiment("idfa_onstartup", "disabled");
  EXPECT_FALSE(model->ShouldRequestIdfaOnStartup());
}

TEST_F(ServicesTest, FetchesWhatPlayHasGranted) {
  using api::shared::RewardSourceType;
  const auto things = Make<PlayersThings>();
  container->Instance(things).As<rewards::IAllocatedItemsModel, rewards::IUncollectedRewardsModel>();
  const auto service = container->Create<ActionTriggerService>();
  service->Initialize();
  const auto coins = rewards::samples::Coins(), item = rewards::samples::Item({});
  // A fetch needs both a fitting source and an item, either as the single reward or in the list.
  // The first row has the item only in the list, the second only as the single reward. Coins
  // alone, the Ads source, a missing source and a missing reward lead to no fetch.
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
    // The service and the fake are shared by the cases, so the names from the case before have to
    // go first.
    things->Fetched.clear();
    Router().Publish<api::shared::IEventActionTriggered>(std::make_shared<api::shared::EventActionTriggered>(message));
    // Compares the order too: rewards are fetched before items.
    EXPECT_EQ(things->Fetched, isFetched ? std::vector<std::string>({"rewards", "items"}) : std::vector<std::string>())
        << message.ToString();
  }
}

}  // namespace
}  // namespace qs::services
