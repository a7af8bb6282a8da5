/*
 * Judges one letter at a time for an input field. Admit chooses the rule for the content type, and
 * the rule returns the letter, the same letter in the other case, or 0 to refuse it. Nothing is
 * remembered between calls, so the caller must insert each accepted letter before it asks about
 * the next.
 */
#include "engine/ui/input_rules.h"

#include <algorithm>

namespace qs {
namespace {

bool IsDigit(char32_t letter) { return letter >= '0' && letter <= '9'; }
bool IsUpper(char32_t letter) { return letter >= 'A' && letter <= 'Z'; }
bool IsLower(char32_t letter) { return letter >= 'a' && letter <= 'z'; }
// Everything from 0xC0 up counts as a letter, so é passes in a name, but only A to Z and a to z
// change case.
bool IsLetter(char32_t letter) { return IsUpper(letter) || IsLower(letter) || letter >= 0xC0; }
bool Holds(std::u32string_view text, char32_t letter) { return text.find(letter) != std::u32string_view::npos; }

// The letters before and after the insertion point; 0 at either end of the text.
struct Neighbours {
  Neighbours(std::u32string_view text, std::size_t place)
      : Before(place > 0 ? text[place - 1] : 0), After(place < text.size() ? text[place] : 0) {}
  char32_t Before;
  char32_t After;
};

char32_t AdmitNumber(std::u32string_view text, std::size_t place, char32_t letter, bool isDecimal) {
  // Nothing may go before a minus sign: in "-5" a 7 is refused at place 0, but at place 1 it gives
  // "-75".
  const bool isBeforeSign = place == 0 && text.starts_with('-');
  if (IsDigit(letter)) return isBeforeSign ? 0 : letter;
  if (letter == '-') return place == 0 && !isBeforeSign ? letter : 0;
  return isDecimal && letter == '.' && !isBeforeSign && !Holds(text, '.') ? letter : 0;
}

// Each part of a name begins with a capital. Parts are separated by one space or one hyphen.
char32_t AdmitInName(std::u32string_view text, std::size_t place, char32_t letter) {
  const Neighbours near(text, place);
  const bool beginsPart = near.Before == 0 || near.Before == ' ' || near.Before == '-';
  if (IsLower(letter) && beginsPart) return letter - 32;
  // A capital inside a part is lowered, so "McDonald" becomes "Mcdonald"; after an apostrophe it
  // stays, as in "O'Brien". The cases lie 32 apart in ASCII.
  if (IsUpper(letter) && !beginsPart && near.Before != '\'') return letter + 32;
  if (IsLetter(letter)) return letter;
  if (letter == '\'') return Holds(text, '\'') || near.Before == ' ' || near.After == ' ' ? 0 : letter;
  if (letter != ' ' && letter != '-') return 0;
  const auto separates = [](char32_t each) { return each == ' ' || each == '\'' || each == '-'; };
  // A separator may end the text, since the next part may still be typed, but it may not begin it
  // or touch another separator.
  return place == 0 || separates(near.Before) || separates(near.After) ? 0 : letter;
}

char32_t AdmitInAddress(std::u32string_view text, std::size_t place, char32_t letter) {
  constexpr std::u32string_view kMarks = U"!#$%&'*+-/=?^_`{|}~";
  const Neighbours near(text, place);
  if (IsDigit(letter) || IsUpper(letter) || IsLower(letter) || Holds(kMarks, letter)) return letter;
  if (letter == '@') return Holds(text, '@') ? 0 : letter;
  // Both sides are tested because the letter may go into the middle: in "a.b" a point is refused
  // at place 1 and at place 2.
  return letter == '.' && near.Before != '.' && near.After != '.' ? letter : 0;
}

}  // namespace

KeyboardType KeyboardFor(ContentType content) {
  switch (content) {
    case ContentType::IntegerNumber:
    case ContentType::Pin:
      return KeyboardType::NumberPad;
    case ContentType::DecimalNumber:
      return KeyboardType::NumbersAndPunctuation;
    case ContentType::Alphanumeric:
      return KeyboardType::AsciiCapable;
    case ContentType::EmailAddress:
      return KeyboardType::EmailAddress;
    default:
      return KeyboardType::Default;
  }
}

bool IsSecret(ContentType content) { return content == ContentType::Password || content == ContentType::Pin; }

char32_t Admit(ContentType content, std::u32string_view text, std::size_t place, char32_t letter) {
  switch (content) {
    case ContentType::IntegerNumber:
      return AdmitNumber(text, place, letter, false);
    case ContentType::DecimalNumber:
      return AdmitNumber(text, place, letter, true);
    case ContentType::Pin:
      // Digits only, without the leading minus that IntegerNumber admits.
      return IsDigit(letter) ? letter : 0;
    case ContentType::Alphanumeric:
      return IsDigit(letter) || IsUpper(letter) || IsLower(letter) ? letter : 0;
    case ContentType::Name:
      return AdmitInName(text, place, letter);
    case ContentType::EmailAddress:
      return AdmitInAddress(text, place, letter);
    default:
      return letter;
  }
}

}  // namespace qs
