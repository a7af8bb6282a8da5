/*
 * Checks lazy sequences and the parsing of numbers. A Seq is built from a container and chained
 * through steps such as Where and Select, whose functions run when the sequence is walked, not
 * when it is built. The tests therefore change or drop the source between building and walking.
 */
#include "base/seq.h"

#include <gtest/gtest.h>

#include <cstdint>
#include <limits>
#include <string>

#include "base/parse_number.h"

namespace qs {
namespace {

TEST(Seq, ReadsItsSourceEachTimeItIsWalked) {
  const auto numbers = std::make_shared<std::vector<int>>(std::vector{1, 2, 3});
  // The sequence shares the vector instead of copying it, so the 5 added later shows up and
  // clearing the vector empties the result.
  const Seq odd = Seq<int>(numbers).Where([](int number) { return number % 2 == 1; });
  numbers->push_back(5);
  EXPECT_EQ(odd.ToVector(), (std::vector{1, 3, 5}));
  numbers->clear();
  EXPECT_EQ(odd.ToVector(), std::vector<int>());
}

TEST(Seq, OutlivesWhatItWasMadeOf) {
  Seq<std::string> texts;
  {
    const std::vector<int> numbers = {1, 2};
    // The vector and the intermediate sequences are gone when the result is walked, so it must own
    // all that it reads.
    texts = Seq(numbers).Select([](int number) { return std::to_string(number); }).Concat({"end"});
  }
  EXPECT_EQ(texts.ToVector(), (std::vector<std::string>{"1", "2", "end"}));
}

TEST(Seq, FailsWhereTheWalkFails) {
  const Seq inverse = Seq<int>{2, 0, 4}.Select([](int number) {
    if (number == 0) throw ArgumentException("zero");
    return 8 / number;
  });
  std::vector<int> seen;
  // Elements are computed one by one: 8 / 2 gives 4, then the zero throws, and the last element is
  // not reached.
  EXPECT_THROW(for (int each : inverse) seen.push_back(each), ArgumentException);
  EXPECT_EQ(seen, std::vector{4});
}

TEST(Seq, WalksListsInListsAndLeavesOutWhatIsMissing) {
  const Seq<std::vector<int>> lists = {{}, {1, 2}, {}, {3}};
  EXPECT_EQ(lists.SelectMany<int>(std::identity()).ToVector(), (std::vector{1, 2, 3}));

  const auto a = std::make_shared<int>(1);
  const auto b = std::make_shared<int>(2);
  EXPECT_EQ((Seq<std::shared_ptr<int>>{a, nullptr, b}.WhereNotNull().ToVector()), (std::vector{a, b}));
}

TEST(Seq, FindsTheFirstOrSaysWhatIsMissing) {
  const Seq<int> numbers = {1, 4, 6};
  const auto isEven = [](int number) { return number % 2 == 0; };
  EXPECT_EQ(numbers.FirstOrThrow(isEven, "none is even"), 4);
  try {
    Seq<int>{1}.FirstOrThrow(isEven, "none is even");
    FAIL();
  } catch (const Exception& failure) {
    EXPECT_EQ(failure.Message(), "none is even");
  }
  // With duplicates the first position counts, and -1 means that the value is absent.
  EXPECT_EQ(IndexOf(std::vector<std::string>{"a", "b", "b"}, "b"), 1);
  EXPECT_EQ(IndexOf(std::vector<std::string>{"a"}, "b"), -1);
}

TEST(Seq, RefusesASumThatDoesNotFit) {
  const Seq<std::int64_t> numbers = {std::numeric_limits<std::int64_t>::max(), 1};
  EXPECT_THROW(numbers.Sum(std::identity()), OverflowException);
  // Halving first gives max / 2 + 0, which fits.
  EXPECT_EQ(numbers.Sum([](std::int64_t number) { return number / 2; }), std::numeric_limits<std::int64_t>::max() / 2);
}

TEST(ParseNumber, TakesWhatIsWhollyANumber) {
  EXPECT_EQ(ParseNumber<int>(" -12 "), -12);
  EXPECT_EQ(ParseNumber<int>("+7"), 7);
  EXPECT_EQ(ParseNumber<float>("1.5"), 1.5f);
  // Blanks around a number and a single sign are accepted, but a fraction, trailing letters, a
  // double sign or a hex prefix are not.
  for (const char* text : {"", "1.5", "12a", "+-1", "0x10"})
    EXPECT_THROW(ParseNumber<int>(text), FormatException) << text;
  // This is a well-formed number above 2147483647, hence an overflow and not a format error.
  EXPECT_THROW(ParseNumber<int>("3000000000"), OverflowException);
  EXPECT_EQ(TryParseNumber<int>("x"), std::nullopt);
}

}  // namespace
}  // namespace qs
