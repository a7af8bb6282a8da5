#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <utility>

#include "api/runtime/http_request.h"

namespace qs::api {

// Backends and proxies write header names in any letter case.
struct HeaderLess {
  using is_transparent = void;
  bool operator()(std::string_view a, std::string_view b) const;
};
using HeaderMap = std::map<std::string, std::string, HeaderLess>;

// An HTTP response. Which members are filled depends on the request.
struct Response {
  api::Bytes Bytes;
  std::optional<std::string> TextBody;
  HeaderMap Headers;
  std::int64_t StatusCode = 0;

  virtual ~Response() = default;
};

template <class T>
struct ResponseOf final : Response {
  T Body{};
};
template <class T>
using IResponseOf = const ResponseOf<T>;

}  // namespace qs::api
