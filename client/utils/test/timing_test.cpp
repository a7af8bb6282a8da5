/*
 * Checks how Time combines the device's clock with the server's time and with the time that really
 * elapsed. The device clock is a local variable captured by reference, so assigning to it moves
 * the clock that Time reads.
 */
#include <gtest/gtest.h>

#include "client/utils/timing/time.h"

namespace qs::utils {
namespace {

TEST(Time, ContinuesFromTheServersTime) {
  DateTime device(2026, 3, 1, 12, 0, 0, DateTimeKind::Utc);
  Time time([&] { return device; });
  EXPECT_EQ(time.Now(), device);

  const auto zone = time.GetUtcOffset();
  time.Resync(device + TimeSpan::FromHours(1));
  // The second answer replaces the first, so the offset is 3 hours and not 4.
  time.Resync(device + TimeSpan::FromHours(3));
  device = device + TimeSpan::FromSeconds(5);
  // The device shows 12:00:05 by now, so 15:00:05 is expected.
  EXPECT_EQ(time.Now(), device + TimeSpan::FromHours(3));
  EXPECT_EQ(time.Now().Kind(), DateTimeKind::Utc);
  EXPECT_EQ(time.GetUtcOffset(), zone);
}

TEST(Time, UndoesWhatTheUserChangedOnTheDevice) {
  DateTime device = Time::StartTime();
  Time time([&] { return device; });
  device = device + TimeSpan::FromDays(2);  // a minute passed, the rest is the user's doing
  time.SyncDeviceElapsedTime(TimeSpan::FromMinutes(1));
  EXPECT_EQ(time.Now(), Time::StartTime() + TimeSpan::FromMinutes(1));
}

}  // namespace
}  // namespace qs::utils
