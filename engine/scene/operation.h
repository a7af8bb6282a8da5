#pragma once

#include <cstring>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "engine/scene/component.h"
#include "engine/scene/field.h"

namespace qs {

class Json;

// The argument that a template or an animation event passes to an operation.
class Constant {
 public:
  using Value = std::variant<std::monostate, bool, int, float, std::string>;

  Constant() = default;
  Constant(bool value) : _value(value) {}
  Constant(int value) : _value(value) {}
  Constant(float value) : _value(value) {}
  Constant(std::string value) : _value(std::move(value)) {}
  Constant(const char* value) : _value(std::string(value)) {}

  const Value& Get() const { return _value; }
  // An int also converts to a float or an enum. Throws ArgumentException for any other mismatch.
  template <class T>
  T As() const {
    if constexpr (std::is_enum_v<T>) {
      return static_cast<T>(As<int>());
    } else {
      if (const T* value = std::get_if<T>(&_value)) return *value;
      if constexpr (std::is_same_v<T, float>) {
        if (const int* whole = std::get_if<int>(&_value)) return static_cast<float>(*whole);
      }
      Fail(TypeKey::Of<T>());
    }
  }

  friend bool operator==(const Constant&, const Constant&) = default;

 private:
  [[noreturn]] void Fail(TypeKey wanted) const;

  Value _value;
};
void ReadSetting(const Json& json, Constant& value);

// A method that can be called by its name: by a button of the template, or by an event of an animation. Declaring it is
// all that is needed:
//   Operation Close{"InvokeClose", &BaseClosableView::InvokeClose};
// The method takes no argument, or one bool, int, float, enum or string.
class Operation : public Field {
 public:
  template <class T, class Result, class... Params>
  Operation(std::string_view name, Result (T::*method)(Params...)) : Field(name) {
    static_assert(sizeof...(Params) <= 1, "an operation takes one constant at most");
    static_assert(sizeof(method) <= sizeof(_method));
    std::memcpy(_method, &method, sizeof(method));
    _call = [](const Operation& self, Component& target, const Constant& constant) {
      Result (T::*bound)(Params...);
      std::memcpy(&bound, self._method, sizeof(bound));
      static_cast<void>((dynamic_cast<T&>(target).*bound)(constant.As<std::remove_cvref_t<Params>>()...));
    };
  }

  // `target` is the component that declares the operation. An exception from the method propagates to the caller.
  void Call(Component& target, const Constant& constant = {}) const { _call(*this, target, constant); }

  // Returns the operation of that name, or null.
  static const Operation* Find(const Component& on, std::string_view name);

  void CopyFrom(const Field&, const CloneMap&) override {}
  void Read(const Json& value, TemplateScope& scope) override;

 private:
  void (*_call)(const Operation&, Component&, const Constant&);
  unsigned char _method[2 * sizeof(void*)] = {};
};

// Calls every component of the object that has an operation of that name. Returns false when none has.
bool CallOperation(GameObject& on, std::string_view name, const Constant& constant = {});

}  // namespace qs
