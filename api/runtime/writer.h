#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/runtime/schema.h"
#include "base/json_writer.h"
#include "base/ordered_map.h"

namespace qs {
class DateTime;
class Decimal;
}  // namespace qs

namespace qs::api {

// Whether members that have their default value are written.
enum class Defaults {
  Write,  // requests: every member, and null for what is absent
  Omit    // stored files
};

// Writes values as JSON that reads back as the same values.
class Writer {
 public:
  explicit Writer(Defaults defaults) : _defaults(defaults) {}

  void Write(const std::string& value) { _json.Text(value); }
  void Write(bool value) { _json.Bool(value); }
  void Write(std::integral auto value) { _json.Number(std::to_string(value)); }
  void Write(float value) { _json.Real(value); }
  void Write(double value) { _json.Real(value); }
  void Write(const Decimal& value);
  void Write(const DateTime& value);
  void Write(const Json& value);

  template <class E>
    requires std::is_enum_v<E>
  void Write(E value) {
    WriteEnum(EnumTypeOf<E>(), static_cast<int>(value));
  }
  template <class T>
  void Write(const std::optional<T>& value) {
    value ? Write(*value) : _json.Null();
  }
  template <class T>
  void Write(const std::vector<T>& list) {
    _json.OpenArray();
    for (const T& item : list) Write(item);
    _json.CloseArray();
  }
  template <class Key, class T>
  void Write(const OrderedMap<Key, T>& map) {
    _json.OpenObject();
    WriteEntries(map);
    _json.CloseObject();
  }
  template <class Key, class T>
  void WriteEntries(const OrderedMap<Key, T>& map);
  template <class T>
  void Write(const std::shared_ptr<const T>& record) {
    record ? WriteRecord(RecordTypeOf<T>(), record.get()) : _json.Null();
  }

  void WriteRecord(const RecordType& declared, const void* record);

  std::string Take() { return _json.Take(); }

 private:
  void WriteEnum(const EnumType& type, int number);
  void WriteKind(const RecordType& type);
  // Skips the members that `besides` has already written to the same object.
  void WriteMembers(const RecordType& type, const void* record, const RecordType* besides = nullptr);

  JsonWriter _json;
  Defaults _defaults;
};

template <class Key, class T>
void Writer::WriteEntries(const OrderedMap<Key, T>& map) {
  for (const auto& [key, value] : map) {
    if constexpr (std::integral<Key>) {
      _json.Name(std::to_string(key));
    } else {
      _json.Name(key);
    }
    Write(value);
  }
}

// Returns the JSON for a record, a list, a map or any other contract value.
template <class T>
std::string Write(const T& value, Defaults defaults = Defaults::Write) {
  Writer writer(defaults);
  if constexpr (requires { Describe(&value); }) {
    writer.WriteRecord(RecordTypeOf<T>(), &value);
  } else {
    writer.Write(value);
  }
  return writer.Take();
}

}  // namespace qs::api
