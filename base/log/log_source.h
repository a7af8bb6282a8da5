#pragma once

#include <cstddef>
#include <memory>
#include <type_traits>

#include "base/object.h"

namespace qs {

// The object that writes a log line. May be null.
class LogSource {
 public:
  LogSource(std::nullptr_t = nullptr) {}
  explicit LogSource(TypeKey type) : _type(type) {}
  template <class T>
  LogSource(const T* source) {
    if (!source) return;
    if constexpr (std::is_base_of_v<Object, T>) {
      _instance = source;
    } else if constexpr (std::is_polymorphic_v<T>) {
      _instance = dynamic_cast<const Object*>(source);
    }
    if (_instance) _type = _instance->Type();
    if (!_type) _type = TypeKey::Of<T>();  // it is still being constructed, or is not an Object
  }
  template <class T>
  LogSource(const std::shared_ptr<T>& source) : LogSource(source.get()) {}

  // The source's class; empty for a null source.
  TypeKey Type() const { return _type; }

  // Valid only during the logging call. Null if the source is not an Object.
  const Object* Instance() const { return _instance; }

 private:
  TypeKey _type;
  const Object* _instance = nullptr;
};

}  // namespace qs
