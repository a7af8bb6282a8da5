/*
 * Compares JSON with the YAML descriptions in api/ and collects each difference as a line of text,
 * so one call can report many. CheckAnswer finds a schema by the path of an endpoint, and the
 * public Check by a reference. Both end in the private Check, which walks the value and its schema
 * together and takes turns with CheckRecord for objects. A schema travels with the name of its
 * file, because a reference that begins with # means the file it stands in.
 */
#include "sandbox/test/descriptions.h"

#include <algorithm>
#include <filesystem>

#include "base/text.h"

namespace qs::sandbox {
namespace {

bool IsOfType(const Json& value, const std::string& type) {
  if (type == "string") return value.IsText();
  if (type == "boolean") return value.GetKind() == Json::Kind::Bool;
  if (type == "number") return value.IsNumber();
  // Goes by how the number is written: 3 is an integer, while 3.0 and 3e2 are not.
  if (type == "integer") return value.IsNumber() && value.NumberDigits().find_first_of(".eE") == std::string::npos;
  // Any type not named above is treated as an object.
  return type == "array" ? value.IsArray() : value.IsObject();
}

bool Lists(const YAML::Node& values, const Json& value) {
  // YAML scalars are compared as text, so a text value is taken as it is and other values in their
  // JSON form: the number 2 matches the entry 2.
  const std::string text = value.Or(value.ToString());
  return std::any_of(values.begin(), values.end(), [&](const YAML::Node& each) { return each.Scalar() == text; });
}

}  // namespace

Descriptions::Descriptions() {
  for (const auto& file : std::filesystem::directory_iterator("api")) {
    if (file.path().extension() == ".yaml") _files.emplace(file.path().filename(), YAML::LoadFile(file.path()));
  }
}

Descriptions::Misfits Descriptions::CheckAnswer(const std::string& path, const Json& answer) const {
  for (const auto& [name, file] : _files) {
    if (!file["paths"] || !file["paths"][path]) continue;
    // Takes the first method listed at the path, as MethodOf does, and below only its answer with
    // status 200.
    const YAML::Node endpoint = file["paths"][path].begin()->second;
    if (!endpoint["responses"]) return {path + " has no answer"};
    Misfits misfits;
    Check({name, endpoint["responses"]["200"]["content"]["application/json"]["schema"]}, answer, path, misfits);
    return misfits;
  }
  return {path + " is not described"};
}

Descriptions::Misfits Descriptions::Check(const std::string& reference, const Json& value) const {
  Misfits misfits;
  Check(Resolve("", reference), value, "", misfits);
  return misfits;
}

std::string Descriptions::MethodOf(const std::string& path) const {
  for (const auto& [name, file] : _files) {
    if (file["paths"] && file["paths"][path]) return ToUpper(file["paths"][path].begin()->first.Scalar());
  }
  return "";
}

std::vector<Descriptions::Endpoint> Descriptions::Endpoints() const {
  std::vector<Endpoint> all;
  for (const auto& [name, file] : _files) {
    for (const auto& path : file["paths"]) {
      for (const auto& each : path.second) {
        all.push_back({ToUpper(each.first.Scalar()), path.first.Scalar(), each.second["operationId"].Scalar()});
      }
    }
  }
  return all;
}

Descriptions::Schema Descriptions::Resolve(const std::string& from, const std::string& reference) const {
  const std::size_t mark = reference.find('#');
  // For "shared.yaml#/components/schemas/User" this is shared.yaml; for
  // "#/components/schemas/User" it is the file the reference came from. Only the part behind the
  // last slash is used as the schema's name. An unknown file makes at() throw.
  const std::string file = mark == 0 || mark == std::string::npos ? from : reference.substr(0, mark);
  return Plain({file, _files.at(file)["components"]["schemas"][reference.substr(reference.rfind('/') + 1)]});
}

// Calls Resolve, which calls this again, so a chain of references is followed to a schema without
// $ref.
Descriptions::Schema Descriptions::Plain(const Schema& schema) const {
  return schema.Node["$ref"] ? Resolve(schema.File, schema.Node["$ref"].Scalar()) : schema;
}

// Picks the narrower schema that the value names in its discriminator property. If the value names
// none or an unmapped one, the general record is used.
Descriptions::Schema Descriptions::KindOf(const Schema& record, const Json& value) const {
  const YAML::Node family = record.Node["discriminator"];
  if (!family) return record;
  const YAML::Node kind = family["mapping"][value[family["propertyName"].Scalar()].Or("")];
  return kind ? Resolve(record.File, kind.Scalar()) : record;
}

void Descriptions::AddMembers(const Schema& record, std::map<std::string, Schema>& members) const {
  for (const auto& each : record.Node["properties"])
    members.emplace(each.first.Scalar(), Schema{record.File, each.second});
  for (const auto& base : record.Node["allOf"]) AddMembers(Plain({record.File, base}), members);
}

void Descriptions::Check(const Schema& declared, const Json& value, const std::string& place, Misfits& misfits) const {
  const Schema schema = Plain(declared);
  const YAML::Node& node = schema.Node;
  const std::string type = node["type"].as<std::string>(node["properties"] || node["allOf"] ? "object" : "");
  // A schema without a type accepts everything. Null passes too; CheckRecord reports it where the
  // member is required.
  if (type.empty() || value.IsNull()) return;
  // Stops here, since the contents of a value of the wrong type cannot be compared.
  if (!IsOfType(value, type)) return misfits.push_back(place + " is no " + type);
  if (node["enum"] && !Lists(node["enum"], value)) misfits.push_back(place + " cannot be " + value.ToString());
  for (const Json& each : value.Items()) Check({schema.File, node["items"]}, each, place + "[]", misfits);
  if (value.IsObject()) CheckRecord(KindOf(schema, value), value, place, misfits);
}

void Descriptions::CheckRecord(const Schema& record, const Json& value, const std::string& place,
                               Misfits& misfits) const {
  std::map<std::string, Schema> members;
  AddMembers(record, members);
  for (const auto& each : record.Node["required"]) {
    // A member that is present but null counts as lacking.
    if (value[each.Scalar()].IsNull()) misfits.push_back(place + " lacks " + each.Scalar());
  }
  // Declared members come first, then the schema for additional ones; a member covered by neither
  // is a misfit. Places grow on the way down, for example "/crm/log.user".
  for (const auto& [name, member] : value.Members()) {
    if (const auto found = members.find(name); found != members.end()) {
      Check(found->second, member, place + '.' + name, misfits);
    } else if (const YAML::Node rest = record.Node["additionalProperties"]) {
      Check({record.File, rest}, member, place + '.' + name, misfits);
    } else {
      misfits.push_back(place + " has no member " + name);
    }
  }
}

}  // namespace qs::sandbox
