#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>
#include <vector>

#include "client/features/script_rendering/files/tessaline_file_contents.h"

namespace qs::script_rendering {

// The loaded scene files, and which of them have brought an asset.
class AssetGarbageCollect {
 public:
  // Null if the file is not loaded. The result is valid until a file is added or removed.
  TessalineFileContents* GetTessalineInfoForFile(const std::string& file);
  void UpdateReferenceCatalog(TessalineFileContents contents);
  // Releases one reference of the file to the asset. Returns true if it was the last one to that asset.
  bool ShouldUnloadMaterial(std::uint32_t hash, const std::string& file);
  void RemoveFile(const std::string& file);
  void ResetFileCountForFastReload();
  void Dispose();

 private:
  std::vector<TessalineFileContents> _tessalineFiles;
  std::unordered_map<std::uint32_t, std::vector<std::string>> _assetLocations;  // files by the hash of an asset
};

}  // namespace qs::script_rendering
