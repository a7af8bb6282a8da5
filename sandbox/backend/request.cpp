/*
 * Collects the values of a request in one list and builds the answers to it. Path parameters come
 * first, then the query, then the form fields. List keeps this order, and Text and Number take its
 * first match, so a path parameter wins over a query parameter or a field of the same name.
 */
#include "sandbox/backend/request.h"

#include <charconv>

namespace qs::sandbox {
namespace {

Request::Values PartsOf(std::string_view body, const std::string& boundary) {
  Request::Values parts;
  const std::string line = "--" + boundary;
  // The closing boundary only serves as an end: no other follows it, so the search gives npos and
  // the loop stops. If the body has no boundary at all, begin + 1 wraps to 0 and the first test
  // fails.
  for (std::size_t begin = body.find(line), end; (end = body.find(line, begin + 1)) < body.size(); begin = end) {
    const std::string_view part = body.substr(begin, end - begin - 2);  // it ends with a line break
    const std::string_view name = part.substr(part.find("name=\"") + 6);
    parts.emplace_back(name.substr(0, name.find('"')), part.substr(part.find("\r\n\r\n") + 4));
  }
  return parts;
}

}  // namespace

Request::Request(SentRequest sent, Values pathParameters) : Sent(std::move(sent)), _values(std::move(pathParameters)) {
  _values.insert(_values.end(), Sent.Query.begin(), Sent.Query.end());
  const std::string* type = Sent.Headers.Find("Content-Type");
  Values form;
  if (type && type->starts_with("application/x-www-form-urlencoded")) {
    form = Received(Sent.Method, "http://form/?" + Sent.Body, {}, {}).Query;  // a form is encoded like a query
  } else if (type && type->starts_with("multipart/form-data")) {
    // All that follows the first equals sign is taken as the boundary.
    form = PartsOf(Sent.Body, type->substr(type->find('=') + 1));
  }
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
  // The whole text must be read: "12a" stops at the letter and gives 0. A number out of range
  // leaves 0 too.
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
