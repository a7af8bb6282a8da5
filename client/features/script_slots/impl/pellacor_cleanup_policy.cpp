/*
 * Tells the slot cleanup which folders it may delete. Archives are matched by the folder's own
 * name against all known slots, unpacked files by their path.
 */
#include "client/features/script_slots/impl/pellacor_cleanup_policy.h"

#include <algorithm>

#include "client/features/slots/player/slots_assets_configuration_model.h"
#include "engine/files/path.h"

namespace qs::script_slots {

bool PellacorCleanupPolicy::CanDeleteCompressedAsset(const std::string& directoryPath) const {
  return std::ranges::count(_configurationModel.AllSlotsNames(), FileNameOf(directoryPath)) == 0;
}

bool PellacorCleanupPolicy::CanDeleteDecompressedAsset(const std::string& directoryPath) const {
  // One required asset whose location starts with this path is enough to keep the folder.
  return std::ranges::none_of(_configurationModel.ActiveSlotRequiredAssets(), [&](const slots::SlotAssetInfo& asset) {
    return asset.UncompressedLocation.starts_with(directoryPath);
  });
}

}  // namespace qs::script_slots
