/*
 * Checks Inflate with one small deflated sample: around the size limit, with empty or shortened
 * input, and with a damaged first byte.
 */
#include "engine/files/inflate.h"

#include <gtest/gtest.h>

#include <string>

#include "base/exception.h"

namespace qs {
namespace {

// "a" 1000 times, then "bcd"
const std::vector<std::uint8_t> kDeflated = {0x4b, 0x4c, 0x1c, 0x05, 0xa3, 0x60, 0x14,
                                             0x0c, 0x77, 0x90, 0x94, 0x9c, 0x02, 0x00};

std::string InflatedText(std::span<const std::uint8_t> deflated, std::size_t maxBytes) {
  const auto bytes = Inflate(deflated, maxBytes);
  return {bytes.begin(), bytes.end()};
}

TEST(Inflate, ReadsUpToTheLimitOrTheEndOfTheData) {
  const std::string all = std::string(1000, 'a') + "bcd";
  EXPECT_EQ(InflatedText(kDeflated, 5000), all);
  // The limit falls inside the data: 1000 times "a" and the first "b".
  EXPECT_EQ(InflatedText(kDeflated, 1001), all.substr(0, 1001));
  EXPECT_EQ(InflatedText(kDeflated, 0), "");
  EXPECT_EQ(InflatedText({}, 10), "");
  // Input cut off after 10 of 14 bytes yields what could be decoded so far. How much that is stays
  // open, so only the prefix is compared.
  const std::string start = InflatedText(std::span(kDeflated).first(10), 5000);
  EXPECT_FALSE(start.empty());
  EXPECT_EQ(start, all.substr(0, start.size()));
}

TEST(Inflate, FailsForDamagedData) {
  auto damaged = kDeflated;
  // The low three bits now announce a last block of the reserved type 3, which no decoder can
  // read.
  damaged[0] = 0xFF;
  EXPECT_THROW(Inflate(damaged, 5000), FormatException);
}

}  // namespace
}  // namespace qs
