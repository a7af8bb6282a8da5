/*
 * Tracks which loaded files have brought which asset, so that a caller learns when an asset's last
 * reference is gone. Loading a file adds one reference per listed hash, and ShouldUnloadMaterial
 * takes them back one at a time. RemoveFile drops only the file's record and leaves its references
 * in place.
 */
#include "client/features/script_rendering/files/impl/asset_garbage_collect.h"

#include <algorithm>
#include <utility>

#include "base/format.h"

namespace qs::script_rendering {

std::string TessalineFileContents::ToString() const {
  return Format("file: {0} file_load_count: {1} hashes: {2}", File, FileLoadCount, Hashes.size());
}

TessalineFileContents* AssetGarbageCollect::GetTessalineInfoForFile(const std::string& file) {
  const auto found = std::ranges::find(_tessalineFiles, file, &TessalineFileContents::File);
  return found == _tessalineFiles.end() ? nullptr : &*found;
}

void AssetGarbageCollect::UpdateReferenceCatalog(TessalineFileContents contents) {
  // Has to run before the contents are moved away below.
  for (const std::uint32_t hash : contents.Hashes) _assetLocations[hash].push_back(contents.File);
  _tessalineFiles.push_back(std::move(contents));
}

// If files a and b brought an asset, releasing a gives false and then b gives true. An unknown
// hash or file, or one released already, gives false.
bool AssetGarbageCollect::ShouldUnloadMaterial(std::uint32_t hash, const std::string& file) {
  const auto asset = _assetLocations.find(hash);
  if (asset == _assetLocations.end()) return false;
  std::vector<std::string>& files = asset->second;
  const auto reference = std::ranges::find(files, file);
  if (reference == files.end()) return false;
  files.erase(reference);
  return files.empty();
}

void AssetGarbageCollect::RemoveFile(const std::string& file) {
  std::erase_if(_tessalineFiles, [&](const TessalineFileContents& each) { return each.File == file; });
}

void AssetGarbageCollect::ResetFileCountForFastReload() {
  for (TessalineFileContents& each : _tessalineFiles) each.FileLoadCount = 0;
}

void AssetGarbageCollect::Dispose() {
  _tessalineFiles.clear();
  _assetLocations.clear();
}

}  // namespace qs::script_rendering
