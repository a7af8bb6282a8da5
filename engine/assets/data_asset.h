#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>

#include "base/object.h"
#include "engine/scene/field.h"

namespace qs {

class DataType;

// A record loaded from content. It has fields like a component, but is not part of a scene. It is shared, so do not
// change it after loading.
//
//   class CurrencyText : public DataAsset {
//    public:
//     Setting<std::string> Suffix{"Suffix", "K"};
//   };
class DataAsset : public Object {
 public:
  std::string Name;

  const DataType& GetDataType() const { return *_type; }

  // Called once all fields have their values.
  virtual void OnLoaded() {}

 private:
  friend class DataType;
  const DataType* _type = nullptr;
};

// Type information for a DataAsset class.
class DataType {
 public:
  template <class T>
  static const DataType& Of();

  // Finds a class by the name that content files use, or returns null. Every class that code refers to is registered
  // automatically; a class named only in files needs a line in its .cpp:
  //   template class qs::KnownData<qs::CurrencyText>;
  static const DataType* Find(std::string_view name);

  TypeKey Key() const { return _key; }
  const std::string& Name() const { return _key.Name(); }
  bool IsAbstract() const { return _make == nullptr; }
  // Empty until the first instance was made.
  const FieldTable& Fields() const { return _fields; }

  // Creates an instance with default field values.
  std::shared_ptr<DataAsset> Make() const;

 private:
  template <class T>
  friend class KnownData;

  template <class T>
  static DataType Describe() {
    DataType type;
    type._key = TypeKey::Of<T>();
    if constexpr (!std::is_abstract_v<T>) {
      type._make = []() -> std::shared_ptr<DataAsset> { return qs::Make<T>(); };
    }
    return type;
  }
  static bool Register(const DataType& type);

  TypeKey _key;
  std::shared_ptr<DataAsset> (*_make)() = nullptr;
  mutable FieldTable _fields;
};

// Registers a class by its name when the program is loaded.
template <class T>
class KnownData {
 public:
  static const DataType& Type() {
    static_cast<void>(&_isRegistered);
    static const DataType type = DataType::Describe<T>();
    return type;
  }

 private:
  static inline const bool _isRegistered = DataType::Register(Type());
};

template <class T>
const DataType& DataType::Of() {
  return KnownData<T>::Type();
}

// Returns a copy that may be changed. The copy is shallow: referenced assets stay shared.
std::shared_ptr<DataAsset> CopyData(const DataAsset& original);
template <class T>
  requires std::is_base_of_v<DataAsset, T>
std::shared_ptr<T> Copy(const T& original) {
  return std::static_pointer_cast<T>(CopyData(original));
}

}  // namespace qs
