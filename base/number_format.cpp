/*
 * Turns numbers into text by way of their decimal digits, so that rounding only has to look at one
 * digit. WholeText, RealText and the Decimal overload read the number into Digits, and
 * ReadStandard tells a letter format from a pattern. Most letter formats are rewritten as
 * patterns, so PatternText does the final work for both: it chooses a section, shifts and rounds
 * the digits, and has Fill write them. The functions share no state; an unknown letter ends in a
 * FormatException.
 */
#include "base/number_format.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <optional>
#include <vector>

#include "base/exception.h"
#include "base/pattern.h"
#include "base/text.h"

namespace qs {
namespace {

// 0.DIGITS times ten to the power of Point, so Point digits come before the decimal point. Zero has no digits.
struct Digits {
  // Has no zeros at either end once DropZeros has run: 1200 is "12" with Point 4, and 0.05 is "5"
  // with Point -1.
  std::string Text;
  int Point = 0;
  bool IsNegative = false;

  bool IsZero() const { return Text.empty(); }

  void DropZeros() {
    // If there are only zeros, the search returns npos, and min turns that into the length. Each
    // leading zero removed lowers Point: "005" with Point 1 becomes "5" with Point -1.
    const std::size_t leading = std::min(Text.find_first_not_of('0'), Text.size());
    Text.erase(0, leading);
    Point -= static_cast<int>(leading);
    Text.erase(Text.find_last_not_of('0') + 1);
    // Zero also loses its sign and Point, so negative zero prints like zero.
    if (IsZero()) *this = {};
  }

  // Keeps `count` digits. A number that rounds to zero loses its sign.
  void Round(int count) {
    if (count >= static_cast<int>(Text.size())) return;
    // The first dropped digit decides alone, and the sign is kept apart, so halves round away from
    // zero. With a negative count the number is less than a tenth of the last place kept and
    // cannot round up: 0.05 without decimals is 0.
    const bool up = count >= 0 && Text[count] >= '5';
    Text.resize(std::max(count, 0));
    if (up) {
      // Nines that round up would become trailing zeros, so they are cut: "1299" kept to three
      // digits becomes "13". If nothing is left, the number gains a place: 0.996 kept to two
      // digits becomes "1" with Point 1.
      Text.erase(Text.find_last_not_of('9') + 1);
      if (Text.empty()) {
        Text = "0";
        ++Point;
      }
      ++Text.back();
    }
    DropZeros();
  }
  void RoundToDecimals(int decimals) { Round(Point + decimals); }

