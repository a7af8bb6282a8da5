#include <algorithm>
#include <cctype>
#include <sstream>

#include "tools/apigen/emit.h"

namespace apigen {
namespace {

struct Argument {
  std::string WireName;
  std::string CodeName;
  CppType Type;
  bool IsCollection = false;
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

// "bonus_type[]" is bonusType in code.
std::string CamelCase(const std::string& wireName) {
  std::string name = PascalCase(wireName);
  if (!name.empty()) name[0] = static_cast<char>(std::tolower(static_cast<unsigned char>(name[0])));
  static const std::set<std::string> kKeywords = {"default",  "delete",   "new",    "operator", "private",
                                                  "public",   "register", "switch", "this",     "try",
                                                  "typename", "union",    "virtual"};
  return kKeywords.contains(name) ? name + "_" : name;
}

class OperationReader {
 public:
  OperationReader(Library& library, const Package& package) : _library(library), _package(package) {}

  std::vector<Operation> ReadAll() {
    std::vector<Operation> operations;
    for (const auto& path : _package.Root["paths"]) {
      for (const auto& method : path.second) {
        operations.push_back(Read(path.first.as<std::string>(), method.first.as<std::string>(), method.second));
      }
    }
    return operations;
  }

 private:
  Operation Read(const std::string& path, const std::string& method, const YAML::Node& node) {
    Operation operation;
    operation.Path = path;
    operation.Method = PascalCase(method);
    operation.Name = TextOf(node["operationId"]);
    if (operation.Name.empty()) Fail(_package, node, "expected an operationId");
    operation.Client = node["tags"] ? node["tags"][0].as<std::string>() : TextOf(_package.Root["info"]["title"]);
    for (const auto& each : node) {
      const auto key = each.first.as<std::string>();
      if (key == "parameters") ReadParameters(each.second, operation);
      if (key == "requestBody") {
        operation.IsBodyFirst = operation.QueryParameters.empty() && operation.PathParameters.empty();
        ReadBody(each.second, operation);
      }
    }
    if (const YAML::Node answer = node["responses"] ? node["responses"][200] : node; answer["content"]) {
      const CppType type = _library.TypeOf(_package, answer["content"].begin()->second["schema"]);
      const std::string record = "std::shared_ptr<const ";
      operation.Answer = type.Text.starts_with(record)
                             ? type.Text.substr(record.size(), type.Text.size() - record.size() - 1)
                             : type.Text;
    }
    operation.Access = ReadAccess(node["security"] ? node["security"] : _package.Root["security"]);
    return operation;
  }

  Argument ReadArgument(const std::string& name, const YAML::Node& schema, const YAML::Node& encoding) {
    Argument argument{name, CamelCase(name), _library.TypeOf(_package, schema)};
    if (schema["x-name"]) argument.CodeName = TextOf(schema["x-name"]);
    argument.IsCollection = argument.Type.Text.find("std::vector<") != std::string::npos ||
                            argument.Type.Text.find("::qs::OrderedMap<") != std::string::npos;
    argument.Style = encoding && encoding["style"] ? TextOf(encoding["style"]) : "form";
    argument.IsExplode = encoding && encoding["explode"] ? encoding["explode"].as<bool>() : true;
    return argument;
  }

  void ReadParameters(const YAML::Node& parameters, Operation& operation) {
    for (const auto& each : parameters) {
      const std::string place = TextOf(each["in"]);
      const Argument argument = ReadArgument(TextOf(each["name"]), each["schema"], each);
      if (place == "path") {
        operation.PathParameters.push_back(argument);
      } else if (place == "query") {
        operation.QueryParameters.push_back(argument);
      } else if (place == "header") {
        operation.Headers.push_back(argument);
      } else {
        Fail(_package, each, "expected in: path, query or header");
      }
    }
  }

  void ReadBody(const YAML::Node& body, Operation& operation) {
    const auto content = body["content"].begin();
    operation.BodyType = content->first.as<std::string>();
    const YAML::Node& schema = content->second["schema"];
    if (operation.BodyType != "application/json") {
      for (const auto& each : schema["properties"]) {
        const auto name = each.first.as<std::string>();
        const YAML::Node encoding = content->second["encoding"] ? content->second["encoding"][name] : YAML::Node();
        operation.Body.push_back(ReadArgument(name, each.second, encoding));
      }
      return;
    }
    const std::string given = TextOf(body["x-name"]);
    const bool isRecord = schema["$ref"] && _library.Find(_package, schema["$ref"]).GetKind() == Schema::Kind::Record;
    std::string name = given;
    if (name.empty()) name = schema["$ref"] ? CamelCase(_library.Find(_package, schema["$ref"]).Name) : "body";
    CppType type = _library.TypeOf(_package, schema);
    if (isRecord) type.Text = _library.Find(_package, schema["$ref"]).CppName();
    if (body["required"] && !body["required"].as<bool>()) type.Text = "std::optional<" + type.Text + ">";
    operation.Body.push_back({"", name, type});
  }

  Credentials ReadAccess(const YAML::Node& security) {
    if (!security || security.size() == 0) return Credentials::None;
    const auto name = security[0].begin()->first.as<std::string>();
    if (name == "api_token") return Credentials::ApiToken;
    if (name == "bearer") return Credentials::Bearer;
    Fail(_package, security, "expected api_token or bearer");
  }

