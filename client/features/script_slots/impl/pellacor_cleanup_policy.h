#pragma once

#include <string>

#include "base/container.h"
#include "client/features/slots/player/slot_cleanup_service.h"

namespace qs::slots {
class ISlotsAssetsConfigurationModel;
}

namespace qs::script_slots {

// Keeps the archives of the games in the lobby, and the unpacked files of the open game. It serves all providers.
class PellacorCleanupPolicy final : public Object, public slots::ISlotCleanupPolicy {
 public:
  bool CanDeleteCompressedAsset(const std::string& directoryPath) const override;
  bool CanDeleteDecompressedAsset(const std::string& directoryPath) const override;

 private:
  slots::ISlotsAssetsConfigurationModel& _configurationModel = Inject<slots::ISlotsAssetsConfigurationModel>();
};

}  // namespace qs::script_slots
