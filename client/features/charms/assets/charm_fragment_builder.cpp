/*
 * Puts a fragment's picture together from a frame found by rarity, a badge found by type and an
 * icon found by asset id.
 */
#include "client/features/charms/assets/charm_fragment_builder.h"

#include "client/features/charms/assets/charms_icons_download_manager.h"
#include "client/features/charms/models/charm_data.h"

namespace qs::charms {

GameObject* CharmFragmentBuilder::BuildFragment(CharmsIconsDownloadManager& icons, const CharmData& charm,
                                                GameObject* parent) const {
  const auto frame = FragmentContainerProvider->GetAsset(charm.Rarity());
  const auto badge = BadgeAssetProvider->GetAsset(charm.Type());
  // Both parts are looked up before anything is created, so a failure leaves no half-built object.
  // A missing icon doesn't stop the build; the badge gets null.
  return frame && badge ? &frame->Create(*badge, icons.GetIcon(charm.AssetId()), parent).Owner() : nullptr;
}

}  // namespace qs::charms
