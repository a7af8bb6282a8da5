/*
 * Tests CurrentUserInfoModel and ProfileService by publishing server data through the fixture and
 * checking what the two make of it. The profile API is replaced by a fake that leaves a profile
 * request open until the test answers it and records changes as text. This lets the second test
 * look at the state before and after the answer arrives.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "api/shared/records.h"
#include "api/user_profiles/client.h"
#include "base/completion_source.h"
#include "client/core/network/testing/init_data_fixture.h"
#include "client/features/account/impl/current_user_info_model.h"
#include "client/features/account/impl/profile_service.h"

namespace qs::account {
namespace {

using testing::ElementsAre;

class ProfilesApi final : public Object, public api::user_profiles::IUserProfilesApi {
 public:
  using Profile = std::shared_ptr<api::user_profiles::IUserProfile>;

  Task<Profile> GetUserProfile(std::optional<bool> profileName, std::optional<bool> badges, std::optional<bool> stats,
                               CancellationToken) override {
    // A part that is not requested counts as false, so the service must ask for name, badges and
    // stats explicitly.
    EXPECT_TRUE(profileName.value_or(false) && badges.value_or(false) && stats.value_or(false));
    // Stays pending until the test sets a result on Answer; repeated requests would share that one
    // result.
    return Answer.GetTask();
  }
  Task<> SetUserProfileLanguage(std::string language, CancellationToken) override {
    return Note("language " + language);
  }
  Task<> SetUserProfileName(std::string name, CancellationToken) override { return Note("name " + name); }

  CompletionSource<Profile> Answer;
  std::vector<std::string> Changes;

 private:
  // Completes at once, so a change is already in the list when the call returns.
  Task<> Note(std::string change) {
    Changes.push_back(std::move(change));
    return Task<>::FromResult();
  }
};

class AccountTest : public network::InitDataFixture {
 protected:
  // The member below is initialised before this body runs, and the registration precedes the
  // creation of ProfileService in the test.
  AccountTest() { container->Instance(profilesApi).As<api::user_profiles::IUserProfilesApi>(); }

  const std::shared_ptr<ProfilesApi> profilesApi = Make<ProfilesApi>();
};

TEST_F(AccountTest, RemembersWhoPlays) {
  const auto user = container->Create<CurrentUserInfoModel>();
  // The rows run in order against one model, so each expected value depends on those before it. A
  // missing or blank id keeps the last known one: after "first", both "  " and no value still give
  // "first", until "second" replaces it.
  const std::pair<std::optional<std::string>, const char*> cases[] = {
      {std::nullopt, ""}, {"first", "first"}, {"  ", "first"}, {std::nullopt, "first"}, {"second", "second"}};
  for (const auto& [id, expected] : cases) {
    Router().Publish<api::shared::IPlayer>(
        std::make_shared<api::shared::Player>(api::shared::Player{.GameAccountId = id}));
    EXPECT_EQ(user->GameAccountId(), expected);
  }
}

TEST_F(AccountTest, FetchesAndChangesTheProfile) {
  const auto profiles = container->Create<ProfileService>();
  profiles->Initialize();
  EXPECT_EQ(profiles->MaxNameLength(), 0);
  // Both handlers append to this one list, so the checks also cover the order in which the
  // language and the profile arrive.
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
  // The request is still waiting for Answer here, so the profile name must be absent. The language
  // comes from the published player, not from the profile.
  EXPECT_THAT(received, ElementsAre("fr"));
  // The next check follows directly, so the waiting request must have resumed and raised its event
  // by the time this call returns.
  profilesApi->Answer.TrySetResult(
      std::make_shared<api::user_profiles::UserProfile>(api::user_profiles::UserProfile{.ProfileName = "Ann"}));
  EXPECT_THAT(received, ElementsAre("fr", "Ann"));

  Spawn(profiles->ChangeUserName("Bea", {}));
  Spawn(profiles->UpdatePlayerProfile("de", {}));
  // Confirms that each change reaches its own API method, in the order of the calls.
  EXPECT_THAT(profilesApi->Changes, ElementsAre("name Bea", "language de"));
}

}  // namespace
}  // namespace qs::account
