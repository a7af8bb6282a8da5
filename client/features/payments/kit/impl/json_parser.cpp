/*
 * Reads fields from JSON objects whose numbers may be written either as numbers or as text, with
 * null giving an empty or zero value.
 */
#include "client/features/payments/kit/json_parser.h"

#include "base/text.h"

namespace qs::payments {

bool Parser::IsBlank(std::string_view text) { return Trim(text).empty(); }

template <>
std::string Parser::Value(const Json& object, std::string_view name) {
  const Json& value = object[name];
  if (value.IsNull()) return {};
  // Takes the digits of a number as they are written, so Decimal, which reads through this method,
  // gets 4.99 without a detour through binary floating point.
  return value.IsNumber() ? std::string(value.NumberDigits()) : value.As<std::string>();
}

template <>
Decimal Parser::Value(const Json& object, std::string_view name) {
  return object[name].IsNull() ? Decimal() : Decimal::Parse(Value<std::string>(object, name));
}

template <>
int Parser::Value(const Json& object, std::string_view name) {
  const Json& value = object[name];
  if (value.IsNull()) return 0;
  return (value.IsText() ? Json::FromDigits(value.As<std::string>()) : value).As<int>();
}

}  // namespace qs::payments
