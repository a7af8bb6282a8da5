/*
 * Pins down the lenient reading of JSON: what a node yields as text, integer, hash, number and
 * flag, how arrays convert, and how paths and defaults behave. The tests parse small literals and
 * share no state.
 */
#include "client/features/script_rendering/frames/json_nodes.h"

#include <gmock/gmock.h>

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;

// Integers are cut off toward zero, so -2.7 gives -2, and 1e300, which does not fit, gives 0. A
// hash outside the 32-bit range is 0 as well. The text "12" is a number but not a true flag.
TEST(JsonNodes, ReadValuesLeniently) {
  const struct {
    std::string Json;
    std::string Text;
    std::int64_t Integer;
    std::uint32_t Hash;
    double Number;
    bool Flag;
  } cases[] = {
      {"null", "", 0, 0, 0, false},
      {"true", "true", 0, 0, 0, true},
      {R"("True")", "True", 0, 0, 0, true},
      {"1", "1", 1, 1, 1, true},
      {"0", "0", 0, 0, 0, false},
      {"-2.7", "-2.7", -2, 0, -2.7, true},
      {R"("12")", "12", 12, 12, 12, false},
      {"4294967295", "4294967295", 4294967295, 4294967295, 4294967295.0, true},
      {"4294967296", "4294967296", 4294967296, 0, 4294967296.0, true},
      {"1e300", "1e300", 0, 0, 1e300, true},
      {"[1]", "", 0, 0, 0, false},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Json);
    const Json node = Json::Parse(each.Json);
    EXPECT_EQ(TextOf(node), each.Text);
    EXPECT_EQ(IntegerOf(node), each.Integer);
    EXPECT_EQ(HashOf(node), each.Hash);
    EXPECT_EQ(NumberOf(node), each.Number);
    EXPECT_EQ(FlagOf(node), each.Flag);
  }
}

TEST(JsonNodes, ConvertArrays) {
  // Elements convert one by one, so the text "2" counts as a number and 3.5 loses its fraction in
  // the integer arrays.
  const Json numbers = Json::Parse(R"([1, "2", 3.5])");
  EXPECT_THAT(ToUIntArray(numbers), ElementsAre(1u, 2u, 3u));
  EXPECT_THAT(ToLongArray(numbers), ElementsAre(1, 2, 3));
  EXPECT_THAT(ToFloatArray(numbers), ElementsAre(1, 2, 3.5f));
  EXPECT_THAT(ToStringArray(numbers), ElementsAre("1", "2", "3.5"));
  EXPECT_THAT(ToBoolArray(Json::Parse("[true, false]")), ElementsAre(true, false));
  EXPECT_THAT(ToUIntArray(Json()), ElementsAre());
}

TEST(JsonNodes, FindNodesByPath) {
  const Json start = Json::Parse(R"({"a": {"b": 5, "": 6, "empty": ""}})");
  EXPECT_EQ(*FindNode(start, "a/b"), Json(5));
  // The part behind the slash is an empty name, and a member may have one. "a//b" therefore stops
  // at the 6, which has no members.
  EXPECT_EQ(*FindNode(start, "a/"), Json(6));
  for (const auto& each : {"a/c", "a/b/c", "a//b", "", "b"}) EXPECT_EQ(FindNode(start, each), nullptr) << each;

  EXPECT_EQ(GetValueWithDefault(start["a"], "b", "x"), "5");
  EXPECT_EQ(GetValueWithDefault(start["a"], "empty", "x"), "x");
  EXPECT_EQ(GetValueWithDefault(start, "missing", "x"), "x");
}

}  // namespace
}  // namespace qs::script_rendering
