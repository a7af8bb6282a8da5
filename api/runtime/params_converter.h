/*
 * Turns call arguments into the text that a request carries. Single values become one string,
 * chosen by their type at compile time, while lists and maps become name-value pairs laid out by a
 * style and the explode flag. Records and collections inside a single value are written by the
 * JSON writer, and most scalars by the log printer. The pairs fit the Add methods of HttpRequest,
 * which drop those with empty values.
 */
#pragma once

#include <concepts>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "api/runtime/http_request.h"
#include "api/runtime/printer.h"
#include "api/runtime/writer.h"

namespace qs::api {

// Only some combinations read the style: DeepObject matters for exploded maps, and the two
// delimited styles for lists that aren't exploded. Any other style gives commas for such a list.
struct SerialiseStyle {
  static constexpr std::string_view FormStyle = "form";
  static constexpr std::string_view DeepObject = "deepObject";
  static constexpr std::string_view SpaceDelimited = "spaceDelimited";
  static constexpr std::string_view PipeDelimited = "pipeDelimited";
};

// Converts the arguments of a call to the strings and name-value pairs of its request. Absent values and empty
// collections become empty strings, which a request does not send.
class ParamsConverter {
 public:
  template <class T>
  static std::string ToString(const T& value);

  // Returns one pair per item or, without explode, one pair with all items joined.
  template <class T>
  static NameValues ToString(const std::string& name, const std::vector<T>& items, std::string_view style,
                             bool isExplode);
  // Returns one pair per entry or, without explode, a single pair with keys and values
  // alternating.
  template <class T>
  static NameValues ToString(const std::string& name, const OrderedMap<std::string, T>& entries, std::string_view style,
                             bool isExplode);
  template <class T>
  static NameValues ToString(const std::string& name, const std::optional<T>& collection, std::string_view style,
                             bool isExplode) {
    // An absent collection gives no pairs, whereas an empty list without explode gives one pair
    // with an empty value.
    return collection ? ToString(name, *collection, style, isExplode) : NameValues();
  }

  // Returns the value's wire text, or nullopt if it has none.
  template <class E>
  static std::optional<std::string> GetEnumMemberAttrValue(E value) {
    const EnumMember* member = EnumTypeOf<E>().Find(static_cast<int>(value));
    if (!member || member->WireText.empty()) return std::nullopt;
    return std::string(member->WireText);
  }
};

// The order of the branches matters, because a type can satisfy several of them. A std::string
// also has empty(), and would be written as quoted JSON if it got that far.
template <class T>
std::string ParamsConverter::ToString(const T& value) {
  if constexpr (std::convertible_to<const T&, std::string>) {
    return value;
  } else if constexpr (requires { value.has_value(); }) {
    return value ? ToString(*value) : "";
  } else if constexpr (std::is_enum_v<T>) {
    // An enum value without wire text falls back to its printed form, which is its code name or
    // its number.
    return GetEnumMemberAttrValue(value).value_or(Print(value));
  } else if constexpr (std::same_as<T, bool>) {
    // Requests need lower case here; Print would give "True".
    return value ? "true" : "false";
  } else if constexpr (std::same_as<T, Json>) {
    const bool isEmpty = value.IsNull() || (value.Items().empty() && value.Members().empty());
    return value.IsArray() || value.IsObject() ? (isEmpty ? "" : value.ToString()) : Print(value);
  } else if constexpr (requires { value.empty(); }) {
    return value.empty() ? "" : Write(value);
  } else if constexpr (requires { value.get(); }) {
    return value ? Write(value) : "";
  } else if constexpr (requires { Describe(&value); }) {
    return Write(value);
  } else {
    return Print(value);
  }
}

template <class T>
NameValues ParamsConverter::ToString(const std::string& name, const std::vector<T>& items, std::string_view style,
                                     bool isExplode) {
  NameValues pairs;
  if (isExplode) {
    for (const T& item : items) pairs.push_back({name, ToString(item)});
    return pairs;
  }
  const char* separator = style == SerialiseStyle::SpaceDelimited  ? " "
                          : style == SerialiseStyle::PipeDelimited ? "|"
                                                                   : ",";
  std::string joined;
  // Empty for the first item only, so 1, 2, 3 with PipeDelimited become "1|2|3".
  const char* before = "";
  for (const T& item : items) {
    joined += before + Print(item);
    before = separator;
  }
  return {{name, std::move(joined)}};
}

template <class T>
NameValues ParamsConverter::ToString(const std::string& name, const OrderedMap<std::string, T>& entries,
                                     std::string_view style, bool isExplode) {
  NameValues pairs;
  std::string joined;
  for (const auto& [key, value] : entries) {
    if (isExplode) {
      // For the name "f" and the entry a=1, DeepObject gives "f[a]=1" and other styles give "a=1".
      pairs.push_back({style == SerialiseStyle::DeepObject ? name + "[" + key + "]" : key, ToString(value)});
    } else {
      // The entries a=1 and b=2 become "a,1,b,2". The text can't be empty after the first entry,
      // since that one adds at least a comma.
      joined += (joined.empty() ? "" : ",") + key + "," + ToString(value);
    }
  }
  if (!isExplode) pairs.push_back({name, std::move(joined)});
  return pairs;
}

}  // namespace qs::api
