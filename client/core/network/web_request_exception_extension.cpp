#include "client/core/network/web_request_exception_extension.h"

#include "base/parse_number.h"
#include "client/core/network/api_exception.h"
#include "client/core/network/web_request_exceptions.h"

namespace qs::network {

bool WebRequestExceptionExtension::IsConcurrencyException(const std::exception_ptr& failure) {
  if (const auto* answer = As<ApiException>(failure)) return IsConcurrencyException(*answer);
  const auto* protocol = As<WebRequestProtocolException>(failure);
  return protocol && IsConcurrencyException(*protocol);
}

bool WebRequestExceptionExtension::IsConcurrencyException(const ApiException& failure) {
  return failure.ErrorCode == ConcurrentProtocolExceptionErrorCode;
}

bool WebRequestExceptionExtension::IsConcurrencyException(const WebRequestProtocolException& failure) {
  const auto code = failure.Headers.find(ConcurrentProtocolExceptionErrorCodeKey);
  // A non-numeric header must not throw, because that would hide the original failure.
  return code != failure.Headers.end() && TryParseNumber<int>(code->second) == ConcurrentProtocolExceptionErrorCode;
}

}  // namespace qs::network
