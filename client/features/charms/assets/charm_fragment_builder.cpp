#include "client/features/charms/assets/charm_fragment_builder.h"

#include "client/features/charms/assets/charms_icons_download_manager.h"
#include "client/features/charms/models/charm_data.h"

namespace qs::charms {

GameObject* CharmFragmentBuilder::BuildFragment(CharmsIconsDownloadManager& icons, const CharmData& charm,
                                                GameObject* parent) const {
  const auto frame = FragmentContainerProvider->GetAsset(charm.Rarity());
  const auto badge = BadgeAssetProvider->GetAsset(charm.Type());
  if (!frame || !badge) return nullptr;
  CharmFragmentContainer& container = frame->CharmFragmentContainer.Create(parent);
  badge->CharmBadge.Create(&*container.BadgeParent).SetupBadge(icons.GetIcon(charm.AssetId()));
  return &container.Owner();
}

}  // namespace qs::charms
