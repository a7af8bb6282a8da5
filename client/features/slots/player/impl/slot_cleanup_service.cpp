/*
 * Frees the disk space of slot games, either broadly or for the active game alone. The broad pass
 * asks the policies about each archive folder, applies the size limit to those they keep, and then
 * asks them about the unpacked folders. The narrow path ignores policies and limit and follows the
 * active asset list. Both read the configuration model when called, so it has to be filled
 * beforehand.
 */
#include "client/features/slots/player/impl/slot_cleanup_service.h"

#include <algorithm>
#include <string_view>

#include "client/core/assets/caching.h"
#include "client/features/slots/player/slot_game_logger.h"
#include "client/features/slots/player/slots_assets_configuration_model.h"
#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::slots {
namespace {

constexpr std::string_view kCleanupLogTag = "SGM:Cleanup";
constexpr std::int64_t kBytesPerMebibyte = 1 << 20;

}  // namespace

void SlotCleanupService::DeleteOldAssets() {
  LogDebug("start cleanup");
  DeleteOldArchives();
  DeleteOldUnpackedFolders();
}

void SlotCleanupService::DeleteSelectedGameAssets() {
  for (const SlotAssetInfo& asset : _configurationModel.ActiveSlotRequiredAssets()) {
    if (_caching.IsCached(*asset.CompressedFile)) _caching.DeleteFileFromCache(*asset.CompressedFile);
    // An empty location means that there is no unpacked folder to delete.
    if (!asset.UncompressedLocation.empty()) Platform::Get<IFiles>().Delete(asset.UncompressedLocation);
    LogDebug("Deleting selected game assets " + asset.UncompressedLocation);
  }
}

void SlotCleanupService::DeleteOldArchives() {
  IFiles& files = Platform::Get<IFiles>();
  const std::string root = PathBelow(_caching.RootDirectory(), _configurationModel.CacheGroup());
  // Until the games are known, every archive would look like that of a removed game.
  if (!files.IsFolder(root) || _configurationModel.AllSlotsNames().empty()) return;

  std::vector<CacheFile> kept;
  for (const std::string& folder : files.ListFolders(root)) {
    if (IsAllowed(&ISlotCleanupPolicy::CanDeleteCompressedAsset, folder)) {
      LogDebug("Deleting old zips: " + folder);
      files.Delete(folder);
    } else {
      const DateTime lastAccess = files.Info(folder).LastAccess;  // first, since measuring the folder accesses it
      // The division rounds down: 2,621,440 bytes (2.5 MiB) count as 2, and less than 1 MiB as 0.
      kept.push_back({folder, lastAccess, files.Size(folder) / kBytesPerMebibyte});
    }
  }
  DeleteArchivesAboveLimit(std::move(kept));
}

void SlotCleanupService::DeleteArchivesAboveLimit(std::vector<CacheFile> archives) {
  const int limit = _configurationModel.MaxCacheSize();
  // Zero turns the limit off.
  if (limit == 0) return;
  std::int64_t total = 0;
  for (const CacheFile& archive : archives) total += archive.Size;

  // Ascending order puts the archive that was unused for longest first.
  std::ranges::sort(archives, {}, &CacheFile::LastAccessTime);
  for (const CacheFile& archive : archives) {
    // Tested before each deletion, so it stops as soon as the rest fits. With a limit of 500 and
    // archives of 300, 200 and 150, the total is 650; deleting the oldest, of 300, leaves 350 and
    // the other two stay.
    if (total <= limit) return;
    LogDebug(Format("Cache size is {0} out of {1}", total, limit));
    LogDebug("Deleting unused zips " + archive.Path);
    Platform::Get<IFiles>().Delete(archive.Path);
    total -= archive.Size;
  }
}

void SlotCleanupService::DeleteOldUnpackedFolders() {
  IFiles& files = Platform::Get<IFiles>();
  const std::string& root = _configurationModel.DecompressRootLocation();
  if (root.empty() || !files.IsFolder(root)) return;
  for (const std::string& folder : files.ListFolders(root)) {
    if (!IsAllowed(&ISlotCleanupPolicy::CanDeleteDecompressedAsset, folder)) continue;
    LogDebug("Deleting uncompressed assets " + folder);
    files.Delete(folder);
  }
}

bool SlotCleanupService::IsAllowed(bool (ISlotCleanupPolicy::*canDelete)(const std::string&) const,
                                   const std::string& folder) const {
  // Without policies any_of is false, so just the size limit can delete something.
  return std::ranges::any_of(_policies, [&](const auto& policy) { return (*policy.*canDelete)(folder); });
}

void SlotCleanupService::LogDebug(const std::string& message) const {
  _logger.Log(kCleanupLogTag, LogLevel::Debug, message);
}

}  // namespace qs::slots
