#pragma once

#include <cstddef>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>

// The tables that apigen generates for every record and enum. The reader, the writer and the printer all use them.
namespace qs {
class Json;
}

namespace qs::api {

class Reader;
class Writer;

// The type-erased operations on a value of one C++ type.
struct ValueType {
  void (*Read)(Reader& reader, void* value);
  void (*Write)(Writer& writer, const void* value);
  void (*Print)(std::string& text, const void* value);
  bool (*IsDefault)(const void* value);
  bool IsNullable;  // the default value means "absent", not 0 or false
  // For maps only. ReadEntry adds one entry and reads its value.
  void (*ReadEntry)(Reader& reader, void* map, std::string_view name);
  void (*WriteEntries)(Writer& writer, const void* map);
};

struct Member {
  enum Flags : unsigned {
    kNone = 0,
    kSecret = 1,       // never printed
    kRequired = 2,     // must be present
    kNotNull = 4,      // must be present and not null
    kOmitDefault = 8,  // not written while it has its default value
    kRest = 16         // collects the JSON members that the record does not declare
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
  std::string_view WireText;  // empty if the value is sent as a number
};

struct EnumType {
  std::string_view Name;
  std::span<const EnumMember> Members;

  const EnumMember* Find(int number) const;
  // Looks for the exact wire text first, then for the wire text or code name ignoring case.
  const EnumMember* Find(std::string_view text) const;
  // Like Find, but also accepts a number or comma-separated names.
  std::optional<int> Parse(std::string_view text) const;
};

struct RecordType;

// A family of records: the discriminator member selects the record type of an object.
struct Family {
  struct Kind {
    std::string_view WireText;
    const RecordType& (*Record)();
  };

  std::string_view Discriminator;
  std::span<const Kind> Kinds;
};

// A payload whose type is selected by a member of the record that carries it.
struct Payload {
  struct Kind {
    std::string_view WireText;
    // Reads the payload at the reader's position and creates the record that carries it.
    std::shared_ptr<void> (*Read)(Reader& reader);
  };

  std::string_view Discriminator;
  std::string_view Member;  // empty if the payload's members are in the same object as the record's own
  std::span<const Kind> Kinds;
};

struct RecordType {
  std::string_view Name;
  std::span<const Member> Members;  // without those of the base
  unsigned MemberFlags;             // the flags of all members combined
  std::shared_ptr<void> (*Make)();

  const RecordType& (*Base)() = nullptr;
  const RecordType& (*TypeOf)(const void* record) = nullptr;  // set if the actual type may be a derived record
  const api::Family* Family = nullptr;
  const api::Payload* Payload = nullptr;
  void (*ReadByHand)(const Json& json, void* record) = nullptr;
  Json (*WriteByHand)(const void* record) = nullptr;
};

// Describe is declared next to each record and enum. These helpers also find it for a forward-declared type.
template <class T>
const RecordType& RecordTypeOf() {
  return Describe(static_cast<const T*>(nullptr));
}
template <class E>
const EnumType& EnumTypeOf() {
  return Describe(E());
}

}  // namespace qs::api
