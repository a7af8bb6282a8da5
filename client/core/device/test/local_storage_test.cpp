#include "client/core/utils/local_storage.h"

#include <gmock/gmock.h>

#include "base/not_implemented_exception.h"
#include "client/core/device/application_context.h"
#include "client/core/device/device_services.h"
#include "client/core/device/impl/local_storage.h"
#include "client/core/device/persistent_store.h"
#include "client/core/device/testing/java_classes.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/fake_preferences.h"

namespace qs::device {
namespace {

class LocalStorageTest : public testing::Test {
 protected:
  // Binds the services as the client does.
  static std::shared_ptr<Container> Compose(FakeJavaBridge& java) {
    AddDeviceFacts(java);
    auto made = Make<Container>();
    BindDeviceServices(*made);
    app::BindSlot(*made, "LocalStorage");
    return made;
  }
  std::string OnDisk() const { return platform.Preferences->GetText("Kernwell-PlatformData"); }

  const FakePlatform platform;
  const std::shared_ptr<Container> container = Compose(*platform.Java);
  utils::ILocalStorage& storage = container->Get<utils::ILocalStorage>();
  const std::shared_ptr<IPersistentStore> store = container->Get<IApplicationContext>().PersistentStore();
};

TEST_F(LocalStorageTest, KeepsEachKindOfValueInItsSection) {
  store->Numbers["long"] = (std::int64_t{1} << 32) + 5;
  store->Strings["text"] = "7";
  store->Reals["real"] = 1.5;
  EXPECT_EQ(storage.GetInt("long", 1), 5);
  EXPECT_EQ(storage.GetInt("text", 3), 3);
  EXPECT_EQ(storage.GetString("long", "none"), "none");
  for (const char* key : {"long", "text", "real"}) EXPECT_TRUE(storage.HasKey(key)) << key;

  storage.SetInt("text", -1);
  storage.DeleteKey("text");
  EXPECT_FALSE(storage.HasKey("text"));
  EXPECT_THAT(OnDisk(), testing::Not(testing::HasSubstr("long")));
  storage.Save();
  EXPECT_THAT(OnDisk(), testing::HasSubstr("long"));
}

TEST_F(LocalStorageTest, NeverWritesTheBearerTokenInClear) {
  storage.SetString("user_language", "en");
  storage.SetString("jwt_token", "S3CRET");
  storage.Save();
  EXPECT_EQ(storage.GetString("jwt_token", ""), "S3CRET");
  EXPECT_THAT(OnDisk(), testing::AllOf(testing::HasSubstr(R"("en")"), testing::Not(testing::HasSubstr("S3CRET"))));

  store->Strings["jwt_token"] = "0LD";  // stored as plain text by an older client
  EXPECT_EQ(storage.GetString("jwt_token", ""), "0LD");
  storage.Save();
  EXPECT_THAT(OnDisk(), testing::Not(testing::HasSubstr("0LD")));
  EXPECT_EQ(storage.GetString("jwt_token", ""), "0LD");
}

TEST_F(LocalStorageTest, RefusesRealNumbers) {
  auto& own = dynamic_cast<LocalStorage&>(storage);
  EXPECT_THROW(own.SetFloat("real", 1.5f), NotImplementedException);
  EXPECT_FALSE(storage.HasKey("real"));
  EXPECT_THROW(own.GetFloat("real", 0), NotImplementedException);
}

}  // namespace
}  // namespace qs::device
