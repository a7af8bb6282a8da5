#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <iosfwd>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "base/exception.h"
#include "base/ordered_map.h"

namespace qs {

class Json;
class JsonObject;
class JsonReader;
class JsonWriter;
using JsonArray = std::vector<Json>;

// The text is not valid JSON, or a value has a different type than the caller expected.
class JsonException : public ExceptionOf<JsonException> {
  using ExceptionOf::ExceptionOf;
};

// Any JSON value. It is immutable, so copies share their contents. Numbers keep their original digits.
//
//   const Json config = Json::Parse(text);
//   const int port = config["server"]["port"].Or(8080);
//   const Json answer = JsonObject{{"ok", true}, {"items", JsonArray{1, 2}}};
class Json {
 public:
  enum class Kind { Null, Bool, Number, Text, Array, Object };

  Json() = default;
  Json(std::nullptr_t) {}
  template <std::integral T>
  Json(T value) {
    if constexpr (std::same_as<T, bool>) {
      _value = value;
    } else {
      _value = Digits{std::to_string(value)};
    }
  }
  Json(double value);
  Json(std::string text) : _value(std::move(text)) {}
  Json(std::string_view text) : _value(std::string(text)) {}
  Json(const char* text) : _value(std::string(text)) {}
  Json(JsonArray items);
  Json(JsonObject members);
  static Json FromDigits(std::string digits);

  // Tolerates repeated members (the last one counts) and raw control characters in texts.
  static Json Parse(std::string_view text);
  static Json Read(JsonReader& reader);

  Kind GetKind() const { return static_cast<Kind>(_value.index()); }
  bool IsNull() const { return GetKind() == Kind::Null; }
  bool IsText() const { return GetKind() == Kind::Text; }
  bool IsNumber() const { return GetKind() == Kind::Number; }
  bool IsArray() const { return GetKind() == Kind::Array; }
  bool IsObject() const { return GetKind() == Kind::Object; }

  // Returns a null value if there is no such member or item.
  const Json& operator[](std::string_view name) const&;
  const Json& operator[](std::size_t index) const&;

  // Empty if the value has a different kind.
  const JsonArray& Items() const&;
  const JsonObject& Members() const&;

  // Temporaries return copies, so that `for (... : Json::Parse(text).Items())` does not use a dangling reference.
  Json operator[](std::string_view name) && { return std::as_const(*this)[name]; }
  Json operator[](std::size_t index) && { return std::as_const(*this)[index]; }
  JsonArray Items() &&;
  JsonObject Members() &&;
  std::string_view NumberDigits() const;

  // T is bool, int, std::int64_t, double or std::string. Throws if the value has a different type or does not fit.
  template <class T>
  T As() const {
    T value{};
    if (!Get(value)) FailAs(TypeKey::Of<T>());
    return value;
  }
  template <class T>
  T Or(T fallback) const {
    Get(fallback);
    return fallback;
  }
  std::string Or(const char* fallback) const { return Or(std::string(fallback)); }

  // Compact, without any space.
  std::string ToString() const;
  void Write(JsonWriter& writer) const;

  // Objects are equal whatever the order of their members; numbers when they have the same digits.
  friend bool operator==(const Json& a, const Json& b);
  friend std::ostream& operator<<(std::ostream& out, const Json& json);

 private:
  struct Digits {
    std::string Text;
    friend bool operator==(const Digits&, const Digits&) = default;
  };

  bool Get(bool& value) const;
  bool Get(int& value) const;
  bool Get(std::int64_t& value) const;
  bool Get(double& value) const;
  bool Get(std::string& value) const;
  [[noreturn]] void FailAs(TypeKey wanted) const;

  // In the order of Kind.
  std::variant<std::monostate, bool, Digits, std::string, std::shared_ptr<const JsonArray>,
               std::shared_ptr<const JsonObject>>
      _value;
};

namespace detail {
struct TextHash {
  using is_transparent = void;
  std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};
using JsonMembers =
    tsl::ordered_map<std::string, Json, TextHash, std::equal_to<>, std::allocator<std::pair<std::string, Json>>,
                     std::vector<std::pair<std::string, Json>>>;
}  // namespace detail

// The members of an object, in insertion order.
class JsonObject : public detail::JsonMembers {
 public:
  using detail::JsonMembers::JsonMembers;
};

const char* NameOf(Json::Kind kind);

}  // namespace qs
