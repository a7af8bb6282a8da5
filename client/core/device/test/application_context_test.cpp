/*
 * Checks what the application context remembers: the API token, the install cookie and the
 * platform. The fixture plays a process whose container and preferences object are replaced by
 * StartProcess, while the preferences file and the fake device live on. Tests act through
 * Context(), restart and ask again, or read the file itself to see what reached the disk. A
 * keychain that a test puts into the fixture reaches the context with the next StartProcess.
 */
#include "client/core/device/application_context.h"

#include <gtest/gtest.h>

#include "base/container.h"
#include "client/core/device/app_tracking_service_base.h"
#include "client/core/device/app_tracking_status.h"
#include "client/core/device/client_type_provider.h"
#include "client/core/device/device_data_provider.h"
#include "client/core/device/device_services.h"
#include "client/core/device/keychain_manager.h"
#include "client/core/device/persistent_store.h"
#include "client/core/device/testing/fake_device_data_provider.h"
#include "client/core/utils/scheduling/deferred_call_factory.h"
#include "engine/device/preferences_file.h"
#include "engine/files/files.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"

namespace qs::device {
namespace {

// An in-memory keychain for one token. It starts filled, so a token read from here can't be
// mistaken for one out of the preferences.
class OneToken final : public IKeychainManager {
 public:
  std::optional<std::string> Token = "from the keychain";
  // The return type has no room for a missing token, so absence reads as an empty string.
  std::string ApiToken() override { return Token.value_or(""); }
  void SetApiToken(const std::optional<std::string>& token) override { Token = token; }
  std::string GetStringWithKey(const std::string&) override { return {}; }
  void InsertStringWithKey(const std::string&, const std::string&) override {}
  void ResetKeychain(const std::string&) override {}
};

class ApplicationContextTest : public testing::Test {
 protected:
  ApplicationContextTest() { StartProcess(); }

  // Simulates a new process, which sees only what the previous one committed.
  void StartProcess() {
    // The new object works on the same path, so changes that the old one never committed are lost.
    // It is put in place before the services of the new container can ask for preferences.
    Platform::Use<IPreferences>(std::make_shared<PreferencesFile>(Platform::Share<IFiles>(), platform.Root / "p.json"));
    container = Make<Container>();
    container->Bind<FakeDeviceDataProvider>().As<IDeviceDataProvider>().Override();
    // Still null when the constructor runs, so the first process of a test has no keychain.
    if (keychain) container->Instance(keychain).As<IKeychainManager>();
    BindDeviceServices(*container);
  }
  IApplicationContext& Context() { return container->Get<IApplicationContext>(); }
  // Reaches the stored entry behind the context's back. The reference belongs to the store of the
  // current process, so ask for it again after StartProcess.
  std::optional<std::string>& Entry() { return Context().PersistentStore()->Strings["api_token"]; }

