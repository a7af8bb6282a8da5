#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/json.h"
#include "engine/testing/net/answer_book.h"

namespace qs::sandbox {

// A request as a route reads it. Path parameters, query parameters and form fields are all read by name.
class Request {
 public:
  using Values = std::vector<std::pair<std::string, std::string>>;

  explicit Request(SentRequest sent, Values pathParameters = {});

  // Empty if the request has no such value.
  std::string Text(std::string_view name) const;
  // 0 if the value is missing or not an integer.
  std::int64_t Number(std::string_view name) const;
  // All values of a repeated name, such as "bonus_type[]".
  std::vector<std::string> List(std::string_view name) const;
  // Null if the body is empty. Throws if it is not JSON.
  Json JsonBody() const;

  const SentRequest Sent;

 private:
  Values _values;
};

ScriptedAnswer Success(const Json& body = JsonObject());
// A backend error. The codes are in client/core/network/meridial_error.h.
ScriptedAnswer Refusal(int code, const std::string& message);

}  // namespace qs::sandbox
