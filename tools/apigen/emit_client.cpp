#include <algorithm>
#include <sstream>

#include "tools/apigen/emit.h"

namespace apigen {
namespace {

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
  const bool isList = argument.Type.Text.find("std::vector<") != std::string::npos;
  const bool isMap = argument.Type.Text.find("::qs::OrderedMap<") != std::string::npos;
  if (!isList && !isMap) {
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

std::string EmitClientHeader(const Package& package) {
  const std::vector<Operation>& operations = package.Operations;
  if (operations.empty()) return "#pragma once\n";
  std::ostringstream out;
  out << "#pragma once\n\n#include \"api/" << package.Name << "/records.h\"\n"
      << "#include \"api/runtime/rest_client.h\"\n"
      << IncludeFrom(package.Others, "forward.h") << "\nnamespace qs::api::" << package.Name << " {\n\n";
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

std::string EmitClientSource(const Package& package) {
  const std::vector<Operation>& operations = package.Operations;
  if (operations.empty()) return "";
  std::ostringstream out;
  out << "#include \"api/" << package.Name << "/client.h\"\n\n#include \"api/runtime/header_names.h\"\n"
      << "#include \"api/runtime/params_converter.h\"\n"
      << IncludeFrom(package.Others, "records.h") << "\nnamespace qs::api::" << package.Name << " {\n\n";
  for (const Operation& each : operations) {
    out << SignatureOf(each, each.Client + "Api::", "") << " {\n" << BodyOf(each) << "}\n\n";
  }
  out << "}  // namespace qs::api::" << package.Name << "\n";
  return out.str();
}

}  // namespace apigen
