#include "tools/apigen/description.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>

namespace apigen {
namespace {

const std::string kSchemas = "#/components/schemas/";

std::string CodeNameOf(const std::string& wireName, const std::string& record) {
  const std::string name = PascalCase(wireName);
  return name == "Version" || name == "Client" || name == record ? "Var" + name : name;
}

}  // namespace

void Fail(const Package& package, const YAML::Node& where, const std::string& message) {
  const int line = where.IsDefined() ? where.Mark().line + 1 : 1;
  throw std::runtime_error(package.File.string() + ":" + std::to_string(line) + ": " + message);
}

bool IsSet(const YAML::Node& node, const char* flag) { return node[flag] && node[flag].as<bool>(); }

std::string TextOf(const YAML::Node& node) { return node ? node.as<std::string>() : std::string(); }

std::string PascalCase(const std::string& wireName) {
  std::string name;
  bool isFirst = true;
  for (const char character : wireName) {
    if (std::isalnum(static_cast<unsigned char>(character))) {
      name += isFirst ? static_cast<char>(std::toupper(static_cast<unsigned char>(character))) : character;
    }
    isFirst = !std::isalnum(static_cast<unsigned char>(character));
  }
  return name;
}

Schema::Kind Schema::GetKind() const {
  if (Node["enum"]) return Kind::Enum;
  return Node["properties"] || Node["allOf"] ? Kind::Record : Kind::Alias;
}

std::string Schema::CppName() const { return "::qs::api::" + Home->Name + "::" + Name; }

const Package& Library::Load(const std::filesystem::path& file) {
  const auto path = file.lexically_normal();
  std::unique_ptr<Package>& package = _packages[path];
  if (package) return *package;
  _files.insert(path);
  package = std::make_unique<Package>();
  package->Name = path.stem();
  package->File = path;
  package->Root = YAML::LoadFile(path);
  for (const auto& schema : package->Root["components"]["schemas"]) {
    package->Schemas.push_back({package.get(), schema.first.as<std::string>(), schema.second});
  }
  return *package;
}

const Schema& Library::Find(const Package& from, const YAML::Node& reference) {
  const auto text = reference.as<std::string>();
  const auto hash = text.find('#');
  const bool isElsewhere = hash != std::string::npos && hash != 0;
  const Package& home = isElsewhere ? Load(from.File.parent_path() / text.substr(0, hash)) : from;
  if (hash != std::string::npos && text.compare(hash, kSchemas.size(), kSchemas) != 0) {
    Fail(from, reference, "expected a reference to " + kSchemas);
  }
  const std::string name = hash == std::string::npos ? text : text.substr(hash + kSchemas.size());
  const auto found = std::ranges::find(home.Schemas, name, &Schema::Name);
  if (found == home.Schemas.end()) Fail(from, reference, "there is no schema " + name + " in " + home.File.string());
  return *found;
}

CppType Library::TypeOf(const Package& from, const YAML::Node& value) {
  CppType type = PlainTypeOf(from, value);
  const bool isNullByItself = type.Text.starts_with("std::shared_ptr") || type.Text == "::qs::Json";
  if (!IsSet(value, "nullable") || isNullByItself) return type;
  return {"std::optional<" + type.Text + ">", true, type.IsScalar};
}

CppType Library::PlainTypeOf(const Package& from, const YAML::Node& value) {
  if (value["$ref"]) {
    const Schema& schema = Find(from, value["$ref"]);
    switch (schema.GetKind()) {
      case Schema::Kind::Record:
        return {"std::shared_ptr<const " + schema.CppName() + ">", true};
      case Schema::Kind::Enum:
        return {schema.CppName(), false, true};
      case Schema::Kind::Alias:
        return TypeOf(*schema.Home, schema.Node);
    }
  }
  const std::string type = TextOf(value["type"]);
  const std::string format = TextOf(value["format"]);
  if (value["enum"] || value["properties"] || value["allOf"]) {
    Fail(from, value, "give it a name under components/schemas and refer to it");
  }
  if (type == "boolean") return {"bool", false, true};
  if (type == "integer") return {format == "int64" ? "std::int64_t" : "int", false, true};
  if (type == "number" && format == "decimal") return {"::qs::Decimal", false, true};
  if (type == "number") return {format == "float" ? "float" : "double", false, true};
  if (type == "string" && format == "date-time") return {"::qs::DateTime", false, true};
  if (type == "string" && format == "binary") return {"std::vector<std::uint8_t>", true};
  if (type == "string") return {"std::string", true};
  if (type == "array") return {"std::vector<" + TypeOf(from, value["items"]).Text + ">", true};
  if (type == "object" && value["additionalProperties"]) {
    const std::string key = TextOf(value["x-key"]);
    const std::string cppKey = key.empty() ? "std::string" : key == "int64" ? "std::int64_t" : "int";
    return {"::qs::OrderedMap<" + cppKey + ", " + TypeOf(from, value["additionalProperties"]).Text + ">", true};
  }
  if (type.empty() || type == "object") return {"::qs::Json", true};
  Fail(from, value, "there is no type " + type);
}

std::vector<Member> Library::MembersOf(const Schema& record) {
  std::set<std::string> required;
  for (const auto& name : record.Node["required"]) required.insert(name.as<std::string>());

  std::vector<Member> members;
  for (const auto& property : record.Node["properties"]) {
    const YAML::Node& value = property.second;
    Member member{property.first.as<std::string>(), "", TypeOf(*record.Home, value), {}};
    const std::string given = TextOf(value["x-name"]);
    member.CodeName = given.empty() ? CodeNameOf(member.WireName, record.Name) : given;
    if (IsSet(value, "x-secret")) member.Flags.push_back("kSecret");
    if (IsSet(value, "x-omit-default")) member.Flags.push_back("kOmitDefault");
    if (required.erase(member.WireName)) {
      member.Flags.push_back("kRequired");
      if (member.Type.IsNullable) member.Flags.push_back("kNotNull");
    }
    members.push_back(std::move(member));
  }
  if (!required.empty()) Fail(*record.Home, record.Node["required"], "there is no property " + *required.begin());

  if (const YAML::Node rest = record.Node["additionalProperties"]) {
    const std::string type = "::qs::OrderedMap<std::string, " + TypeOf(*record.Home, rest).Text + ">";
    members.push_back({"", "AdditionalProperties", {type, true}, {"kRest"}});
  }
  return members;
}

const Schema* Library::BaseOf(const Schema& record) {
  const YAML::Node all = record.Node["allOf"];
  if (!all) return nullptr;
  if (all.size() != 1 || !all[0]["$ref"]) Fail(*record.Home, all, "expected one $ref to the base record");
  const Schema& base = Find(*record.Home, all[0]["$ref"]);
  if (!IsFamily(base)) Fail(*record.Home, all, base.Name + " needs x-family: true, since others derive from it");
  return &base;
}

bool Library::IsFamily(const Schema& record) {
  if (record.Node["allOf"] || record.Node["discriminator"] || record.Node["x-payload"]) return true;
  if (IsSet(record.Node, "x-family")) return true;
  return std::ranges::any_of(record.Home->Schemas, [&](const Schema& other) {
    const YAML::Node all = other.Node["allOf"];
    return all && TextOf(all[0]["$ref"]) == kSchemas + record.Name;
  });
}

}  // namespace apigen
