/*
 * Converts UTF-8 text to title case or camel case in one pass over its code points, so that a
 * letter of several bytes changes case as a whole. Both conversions share the case helpers, which
 * take their rules from a single locale created on first use.
 */
#include "client/core/utils/string_extensions.h"

#include <clocale>
#include <cwctype>

#include "base/text.h"

namespace qs::utils {
namespace {

// A locale that covers the letters of all scripts, independent of the process's locale.
locale_t Letters() {
  static const locale_t letters = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  return letters;
}

char32_t Lower(char32_t letter) { return static_cast<char32_t>(towlower_l(static_cast<wint_t>(letter), Letters())); }
char32_t Upper(char32_t letter) { return static_cast<char32_t>(towupper_l(static_cast<wint_t>(letter), Letters())); }
bool IsLetter(char32_t letter) { return iswalpha_l(static_cast<wint_t>(letter), Letters()); }

// The apostrophe is left out, so "don't" becomes "Don't" and not "Don'T".
bool EndsWord(char32_t character) {
  const auto each = static_cast<wint_t>(character);
  return character != U'\'' && (iswspace_l(each, Letters()) || iswpunct_l(each, Letters()));
}

}  // namespace

std::string StringExtensions::ToTitleCase(std::string_view text) {
  std::u32string characters = ToCodePoints(text);
  bool isInWord = false;
  for (char32_t& each : characters) {
    // A word starts only at a letter: in "3rd" the digit leaves isInWord false, so the r counts as
    // first and the result is "3Rd".
    const bool isFirst = !isInWord && IsLetter(each);
    isInWord = isFirst || (isInWord && !EndsWord(each));
    each = isFirst ? Upper(each) : Lower(each);
  }
  return ToUtf8(characters);
}

std::string StringExtensions::ToCamelCase(std::string_view text) {
  std::u32string camel;
  bool isNewWord = false;
  for (const char32_t each : ToCodePoints(text)) {
    if (each == U' ' || each == U'_' || each == U'-') {
      // Separators before the first letter don't start a new word, so "_big" gives "big" and not
      // "Big".
      isNewWord = !camel.empty();
    } else {
      camel += isNewWord ? Upper(each) : Lower(each);
      isNewWord = false;
    }
  }
  return ToUtf8(camel);
}

}  // namespace qs::utils
