/*
 * Finds the effect for a charm type by going through the list in order, so the first of two
 * entries with the same type wins.
 */
#include "client/features/charms/parts/charm_platform_vfx_provider.h"

template class qs::KnownData<qs::charms::CharmPlatformVfxProvider>;

namespace qs::charms {

GameObject* CharmPlatformVfxProvider::CreatePlatformVfx(const std::string& charmType, GameObject* parent) const {
  for (const auto& each : Platforms) {
    if (*each->Type == charmType) return &each->PlatformVfx.Create(parent);
  }
  return nullptr;
}

}  // namespace qs::charms
