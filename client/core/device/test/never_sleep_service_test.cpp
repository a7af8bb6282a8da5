#include <gtest/gtest.h>

#include "client/core/device/impl/never_sleep_service.h"
#include "client/core/network/testing/init_data_fixture.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"

namespace qs::device {
namespace {

class NeverSleepServiceTest : public network::InitDataFixture {};

TEST_F(NeverSleepServiceTest, KeepsTheScreenOnForAnExperiment) {
  const FakePlatform platform;
  FakeDevice& device = *platform.Device;
  const auto service = container->Create<NeverSleepService>();
  service->Initialize();
  PublishExperiment("qs_anrs_never_sleep", "enabled");
  EXPECT_EQ(device.Sleep, IDevice::kNeverSleep);
  Publish({});
  EXPECT_EQ(device.Sleep, IDevice::kSystemSleep);
  device.Facts.Platform = RuntimePlatform::IPhone;
  PublishExperiment("qs_anrs_never_sleep", "enabled");
  EXPECT_EQ(device.Sleep, IDevice::kSystemSleep);
}

}  // namespace
}  // namespace qs::device
