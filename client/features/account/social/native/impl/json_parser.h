#pragma once

#include <functional>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

#include "base/json.h"
#include "client/features/account/social/native/native_social_account.h"

namespace qs::account {

// Reads the JSON texts of the native sign-ins.
struct Parser {
  // Converts an object. A blank text is converted as a null value. Throws SocialAccountError if the text is not an
  // object, or its conversion fails.
  template <class Convert>
  static auto ToObject(const std::string& json, Convert convert) {
    try {
      return std::invoke(convert, Read(json));
    } catch (...) {
      throw SocialAccountError("Unable to parse json", 0, NativeErrorType::InternalError, json,
                               std::current_exception());
    }
  }

  // The member at the end of the path. T is std::optional<std::string>, int, bool or Json. Logs a missing member and
  // gives the default. Texts and numbers are converted to each other. Throws if there is no object.
  template <class T>
  static T Value(const Json& object, std::initializer_list<std::string_view> path) {
    return As<T>(Find(object, path));
  }

  // Throws if the member is missing.
  template <class T>
  static T Need(const Json& object, std::string_view name) {
    if (!object.Members().contains(name)) throw JsonException("There is no \"" + std::string(name) + "\".");
    return As<T>(object[name]);
  }

 private:
  static Json Read(const std::string& json);
  static const Json& Find(const Json& object, std::initializer_list<std::string_view> path);
  template <class T>
  static T As(const Json& value);
};

template <>
std::optional<std::string> Parser::As(const Json& value);
template <>
int Parser::As(const Json& value);
template <>
bool Parser::As(const Json& value);
template <>
Json Parser::As(const Json& value);

}  // namespace qs::account
