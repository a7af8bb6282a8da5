#pragma once

#include <yaml-cpp/yaml.h>

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

namespace apigen {

struct Package;

// A schema with a name, wherever it is described.
struct Schema {
  enum class Kind { Record, Enum, Alias };

  const Package* Home = nullptr;
  std::string Name;
  YAML::Node Node;

  Kind GetKind() const;
  std::string CppName() const;  // "::qs::api::shared::Player"
};

struct Package {
  std::string Name;
  std::filesystem::path File;
  YAML::Node Root;
  std::vector<Schema> Schemas;
};

// How a described value looks in C++.
struct CppType {
  std::string Text;
  bool IsNullable = false;  // null says something else than 0 or false
  bool IsScalar = false;    // passed by value
};

struct Member {
  std::string WireName;
  std::string CodeName;
  CppType Type;
  std::vector<std::string> Flags;
};

// The descriptions that one run reads: the package itself and those that it refers to.
class Library {
 public:
  const Package& Load(const std::filesystem::path& file);
  const std::set<std::filesystem::path>& Files() const { return _files; }

  // What a reference, or a bare name, stands for.
  const Schema& Find(const Package& from, const YAML::Node& reference);
  CppType TypeOf(const Package& from, const YAML::Node& value);

  // Those of the base come from elsewhere.
  std::vector<Member> MembersOf(const Schema& record);
  const Schema* BaseOf(const Schema& record);
  // Whether another record may stand in for it.
  bool IsFamily(const Schema& record);

 private:
  CppType PlainTypeOf(const Package& from, const YAML::Node& value);

  std::map<std::filesystem::path, std::unique_ptr<Package>> _packages;
  std::set<std::filesystem::path> _files;
};

// Stops the run; the message begins with file and line.
[[noreturn]] void Fail(const Package& package, const YAML::Node& where, const std::string& message);

bool IsSet(const YAML::Node& node, const char* flag);
std::string TextOf(const YAML::Node& node);
// "localised_desc" is LocalisedDesc in code.
std::string PascalCase(const std::string& wireName);

}  // namespace apigen