  Library& _library;
  const Package& _package;
};

std::string SignatureOf(const Operation& operation, const std::string& scope, const std::string& byDefault) {
  std::vector<Argument> arguments = operation.PathParameters;
  const auto add = [&](const std::vector<Argument>& more) {
    arguments.insert(arguments.end(), more.begin(), more.end());
  };
  if (operation.IsBodyFirst) add(operation.Body);
  add(operation.QueryParameters);
  add(operation.Headers);
  if (!operation.IsBodyFirst) add(operation.Body);

  const std::string answer = operation.Answer.empty() ? "" : "std::shared_ptr<const " + operation.Answer + ">";
  std::string signature = "::qs::Task<" + answer + "> " + scope + operation.Name + "(";
  for (const Argument& each : arguments) signature += each.Type.Text + " " + each.CodeName + ", ";
  return signature + "::qs::CancellationToken cancellationToken" + byDefault + ")";
}

std::string AddTo(const std::string& list, const Argument& argument) {
  const std::string name = "\"" + argument.WireName + "\"";
  if (argument.Type.Text == "std::vector<std::uint8_t>") {
    return "  httpRequest->AddFileParameter(" + name + ", std::move(" + argument.CodeName + "));\n";
  }
  if (!argument.IsCollection) {
    return "  httpRequest->Add" + list + "(" + name + ", ParamsConverter::ToString(" + argument.CodeName + "));\n";
  }
  return "  httpRequest->Add" + list + "s(ParamsConverter::ToString(" + name + ", " + argument.CodeName + ", \"" +
         argument.Style + "\", " + (argument.IsExplode ? "true" : "false") + "));\n";
}

std::string BodyOf(const Operation& operation) {
  std::string out;
  out += "  auto httpRequest = NewRequest(HttpMethod::" + operation.Method + ", \"" + operation.Path + "\"";
  std::string separator = ", {";
  for (const Argument& each : operation.PathParameters) {
    out += separator + "{\"" + each.WireName + "\", ParamsConverter::ToString(" + each.CodeName + ")}";
    separator = ", ";
  }
  out += operation.PathParameters.empty() ? ");\n" : "});\n";
  if (!operation.BodyType.empty()) {
    out += "  httpRequest->AddHeader(HeaderNames::ContentType, \"" + operation.BodyType + "\");\n";
  }
  for (const Argument& each : operation.Body) {
    const bool isJson = operation.BodyType == "application/json";
    out += isJson ? "  httpRequest->Body = ParamsConverter::ToString(" + each.CodeName + ");\n"
                  : AddTo("FormParameter", each);
  }
  for (const Argument& each : operation.QueryParameters) out += AddTo("QueryParameter", each);
  for (const Argument& each : operation.Headers) out += AddTo("Header", each);

  const std::string answer = operation.Answer.empty() ? "" : "<" + operation.Answer + ">";
  if (operation.Access == Credentials::ApiToken) out += "  AddApiToken(*httpRequest);\n";
  out += operation.Access == Credentials::Bearer ? "  return SendWithToken" : "  return Client().Send";
  return out + answer + "(std::move(httpRequest), std::move(cancellationToken));\n";
}

std::vector<std::string> ClientsOf(const std::vector<Operation>& operations) {
  std::vector<std::string> clients;
  for (const Operation& each : operations) {
    if (std::ranges::find(clients, each.Client) == clients.end()) clients.push_back(each.Client);
  }
  return clients;
}

}  // namespace

std::string EmitClientHeader(Library& library, const Package& package) {
  const auto operations = OperationReader(library, package).ReadAll();
  if (operations.empty()) return "#pragma once\n";
  std::ostringstream out;
  out << "#pragma once\n\n#include \"api/" << package.Name << "/records.h\"\n"
      << "#include \"api/runtime/rest_client.h\"\n"
      << IncludeOthers(library, package, "forward.h") << "\nnamespace qs::api::" << package.Name << " {\n\n";
  for (const std::string& client : ClientsOf(operations)) {
    bool isBearer = false;
    out << "class I" << client << "Api {\n public:\n  virtual ~I" << client << "Api() = default;\n";
    for (const Operation& each : operations) {
      if (each.Client != client) continue;
      out << "  virtual " << SignatureOf(each, "", " = {}") << " = 0;\n";
      isBearer |= each.Access == Credentials::Bearer;
    }
    const std::string base = isBearer ? "BearerClient" : "RestClient";
    out << "};\n\nclass " << client << "Api final : public ::qs::api::" << base << ", public I" << client
        << "Api {\n public:\n"
        << "  using Interfaces = ::qs::TypeList<I" << client << "Api>;\n  using " << base << "::" << base << ";\n\n";
    for (const Operation& each : operations) {
      if (each.Client == client) out << "  " << SignatureOf(each, "", "") << " override;\n";
    }
    out << "};\n\n";
  }
  out << "}  // namespace qs::api::" << package.Name << "\n";
  return out.str();
}

std::string EmitClientSource(Library& library, const Package& package) {
  const auto operations = OperationReader(library, package).ReadAll();
  if (operations.empty()) return "";
  std::ostringstream out;
  out << "#include \"api/" << package.Name << "/client.h\"\n\n#include \"api/runtime/header_names.h\"\n"
      << "#include \"api/runtime/params_converter.h\"\n"
      << IncludeOthers(library, package, "records.h") << "\nnamespace qs::api::" << package.Name << " {\n\n";
  for (const Operation& each : operations) {
    out << SignatureOf(each, each.Client + "Api::", "") << " {\n" << BodyOf(each) << "}\n\n";
  }
  out << "}  // namespace qs::api::" << package.Name << "\n";
  return out.str();
}

}  // namespace apigen
