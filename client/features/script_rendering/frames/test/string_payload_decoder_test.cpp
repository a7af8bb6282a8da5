/*
 * Pins down how numbers are read out of comma-separated messages, using tables of inputs, expected
 * values and expected end positions. The one-pass converters and their slower counterparts run
 * over the same rows, so the tables also record where their results differ. Every converter takes
 * the position by reference and moves it, and the checks on it matter as much as those on the
 * values, because the next run is read from where the last one stopped.
 */
#include "client/features/script_rendering/frames/string_payload_decoder.h"

#include <gmock/gmock.h>

#include "base/exception.h"

namespace qs::script_rendering {
namespace {

using testing::ElementsAre;
using testing::FloatEq;
using testing::Pointwise;
using Uints = std::vector<std::uint32_t>;
using Floats = std::vector<float>;

template <class T>
using Decoder = std::size_t (*)(std::string_view, int, std::size_t&, std::span<T>);

// Decodes into a buffer of five numbers and returns those that were written.
template <class T>
std::vector<T> Decode(Decoder<T> decoder, std::string_view text, int maxCount, std::size_t* position) {
  // The decoder sees the size of this buffer through the span. Cutting the vector to the returned
  // count lets one comparison check both the count and the values.
  std::vector<T> numbers(5);
  numbers.resize(decoder(text, maxCount, *position, numbers));
  return numbers;
}

TEST(StringPayloadDecoder, ReadsRunsOfNumbers) {
  const struct {
    std::string_view Text;
    int MaxCount;
    std::size_t Start;
    Uints Numbers;
    // The position stops on the comma behind the last number, not past it: two numbers of
    // "12,7,300" end at 4, the index of the second comma. A start at or beyond the end of the text
    // stays as it was.
    std::size_t End;
  } cases[] = {
      {"12,7,300", 2, 0, {12, 7}, 4},
      {"12,7,300", 5, 5, {300}, 8},
      {"12,7", 5, 0, {12, 7}, 4},
      {"5,", 5, 0, {5, 0}, 2},
      {",5", 5, 0, {0, 5}, 2},
      {"4294967295", 1, 0, {4294967295}, 10},
      {"1,2,3,4,5,6,7", 7, 0, {1, 2, 3, 4, 5}, 9},  // the buffer is full
      {"12", 0, 0, {}, 0},
      {"12", -1, 0, {}, 0},
      {"12", 1, 2, {}, 2},
      {"12", 1, 99, {}, 99},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Text);
    for (const auto decoder : {StringPayloadDecoder::ConvertToUIntsOnePass, StringPayloadDecoder::ConvertToUInts}) {
      std::size_t position = each.Start;
      EXPECT_EQ(Decode<std::uint32_t>(decoder, each.Text, each.MaxCount, &position), each.Numbers);
      EXPECT_EQ(position, each.End);
    }
    for (const auto decoder : {StringPayloadDecoder::ConvertToFloatsOnePass, StringPayloadDecoder::ConvertToFloats}) {
      std::size_t position = each.Start;
      // The integers of the same rows are converted for this check: 4294967295 becomes 4294967296,
      // the nearest float.
      EXPECT_THAT(Decode<float>(decoder, each.Text, each.MaxCount, &position),
                  Pointwise(FloatEq(), Floats(each.Numbers.begin(), each.Numbers.end())));
      EXPECT_EQ(position, each.End);
    }
  }
}

TEST(StringPayloadDecoder, ReadsDecimals) {
  const struct {
    std::string_view Text;
    // The two results differ for malformed text. For "1-2", one pass takes the minus as the sign
    // of all the digits and gives -12, and it skips the letter in "a7"; the slow way gives 0 for
    // both. Neither reads exponents.
    float OnePass;
    float Slow;
  } cases[] = {
      {"-1.5", -1.5f, -1.5f},
      {"0.25", 0.25f, 0.25f},
      {".5", 0.5f, 0.5f},
      {"1234.5678", 1234.5678f, 1234.5678f},
      {"0.30000001192092896", 0.3f, 0.3f},
      {"0.00000019", 0.0000001f, 0.00000019f},  // the decimals after the seventh are ignored
      {"1.23456789e-5", 0, 0},
      {"1.5e-7", 0, 0},
      {"1-2", -12, 0},
      {"abc", 0, 0},
      {"a7", 7, 0},
      {"1.2.3", 1.23f, 1.23f},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Text);
    std::size_t position = 0;
    EXPECT_THAT(Decode<float>(StringPayloadDecoder::ConvertToFloatsOnePass, each.Text, 1, &position),
                ElementsAre(FloatEq(each.OnePass)));
    // Text that gives 0 is still consumed whole, so a bad number does not shift those behind it.
    EXPECT_EQ(position, each.Text.size());
    position = 0;
    EXPECT_THAT(Decode<float>(StringPayloadDecoder::ConvertToFloats, each.Text, 1, &position),
                ElementsAre(FloatEq(each.Slow)));
    EXPECT_EQ(position, each.Text.size());
  }
}

