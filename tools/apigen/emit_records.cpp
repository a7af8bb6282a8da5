#include <algorithm>
#include <functional>
#include <sstream>

#include "tools/apigen/emit.h"

namespace apigen {
namespace {

std::string Quote(const std::string& text) {
  std::string quoted = "\"";
  for (const char character : text) {
    if (character == '"' || character == '\\') quoted += '\\';
    quoted += character;
  }
  return quoted + '"';
}

struct EnumValue {
  int Number;
  std::string CodeName;
  std::string WireText;  // empty where the number travels
};

// Numbered from 0 where the first one is Unknown, else from 1.
std::vector<EnumValue> ValuesOf(const Schema& schema) {
  const bool isNumber = TextOf(schema.Node["type"]) == "integer";
  const YAML::Node names = schema.Node["x-names"];
  const YAML::Node numbers = schema.Node["x-numbers"];
  if (numbers && numbers.size() != schema.Node["enum"].size()) Fail(*schema.Home, numbers, "expected a number a value");

  std::vector<EnumValue> values;
  for (const auto& each : schema.Node["enum"]) {
    const auto wire = each.as<std::string>();
    const std::string given = names ? TextOf(names[wire]) : "";
    if (isNumber && given.empty()) Fail(*schema.Home, each, "numbers need x-names");
    values.push_back({0, given.empty() ? PascalCase(wire) : given, isNumber ? "" : wire});
    if (isNumber) {
      values.back().Number = each.as<int>();
    } else if (numbers) {
      values.back().Number = numbers[values.size() - 1].as<int>();
    } else {
      values.back().Number = static_cast<int>(values.size()) - (values.front().CodeName == "Unknown" ? 1 : 0);
    }
  }
  return values;
}

std::string InitialiserOf(const CppType& type) {
  if (type.Text == "bool") return " = false";
  if (type.Text == "int" || type.Text == "std::int64_t" || type.Text == "float" || type.Text == "double") return " = 0";
  const bool isEnum = type.IsScalar && type.Text.starts_with("::qs::api::");
  return isEnum ? "{}" : "";
}

std::string GetterOf(const Member& member) {
  const std::string result = member.Type.IsScalar ? member.Type.Text : "const " + member.Type.Text + "&";
  return result + " Get" + member.CodeName + "() const";
}

class RecordEmitter {
 public:
  RecordEmitter(Library& library, const Package& package) : _library(library), _package(package) {}

  std::string Structs() {
    for (const Schema& each : _package.Schemas) EmitStruct(each);
    return _out.str();
  }

  std::string Tables() {
    for (const Schema& each : _package.Schemas) {
      if (each.GetKind() == Schema::Kind::Enum) EmitEnumTable(each);
      if (each.GetKind() == Schema::Kind::Record) EmitRecordTable(each);
    }
    return _out.str();
  }

 private:
  // After its base, wherever that stands in the description.
  void EmitStruct(const Schema& record) {
    if (record.GetKind() != Schema::Kind::Record || !_emitted.insert(record.Name).second) return;
    const Schema* base = _library.BaseOf(record);
    if (base && base->Home == &_package) EmitStruct(*base);

    const std::vector<Member> members = _library.MembersOf(record);
    const bool isVirtual = IsSet(record.Node, "x-virtual");
    const bool isFamily = _library.IsFamily(record);
    if (isVirtual) EmitInterface(record, members);

    std::string bases = base ? base->CppName() : isFamily ? "::qs::api::Record" : "";
    if (isVirtual) bases += (bases.empty() ? "" : ", ") + ("I" + record.Name);
    _out << "struct " << record.Name << (bases.empty() ? "" : " : " + bases) << " {\n";
    for (const Member& each : members) {
      _out << "  " << each.Type.Text << " " << each.CodeName << InitialiserOf(each.Type) << ";\n";
    }
    _out << "\n";
    if (isVirtual) {
      for (const Member& each : members) {
        _out << "  " << GetterOf(each) << " override { return " << each.CodeName << "; }\n";
      }
    }
    _out << (isFamily ? "  const ::qs::api::RecordType& GetRecordType() const override;\n"
                      : "  std::string ToString() const;\n");
    _out << "};\n\n";
    if (record.Node["x-payload"]) {
      _out << "template <class T>\nusing Typed" << record.Name << " = ::qs::api::Typed<" << record.Name << ", T>;\n\n";
    }
  }

  void EmitInterface(const Schema& record, const std::vector<Member>& members) {
    if (record.Node["allOf"]) Fail(_package, record.Node["allOf"], "only a record without a base can be x-virtual");
    _out << "class I" << record.Name << " {\n public:\n  virtual ~I" << record.Name << "() = default;\n";
    for (const Member& each : members) _out << "  virtual " << GetterOf(each) << " = 0;\n";
    _out << "};\n\n";
  }

