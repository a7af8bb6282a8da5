#include <algorithm>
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

void EmitInterface(std::ostream& out, const Record& record) {
  out << "class I" << record.Name << " {\n public:\n  virtual ~I" << record.Name << "() = default;\n";
  for (const Member& each : record.Members) out << "  virtual " << GetterOf(each) << " = 0;\n";
  out << "};\n\n";
}

void EmitStruct(std::ostream& out, const Record& record) {
  std::vector<std::string> bases;
  if (record.IsFamily) bases.push_back(record.Base.empty() ? "::qs::api::Record" : record.Base);
  if (record.IsVirtual) bases.push_back("I" + record.Name);

  out << "struct " << record.Name;
  for (const std::string& each : bases) out << (&each == &bases.front() ? " : " : ", ") << each;
  out << " {\n";
  for (const Member& each : record.Members) {
    out << "  " << each.Type.Text << " " << each.CodeName << InitialiserOf(each.Type) << ";\n";
  }
  out << (record.Members.empty() ? "" : "\n");
  for (const Member& each : record.Members) {
    if (record.IsVirtual) out << "  " << GetterOf(each) << " override { return " << each.CodeName << "; }\n";
  }
  out << (record.IsFamily ? "  const ::qs::api::RecordType& GetRecordType() const override;\n"
                          : "  std::string ToString() const;\n")
      << "};\n\n";
  if (record.Payload) {
    out << "template <class T>\nusing Typed" << record.Name << " = ::qs::api::Typed<" << record.Name << ", T>;\n\n";
  }
}

void EmitEnumTable(std::ostream& out, const Enum& each) {
  out << "const ::qs::api::EnumType& Describe(" << each.Name << ") {\n"
      << "  static constexpr ::qs::api::EnumMember kMembers[] = {\n";
  for (const EnumValue& value : each.Values) {
    out << "      {" << value.Number << ", " << Quote(value.CodeName) << ", " << Quote(value.WireText) << "},\n";
  }
  out << "  };\n  static constexpr ::qs::api::EnumType kType{" << Quote(each.Name) << ", kMembers};\n"
      << "  return kType;\n}\n\n";
}

void EmitMembers(std::ostream& out, const Record& record) {
  if (record.Members.empty()) return;
  out << "  static constexpr ::qs::api::Member kMembers[] = {\n";
  for (const Member& each : record.Members) {
    out << "      {" << Quote(each.WireName) << ", " << Quote(each.CodeName) << ", offsetof(" << record.Name << ", "
        << each.CodeName << "), &::qs::api::" << (each.LeavesOutUnreadable ? "kReadableItems" : "kValue") << "<"
        << each.Type.Text << ">";
    for (const std::string& flag : each.Flags) {
      out << (&flag == &each.Flags.front() ? ", " : " | ") << "::qs::api::Member::" << flag;
    }
    out << "},\n";
  }
  out << "  };\n";
}

void EmitFamily(std::ostream& out, const Choice& family) {
  out << "  static constexpr ::qs::api::Family::Kind kKinds[] = {\n";
  for (const Choice::Kind& each : family.Kinds) {
    out << "      {" << Quote(each.WireText) << ", &::qs::api::RecordTypeOf<" << each.Record << ">},\n";
  }
  out << "  };\n  static constexpr ::qs::api::Family kFamily{" << Quote(family.Discriminator) << ", kKinds};\n";
}

void EmitPayload(std::ostream& out, const Record& record) {
  out << "  static constexpr ::qs::api::Payload::Kind kPayloads[] = {\n";
  for (const Choice::Kind& each : record.Payload.Kinds) {
    out << "      {" << Quote(each.WireText) << ", &::qs::api::ReadTyped<" << record.Name << ", " << each.Record
        << ">},\n";
  }
  out << "  };\n  static constexpr ::qs::api::Payload kPayload{" << Quote(record.Payload.Discriminator) << ", "
      << Quote(record.Payload.Member) << ", kPayloads};\n";
}

