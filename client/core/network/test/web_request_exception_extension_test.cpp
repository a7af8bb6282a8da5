#include "client/core/network/web_request_exception_extension.h"

#include <gtest/gtest.h>

#include "client/core/network/api_exception.h"
#include "client/core/network/web_request_exceptions.h"

namespace qs::network {
namespace {

template <class Failure>
bool IsConcurrency(Failure failure) {
  return WebRequestExceptionExtension::IsConcurrencyException(std::make_exception_ptr(std::move(failure)));
}

TEST(ConcurrencyFailure, IsToldByItsCode) {
  EXPECT_TRUE(IsConcurrency(ApiException(82, "busy")));
  EXPECT_FALSE(IsConcurrency(ApiException(81, "busy")));
  EXPECT_FALSE(IsConcurrency(TimeoutException()));
  EXPECT_FALSE(WebRequestExceptionExtension::IsConcurrencyException(std::exception_ptr()));

  EXPECT_TRUE(IsConcurrency(WebRequestProtocolException("", 500, {{"ov_error_code", "82"}})));
  EXPECT_FALSE(IsConcurrency(WebRequestProtocolException("", 500, {})));
  EXPECT_FALSE(IsConcurrency(WebRequestProtocolException("", 500, {{"OV_ERROR_CODE", "none"}})));
}

}  // namespace
}  // namespace qs::network
