#include "tools/apigen/description.h"

#include <yaml-cpp/yaml.h>

#include <algorithm>
#include <cctype>
#include <map>
#include <memory>
#include <stdexcept>

namespace apigen {
namespace {

const std::string kSchemas = "#/components/schemas/";

struct File {
  std::string Package;
  std::filesystem::path Path;
  YAML::Node Root;
};

YAML::Node SchemasOf(const File& file) {
  const YAML::Node components = file.Root["components"];
  return components && components["schemas"] ? components["schemas"] : YAML::Node();
}

// A named schema from any file.
struct Schema {
  enum class Kind { Record, Enum, Alias };

  const File* Home;
  std::string Name;
  YAML::Node Node;

  Kind GetKind() const {
    if (Node["enum"]) return Kind::Enum;
    return Node["properties"] || Node["allOf"] ? Kind::Record : Kind::Alias;
  }
  std::string CppName() const { return "::qs::api::" + Home->Package + "::" + Name; }
};

[[noreturn]] void Fail(const File& file, const YAML::Node& where, const std::string& message) {
  const int line = where.IsDefined() ? where.Mark().line + 1 : 1;
  throw std::runtime_error(file.Path.string() + ":" + std::to_string(line) + ": " + message);
}

bool IsSet(const YAML::Node& node, const char* flag) { return node[flag] && node[flag].as<bool>(); }
std::string TextOf(const YAML::Node& node) { return node ? node.as<std::string>() : std::string(); }
bool IsAlnum(char character) { return std::isalnum(static_cast<unsigned char>(character)); }

// "localised_desc" is LocalisedDesc in code.
std::string PascalCase(const std::string& wireName) {
  std::string name;
  bool isFirst = true;
  for (const char each : wireName) {
    if (IsAlnum(each)) name += isFirst ? static_cast<char>(std::toupper(static_cast<unsigned char>(each))) : each;
    isFirst = !IsAlnum(each);
  }
  return name;
}

// "bonus_type[]" is bonusType as an argument.
std::string CamelCase(const std::string& wireName) {
  std::string name = PascalCase(wireName);
  if (!name.empty()) name[0] = static_cast<char>(std::tolower(static_cast<unsigned char>(name[0])));
  static const std::set<std::string> kKeywords = {"default",  "delete", "new",  "operator", "private", "public",
                                                  "register", "switch", "this", "typename", "union",   "virtual"};
  return kKeywords.contains(name) ? name + "_" : name;
}

std::string MemberName(const std::string& wireName, const std::string& record) {
  const std::string name = PascalCase(wireName);
  return name == "Version" || name == "Client" || name == record ? "Var" + name : name;
}

// Rejects unknown keys and formats: a typo must not silently change a type or let a secret be printed.
void CheckValue(const File& file, const YAML::Node& value) {
  static const std::set<std::string> kKeys = {
      "$ref",        "type",  "format", "nullable", "items",          "additionalProperties",
      "description", "x-key", "x-name", "x-secret", "x-omit-default", "x-leave-out-unreadable"};
  static const std::set<std::string> kFormats = {"integer int32",  "integer int64",    "number float", "number double",
                                                 "number decimal", "string date-time", "string binary"};
  if (value["enum"] || value["properties"] || value["allOf"]) {
    Fail(file, value, "give it a name under components/schemas and refer to that");
  }
  for (const auto& each : value) {
    if (!kKeys.contains(TextOf(each.first))) Fail(file, each.first, "there is no key " + TextOf(each.first));
  }
  const std::string type = TextOf(value["type"]);
  if (value["format"] && !kFormats.contains(type + " " + TextOf(value["format"]))) {
    Fail(file, value, "there is no format " + TextOf(value["format"]) + " of " + type);
  }
  if (type == "array" && !value["items"]) Fail(file, value, "expected items");
}

class DescriptionReader {
 public:
  explicit DescriptionReader(const std::filesystem::path& path) : _file(Load(path)) {}

