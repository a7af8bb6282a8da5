#include "sandbox/backend/request.h"

#include <charconv>

namespace qs::sandbox {

Request::Request(SentRequest sent, Values pathParameters) : Sent(std::move(sent)), _values(std::move(pathParameters)) {
  _values.insert(_values.end(), Sent.Query.begin(), Sent.Query.end());
  const std::string* type = Sent.Headers.Find("Content-Type");
  if (!type || !type->starts_with("application/x-www-form-urlencoded")) return;
  // A form is encoded like a query.
  const Values form = Received(Sent.Method, "http://form/?" + Sent.Body, {}, {}).Query;
  _values.insert(_values.end(), form.begin(), form.end());
}

std::string Request::Text(std::string_view name) const {
  const auto values = List(name);
  return values.empty() ? "" : values.front();
}

std::int64_t Request::Number(std::string_view name) const {
  const std::string text = Text(name);
  const char* end = text.data() + text.size();
  std::int64_t number = 0;
  return std::from_chars(text.data(), end, number).ptr == end ? number : 0;
}

std::vector<std::string> Request::List(std::string_view name) const {
  std::vector<std::string> values;
  for (const auto& [key, value] : _values) {
    if (key == name) values.push_back(value);
  }
  return values;
}

Json Request::JsonBody() const { return Sent.Body.empty() ? Json() : Json::Parse(Sent.Body); }

ScriptedAnswer Success(const Json& body) {
  return {.Body = body.ToString(), .Headers = {{"Content-Type", "application/json"}}};
}

ScriptedAnswer Refusal(int code, const std::string& message) {
  return {.Status = 400, .Headers = {{"OV_ERROR_CODE", std::to_string(code)}, {"OV_ERROR_MESSAGE", message}}};
}

}  // namespace qs::sandbox
