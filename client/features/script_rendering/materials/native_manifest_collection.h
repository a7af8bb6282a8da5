#pragma once

#include <string>
#include <unordered_map>

#include "base/json.h"

namespace qs::script_rendering {

// The catalogues that describe scene files, by the names of those files.
class NativeManifestCollection {
 public:
  // Reads the catalogue. The first one of a name counts. Throws IoException if it is missing, and JsonException if it
  // is damaged.
  void LoadManifest(const std::string& name, const std::string& path);
  // Null if there is none.
  const Json* RetrieveManifest(const std::string& name) const;
  void Dispose() { _collection.clear(); }

 private:
  std::unordered_map<std::string, Json> _collection;
};

}  // namespace qs::script_rendering
