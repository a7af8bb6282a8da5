/*
 * Compares header names with ASCII capitals lowered, so "Content-Type" and "content-type" are the
 * same key in a HeaderMap.
 */
#include "api/runtime/http_response.h"

#include <algorithm>

namespace qs::api {

bool HeaderLess::operator()(std::string_view a, std::string_view b) const {
  const auto lower = [](char letter) {
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter | 0x20) : letter;
  };
  return std::ranges::lexicographical_compare(a, b, std::less(), lower, lower);
}

}  // namespace qs::api
