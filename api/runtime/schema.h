#pragma once

#include <cstddef>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>

// What apigen writes down about every record and enumeration. One reader, one writer and one printer walk these tables.
namespace qs {
class Json;
}

namespace qs::api {

class Reader;
class Writer;

// What can be done with a value of one C++ type.
struct ValueType {
  void (*Read)(Reader& reader, void* value);
  void (*Write)(Writer& writer, const void* value);
  void (*Print)(std::string& text, const void* value);
  bool (*IsDefault)(const void* value);
  bool IsNullable;  // its default says "absent", not 0 or false
  // Only of maps: one more entry, whose value comes next.
  void (*ReadEntry)(Reader& reader, void* map, std::string_view name);
  void (*WriteEntries)(Writer& writer, const void* map);
};

struct Member {
  enum Flags : unsigned {
    kNone = 0,
    kSecret = 1,       // never printed
    kRequired = 2,     // must be there
    kNotNull = 4,      // must be there and hold something
    kOmitDefault = 8,  // left out of every text while it holds its default
    kRest = 16         // takes the members that the record does not name
  };

  std::string_view WireName;
  std::string_view CodeName;
  std::size_t Offset;
  const ValueType* Type;
  unsigned Flags = kNone;

  void* In(void* record) const { return static_cast<char*>(record) + Offset; }
  const void* In(const void* record) const { return static_cast<const char*>(record) + Offset; }
};

struct EnumMember {
  int Number;
  std::string_view CodeName;
  std::string_view WireText;  // empty where the number travels
};

struct EnumType {
  std::string_view Name;
  std::span<const EnumMember> Members;

  const EnumMember* Find(int number) const;
  // By wire text, then by wire text or code name in any letter case.
  const EnumMember* Find(std::string_view text) const;
  // Also a number, and several names between commas.
  std::optional<int> Parse(std::string_view text) const;
};

struct RecordType;

// A family of records: one member's text says which one an object is.
struct Family {
  struct Kind {
    std::string_view WireText;
    const RecordType& (*Record)();
  };

  std::string_view Discriminator;
  std::span<const Kind> Kinds;
};

// A payload whose record is chosen by a member of the record that carries it.
struct Payload {
  struct Kind {
    std::string_view WireText;
    // Reads the payload where the reader stands and makes the record that carries it.
    std::shared_ptr<void> (*Read)(Reader& reader);
  };

  std::string_view Discriminator;
  std::string_view Member;  // empty where the payload's members stand beside the record's own
  std::span<const Kind> Kinds;
};

struct RecordType {
  std::string_view Name;
  std::span<const Member> Members;  // without those of the base
  unsigned MemberFlags;             // of any of them
  std::shared_ptr<void> (*Make)();

  const RecordType& (*Base)() = nullptr;
  const RecordType& (*TypeOf)(const void* record) = nullptr;  // where a derived record may stand in for it
  const api::Family* Family = nullptr;
  const api::Payload* Payload = nullptr;
  void (*ReadByHand)(const Json& json, void* record) = nullptr;
  Json (*WriteByHand)(const void* record) = nullptr;
};

// Describe is declared beside each record and enumeration; these find it for a type that is only declared.
template <class T>
const RecordType& RecordTypeOf() {
  return Describe(static_cast<const T*>(nullptr));
}
template <class E>
const EnumType& EnumTypeOf() {
  return Describe(E());
}

}  // namespace qs::api