  std::string Whole() const {
    std::string whole = Text.substr(0, std::max(Point, 0));
    whole.resize(std::max(Point, 0), '0');
    return whole;
  }
  std::string Fraction() const {
    if (Point >= static_cast<int>(Text.size())) return {};
    // A negative Point means zeros before the first digit: "5" with Point -1 gives "05", the
    // decimals of 0.05.
    return std::string(std::max(-Point, 0), '0') + Text.substr(std::max(Point, 0));
  }
};

// Parses plain or scientific notation.
Digits ReadDigits(std::string_view text) {
  Digits digits;
  digits.IsNegative = text.starts_with('-');
  if (digits.IsNegative) text.remove_prefix(1);
  if (const std::size_t mark = text.find('e'); mark != std::string_view::npos) {
    // std::from_chars accepts a minus but not a plus, so the plus is skipped. "1.5e+20" gives 20
    // here and, with the one digit before its point, ends as "15" with Point 21.
    const std::size_t start = mark + (text[mark + 1] == '+' ? 2 : 1);
    std::from_chars(text.data() + start, text.data() + text.size(), digits.Point);
    text = text.substr(0, mark);
  }
  const std::size_t point = std::min(text.find('.'), text.size());
  digits.Text = std::string(text.substr(0, point)) + std::string(text.substr(std::min(point + 1, text.size())));
  digits.Point += static_cast<int>(point);
  digits.DropZeros();
  return digits;
}

struct Token {
  enum Kind { Literal, Digit, Zero, Point, Comma, Percent } Is;
  std::string Text;
};
using Section = std::vector<Token>;

std::vector<Section> ReadSections(std::string_view pattern) {
  std::vector<Section> sections(1);
  while (!pattern.empty()) {
    std::string literal;
    if (TakeLiteral(pattern, literal)) {
      sections.back().push_back({Token::Literal, std::move(literal)});
      continue;
    }
    const char letter = pattern.front();
    pattern.remove_prefix(1);
    switch (letter) {
      case ';':
        sections.emplace_back();
        break;
      case '#':
        sections.back().push_back({Token::Digit});
        break;
      case '0':
        sections.back().push_back({Token::Zero});
        break;
      case '.':
        sections.back().push_back({Token::Point});
        break;
      case ',':
        sections.back().push_back({Token::Comma});
        break;
      case '%':
        sections.back().push_back({Token::Percent, "%"});
        break;
      default:
        sections.back().push_back({Token::Literal, std::string(1, letter)});
    }
  }
  return sections;
}

// The digit placeholders of a section, counted from the decimal point.
struct Places {
  int Whole = 0, Decimals = 0;
  int LeastWhole = 0, LeastDecimals = 0;  // filled with zeros where the number has no digit
  int Shift = 0;                          // powers of ten by which the number is multiplied first
  bool Grouped = false;
};

Places CountPlaces(const Section& section) {
  Places places;
  bool afterPoint = false;
  int commas = 0;
  for (const Token& token : section) {
    if (token.Is == Token::Percent) places.Shift += 2;
    if (token.Is == Token::Point) afterPoint = true;
    // A comma between whole placeholders asks for grouping. Commas after the last one each divide
    // by a thousand: "#,,.#M" has a Shift of -6 and shows 1234567 as "1.2M".
    if (token.Is == Token::Comma && !afterPoint && places.Whole > 0) ++commas;
    if (token.Is != Token::Digit && token.Is != Token::Zero) continue;
    if (afterPoint) {
      ++places.Decimals;
      if (token.Is == Token::Zero) places.LeastDecimals = places.Decimals;
      continue;
    }
    ++places.Whole;
    // From the first '0' on, each whole placeholder requires a digit, so "0#" writes 5 as "05".
    if (token.Is == Token::Zero || places.LeastWhole > 0) ++places.LeastWhole;
    places.Grouped |= commas > 0;
    commas = 0;
  }
  places.Shift -= 3 * commas;
  return places;
}

// Writes the digits into a section's placeholders. The first placeholder also takes any extra integer digits.
std::string Fill(const Section& section, const Places& places, const Digits& digits) {
  const std::string whole = Padded(digits.Whole(), places.LeastWhole);
  std::string fraction = digits.Fraction();
  fraction.resize(std::max<std::size_t>(fraction.size(), places.LeastDecimals), '0');

  std::string text;
  std::size_t wholeLeft = whole.size(), nextDecimal = 0;
  // Writes integer digits until `remaining` are left. In "#,##0" the first placeholder leaves
  // three, so for 1234567 it writes "1,234," and the others add "567"; for 5 only the last one
  // writes.
  const auto writeWholeUpTo = [&](std::size_t remaining) {
    for (; wholeLeft > remaining; --wholeLeft) {
      text += whole[whole.size() - wholeLeft];
      if (places.Grouped && wholeLeft > 1 && wholeLeft % 3 == 1) text += ',';
    }
  };
  int placesLeft = places.Whole;
  bool pointWritten = false;
  for (const Token& token : section) {
    switch (token.Is) {
      case Token::Digit:
      case Token::Zero:
        if (placesLeft > 0) {
          writeWholeUpTo(--placesLeft);
        } else if (nextDecimal < fraction.size()) {
          text += fraction[nextDecimal++];
        }
        break;
      case Token::Point:
        // Writes the integer digits of a pattern that has no placeholder for them: ".00" shows
        // 12.5 as "12.50".
        writeWholeUpTo(0);
        if (!fraction.empty() && !pointWritten) text += '.';
        pointWritten = true;
        break;
      case Token::Comma:
        break;
      default:
        text += token.Text;
    }
  }
  return text;
}

std::string PatternText(Digits digits, std::string_view pattern) {
  const std::vector<Section> sections = ReadSections(pattern);
  const auto sectionAt = [&](std::size_t index) {
    // A missing or empty section is replaced by the first, so "0;;none" still shows -5 as "-5".
    return &sections[index < sections.size() && !sections[index].empty() ? index : 0];
  };
  const Section* section = sectionAt(digits.IsNegative ? 1 : 0);
  Places places = CountPlaces(*section);
  if (!digits.IsZero()) {
    // Shifted first, since the decimals are those of the shown number: 0.1234 with "0.0%" goes
    // from Point 0 to 2, keeps three digits and gives "12.3%".
    digits.Point += places.Shift;
    digits.RoundToDecimals(places.Decimals);
  }
  // Checked after rounding: -0.4 with "0;minus 0;none" is zero by now and gives "none".
  if (digits.IsZero()) {
    section = sectionAt(2);
    places = CountPlaces(*section);
  }
  // A section for negative numbers brings its own sign or words.
  const bool needsSign = digits.IsNegative && section == &sections.front();
  return (needsSign ? "-" : "") + Fill(*section, places, digits);
}

std::string Decimals(std::size_t count) { return count == 0 ? "" : "." + std::string(count, '0'); }

// Uses scientific notation if the number is tiny or has more than `mostWhole` integer digits; plain otherwise.
std::string GeneralText(const Digits& digits, int mostWhole) {
  // Point is one above the scientific exponent, so 0.00001 is still plain, while 0.000001 becomes
  // "1E-06".
  constexpr int kLeastPoint = -4;
  if (digits.Point >= kLeastPoint && digits.Point <= mostWhole) {
    return PatternText(digits, "0" + Decimals(digits.Fraction().size()));
  }
  const int exponent = digits.Point - 1;
  // With Point 1 the mantissa takes the plain branch, so the recursion ends there, and that call
  // writes the sign.
  const Digits mantissa{digits.Text, 1, digits.IsNegative};
  return GeneralText(mantissa, 1) + (exponent < 0 ? "E-" : "E+") + Padded(std::abs(exponent), 2);
}

// One letter and up to two digits.
struct StandardFormat {
  char Letter = 'G';
  std::optional<int> Count;
};

std::optional<StandardFormat> ReadStandard(std::string_view format) {
  if (format.empty()) return StandardFormat();
  const auto isLetter = [](char each) { return (each | 32) >= 'a' && (each | 32) <= 'z'; };
  const auto isDigit = [](char each) { return each >= '0' && each <= '9'; };
  // A single letter is never a pattern, even if no format has that letter; "00" and "#,##0" do not
  // start with a letter and are patterns.
  if (format.size() > 3 || !isLetter(format.front()) || !std::all_of(format.begin() + 1, format.end(), isDigit)) {
    return std::nullopt;
  }
  StandardFormat standard{format.front(), {}};
  if (format.size() > 1) {
    standard.Count = 0;
    for (const char each : format.substr(1)) standard.Count = *standard.Count * 10 + (each - '0');
  }
  return standard;
}

[[noreturn]] void ThrowUnknown(char letter) {
  throw FormatException(std::string("\"") + letter + "\" is no format of this number.");
}

std::string StandardText(Digits digits, StandardFormat format, int mostWhole) {
  const int count = format.Count.value_or(2);
  switch (format.Letter | 32) {
    case 'n':
      return PatternText(std::move(digits), "#,##0" + Decimals(count));
    case 'f':
      return PatternText(std::move(digits), "0" + Decimals(count));
    case 'p':
      return PatternText(std::move(digits), "#,##0" + Decimals(count) + " %");
    case 'g':
      // G0 is the same as G. G3 rounds 12345 to "123", and as five integer digits exceed three,
      // the result is "1.23E+04".
      if (format.Count.value_or(0) > 0) mostWhole = count;
      digits.Round(mostWhole);
      return GeneralText(digits, mostWhole);
    default:
      ThrowUnknown(format.Letter);
  }
}

std::string HexText(std::uint64_t number, bool capitals) {
  char text[16];
  const auto end = std::to_chars(text, std::end(text), number, 16).ptr;
  return capitals ? ToUpper({text, end}) : std::string(text, end);
}

template <class Whole>
std::string WholeText(Whole number, std::string_view format) {
  const auto standard = ReadStandard(format);
  Digits digits = ReadDigits(std::to_string(number));
  if (!standard) return PatternText(std::move(digits), format);
  const int count = standard->Count.value_or(1);
  switch (standard->Letter) {
    case 'x':
    case 'X':
      // The cast turns a negative number into its two's complement, so -1 gives sixteen f's.
      return Padded(HexText(static_cast<std::uint64_t>(number), standard->Letter == 'X'), count);
    case 'd':
    case 'D':
      // D0 still needs one placeholder. The sign does not count as a digit: -7 with D3 gives
      // "-007".
      return PatternText(std::move(digits), std::string(std::max(count, 1), '0'));
    default:
      // The largest values have 19 digits signed and 20 unsigned, one more than digits10, so G
      // without a count shows each whole number in full.
      return StandardText(std::move(digits), *standard, std::numeric_limits<Whole>::digits10 + 1);
  }
}

template <class Real>
std::string RealText(Real number, std::string_view format) {
  // NaN and infinities have no digits to read, so they return before the format is looked at.
  if (std::isnan(number)) return "NaN";
  if (std::isinf(number)) return number < 0 ? "-Infinity" : "Infinity";

  constexpr int kCertain = std::numeric_limits<Real>::digits10 + (std::is_same_v<Real, float> ? 1 : 0);
  constexpr int kDistinct = std::numeric_limits<Real>::max_digits10;
  const auto standard = ReadStandard(format);
  char text[64];
  if (standard && (standard->Letter | 32) == 'r') {
    const auto end = std::to_chars(text, std::end(text), number, std::chars_format::scientific).ptr;
    // Without a precision, std::to_chars writes the fewest digits that read back as the same
    // number. kDistinct only limits how long the plain form may be.
    return GeneralText(ReadDigits({text, end}), kDistinct);
  }
  // Generates many more digits than are kept, so that a value close to a half is rounded correctly.
  const auto end = std::to_chars(text, std::end(text), number, std::chars_format::scientific, 40).ptr;
  Digits digits = ReadDigits({text, end});
  const bool general = standard && (standard->Letter | 32) == 'g';
  // Cuts the noise of binary fractions before the format rounds: the double 1.005 is stored as
  // 1.00499999999999989, becomes 1.005 at 15 digits, and F2 then gives "1.01". G may ask for up to
  // 17 digits.
  digits.Round(general ? std::clamp(standard->Count.value_or(0), kCertain, kDistinct) : kCertain);
  return standard ? StandardText(std::move(digits), *standard, kCertain) : PatternText(std::move(digits), format);
}

}  // namespace

std::string FormatNumber(std::int64_t number, std::string_view format) { return WholeText(number, format); }
std::string FormatNumber(std::uint64_t number, std::string_view format) { return WholeText(number, format); }
std::string FormatNumber(float number, std::string_view format) { return RealText(number, format); }
std::string FormatNumber(double number, std::string_view format) { return RealText(number, format); }

std::string FormatNumber(const Decimal& number, std::string_view format) {
  constexpr int kMostDigits = 29;
  const auto standard = ReadStandard(format);
  // Returns before ReadDigits, which would drop any trailing zeros in the text.
  if (standard && (standard->Letter | 32) == 'g' && !standard->Count) return number.ToString();
  Digits digits = ReadDigits(number.ToString());
  return standard ? StandardText(std::move(digits), *standard, kMostDigits) : PatternText(std::move(digits), format);
}

}  // namespace qs
