#pragma once

#include <optional>
#include <string>

#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::native_slots {

// Not used yet. Saves an archive's version in its unpacked folder.
class TolvarHashStorage {
 public:
  // Does nothing if the folder does not exist.
  void WriteHash(const std::string& folder, const std::string& hash) const {
    IFiles& files = Platform::Get<IFiles>();
    if (files.IsFolder(folder)) files.Write(PathIn(folder), hash);
  }
  std::optional<std::string> ReadHash(const std::string& folder) const {
    const IFiles& files = Platform::Get<IFiles>();
    if (!files.IsFile(PathIn(folder))) return {};
    return files.Read(PathIn(folder));
  }

 private:
  static std::string PathIn(const std::string& folder) { return JoinPath(folder, ".hash"); }
};

}  // namespace qs::native_slots
