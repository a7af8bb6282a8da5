#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

namespace qs {

// The identity and names of a type at run time.
struct TypeInfo {
  std::string FullName;  // "qs::missions::MissionsModel"
  std::string Name;      // "MissionsModel", template arguments shortened likewise
};

namespace detail {
TypeInfo MakeTypeInfo(std::string_view prettyFunction);

template <class T>
const TypeInfo& TypeInfoOf() {
  static const TypeInfo info = MakeTypeInfo(__PRETTY_FUNCTION__);
  return info;
}
}  // namespace detail

// Identifies an exact type, incomplete ones included. Two keys are equal when the types are the same.
class TypeKey {
 public:
  TypeKey() = default;

  template <class T>
  static TypeKey Of() {
    return TypeKey(&detail::TypeInfoOf<T>());
  }

  const std::string& Name() const;
  const std::string& FullName() const;

  explicit operator bool() const { return _info != nullptr; }
  friend bool operator==(TypeKey, TypeKey) = default;

 private:
  friend struct std::hash<TypeKey>;
  explicit TypeKey(const TypeInfo* info) : _info(info) {}

  const TypeInfo* _info = nullptr;
};

}  // namespace qs

template <>
struct std::hash<qs::TypeKey> {
  std::size_t operator()(qs::TypeKey key) const { return std::hash<const void*>()(key._info); }
};