void EmitRecordTable(std::ostream& out, const Record& record) {
  const std::string& name = record.Name;
  if (record.ReadsByHand) out << "void ReadByHand(const ::qs::Json& json, " << name << "& record);\n";
  if (record.WritesByHand) out << "::qs::Json WriteByHand(const " << name << "& record);\n";

  out << "const ::qs::api::RecordType& Describe(const " << name << "*) {\n";
  EmitMembers(out, record);
  if (record.Family) EmitFamily(out, record.Family);
  if (record.Payload) EmitPayload(out, record);
  out << "  static constexpr ::qs::api::RecordType kType{\n      .Name = " << Quote(name) << ",\n";
  if (!record.Members.empty()) {
    out << "      .Members = kMembers,\n      .MemberFlags = ::qs::api::FlagsOf(kMembers),\n";
  }
  out << "      .Make = &::qs::api::MakeRecord<" << name << ">,\n";
  if (!record.Base.empty()) out << "      .Base = &::qs::api::RecordTypeOf<" << record.Base << ">,\n";
  if (record.IsFamily) out << "      .TypeOf = &::qs::api::TypeOfRecord<" << name << ">,\n";
  if (record.Family) out << "      .Family = &kFamily,\n";
  if (record.Payload) out << "      .Payload = &kPayload,\n";
  if (record.ReadsByHand) {
    out << "      .ReadByHand = [](const ::qs::Json& json, void* record) { ReadByHand(json, *static_cast<" << name
        << "*>(record)); },\n";
  }
  if (record.WritesByHand) {
    out << "      .WriteByHand = [](const void* record) { return WriteByHand(*static_cast<const " << name
        << "*>(record)); },\n";
  }
  out << "  };\n  return kType;\n}\n\n";

  if (record.IsFamily) {
    out << "const ::qs::api::RecordType& " << name << "::GetRecordType() const { return Describe(this); }\n\n";
  } else {
    out << "std::string " << name << "::ToString() const { return ::qs::api::Print(*this); }\n\n";
  }
}

}  // namespace

std::string IncludeFrom(const std::set<std::string>& packages, const std::string& header) {
  std::string includes;
  for (const std::string& each : packages) includes += "#include \"api/" + each + "/" + header + "\"\n";
  return includes;
}

std::string EmitForward(const Package& package) {
  std::ostringstream out;
  out << "#pragma once\n\nnamespace qs::api {\nstruct RecordType;\nstruct EnumType;\n}  // namespace qs::api\n\n"
      << "namespace qs::api::" << package.Name << " {\n\n";
  for (const Enum& each : package.Enums) {
    out << "enum class " << each.Name << " : int {\n";
    for (const EnumValue& value : each.Values) out << "  " << value.CodeName << " = " << value.Number << ",\n";
    out << "};\nconst EnumType& Describe(" << each.Name << ");\n\n";
  }
  for (const Record& each : package.Records) {
    out << "struct " << each.Name << ";\n"
        << (each.IsVirtual ? "class I" + each.Name : "using I" + each.Name + " = const " + each.Name) << ";\n"
        << "const RecordType& Describe(const " << each.Name << "*);\n\n";
  }
  out << "}  // namespace qs::api::" << package.Name << "\n";
  return out.str();
}

std::string EmitRecords(const Package& package) {
  std::ostringstream structs;
  for (const Record& each : package.Records) {
    if (each.IsVirtual) EmitInterface(structs, each);
    EmitStruct(structs, each);
  }
  std::ostringstream out;
  out << "#pragma once\n\n#include <cstdint>\n#include <memory>\n#include <optional>\n#include <string>\n"
      << "#include <vector>\n\n#include \"api/" << package.Name << "/forward.h\"\n"
      << IncludeFrom(package.Others, "forward.h") << IncludeFrom(package.BasePackages, "records.h");
  const std::pair<const char*, const char*> headers[] = {
      {"::qs::api::Record", "api/runtime/record.h"}, {"::qs::api::Typed", "api/runtime/record.h"},
      {"::qs::Decimal", "base/decimal.h"},           {"::qs::Json", "base/json.h"},
      {"::qs::OrderedMap", "base/ordered_map.h"},    {"::qs::DateTime", "base/time.h"}};
  for (const auto& [type, header] : headers) {
    if (structs.str().find(type) != std::string::npos) out << "#include \"" << header << "\"\n";
  }
  out << "\nnamespace qs::api::" << package.Name << " {\n\n"
      << structs.str() << "}  // namespace qs::api::" << package.Name << "\n";
  return out.str();
}

std::string EmitTables(const Package& package) {
  std::ostringstream out;
  out << "#include \"api/" << package.Name << "/records.h\"\n\n#include <cstddef>\n\n"
      << "#include \"api/runtime/value_type.h\"\n\n"
      << "// Records begin with their base, so an offset holds for all that derive from it.\n"
      << "#pragma GCC diagnostic ignored \"-Winvalid-offsetof\"\n\n"
      << "namespace qs::api::" << package.Name << " {\n\n";
  for (const Enum& each : package.Enums) EmitEnumTable(out, each);
  for (const Record& each : package.Records) EmitRecordTable(out, each);
  out << "}  // namespace qs::api::" << package.Name << "\n";
  return out.str();
}

}  // namespace apigen
