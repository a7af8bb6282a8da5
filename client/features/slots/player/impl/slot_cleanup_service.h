/*
 * Joins deletion policies, fixed at construction, with the cache, the configuration model and the
 * log from the container. The public calls take no arguments: what they delete depends on the
 * model's state at that moment.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/container.h"
#include "base/time.h"
#include "client/features/slots/player/slot_cleanup_service.h"

namespace qs::assets {
class ICaching;
}

namespace qs::slots {

class ISlotsAssetsConfigurationModel;
class SlotGameLogger;

class SlotCleanupService final : public Object, public ISlotCleanupService {
 public:
  explicit SlotCleanupService(std::vector<std::shared_ptr<ISlotCleanupPolicy>> policies)
      : _policies(std::move(policies)) {}

  void DeleteOldAssets() override;
  void DeleteSelectedGameAssets() override;

 private:
  // The archive folder of one game.
  struct CacheFile {
    std::string Path;
    DateTime LastAccessTime;
    std::int64_t Size;  // in whole MiB
  };

  void DeleteOldArchives();
  // Takes its own copy of the list because it sorts it.
  void DeleteArchivesAboveLimit(std::vector<CacheFile> archives);
  void DeleteOldUnpackedFolders();
  // The member pointer selects the question for the policies, so archives and unpacked folders
  // share one rule.
  bool IsAllowed(bool (ISlotCleanupPolicy::*canDelete)(const std::string&) const, const std::string& folder) const;
  void LogDebug(const std::string& message) const;

  assets::ICaching& _caching = Inject<assets::ICaching>();
  ISlotsAssetsConfigurationModel& _configurationModel = Inject<ISlotsAssetsConfigurationModel>();
  SlotGameLogger& _logger = Inject<SlotGameLogger>();
  const std::vector<std::shared_ptr<ISlotCleanupPolicy>> _policies;
};

}  // namespace qs::slots