  void EmitEnumTable(const Schema& schema) {
    _out << "const ::qs::api::EnumType& Describe(" << schema.Name << ") {\n"
         << "  static constexpr ::qs::api::EnumMember kMembers[] = {\n";
    for (const EnumValue& each : ValuesOf(schema)) {
      _out << "      {" << each.Number << ", " << Quote(each.CodeName) << ", " << Quote(each.WireText) << "},\n";
    }
    _out << "  };\n  static constexpr ::qs::api::EnumType kType{" << Quote(schema.Name) << ", kMembers};\n"
         << "  return kType;\n}\n\n";
  }

  void EmitRecordTable(const Schema& record) {
    const std::vector<Member> members = _library.MembersOf(record);
    const Schema* base = _library.BaseOf(record);
    const bool isFamily = _library.IsFamily(record);
    const std::string& name = record.Name;

    const bool readsByHand = IsSet(record.Node, "x-reader"), writesByHand = IsSet(record.Node, "x-writer");
    if (readsByHand) _out << "void ReadByHand(const ::qs::Json& json, " << name << "& record);\n";
    if (writesByHand) _out << "::qs::Json WriteByHand(const " << name << "& record);\n";

    _out << "const ::qs::api::RecordType& Describe(const " << name << "*) {\n";
    EmitMembers(record, members);
    if (record.Node["discriminator"]) EmitFamily(record);
    if (record.Node["x-payload"]) EmitPayload(record);
    _out << "  static constexpr ::qs::api::RecordType kType{\n"
         << "      .Name = " << Quote(name) << ",\n";
    if (!members.empty()) {
      _out << "      .Members = kMembers,\n      .MemberFlags = ::qs::api::FlagsOf(kMembers),\n";
    }
    _out << "      .Make = &::qs::api::MakeRecord<" << name << ">,\n";
    if (base) _out << "      .Base = &::qs::api::RecordTypeOf<" << base->CppName() << ">,\n";
    if (isFamily) _out << "      .TypeOf = &::qs::api::TypeOfRecord<" << name << ">,\n";
    if (record.Node["discriminator"]) _out << "      .Family = &kFamily,\n";
    if (record.Node["x-payload"]) _out << "      .Payload = &kPayload,\n";
    if (readsByHand) {
      _out << "      .ReadByHand = [](const ::qs::Json& json, void* record) { ReadByHand(json, *static_cast<" << name
           << "*>(record)); },\n";
    }
    if (writesByHand) {
      _out << "      .WriteByHand = [](const void* record) { return WriteByHand(*static_cast<const " << name
           << "*>(record)); },\n";
    }
    _out << "  };\n  return kType;\n}\n\n";

    if (isFamily) {
      _out << "const ::qs::api::RecordType& " << name << "::GetRecordType() const { return Describe(this); }\n\n";
    } else {
      _out << "std::string " << name << "::ToString() const { return ::qs::api::Print(*this); }\n\n";
    }
  }

  void EmitMembers(const Schema& record, const std::vector<Member>& members) {
    if (members.empty()) return;
    _out << "  static constexpr ::qs::api::Member kMembers[] = {\n";
    for (const Member& each : members) {
      _out << "      {" << Quote(each.WireName) << ", " << Quote(each.CodeName) << ", offsetof(" << record.Name << ", "
           << each.CodeName << "), &::qs::api::kValue<" << each.Type.Text << ">";
      std::string separator = ", ";
      for (const std::string& flag : each.Flags) {
        _out << separator << "::qs::api::Member::" << flag;
        separator = " | ";
      }
      _out << "},\n";
    }
    _out << "  };\n";
  }

  void EmitFamily(const Schema& record) {
    const YAML::Node discriminator = record.Node["discriminator"];
    _out << "  static constexpr ::qs::api::Family::Kind kKinds[] = {\n";
    for (const auto& each : discriminator["mapping"]) {
      _out << "      {" << Quote(each.first.as<std::string>()) << ", &::qs::api::RecordTypeOf<"
           << _library.Find(_package, each.second).CppName() << ">},\n";
    }
    _out << "  };\n  static constexpr ::qs::api::Family kFamily{" << Quote(TextOf(discriminator["propertyName"]))
         << ", kKinds};\n";
  }

  void EmitPayload(const Schema& record) {
    const YAML::Node payload = record.Node["x-payload"];
    _out << "  static constexpr ::qs::api::Payload::Kind kPayloads[] = {\n";
    for (const auto& each : payload["mapping"]) {
      _out << "      {" << Quote(each.first.as<std::string>()) << ", &::qs::api::ReadTyped<" << record.Name << ", "
           << _library.Find(_package, each.second).CppName() << ">},\n";
    }
    _out << "  };\n  static constexpr ::qs::api::Payload kPayload{" << Quote(TextOf(payload["by"])) << ", "
         << Quote(TextOf(payload["in"])) << ", kPayloads};\n";
  }

