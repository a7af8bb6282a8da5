/*
 * Checks that enum values become their member names, or plain numbers where no name is found.
 */
#include "base/enum_name.h"

#include <gtest/gtest.h>

#include <cstdint>

namespace qs {
namespace {

enum class Error : std::int64_t { Unknown = -1, None, Busy = 255, Vendor = 4001 };

TEST(EnumName, IsTheMemberOrTheNumber) {
  EXPECT_EQ(EnumName(Error::Unknown), "Unknown");
  EXPECT_EQ(EnumName(Error::None), "None");
  EXPECT_EQ(EnumName(Error::Busy), "Busy");
  EXPECT_EQ(EnumName(static_cast<Error>(7)), "7");
  // Vendor is declared, but 4001 lies beyond the values whose names are found; 255 does not.
  EXPECT_EQ(EnumName(Error::Vendor), "4001");
}

}  // namespace
}  // namespace qs
