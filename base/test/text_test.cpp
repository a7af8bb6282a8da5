/*
 * Checks the UTF-8 helpers with short literals whose results can be counted by hand: lengths and
 * cuts in UTF-16 units, code points and back, splitting, joining, trimming, replacing and ASCII
 * case, including broken bytes and empty strings.
 */
#include "base/text.h"

#include <gtest/gtest.h>

namespace qs {
namespace {

constexpr std::string_view kFace = "\xF0\x9F\x98\x80";  // two UTF-16 units

TEST(Text, CountsAndCutsInUtf16Units) {
  const std::string text = "a\u00e9\u20ac" + std::string(kFace) + "z";
  EXPECT_EQ(Utf16Length(text), 6u);
  EXPECT_EQ(TruncateUtf16(text, 6), text);
  // The first three characters take one unit each. The face needs two and one is left, so the cut
  // comes before it.
  EXPECT_EQ(TruncateUtf16(text, 4), "a\u00e9\u20ac") << "half a character is none";
  EXPECT_EQ(TruncateUtf16(text, 1), "a");
  EXPECT_EQ(TruncateUtf16(text, 0), "");
}

TEST(Text, BrokenBytesCountOneUnitEach) {
  EXPECT_EQ(Utf16Length("\xF0\x9F\x98"), 3u);
  EXPECT_EQ(Utf16Length("\xFF\x80z"), 3u);
  // 0xE2 announces three bytes, but z cannot continue it, so it counts as one unit.
  EXPECT_EQ(TruncateUtf16("\xE2z\u00e9", 2), "\xE2z");
}

TEST(Text, TakesCharactersApartAndPutsThemTogether) {
  const std::string text = "a\u00e9\u20ac\U0001F3B0";
  EXPECT_EQ(ToCodePoints(text), U"a\u00e9\u20ac\U0001F3B0");
  EXPECT_EQ(ToUtf8(ToCodePoints(text)), text);
  EXPECT_EQ(ToUtf8(ToCodePoints("a\xff\xe2z")), "a\ufffd\ufffdz");
}

TEST(Text, CutsAndJoins) {
  EXPECT_EQ(Split("a,,b", ','), (std::vector<std::string>{"a", "", "b"}));
  EXPECT_EQ(Split("", ','), (std::vector<std::string>{""}));
  EXPECT_EQ(Join({"a", "", "b"}, ", "), "a, , b");
  EXPECT_EQ(Trim(" \t a b\r\n"), "a b");
  EXPECT_EQ(Trim(" \n"), "");
  // Inserted text is not searched again, so three letters become six.
  EXPECT_EQ(ReplaceAll("aaa\\n", "a", "aa"), "aaaaaa\\n");
  EXPECT_EQ(ReplaceAll("abc", "", "x"), "abc");
  EXPECT_TRUE(EqualsIgnoreCase("X-Api", "x-aPI"));
  EXPECT_FALSE(EqualsIgnoreCase("abc", "ab"));
  EXPECT_EQ(ToUpper("a\u00e9[z"), "A\u00e9[Z");
}

}  // namespace
}  // namespace qs
