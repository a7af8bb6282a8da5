/*
 * Checks how the URL opener from the container passes on an address: through a view intent on
 * Android, and straight to the device where there is no Java. The Android case also fails once on
 * purpose, to see that Java handles are released on that path too.
 */
#include "client/core/device/url_opener.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/container.h"
#include "client/core/device/device_services.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"

namespace qs::device {
namespace {

TEST(UrlOpener, AsksTheDeviceToViewTheAddress) {
  FakePlatform platform;
  FakeJavaBridge& java = *platform.Java;
  const auto container = Make<Container>();
  BindDeviceServices(*container);
  auto& opener = container->Get<IUrlOpener>();

  // Only the Uri class is known so far. Creating the intent therefore throws while the Uri handle
  // is held, and that handle must still be released.
  java.Answer("android.net.Uri", "parse", java.Object("android.net.Uri"));
  EXPECT_THROW(opener.OpenUrl("https://example.com"), JavaException);
  EXPECT_EQ(java.LiveHandles(), 0);

  java.AddClass("android.content.Intent");
  // Drops the calls of the failed attempt, since the list below must match exactly.
  java.TakeCalls();
  opener.OpenUrl("https://example.com");
  EXPECT_THAT(java.Calls(),
              testing::ElementsAre("android.net.Uri.parse(\"https://example.com\")",
                                   "new android.content.Intent(\"android.intent.action.VIEW\", android.net.Uri)",
                                   "android.app.Activity.startActivity(android.content.Intent)"));
  EXPECT_EQ(java.LiveHandles(), 0);
}

TEST(UrlOpener, DoesWithoutJavaOnADesk) {
  FakePlatform platform;
  // The platform and the bridge are both changed before the services are bound, so binding already
  // sees a desktop.
  platform.Device->Facts.Platform = RuntimePlatform::Linux;
  qs::Platform::Use<IJavaBridge>(std::make_shared<NoJavaBridge>());
  const auto container = Make<Container>();
  BindDeviceServices(*container);
  container->Get<IUrlOpener>().OpenUrl("https://example.com");
  EXPECT_THAT(platform.Device->OpenedUrls, testing::ElementsAre("https://example.com"));
}

}  // namespace
}  // namespace qs::device
