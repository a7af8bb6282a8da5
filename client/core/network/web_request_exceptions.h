#pragma once

#include <cstdint>
#include <string>

#include "api/runtime/http_response.h"
#include "base/exception.h"

namespace qs::network {

enum class HttpRequestState;

class NetworkingException : public ExceptionOf<NetworkingException> {
  using ExceptionOf::ExceptionOf;
};

class WebRequestFailedException : public ExceptionOf<WebRequestFailedException, NetworkingException> {
 public:
  WebRequestFailedException(std::string message, std::int64_t responseCode)
      : ExceptionOf(std::move(message)), ResponseCode(responseCode) {}

  const std::int64_t ResponseCode;  // 0 if no response arrived
};

// No complete response arrived.
class WebRequestNetworkException : public ExceptionOf<WebRequestNetworkException, WebRequestFailedException> {
  using ExceptionOf::ExceptionOf;
};

// The response was an HTTP error.
class WebRequestProtocolException : public ExceptionOf<WebRequestProtocolException, WebRequestFailedException> {
 public:
  WebRequestProtocolException(std::string message, std::int64_t responseCode, api::HeaderMap headers)
      : ExceptionOf(std::move(message), responseCode), Headers(std::move(headers)) {}

  const api::HeaderMap Headers;
};

// The response arrived but could not be decoded or stored.
class WebRequestDataProcessingException
    : public ExceptionOf<WebRequestDataProcessingException, WebRequestFailedException> {
  using ExceptionOf::ExceptionOf;
};

class HttpResponseInvalidStatusCodeException
    : public ExceptionOf<HttpResponseInvalidStatusCodeException, NetworkingException> {
 public:
  HttpResponseInvalidStatusCodeException(int expected, const std::string& name)
      : ExceptionOf("Response code should be " + std::to_string(expected) + ": " + name) {}
};

class HttpRequestInvalidStateException : public ExceptionOf<HttpRequestInvalidStateException, NetworkingException> {
 public:
  explicit HttpRequestInvalidStateException(HttpRequestState state);
};

}  // namespace qs::network
