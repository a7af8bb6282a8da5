#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

#include "base/exception.h"

namespace qs {

class JavaValue;
using JavaArguments = std::vector<JavaValue>;

// What a Java call threw, or why it could not be made.
class JavaException : public ExceptionOf<JavaException> {
 public:
  JavaException(std::string javaClass, const std::string& message)
      : ExceptionOf(javaClass + ": " + message), JavaClass(std::move(javaClass)) {}

  std::string JavaClass;  // "java.lang.ClassNotFoundException"
};

// The result type that a caller expects; Java needs it to tell methods of the same name apart.
enum class JavaType { None, Bool, Int, Long, Double, Text, Object, TextArray, IntArray, ObjectArray };

// The bridge's reference to a Java object or class. Destroying it releases the Java object.
class IJavaReference {
 public:
  virtual ~IJavaReference() = default;
  virtual std::string ClassName() const = 0;
  virtual JavaValue Call(const std::string& method, const JavaArguments& arguments, JavaType result) = 0;
  virtual JavaValue Field(const std::string& name, JavaType type) = 0;
};

// A Java object, or a class: calls and fields of a class are the static ones. Copies share one handle, which is
// released with the last copy, so local handles are released in reverse order of creation.
//
//   const JavaObject version = java.Class("android.os.Build$VERSION");
//   const int level = version.Field<int>("SDK_INT");
class JavaObject {
 public:
  JavaObject() = default;
  explicit JavaObject(std::shared_ptr<IJavaReference> reference) : _reference(std::move(reference)) {}

  explicit operator bool() const { return _reference != nullptr; }
  const std::shared_ptr<IJavaReference>& Reference() const { return _reference; }

  void Release() { _reference.reset(); }

  // Throws JavaException.
  template <class Result = void, class... Args>
  Result Call(const std::string& method, const Args&... arguments) const;
  template <class T>
  T Field(const std::string& name) const;

 private:
  IJavaReference& Checked(const std::string& wanted) const;

  std::shared_ptr<IJavaReference> _reference;
};

// A value passed to Java or returned from it. An absent string is null.
class JavaValue {
 public:
  using Variant = std::variant<std::nullptr_t, bool, std::int32_t, std::int64_t, double, std::string, JavaObject,
                               std::vector<std::string>, std::vector<std::int32_t>, std::vector<JavaObject>>;

  JavaValue() = default;
  JavaValue(std::nullptr_t) {}
  JavaValue(std::same_as<bool> auto value) : _value(value) {}
  JavaValue(std::int32_t value) : _value(value) {}
  JavaValue(std::int64_t value) : _value(value) {}
  JavaValue(double value) : _value(value) {}
  JavaValue(std::string text) : _value(std::move(text)) {}
  JavaValue(const char* text) : _value(std::string(text)) {}
  JavaValue(std::string_view text) : _value(std::string(text)) {}
  JavaValue(const std::optional<std::string>& text) {
    if (text) _value = *text;
  }
  JavaValue(JavaObject object) : _value(std::move(object)) {}
  JavaValue(std::vector<std::string> texts) : _value(std::move(texts)) {}
  JavaValue(std::vector<std::int32_t> numbers) : _value(std::move(numbers)) {}
  JavaValue(std::vector<JavaObject> objects) : _value(std::move(objects)) {}

  bool IsNull() const;

  // Null converts to an empty string, object or array, and a number to a wider type. Other mismatches throw
  // JavaException.
  template <class T>
  T As() const;

  // For messages and recordings: texts in quotes, objects by their class.
  std::string ToString() const;

  const Variant& Get() const { return _value; }

 private:
  [[noreturn]] void FailAs(JavaType wanted) const;

  Variant _value = nullptr;
};

template <class T>
constexpr JavaType JavaTypeOf() {
  if constexpr (std::is_void_v<T>) return JavaType::None;
  if constexpr (std::same_as<T, bool>) return JavaType::Bool;
  if constexpr (std::same_as<T, std::int32_t>) return JavaType::Int;
  if constexpr (std::same_as<T, std::int64_t>) return JavaType::Long;
  if constexpr (std::same_as<T, double>) return JavaType::Double;
  if constexpr (std::same_as<T, std::string>) return JavaType::Text;
  if constexpr (std::same_as<T, std::optional<std::string>>) return JavaType::Text;
  if constexpr (std::same_as<T, JavaObject>) return JavaType::Object;
  if constexpr (std::same_as<T, std::vector<std::string>>) return JavaType::TextArray;
  if constexpr (std::same_as<T, std::vector<std::int32_t>>) return JavaType::IntArray;
  if constexpr (std::same_as<T, std::vector<JavaObject>>) return JavaType::ObjectArray;
}

template <class T>
T JavaValue::As() const {
  if constexpr (std::same_as<T, std::optional<std::string>>) {
    if (IsNull()) return std::nullopt;
    return As<std::string>();
  } else {
    if (const T* exact = std::get_if<T>(&_value)) return *exact;
    if constexpr (std::same_as<T, std::int64_t> || std::same_as<T, double>) {
      if (const auto* narrow = std::get_if<std::int32_t>(&_value)) return *narrow;
    }
    if constexpr (!std::is_arithmetic_v<T>) {
      if (IsNull()) return T();
    }
    FailAs(JavaTypeOf<T>());
  }
}

template <class Result, class... Args>
Result JavaObject::Call(const std::string& method, const Args&... arguments) const {
  const JavaValue answer = Checked(method).Call(method, JavaArguments{JavaValue(arguments)...}, JavaTypeOf<Result>());
  if constexpr (!std::is_void_v<Result>) return answer.template As<Result>();
}

template <class T>
T JavaObject::Field(const std::string& name) const {
  return Checked(name).Field(name, JavaTypeOf<T>()).template As<T>();
}

}  // namespace qs