  Library& _library;
  const Package& _package;
  std::set<std::string> _emitted;
  std::ostringstream _out;
};

// Every package that the node's references lead to.
void CollectHomes(Library& library, const Package& package, const YAML::Node& node, std::set<std::string>& homes) {
  if (node.IsMap()) {
    for (const auto& each : node) {
      if (each.first.as<std::string>() != "$ref") {
        CollectHomes(library, package, each.second, homes);
        continue;
      }
      const Schema& schema = library.Find(package, each.second);
      homes.insert(schema.Home->Name);
      if (schema.GetKind() == Schema::Kind::Alias) CollectHomes(library, *schema.Home, schema.Node, homes);
    }
  } else if (node.IsSequence()) {
    for (const auto& each : node) CollectHomes(library, package, each, homes);
  } else if (node.IsScalar() && node.as<std::string>().find(".yaml#/") != std::string::npos) {
    homes.insert(library.Find(package, node).Home->Name);
  }
}

}  // namespace

std::string IncludeOthers(Library& library, const Package& package, const std::string& header) {
  std::set<std::string> homes;
  CollectHomes(library, package, package.Root, homes);
  std::string includes;
  for (const std::string& home : homes) {
    if (home != package.Name) includes += "#include \"api/" + home + "/" + header + "\"\n";
  }
  return includes;
}

std::string EmitForward(Library&, const Package& package) {
  std::ostringstream out;
  out << "#pragma once\n\nnamespace qs::api {\nstruct RecordType;\nstruct EnumType;\n}  // namespace qs::api\n\n"
      << "namespace qs::api::" << package.Name << " {\n\n";
  for (const Schema& schema : package.Schemas) {
    const std::string& name = schema.Name;
    if (schema.GetKind() == Schema::Kind::Enum) {
      out << "enum class " << name << " : int {\n";
      for (const EnumValue& each : ValuesOf(schema)) out << "  " << each.CodeName << " = " << each.Number << ",\n";
      out << "};\nconst EnumType& Describe(" << name << ");\n\n";
    }
    if (schema.GetKind() == Schema::Kind::Record) {
      out << "struct " << name << ";\n";
      out << (IsSet(schema.Node, "x-virtual") ? "class I" + name : "using I" + name + " = const " + name) << ";\n";
      out << "const RecordType& Describe(const " << name << "*);\n\n";
    }
  }
  out << "}  // namespace qs::api::" << package.Name << "\n";
  return out.str();
}

std::string EmitRecords(Library& library, const Package& package) {
  const std::string structs = RecordEmitter(library, package).Structs();
  std::ostringstream out;
  out << "#pragma once\n\n#include <cstdint>\n#include <memory>\n#include <optional>\n#include <string>\n"
      << "#include <vector>\n\n#include \"api/" << package.Name << "/forward.h\"\n";
  std::set<std::string> bases;
  for (const Schema& each : package.Schemas) {
    const Schema* base = each.GetKind() == Schema::Kind::Record ? library.BaseOf(each) : nullptr;
    if (base && base->Home != &package) bases.insert(base->Home->Name);
  }
  out << IncludeOthers(library, package, "forward.h");
  for (const std::string& each : bases) out << "#include \"api/" << each << "/records.h\"\n";
  const std::pair<const char*, const char*> headers[] = {{"::qs::api::Record", "api/runtime/record.h"},
                                                         {"::qs::Decimal", "base/decimal.h"},
                                                         {"::qs::Json", "base/json.h"},
                                                         {"::qs::OrderedMap", "base/ordered_map.h"},
                                                         {"::qs::DateTime", "base/time.h"}};
  for (const auto& [type, header] : headers) {
    if (structs.find(type) != std::string::npos) out << "#include \"" << header << "\"\n";
  }
  out << "\nnamespace qs::api::" << package.Name << " {\n\n"
      << structs << "}  // namespace qs::api::" << package.Name << "\n";
  return out.str();
}

std::string EmitTables(Library& library, const Package& package) {
  std::ostringstream out;
  out << "#include \"api/" << package.Name << "/records.h\"\n\n#include <cstddef>\n\n"
      << "#include \"api/runtime/value_type.h\"\n"
      << IncludeOthers(library, package, "records.h")
      << "\n// Records begin with their base, so an offset holds for all that derive from it.\n"
      << "#pragma GCC diagnostic ignored \"-Winvalid-offsetof\"\n\n"
      << "namespace qs::api::" << package.Name << " {\n\n"
      << RecordEmitter(library, package).Tables() << "}  // namespace qs::api::" << package.Name << "\n";
  return out.str();
}

}  // namespace apigen
