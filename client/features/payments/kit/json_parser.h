#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>

#include "base/decimal.h"
#include "base/json.h"
#include "client/features/payments/kit/app_store_error.h"

namespace qs::payments {

// Reads the JSON texts of the native stores. Thread-safe.
struct Parser {
  // Converts a text. A blank one gives the default result. Throws AppStoreError if the text or its conversion fails.
  template <class Convert>
  static auto Read(const std::string& json, Convert convert) {
    using Result = std::invoke_result_t<Convert, const Json&>;
    if (IsBlank(json)) return Result();
    try {
      return std::invoke(convert, Json::Parse(json));
    } catch (...) {
      throw AppStoreError("Unable to parse json", ErrorType::ParsingException, json, 0, ErrorContext::Bridge,
                          std::current_exception());
    }
  }

  // Like Read, for a text that must hold an object. An object without members gives the default result too.
  template <class Convert>
  static auto ToObject(const std::string& json, Convert convert) {
    return Read(json, [&](const Json& object) {
      using Result = std::invoke_result_t<Convert, const Json&>;
      if (!object.IsObject()) throw JsonException("Expected an object.");
      return object.Members().empty() ? Result() : std::invoke(convert, object);
    });
  }

  // T is std::string, int or Decimal. A missing or null member gives the default. Texts and numbers are converted to
  // each other.
  template <class T>
  static T Value(const Json& object, std::string_view name);

  // Like Value, but a missing or null member throws.
  template <class T>
  static T Need(const Json& object, std::string_view name) {
    if (object[name].IsNull()) throw JsonException("There is no \"" + std::string(name) + "\".");
    return Value<T>(object, name);
  }

 private:
  static bool IsBlank(std::string_view text);
};

template <>
std::string Parser::Value(const Json& object, std::string_view name);
template <>
Decimal Parser::Value(const Json& object, std::string_view name);
template <>
int Parser::Value(const Json& object, std::string_view name);

}  // namespace qs::payments
