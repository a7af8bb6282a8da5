#pragma once

#include <memory>

#include "api/runtime/block.h"
#include "api/runtime/printer.h"
#include "api/runtime/reader.h"
#include "api/runtime/record.h"
#include "api/runtime/writer.h"
#include "base/log/log.h"

// Building blocks of the generated tables. Only generated code includes this header.
namespace qs::api {

template <class T>
inline constexpr bool kIsMap = false;
template <class Key, class T>
inline constexpr bool kIsMap<OrderedMap<Key, T>> = true;

template <class T>
bool IsDefault(const T& value) {
  if constexpr (requires { value.empty(); }) {
    return value.empty();
  } else if constexpr (requires { value.IsNull(); }) {
    return value.IsNull();
  } else {
    return value == T();
  }
}

template <class T>
constexpr ValueType MakeValueType() {
  ValueType type{
      .Read = [](Reader& reader, void* value) { reader.Read(*static_cast<T*>(value)); },
      .Write = [](Writer& writer, const void* value) { writer.Write(*static_cast<const T*>(value)); },
      .Print = [](std::string& text, const void* value) { PrintValue(text, *static_cast<const T*>(value)); },
      .IsDefault = [](const void* value) { return IsDefault(*static_cast<const T*>(value)); },
      .IsNullable =
          !std::is_arithmetic_v<T> && !std::is_enum_v<T> && !std::same_as<T, DateTime> && !std::same_as<T, Decimal>,
  };
  if constexpr (kIsMap<T>) {
    type.ReadEntry = [](Reader& reader, void* map, std::string_view name) {
      reader.ReadEntry(*static_cast<T*>(map), name);
    };
    type.WriteEntries = [](Writer& writer, const void* map) { writer.WriteEntries(*static_cast<const T*>(map)); };
  }
  return type;
}

template <class T>
inline constexpr ValueType kValue = MakeValueType<T>();

// Leaves out what cannot be read. Reads the items one by one only if there is such an item, because that takes longer.
template <class T>
void ReadReadableItems(Reader& reader, std::vector<T>& list) {
  const Reader begin = reader;
  try {
    return reader.Read(list);
  } catch (const JsonException&) {
    reader = begin;
  }
  std::vector<Json> items;
  reader.Read(items);
  list.clear();
  for (const Json& each : items) {
    if (each.IsNull()) continue;
    try {
      const std::string json = each.ToString();
      T item{};
      Reader(json).Read(item);
      list.push_back(std::move(item));
    } catch (const JsonException& failure) {
      Log::Warn(nullptr, "Left out an unreadable item of a list: {0}", failure);
    }
  }
}
template <class T>
void ReadReadableItems(Reader& reader, std::optional<T>& list) {
  ReadReadableItems(reader, list.emplace());
}

// For a list whose other items are still wanted if one cannot be read.
template <class T>
inline constexpr ValueType kReadableItems = [] {
  ValueType type = MakeValueType<T>();
  type.Read = [](Reader& reader, void* value) { ReadReadableItems(reader, *static_cast<T*>(value)); };
  return type;
}();

template <class T>
std::shared_ptr<void> MakeRecord() {
  return MakeInBlock(
      sizeof(T), [](void* place) { new (place) T(); }, [](void* place) { static_cast<T*>(place)->~T(); });
}

// For records that others derive from.
template <class T>
const RecordType& TypeOfRecord(const void* record) {
  return static_cast<const T*>(record)->GetRecordType();
}

template <class Carrier, class T>
std::shared_ptr<void> ReadTyped(Reader& reader) {
  std::shared_ptr<void> record = MakeRecord<Typed<Carrier, T>>();
  if (!reader.TakeNull()) reader.Read(static_cast<Typed<Carrier, T>*>(record.get())->Data);
  return record;
}

constexpr unsigned FlagsOf(std::span<const Member> members) {
  unsigned flags = Member::kNone;
  for (const Member& member : members) flags |= member.Flags;
  return flags;
}

}  // namespace qs::api
