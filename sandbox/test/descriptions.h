#pragma once

#include <yaml-cpp/yaml.h>

#include <map>
#include <string>
#include <vector>

#include "base/json.h"

namespace qs::sandbox {

// The files in api/, read strictly: the client's own reader forgives members and texts that it does not know.
class Descriptions {
 public:
  Descriptions();

  using Misfits = std::vector<std::string>;
  // Where the value departs from what is answered at this path, or from a schema such as "shared.yaml#/components/...".
  Misfits CheckAnswer(const std::string& path, const Json& answer) const;
  Misfits Check(const std::string& reference, const Json& value) const;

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
