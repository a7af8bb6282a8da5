#pragma once

#include <exception>

namespace qs::network {

class ApiException;
class WebRequestProtocolException;

// Whether the backend refused a request because another one was changing the same data.
struct WebRequestExceptionExtension {
  static constexpr const char* ConcurrentProtocolExceptionErrorCodeKey = "OV_ERROR_CODE";
  static constexpr int ConcurrentProtocolExceptionErrorCode = 82;

  static bool IsConcurrencyException(const std::exception_ptr& failure);
  static bool IsConcurrencyException(const ApiException& failure);
  static bool IsConcurrencyException(const WebRequestProtocolException& failure);
};

}  // namespace qs::network
