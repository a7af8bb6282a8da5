/*
 * Replaces the failure of a request with the backend's own error when the response names one, and
 * otherwise hands back the original failure.
 */
#include "client/core/network/impl/meridial_exception_factory.h"

#include <charconv>
#include <string_view>

#include "base/exception.h"
#include "base/text.h"
#include "client/core/network/api_exception.h"

namespace qs::network {
namespace {

int ParseErrorCode(std::string_view text) {
  // std::from_chars does not skip leading spaces, so they are trimmed first.
  const std::string_view digits = Trim(text);
  const char* const end = digits.data() + digits.size();
  int code = 0;
  const auto [parsed, error] = std::from_chars(digits.data(), end, code);
  if (error == std::errc::result_out_of_range)
    throw OverflowException("The error code doesn't fit: " + std::string(text));
  // Parsing stops at the first character that does not fit: "12a" yields 12 with the end not
  // reached, and is rejected. Empty text fails too.
  if (error != std::errc() || parsed != end) throw FormatException("Not an error code: " + std::string(text));
  return code;
}

}  // namespace

std::exception_ptr MeridialExceptionFactory::GetException(const std::string& methodName, std::exception_ptr failure,
                                                          const api::Response* response) {
  if (!response) return failure;
  const auto code = response->Headers.find(std::string_view(ErrorCodeHeaderName));
  const auto message = response->Headers.find(std::string_view(ErrorMessageHeaderName));
  if (code == response->Headers.end() || message == response->Headers.end()) return failure;
  // A malformed code throws straight out of this method instead of coming back as the returned
  // exception.
  return std::make_exception_ptr(ApiException(ParseErrorCode(code->second), message->second));
}

}  // namespace qs::network
