#pragma once

#include <filesystem>
#include <set>
#include <string>
#include <vector>

// What one OpenAPI file describes, with every reference followed and every name as it is written in C++.
namespace apigen {

struct CppType {
  std::string Text;
  bool IsNullable = false;  // null differs from 0 or false
  bool IsScalar = false;    // passed by value
};

struct EnumValue {
  int Number = 0;
  std::string CodeName;
  std::string WireText;  // empty if the value is sent as a number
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
  bool LeavesOutUnreadable = false;
};

// Maps the values of a discriminator member to records.
struct Choice {
  struct Kind {
    std::string WireText;
    std::string Record;
  };

  std::string Discriminator;
  std::string Member;  // for payloads: the member that holds the payload
  std::vector<Kind> Kinds;

  explicit operator bool() const { return !Discriminator.empty(); }
};

struct Record {
  std::string Name;
  std::string Base;
  std::vector<apigen::Member> Members;  // without those of the base
  Choice Family;
  Choice Payload;
  bool IsFamily = false;  // part of a polymorphic hierarchy, as base or as derived record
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
  std::string Answer;  // the response type; empty if the body is not read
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

// Throws on an invalid description; the message starts with the file and line.
Package ReadDescription(const std::filesystem::path& file);

}  // namespace apigen
