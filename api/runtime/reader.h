#pragma once

#include <charconv>
#include <concepts>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "api/runtime/schema.h"
#include "base/decimal.h"
#include "base/json_reader.h"
#include "base/ordered_map.h"
#include "base/time.h"

namespace qs::api {

template <class T>
concept Enumeration = std::is_enum_v<T>;

template <class T>
inline constexpr bool kIsRecord = false;
template <class T>
inline constexpr bool kIsRecord<std::shared_ptr<const T>> = true;

struct ReadOptions {
  // Fail on an unknown enum text instead of reading it as absent or as Unknown.
  bool KnownTextsOnly = false;
};

// Reads JSON into values. All the lenient parsing rules that contracts share are in this class. Any other input throws
// JsonException, so the caller never gets a half-read record.
class Reader {
 public:
  explicit Reader(std::string_view json, ReadOptions options = {}) : _json(json), _options(options) {}

  void Read(std::string& value);
  void Read(bool& value);
  void Read(int& value);
  // Clamps a value that is too large. Rounds a fraction to the nearest integer, halves to even.
  void Read(std::int64_t& value);
  void Read(float& value);
  void Read(double& value);
  void Read(Decimal& value);
  // Unix seconds or ISO 8601.
  void Read(DateTime& value);
  void Read(Json& value) { value = Json::Read(_json); }

  template <Enumeration E>
  void Read(E& value) {
    value = static_cast<E>(ReadEnum(EnumTypeOf<E>()));
  }
  template <class T>
  void Read(std::optional<T>& value);
  template <class T>
  void Read(std::vector<T>& list);
  template <class Key, class T>
  void Read(OrderedMap<Key, T>& map);
  template <class Key, class T>
  void ReadEntry(OrderedMap<Key, T>& map, std::string_view name);
  template <class T>
  void Read(std::shared_ptr<const T>& record) {
    record = std::static_pointer_cast<const T>(ReadRecord(RecordTypeOf<T>()));
  }

  // Reads the declared type or, if that is the base of a family, the record that the discriminator selects.
  std::shared_ptr<void> ReadRecord(const RecordType& declared);

  // Skips the next value and returns true if it is null.
  bool TakeNull() {
    if (_json.Peek() != Json::Kind::Null) return false;
    _json.ReadNull();
    return true;
  }
  void End() { _json.End(); }

 private:
  struct Path {
    const Path* Outer;
    std::string_view Name;
  };

  std::optional<int> FindEnum(const EnumType& type);
  int ReadEnum(const EnumType& type);
  void ReadMembers(const RecordType& type, void* record, bool hasPayload);
  // Returns the next member, trying the expected one first. For an unknown member, returns null and sets `name`.
  const Member* TakeMember(const RecordType& type, std::span<const Member>& following, std::string_view& name);
  void ReadUnnamed(const RecordType& type, void* record, std::string_view name);
  std::shared_ptr<void> ReadWithPayload(const RecordType& type);
  // Moves to the value of the named member in the next object. Returns false if there is no such member.
  bool GoToMember(std::string_view name);
  std::optional<std::string> LookUpText(std::string_view member);
  void Expect(Json::Kind kind);
  // Returns the digits of a number, or of a string that contains only a number.
  std::string_view ReadDigits();
  std::int64_t ReadWholeText();
  template <class T>
  void ReadReal(T& value);
  template <class T>
  void ReadItem(T& item) {
    if (Enumeration<T> || !TakeNull()) Read(item);
  }

  [[noreturn]] void Fail(const std::string& message) const;

  JsonReader _json;
  ReadOptions _options;
  const Path* _path = nullptr;
};

template <class T>
void Reader::Read(std::optional<T>& value) {
  if constexpr (Enumeration<T>) {
    const std::optional<int> number = FindEnum(EnumTypeOf<T>());
    value = number ? std::optional(static_cast<T>(*number)) : std::nullopt;
  } else {
    T present{};
    Read(present);
    value = std::move(present);
  }
}

template <class T>
void Reader::Read(std::vector<T>& list) {
  Expect(Json::Kind::Array);
  list.clear();
  if (!_json.OpenArray()) return;
  do {
    // Callers do not expect nulls in a list of records.
    if (kIsRecord<T> && TakeNull()) continue;
    T item{};
    ReadItem(item);
    list.push_back(std::move(item));
  } while (_json.MoreItems());
}

template <class Key, class T>
void Reader::Read(OrderedMap<Key, T>& map) {
  Expect(Json::Kind::Object);
  map.clear();
  if (!_json.OpenObject()) return;
  do ReadEntry(map, _json.ReadName());
  while (_json.MoreMembers());
}

template <class Key, class T>
void Reader::ReadEntry(OrderedMap<Key, T>& map, std::string_view name) {
  Key key{};
  if constexpr (std::integral<Key>) {
    const char* end = name.data() + name.size();
    const auto parsed = std::from_chars(name.data(), end, key);
    if (parsed.ec != std::errc() || parsed.ptr != end) Fail("Expected a number as name");
  } else {
    key = name;
  }
  T item{};
  ReadItem(item);
  map.insert_or_assign(std::move(key), std::move(item));
}

// Parses JSON into a record, a list or a map. Returns null for a JSON null.
//   const auto answer = api::Read<init::InitData>(body);
template <class T>
std::shared_ptr<const T> Read(std::string_view json, ReadOptions options = {}) {
  Reader reader(json, options);
  std::shared_ptr<const T> read;
  if (!reader.TakeNull()) {
    if constexpr (requires { Describe(static_cast<const T*>(nullptr)); }) {
      reader.Read(read);
    } else {
      T value{};
      reader.Read(value);
      read = std::make_shared<const T>(std::move(value));
    }
  }
  reader.End();
  return read;
}

template <class T>
std::shared_ptr<const T> FromJson(const Json& json, ReadOptions options = {}) {
  return Read<T>(json.ToString(), options);
}

}  // namespace qs::api
