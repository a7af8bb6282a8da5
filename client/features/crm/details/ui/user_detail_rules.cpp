/*
 * Finds the first rule that a text breaks and returns the key of its message. An empty text is
 * refused for every type; only phone numbers and e-mail addresses are checked further.
 */
#include "client/features/crm/details/ui/user_detail_rules.h"

#include <algorithm>

#include "api/crm/records.h"
#include "base/text.h"

namespace qs::crm {
namespace {

using api::crm::CrmUserDetailType;

// Every code point from 0xC0 on counts as a letter, such as ë (0xEB). This needs decoded text, not
// single bytes.
bool IsWordLetter(char32_t letter) {
  return (letter >= '0' && letter <= '9') || (letter >= 'A' && letter <= 'Z') || (letter >= 'a' && letter <= 'z') ||
         letter == '_' || letter >= 0xC0;
}
bool IsDigit(char letter) { return letter >= '0' && letter <= '9'; }
bool IsInDomain(char32_t letter) { return IsWordLetter(letter) || letter == '.' || letter == ',' || letter == '^'; }

// Whether "word@word.word" is anywhere in the text.
bool HasEmailAddress(const std::string& text) {
  const std::u32string letters = ToCodePoints(text);
  // Starts at 1, because an @ needs a letter before it.
  for (std::size_t at = 1; at < letters.size(); ++at) {
    if (letters[at] != '@' || !IsWordLetter(letters[at - 1])) continue;
    for (std::size_t i = at + 1; i + 1 < letters.size() && IsInDomain(letters[i]); ++i) {
      if (i > at + 1 && letters[i] == '.' && IsWordLetter(letters[i + 1])) return true;
    }
  }
  return false;
}

// The field also takes a minus sign, with which the CRM would refuse the number.
bool IsPhoneNumber(const std::string& text) {
  const auto length = static_cast<int>(text.size());
  return length >= kMinPhoneLength && length <= kMaxPhoneLength && std::ranges::all_of(text, IsDigit);
}

}  // namespace

const char* FindMistake(CrmUserDetailType detailType, const std::string& text) {
  if (text.empty()) return "VALIDATION:ERROR_EMPTY_INPUT";
  if (detailType == CrmUserDetailType::Phone && !IsPhoneNumber(text)) return "VALIDATION:ERROR_INVALID_PHONE_NUMBER";
  if (detailType == CrmUserDetailType::Email && !HasEmailAddress(text)) {
    return "VALIDATION:ERROR_INVALID_EMAIL_ADDRESS";
  }
  return "";
}

}  // namespace qs::crm
