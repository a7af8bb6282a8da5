#include "client/features/account/social/native/impl/json_parser.h"

#include <vector>

#include "base/log/log.h"
#include "base/text.h"

namespace qs::account {

Json Parser::Read(const std::string& json) {
  if (Trim(json).empty()) return {};
  Json object = Json::Parse(json);
  if (!object.IsObject()) throw JsonException("Expected an object.");
  return object;
}

const Json& Parser::Find(const Json& object, std::initializer_list<std::string_view> path) {
  if (!object.IsObject()) throw JsonException("There is no object.");
  const Json* value = &object;
  for (const std::string_view name : path) {
    const Json& member = (*value)[name];
    if (member.IsNull() && !value->Members().contains(name)) {
      // Only names, because the values include the player's token.
      std::vector<std::string> names;
      for (const auto& [each, unused] : value->Members()) names.push_back(each);
      Log::Warn(nullptr, "The field {0} is missing from json {1}.", name, "{" + Join(names, ", ") + "}");
      return member;
    }
    value = &member;
  }
  return *value;
}

template <>
std::optional<std::string> Parser::As(const Json& value) {
  if (value.IsNull()) return std::nullopt;
  return value.IsNumber() ? std::string(value.NumberDigits()) : value.As<std::string>();
}

template <>
int Parser::As(const Json& value) {
  if (value.IsNull()) return 0;
  return (value.IsText() ? Json::FromDigits(value.As<std::string>()) : value).As<int>();
}

template <>
bool Parser::As(const Json& value) {
  return !value.IsNull() && value.As<bool>();
}

template <>
Json Parser::As(const Json& value) {
  return value;
}

}  // namespace qs::account
