#include "client/features/crm/details/ui/user_detail_rules.h"

#include "api/crm/records.h"
#include "base/text.h"

namespace qs::crm {
namespace {

using api::crm::CrmUserDetailType;

bool IsWordLetter(char32_t letter) {
  return (letter >= '0' && letter <= '9') || (letter >= 'A' && letter <= 'Z') || (letter >= 'a' && letter <= 'z') ||
         letter == '_' || letter >= 0xC0;
}
bool IsInDomain(char32_t letter) { return IsWordLetter(letter) || letter == '.' || letter == ',' || letter == '^'; }

// Whether "word@word.word" is anywhere in the text.
bool HasEmailAddress(const std::string& text) {
  const std::u32string letters = ToCodePoints(text);
  for (std::size_t at = 1; at < letters.size(); ++at) {
    if (letters[at] != '@' || !IsWordLetter(letters[at - 1])) continue;
    for (std::size_t i = at + 1; i + 1 < letters.size() && IsInDomain(letters[i]); ++i) {
      if (i > at + 1 && letters[i] == '.' && IsWordLetter(letters[i + 1])) return true;
    }
  }
  return false;
}

}  // namespace

const char* FindMistake(CrmUserDetailType detailType, const std::string& text) {
  if (text.empty()) return "VALIDATION:ERROR_EMPTY_INPUT";
  const auto length = static_cast<int>(Utf16Length(text));
  if (detailType == CrmUserDetailType::Phone && (length < kMinPhoneLength || length > kMaxPhoneLength)) {
    return "VALIDATION:ERROR_INVALID_PHONE_NUMBER";
  }
  if (detailType == CrmUserDetailType::Email && !HasEmailAddress(text)) {
    return "VALIDATION:ERROR_INVALID_EMAIL_ADDRESS";
  }
  return "";
}

}  // namespace qs::crm
