#pragma once

#include <yaml-cpp/yaml.h>

#include <map>
#include <string>
#include <vector>

#include "base/json.h"

namespace qs::sandbox {

// Checks JSON strictly against the files in api/. The client's own reader ignores unknown members and enum values.
class Descriptions {
 public:
  Descriptions();

  using Misfits = std::vector<std::string>;
  // Lists how the value differs from the answer described for this path, or from a schema ("shared.yaml#/...").
  Misfits CheckAnswer(const std::string& path, const Json& answer) const;
  Misfits Check(const std::string& reference, const Json& value) const;

  // The HTTP method of the endpoint at this path. Empty if the path is not described.
  std::string MethodOf(const std::string& path) const;

  struct Endpoint {
    std::string Method;  // "POST"
    std::string Path;    // "/games/load/{set_game_id}"
    std::string Operation;
  };
  std::vector<Endpoint> Endpoints() const;

 private:
  struct Schema {
    std::string File;
    YAML::Node Node;
  };

  Schema Resolve(const std::string& from, const std::string& reference) const;
  Schema Plain(const Schema& schema) const;
  Schema KindOf(const Schema& record, const Json& value) const;
  void AddMembers(const Schema& record, std::map<std::string, Schema>& members) const;
  void Check(const Schema& declared, const Json& value, const std::string& place, Misfits& misfits) const;
  void CheckRecord(const Schema& record, const Json& value, const std::string& place, Misfits& misfits) const;

  std::map<std::string, YAML::Node> _files;
};

}  // namespace qs::sandbox