  Package Read() {
    _package.Name = _file.Package;
    for (const auto& each : SchemasOf(_file)) {
      const Schema schema{&_file, each.first.as<std::string>(), each.second};
      if (schema.GetKind() == Schema::Kind::Enum) _package.Enums.push_back(ReadEnum(schema));
      if (schema.GetKind() == Schema::Kind::Record) AddRecord(schema);
    }
    for (const auto& path : _file.Root["paths"]) {
      for (const auto& method : path.second) {
        _package.Operations.push_back(
            ReadOperation(path.first.as<std::string>(), method.first.as<std::string>(), method.second));
      }
    }
    _package.Others.erase(_package.Name);
    _package.BasePackages.erase(_package.Name);
    for (const auto& [path, file] : _files) _package.Files.insert(path);
    return std::move(_package);
  }

 private:
  const File& Load(const std::filesystem::path& path) {
    std::unique_ptr<File>& file = _files[path.lexically_normal()];
    if (file) return *file;
    file = std::make_unique<File>(path.stem(), path);
    try {
      file->Root = YAML::LoadFile(path);
    } catch (const YAML::Exception& failure) {
      throw std::runtime_error(path.string() + ":" + std::to_string(failure.mark.line + 1) + ": " + failure.msg);
    }
    return *file;
  }

  // Resolves a reference or a bare name to its schema.
  Schema Find(const File& from, const YAML::Node& reference) {
    const auto text = reference.as<std::string>();
    const auto hash = std::min(text.find('#'), text.size());
    const bool isElsewhere = hash != 0 && hash != text.size();
    const File& home = isElsewhere ? Load(from.Path.parent_path() / text.substr(0, hash)) : from;
    const bool isBare = hash == text.size();
    if (!isBare && !text.substr(hash).starts_with(kSchemas)) Fail(from, reference, "expected " + kSchemas + "NAME");
    const std::string name = isBare ? text : text.substr(hash + kSchemas.size());
    const YAML::Node schemas = SchemasOf(home);
    if (!schemas[name]) Fail(from, reference, "there is no schema " + name + " in " + home.Path.string());
    _package.Others.insert(home.Package);
    return {&home, name, schemas[name]};
  }

  CppType TypeOf(const File& from, const YAML::Node& value) {
    CheckValue(from, value);
    CppType type = PlainTypeOf(from, value);
    const bool isNullByItself = type.Text.starts_with("std::shared_ptr") || type.Text == "::qs::Json";
    if (!IsSet(value, "nullable") || isNullByItself) return type;
    return {"std::optional<" + type.Text + ">", true, type.IsScalar};
  }

