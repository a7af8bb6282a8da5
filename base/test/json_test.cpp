/*
 * Checks that JSON is read, queried, built and written without losing anything. Numbers keep the
 * digits they were read with and members keep their order, so compact text comes back unchanged.
 * Queries come in two kinds: As throws when the value doesn't fit, Or returns the given fallback.
 */
#include "base/json.h"

#include <gtest/gtest.h>

#include <cmath>

namespace qs {
namespace {

// An empty result means that the text was parsed; an exception of another type is not caught and
// fails the test.
std::string ErrorOf(std::string_view text) {
  try {
    Json::Parse(text);
  } catch (const JsonException& failure) {
    return failure.Message();
  }
  return "";
}

TEST(Json, WritesBackWhatItRead) {
  for (const char* text : {
           "null",
           "true",
           R"("a \"quoted\" \\ text\n")",
           "[]",
           "{}",
           "[1,-2.50,3e+7,123456789012345678901234567890]",
           R"({"z":1,"a":[{},{"b":null}],"m":"ü€😀"})",
       }) {
    EXPECT_EQ(Json::Parse(text).ToString(), text);
  }
  EXPECT_EQ(Json::Parse(" \r\n{ \"a\" :\t[ 1 , 2 ] } ").ToString(), R"({"a":[1,2]})");
  EXPECT_EQ(Json::Parse("\xEF\xBB\xBF{}").ToString(), "{}");
}

// Broken text is repaired, not refused. Half of a surrogate pair becomes U+FFFD, and so does each
// byte that can't belong to valid UTF-8: the encoded surrogate ED A0 80 yields three of them. Raw
// control characters are taken as they are.
TEST(Json, TakesTextsAsServersSendThem) {
  const struct {
    const char* Json;
    std::string Text;
  } cases[] = {
      {R"("\u00fc\u20AC\ud83d\ude00\/")", "ü€😀/"},
      {R"("\ud83d")", "\uFFFD"},
      {R"("\ud83d\u0041\ude00x")", "\uFFFDA\uFFFDx"},
      {"\"a\tb\x01\n\"", "a\tb\x01\n"},
      {"\"bad \xC3( \xED\xA0\x80 \xF5 end\"", "bad \uFFFD( \uFFFD\uFFFD\uFFFD \uFFFD end"},
      {"\"cut \xE2\x82\"", "cut \uFFFD\uFFFD"},
      {R"("long enough for whole words, then \\ and \" and more of it")",
       "long enough for whole words, then \\ and \" and more of it"},
  };
  for (const auto& each : cases) EXPECT_EQ(Json::Parse(each.Json).As<std::string>(), each.Text) << each.Json;
}

TEST(Json, TheLastOfRepeatedMembersCountsInTheFirstPlace) {
  EXPECT_EQ(Json::Parse(R"({"a":1,"b":2,"a":3})").ToString(), R"({"a":3,"b":2})");
}

TEST(Json, SaysWhereATextIsBroken) {
  // The position is that of the brace met while the list was still open, counted from one.
  EXPECT_EQ(ErrorOf("{\n  \"a\": [1, 2\n}"), "Expected a comma or the end at line 3, column 1.");
  for (const char* text :
       {"",        " ",         "{", "[1,]", "{\"a\"}", "{\"a\":}", "{a:1}", "nul", "tru", "\"open", "\"open\\",
        "\"\\x\"", "\"\\u12\"", "-", "1.",   "1e",      "1 2",      "[1 2]", "+1",  ".5",  "NaN",    "'a'"}) {
    EXPECT_NE(ErrorOf(text), "") << text;
  }
  EXPECT_EQ(ErrorOf(std::string(200, '[') + std::string(200, ']')), "");
  // A depth limit ends the parse early, so hostile nesting can't exhaust the stack.
  EXPECT_EQ(ErrorOf(std::string(100'000, '[')), "Too deeply nested at line 1, column 202.");
}

TEST(Json, AnswersOnlyWhatFits) {
  const Json json = Json::Parse(R"({"port":8080,"big":9223372036854775808,"half":1.5,"name":"x","on":true})");
  EXPECT_EQ(json["port"].Or(1), 8080);
  // Looking up something missing yields a value that can be looked into again, so only the end of
  // the chain needs a fallback.
  EXPECT_EQ(json["missing"]["deeper"][3].Or(1), 1);
  // The number is 2^63, one more than an int64 holds; its digits remain available.
  EXPECT_EQ(json["big"].Or(std::int64_t{7}), 7);
  EXPECT_EQ(json["big"].NumberDigits(), "9223372036854775808");
  EXPECT_EQ(json["half"].As<double>(), 1.5);
  EXPECT_EQ(json["half"].Or(3), 3);
  EXPECT_EQ(json["name"].Or("y"), "x");
  EXPECT_EQ(json["on"].Or(false), true);
  EXPECT_THROW(json["name"].As<int>(), JsonException);
  EXPECT_THROW(json["missing"].As<std::string>(), JsonException);
}

TEST(Json, LendsNothingOfAValueThatGoes) {
  int sum = 0;
  // The parsed temporary may be gone before the loop body runs, so Items must then hand over its
  // elements, not refer to them.
  for (const Json& each : Json::Parse(R"({"list":[1,2,3]})")["list"].Items()) sum += each.As<int>();
  EXPECT_EQ(sum, 6);
  // The reference prolongs the life of a returned value only; a reference into the temporary would
  // dangle here.
  const Json& kept = Json::Parse(R"([["long enough to live on the heap"]])")[0][0];
  EXPECT_EQ(kept.As<std::string>(), "long enough to live on the heap");
}

// A double keeps a decimal point, so 2.0 does not turn into an integer. NaN has no JSON form and
// is written as null.
TEST(Json, IsBuiltInPlace) {
  const Json json = JsonObject{{"id", 7},
                               {"rate", 2.0},
                               {"tiny", 1e-9},
                               {"none", nullptr},
                               {"list", JsonArray{true, "\x02", std::int64_t{1} << 60}},
                               {"nan", std::nan("")}};
  EXPECT_EQ(json.ToString(),
            R"({"id":7,"rate":2.0,"tiny":1e-09,"none":null,"list":[true,"\u0002",1152921504606846976],"nan":null})");
  EXPECT_EQ(json, Json::Parse(json.ToString()));
  // Member order doesn't count for equality, but element order does.
  EXPECT_EQ(Json::Parse(R"({"a":1,"b":[]})"), Json::Parse(R"({"b":[],"a":1})"));
  EXPECT_NE(Json::Parse("[1,2]"), Json::Parse("[2,1]"));
  EXPECT_THROW(Json::FromDigits("1;drop"), JsonException);
}

}  // namespace
}  // namespace qs
