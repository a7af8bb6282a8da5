/*
 * Declares one printing overload for each kind of value a record member can have, all appending to
 * the same string. Print is the entry point for a single value and returns the finished text.
 * Wrappers such as optionals and shared pointers unpack their content and pass it on, and print
 * nothing when they are empty.
 */
#pragma once

#include <concepts>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/runtime/schema.h"
#include "base/ordered_map.h"

namespace qs {
// Declaring these two is enough, because the overloads only take them by reference.
class DateTime;
class Decimal;
}  // namespace qs

namespace qs::api {

// Prints contracts for logs: one line per member, with secrets masked and without the contents of lists and maps.
void PrintValue(std::string& text, const std::string& value);
// Being no template, this is preferred over the integral overload below, which would print 1 or 0.
void PrintValue(std::string& text, bool value);
void PrintValue(std::string& text, float value);
void PrintValue(std::string& text, double value);
void PrintValue(std::string& text, const Decimal& value);
void PrintValue(std::string& text, const DateTime& value);
void PrintValue(std::string& text, const Json& value);
void PrintRecord(std::string& text, const RecordType& declared, const void* record);
void PrintEnum(std::string& text, const EnumType& type, int number);

void PrintValue(std::string& text, std::integral auto value) { text += std::to_string(value); }
template <class E>
  requires std::is_enum_v<E>
void PrintValue(std::string& text, E value) {
  PrintEnum(text, EnumTypeOf<E>(), static_cast<int>(value));
}
template <class T>
void PrintValue(std::string& text, const std::shared_ptr<const T>& record) {
  if (record) PrintRecord(text, RecordTypeOf<T>(), record.get());
}
// An empty list prints nothing, so a non-empty one can be told from it in the log.
template <class T>
void PrintValue(std::string& text, const std::vector<T>& list) {
  if (!list.empty()) text += "List";
}
template <class Key, class T>
void PrintValue(std::string& text, const OrderedMap<Key, T>& map) {
  if (!map.empty()) text += "Map";
}
template <class T>
void PrintValue(std::string& text, const std::optional<T>& value) {
  if (value) PrintValue(text, *value);
}

template <class T>
std::string Print(const T& value) {
  std::string text;
  // Types that have a Describe overload are records and are printed by their members; other types
  // need a matching PrintValue.
  if constexpr (requires { Describe(&value); }) {
    PrintRecord(text, RecordTypeOf<T>(), &value);
  } else {
    PrintValue(text, value);
  }
  return text;
}

}  // namespace qs::api