TEST(StringPayloadDecoder, ReadsTheValuesOfOtherMessages) {
  std::size_t position = 5;
  EXPECT_EQ(StringPayloadDecoder::GetAllValues<std::uint32_t>("load,4100,7,-1.5e1,x", 2, position), Uints({4100, 7}));
  // The first read stops on the comma at index 11. Stepping over it is up to the caller, and the
  // float starts at 12.
  ++position;
  EXPECT_EQ(StringPayloadDecoder::GetAllValues<float>("load,4100,7,-1.5e1,x", 1, position), Floats({-15}));
  EXPECT_EQ(position, 18u);
  const auto read = [](std::string_view text, int count) {
    std::size_t start = 0;
    return StringPayloadDecoder::GetAllValues<std::uint32_t>(text, count, start);
  };
  EXPECT_EQ(read("5,", 2), Uints({5, 0}));
  EXPECT_EQ(read("500", 2), Uints({500, 0}));
  EXPECT_EQ(read("5", 0), Uints());
  // An empty number throws in the middle of the text, while one missing at the end reads as 0.
  // 4294967296 is one too many for 32 bits.
  for (const auto& each : {"-1", "4294967296", "x", "1,,2"}) EXPECT_THROW(read(each, 2), FormatException) << each;
  // Missing numbers are not filled in without limit: a count this far beyond the text throws.
  EXPECT_THROW(read("5", 2'000'000'000), FormatException);
}

TEST(QvxCommHeader, ReadsTheStartOfAMessage) {
  const struct {
    std::string_view Message;
    std::string_view Command;
    int Uints;
    int Floats;
    std::string_view Payload;
  } cases[] = {
      {"render,3,1,0,0,5,1.5", "render", 3, 1, "0,0,5,1.5"},
      {"Jrender,3,1,0,0,5,1.5", "render", 3, 1, "0,0,5,1.5"},
      {"frontend_jit_complete,0,0,", "frontend_jit_complete", 0, 0, ""},
      {"bootCompleted,0,0", "bootCompleted", 0, 0, ""},
      {"diff,-1,2147483647,", "diff", -1, 2147483647, ""},
  };
  for (const auto& each : cases) {
    const auto header = QvxCommHeader::Read(each.Message);
    EXPECT_EQ(header.Command, each.Command);
    EXPECT_EQ(header.NumUint32, each.Uints);
    EXPECT_EQ(header.NumFloat, each.Floats);
    // The index counts from the start of the whole message, including a leading "J". Without a
    // comma at the end it may equal the length at most, or substr would throw.
    EXPECT_EQ(each.Message.substr(header.StartIndexUint32), each.Payload);
  }
  for (const auto& each : {"", "J", "render", "render,1", "render,,1,", "render,x,0,", "render,2147483648,0,"}) {
    EXPECT_THROW(QvxCommHeader::Read(each), FormatException) << each;
  }
}

}  // namespace
}  // namespace qs::script_rendering