  CppType PlainTypeOf(const File& from, const YAML::Node& value) {
    if (value["$ref"]) {
      const Schema schema = Find(from, value["$ref"]);
      switch (schema.GetKind()) {
        case Schema::Kind::Record:
          return {"std::shared_ptr<const " + schema.CppName() + ">", true};
        case Schema::Kind::Enum:
          return {schema.CppName(), false, true};
        case Schema::Kind::Alias:
          return TypeOfAlias(schema);
      }
    }
    const std::string type = TextOf(value["type"]);
    const std::string format = TextOf(value["format"]);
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

  // Aliases are expanded inline in the generated code, so a recursive alias cannot be generated.
  CppType TypeOfAlias(const Schema& alias) {
    if (!_unfolding.insert(alias.CppName()).second) {
      Fail(*alias.Home, alias.Node, alias.Name + " is made of itself; only a record can be");
    }
    CppType type = TypeOf(*alias.Home, alias.Node);
    _unfolding.erase(alias.CppName());
    return type;
  }

  // Values are numbered from 0 if the first one is Unknown, otherwise from 1.
  Enum ReadEnum(const Schema& schema) {
    const bool isNumber = TextOf(schema.Node["type"]) == "integer";
    const YAML::Node names = schema.Node["x-names"];
    const YAML::Node numbers = schema.Node["x-numbers"];
    if (numbers && numbers.size() != schema.Node["enum"].size()) Fail(_file, numbers, "expected a number a value");

    Enum read{schema.Name, {}};
    for (const auto& each : schema.Node["enum"]) {
      const auto wire = each.as<std::string>();
      const std::string given = names ? TextOf(names[wire]) : "";
      const std::string name = given.empty() ? PascalCase(wire) : given;
      if (name.empty() || (isNumber && given.empty())) Fail(_file, each, "give " + wire + " a name in x-names");
      const std::size_t index = read.Values.size();
      const bool beginsAtZero = (index == 0 ? name : read.Values[0].CodeName) == "Unknown";
      const int number = isNumber  ? each.as<int>()
                         : numbers ? numbers[index].as<int>()
                                   : static_cast<int>(index) + (beginsAtZero ? 0 : 1);
      read.Values.push_back({number, name, isNumber ? "" : wire});
    }
    return read;
  }

  void AddRecord(const Schema& schema) {
    if (!_added.insert(schema.Name).second) return;
    Record record;
    record.Name = schema.Name;
    if (const YAML::Node all = schema.Node["allOf"]) {
      if (all.size() != 1 || !all[0]["$ref"]) Fail(_file, all, "expected one $ref to the base record");
      const Schema base = Find(_file, all[0]["$ref"]);
      if (!IsFamily(base)) Fail(_file, all, base.Name + " needs x-family: true, since others derive from it");
      if (base.Home == &_file) AddRecord(base);
      _package.BasePackages.insert(base.Home->Package);
      record.Base = base.CppName();
    }
    record.IsFamily = IsFamily(schema);
    record.IsVirtual = IsSet(schema.Node, "x-virtual");
    record.ReadsByHand = IsSet(schema.Node, "x-reader");
    record.WritesByHand = IsSet(schema.Node, "x-writer");
    if (record.IsVirtual && !record.Base.empty()) Fail(_file, schema.Node, "x-virtual belongs to the base record");
    if (const YAML::Node family = schema.Node["discriminator"]) record.Family = ReadChoice(family, "propertyName");
    if (const YAML::Node payload = schema.Node["x-payload"]) record.Payload = ReadChoice(payload, "by");
    ReadMembers(schema, record);
    _package.Records.push_back(std::move(record));
  }

  bool IsFamily(const Schema& schema) {
    const YAML::Node& node = schema.Node;
    if (node["allOf"] || node["discriminator"] || node["x-payload"] || IsSet(node, "x-family")) return true;
    for (const auto& other : SchemasOf(*schema.Home)) {
      const YAML::Node all = other.second["allOf"];
      if (all && TextOf(all[0]["$ref"]) == kSchemas + schema.Name) return true;
    }
    return false;
  }

  Choice ReadChoice(const YAML::Node& node, const char* discriminator) {
    Choice choice{TextOf(node[discriminator]), TextOf(node["in"]), {}};
    if (!choice) Fail(_file, node, std::string("expected ") + discriminator);
    for (const auto& each : node["mapping"]) {
      choice.Kinds.push_back({each.first.as<std::string>(), Find(_file, each.second).CppName()});
    }
    if (choice.Kinds.empty()) Fail(_file, node, "expected a mapping");
    return choice;
  }

  void ReadMembers(const Schema& schema, Record& record) {
    std::set<std::string> required;
    for (const auto& name : schema.Node["required"]) required.insert(name.as<std::string>());

    for (const auto& property : schema.Node["properties"]) {
      const YAML::Node& value = property.second;
      Member member{property.first.as<std::string>(), TextOf(value["x-name"]), TypeOf(_file, value), {}};
      if (member.CodeName.empty()) member.CodeName = MemberName(member.WireName, record.Name);
      if (IsSet(value, "x-secret")) member.Flags.push_back("kSecret");
      if (IsSet(value, "x-omit-default")) member.Flags.push_back("kOmitDefault");
      member.LeavesOutUnreadable = IsSet(value, "x-leave-out-unreadable");
      if (member.LeavesOutUnreadable && member.Type.Text.find("std::vector<") == std::string::npos) {
        Fail(_file, value, "only a list can leave out an item");
      }
      if (required.erase(member.WireName)) {
        member.Flags.push_back("kRequired");
        if (member.Type.IsNullable) member.Flags.push_back("kNotNull");
      }
      record.Members.push_back(std::move(member));
    }
    if (!required.empty()) Fail(_file, schema.Node["required"], "there is no property " + *required.begin());
    if (const YAML::Node rest = schema.Node["additionalProperties"]) {
      const std::string type = "::qs::OrderedMap<std::string, " + TypeOf(_file, rest).Text + ">";
      record.Members.push_back({"", "AdditionalProperties", {type, true}, {"kRest"}});
    }
  }

  Operation ReadOperation(const std::string& path, const std::string& method, const YAML::Node& node) {
    Operation operation;
    operation.Path = path;
    operation.Method = PascalCase(method);
    operation.Name = TextOf(node["operationId"]);
    if (operation.Name.empty()) Fail(_file, node, "expected an operationId");
    const YAML::Node info = _file.Root["info"];
    operation.Client = node["tags"] ? node["tags"][0].as<std::string>() : info ? TextOf(info["title"]) : "";
    if (operation.Client.empty()) Fail(_file, node, "expected tags, or a title in info");
    for (const auto& each : node) {
      const auto key = each.first.as<std::string>();
      if (key == "parameters") ReadParameters(each.second, operation);
      if (key == "requestBody") {
        operation.IsBodyFirst =
            operation.QueryParameters.empty() && operation.PathParameters.empty() && operation.Headers.empty();
        ReadBody(each.second, operation);
      }
    }
    operation.Answer = ReadAnswer(node["responses"]);
    operation.Access = ReadAccess(node["security"] ? node["security"] : _file.Root["security"]);
    return operation;
  }

  // Returns the type of the first 2xx response that has a body.
  std::string ReadAnswer(const YAML::Node& responses) {
    for (const auto& each : responses) {
      if (!TextOf(each.first).starts_with('2') || !each.second["content"]) continue;
      return WithoutPointer(TypeOf(_file, each.second["content"].begin()->second["schema"]).Text);
    }
    return {};
  }

  static std::string WithoutPointer(const std::string& type) {
    const std::string pointer = "std::shared_ptr<const ";
    return type.starts_with(pointer) ? type.substr(pointer.size(), type.size() - pointer.size() - 1) : type;
  }

  Argument ReadArgument(const std::string& name, const YAML::Node& schema, const YAML::Node& encoding) {
    Argument argument{name, TextOf(schema["x-name"]), TypeOf(_file, schema), "form", true};
    if (argument.CodeName.empty()) argument.CodeName = CamelCase(name);
    if (encoding && encoding["style"]) argument.Style = TextOf(encoding["style"]);
    if (encoding && encoding["explode"]) argument.IsExplode = encoding["explode"].as<bool>();
    return argument;
  }

  void ReadParameters(const YAML::Node& parameters, Operation& operation) {
    for (const auto& each : parameters) {
      const std::string place = TextOf(each["in"]);
      auto& list = place == "path"    ? operation.PathParameters
                   : place == "query" ? operation.QueryParameters
                                      : operation.Headers;
      if (&list == &operation.Headers && place != "header") Fail(_file, each, "expected in: path, query or header");
      list.push_back(ReadArgument(TextOf(each["name"]), each["schema"], each));
    }
  }

  void ReadBody(const YAML::Node& body, Operation& operation) {
    if (!body["content"] || body["content"].size() != 1) Fail(_file, body, "expected one kind of content");
    const auto content = *body["content"].begin();
    const YAML::Node& schema = content.second["schema"];
    operation.BodyType = content.first.as<std::string>();
    if (operation.BodyType != "application/json") {
      const YAML::Node encoding = content.second["encoding"];
      for (const auto& each : schema["properties"]) {
        const auto name = each.first.as<std::string>();
        operation.Body.push_back(ReadArgument(name, each.second, encoding ? encoding[name] : YAML::Node()));
      }
      return;
    }
    CppType type = TypeOf(_file, schema);
    type.Text = WithoutPointer(type.Text);
    if (body["required"] && !IsSet(body, "required")) type.Text = "std::optional<" + type.Text + ">";
    const std::string name = schema["$ref"] ? CamelCase(Find(_file, schema["$ref"]).Name) : "body";
    operation.Body.push_back({"", name, type, "", false});
  }

  Credentials ReadAccess(const YAML::Node& security) {
    if (!security || security.size() == 0) return Credentials::None;
    const auto name = security[0].begin()->first.as<std::string>();
    if (name != "api_token" && name != "bearer") Fail(_file, security, "expected api_token or bearer");
    return name == "bearer" ? Credentials::Bearer : Credentials::ApiToken;
  }

  std::map<std::filesystem::path, std::unique_ptr<File>> _files;
  const File& _file;
  Package _package;
  std::set<std::string> _added;
  std::set<std::string> _unfolding;  // the aliases being expanded, to detect recursion
};

}  // namespace

Package ReadDescription(const std::filesystem::path& file) { return DescriptionReader(file).Read(); }

}  // namespace apigen
