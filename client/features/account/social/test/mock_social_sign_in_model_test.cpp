/*
 * Drives the mock sign-in model, which a config asset switches on, and checks what it answers
 * while a key is held. An ordinary answer has to come later than 1.9 and within about 5.1 seconds
 * of stage time. The steps share one model and build on each other: the conflict that a sign-in
 * leaves behind supplies the accounts to migrate.
 */
#include <gmock/gmock.h>

#include "api/social_networks/records.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/account/social_sign_in_model.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/input/input_system.h"
#include "engine/platform.h"
#include "engine/testing/stage.h"

namespace qs::account {
namespace {

TEST(MockSocialSignInModelTest, AnswersWithAConflictOrWhatTheHeldKeySays) {
  Stage stage;
  // Written before the slots are bound, so that the flag is there when the model is chosen.
  Platform::Get<IFiles>().Write(
      Platform::Get<Folders>().InstalledData + "/Resources/MockServicesUsageConfiguration.asset",
      R"({"type": "MockServicesUsageConfiguration", "fields": {"UseMockSocialSignInModel": true}})");
  app::BindSlot(stage.Container(), "MockServicesUsageConfigurationModel");
  app::BindSlot(stage.Container(), "SocialSignInModel");
  auto& model = stage.Container().Get<ISocialSignInModel>();
  auto& input = stage.Engine().Get<InputSystem>();

  const auto outcomeOf = [&](const auto& promise, char key) {
    // The model was called before this runs, since the promise is an argument. The mock must
    // therefore look at the key later, and the key is held until the answer is in.
    if (key) input.PressKey(static_cast<Key>(key));
    std::string outcome;
    promise->Then([&](const auto&...) { outcome = "done"; });
    promise->Fail([&](const std::exception_ptr& failure) {
      const auto* native = As<ISocialAccountNativeError>(failure);
      const auto* refused = As<ISocialAccountException>(failure);
      outcome = native    ? "native " + std::to_string(static_cast<int>(native->Type()))
                : refused ? "refused " + std::to_string(static_cast<int>(refused->ErrorType()))
                          : MessageOf(failure);
    });
    stage.Wait(1.9f);
    // A refusal that starts with "cannot" may come at once; another outcome would be too early
    // here.
    EXPECT_TRUE(outcome.empty() || outcome.starts_with("cannot"));
    stage.Wait(3.2f);
    if (key) input.ReleaseKey(static_cast<Key>(key));
    stage.Step();
    return outcome;
  };
  const auto signIn = [&](char key) { return outcomeOf(model.SignIn(AccountType::Facebook), key); };
  EXPECT_EQ(signIn('c'), "native 1");
  EXPECT_EQ(signIn('f'), "native 3");
  EXPECT_EQ(signIn('e'), "Object reference not set to an instance of an object");
  EXPECT_EQ(signIn('a'), "refused 1017");
  EXPECT_FALSE(model.IsAnyAccountConnected());
  EXPECT_EQ(signIn(0), "done");
  EXPECT_TRUE(model.IsAccountEnabled(AccountType::Facebook));
  ASSERT_EQ(model.AccountsToMigrate().size(), 2u);
  EXPECT_EQ(model.AccountsToMigrate()[1].AccountInfo->UserSummary->Currencies.size(), 3u);
  EXPECT_EQ(outcomeOf(model.Migrate(model.AccountsToMigrate()[1]), 0), "done");

  EXPECT_EQ(outcomeOf(model.SignOut(AccountType::Facebook), 'f'), "native 8");
  EXPECT_EQ(outcomeOf(model.SignOut(AccountType::Facebook), 0), "done");
  // After a sign-out the account is still connected, but no longer enabled.
  EXPECT_TRUE(model.IsConnected(AccountType::Facebook) && !model.IsAccountEnabled(AccountType::Facebook));
  EXPECT_EQ(outcomeOf(model.SignOutOnDevice(AccountType::Apple), 0), "done");
  EXPECT_EQ(outcomeOf(model.SignOutOnDevice(AccountType::Facebook), 0), "cannot SignOutOnDevice accountType: Facebook");
}

}  // namespace
}  // namespace qs::account