  using Platform = qs::Platform;
  // Comes first so that it outlives the container and the services in it.
  FakePlatform platform;
  std::shared_ptr<OneToken> keychain;
  std::shared_ptr<Container> container;
};

TEST_F(ApplicationContextTest, RemembersTheTokenAcrossProcesses) {
  EXPECT_EQ(Context().ApiToken(), std::nullopt);
  EXPECT_FALSE(Context().HasInstallCookie());
  // The test doesn't commit, so setting the token has to be enough for it to survive the restart.
  Context().SetApiToken("t0ken");

  StartProcess();
  EXPECT_EQ(Context().ApiToken(), "t0ken");
  EXPECT_TRUE(Context().HasInstallCookie());
  EXPECT_FALSE(Context().IsApiTokenKnownOnStartup());

  // Removing the token leaves the install cookie, so a device without a token still differs from a
  // fresh one.
  Context().SetApiToken(std::nullopt);
  StartProcess();
  EXPECT_EQ(Context().ApiToken(), std::nullopt);
  EXPECT_TRUE(Context().HasInstallCookie());
}

TEST_F(ApplicationContextTest, NeverStoresTheTokenInClear) {
  const auto stored = [&] { return Platform::Get<IFiles>().Read(platform.Root / "p.json"); };
  Context().SetApiToken("t0ken");
  EXPECT_EQ(stored().find("t0ken"), std::string::npos);

  // An older client stored the token as plain text.
  Entry() = "0ld";
  // The entry was changed directly, without SetApiToken, so it takes a commit to bring it to the
  // file.
  Context().PersistentStore()->Commit();
  StartProcess();
  EXPECT_NE(stored().find("0ld"), std::string::npos);
  // Reading accepts the plain text and changes the entry in memory; the next commit then replaces
  // the text on disk. The last restart shows that the new form reads back as the same token.
  EXPECT_EQ(Context().ApiToken(), "0ld");
  Context().PersistentStore()->Commit();
  EXPECT_EQ(stored().find("0ld"), std::string::npos);
  StartProcess();
  EXPECT_EQ(Context().ApiToken(), "0ld");
}

TEST_F(ApplicationContextTest, CachesATokenButNotItsAbsence) {
  EXPECT_EQ(Context().ApiToken(), std::nullopt);
  // The context found no token a moment ago but looks again and sees this entry. From then on it
  // keeps what it read, so "later" goes unnoticed.
  Entry() = "";
  EXPECT_EQ(Context().ApiToken(), "");
  Entry() = "later";
  EXPECT_EQ(Context().ApiToken(), "");
}

TEST_F(ApplicationContextTest, InstallsAnewWhenTheKeyOfTheDeviceIsLost) {
  Context().SetApiToken("t0ken");
  // Changes the device's key. The stored token can't be recovered with it and reads as absent
  // instead of raising an error.
  platform.Key->Letter = 'x';
  StartProcess();
  EXPECT_EQ(Context().ApiToken(), std::nullopt);
}

TEST_F(ApplicationContextTest, AsksAKeychainWhereThereIsOne) {
  keychain = std::make_shared<OneToken>();
  StartProcess();
  EXPECT_TRUE(Context().IsApiTokenKnownOnStartup());
  EXPECT_EQ(Context().ApiToken(), "from the keychain");
  Context().SetApiToken("new");
  EXPECT_EQ(keychain->Token, "new");
  Context().SetApiToken(std::nullopt);
  EXPECT_EQ(keychain->Token, std::nullopt);
}

TEST_F(ApplicationContextTest, TellsThePlatformOnceAndForAll) {
  using enum device::Platform;
  // The model is compared with case: "Amazon KFTT" is an Amazon device, "amazon" a plain Android
  // one. Among these platforms the premium client has a name of its own on Android; elsewhere both
  // client types use the platform's name.
  const struct {
    RuntimePlatform Engine;
    const char* Model;
    device::Platform Expected;
    const char* Client;
  } cases[] = {
      {RuntimePlatform::Android, "Test Phone", Android, "Android_Premium"},
      {RuntimePlatform::Android, "Amazon KFTT", Amazon, "Amazon"},
      {RuntimePlatform::Android, "amazon", Android, "Android_Premium"},
      {RuntimePlatform::IPhone, "iPad7,3", IPad, "iPad"},
      {RuntimePlatform::IPhone, "iPhone12,1", IPhone, "iPhone"},
      {RuntimePlatform::MacEditor, "MacBook", Android, "Android_Premium"},
      {RuntimePlatform::Linux, "PC", Unknown, "Unknown"},
  };
  for (const auto& each : cases) {
    // A context keeps the platform it has recognised, so each case needs a new one, and the facts
    // must be set before it is asked.
    StartProcess();
    platform.Device->Facts.Platform = each.Engine;
    platform.Device->Facts.Model = each.Model;
    EXPECT_EQ(Context().Platform(), each.Expected) << each.Model;
    EXPECT_EQ(ClientTypeProvider(each.Expected, ClientType::Premium).GetClientType(), each.Client);
    EXPECT_EQ(ClientTypeProvider(each.Expected, ClientType::Normal).GetClientType(), AsString(each.Expected));
  }

  // Unknown isn't kept: the context of the last case asks again and finds Android. That answer is
  // final, so the change to IPhone has no effect.
  EXPECT_EQ(Context().Platform(), Unknown);
  platform.Device->Facts.Platform = RuntimePlatform::Android;
  EXPECT_EQ(Context().Platform(), Android);
  platform.Device->Facts.Platform = RuntimePlatform::IPhone;
  EXPECT_EQ(Context().Platform(), Android);
}

TEST(AppTrackingStatus, CountsAsGivenUntilForbidden) {
  using enum AppTrackingStatus;
  // A user who hasn't been asked yet counts as having agreed.
  for (const auto status : {Unknown, Authorized, NotDetermined}) EXPECT_TRUE(IsTrackingPermissionGiven(status));
  for (const auto status : {Denied, Restricted}) EXPECT_FALSE(IsTrackingPermissionGiven(status));
  EXPECT_EQ(AsString(NotDetermined), "notDetermined");
}

TEST(AppTrackingServiceBaseTest, NeedsOnlyAWayToDeferCalls) {
  EXPECT_NO_THROW(AppTrackingServiceBase(nullptr, nullptr, Make<utils::DeferredCallFactory>()));
  EXPECT_THROW(AppTrackingServiceBase(nullptr, nullptr, nullptr), ArgumentException);
}

}  // namespace
}  // namespace qs::device
