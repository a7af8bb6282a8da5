#pragma once

#include <filesystem>
#include <set>
#include <string>
#include <vector>

// What one OpenAPI file describes, with every reference followed and every name as it is written in C++.
namespace apigen {

struct CppType {
  std::string Text;
  bool IsNullable = false;  // null says something else than 0 or false
  bool IsScalar = false;    // passed by value
};

struct EnumValue {
  int Number = 0;
  std::string CodeName;
  std::string WireText;  // empty where the number travels
};

struct Enum {
  std::string Name;
  std::vector<EnumValue> Values;
};

struct Member {
  std::string WireName;
  std::string CodeName;
  CppType Type;
  std::vector<std::string> Flags;
};

// Which record belongs to which text of a member.
struct Choice {
  struct Kind {
    std::string WireText;
    std::string Record;
  };

  std::string Discriminator;
  std::string Member;  // of payloads: where they are
  std::vector<Kind> Kinds;

  explicit operator bool() const { return !Discriminator.empty(); }
};

struct Record {
  std::string Name;
  std::string Base;
  std::vector<apigen::Member> Members;  // without those of the base
  Choice Family;
  Choice Payload;
  bool IsFamily = false;  // another record may stand in for it, or it for another
  bool IsVirtual = false;
  bool ReadsByHand = false;
  bool WritesByHand = false;
};

struct Argument {
  std::string WireName;
  std::string CodeName;
  CppType Type;
  std::string Style;
  bool IsExplode = true;
};

enum class Credentials { None, ApiToken, Bearer };

struct Operation {
  std::string Client;
  std::string Name;
  std::string Method;
  std::string Path;
  std::vector<Argument> PathParameters, QueryParameters, Headers;
  std::string BodyType;  // "application/json", or empty
  std::vector<Argument> Body;
  bool IsBodyFirst = false;
  std::string Answer;  // empty where none is read
  Credentials Access = Credentials::None;
};

struct Package {
  std::string Name;
  std::vector<Enum> Enums;
  std::vector<Record> Records;  // each after its base
  std::vector<Operation> Operations;
  std::set<std::string> Others;        // the packages that it refers to
  std::set<std::string> BasePackages;  // those among them that its records derive from
  std::set<std::filesystem::path> Files;
};

// Throws with file and line in front of the message.
Package ReadDescription(const std::filesystem::path& file);

}  // namespace apigen
