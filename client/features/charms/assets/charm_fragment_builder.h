#pragma once

#include "client/features/charms/assets/charm_fragment_container.h"

namespace qs::charms {

class CharmData;
class CharmsIconsDownloadManager;

// Makes the pictures of charm fragments. The main bundle holds it.
class CharmFragmentBuilder final : public DataAsset {
 public:
  Asset<CharmFragmentContainerAssetProvider> FragmentContainerProvider{"FragmentContainerProvider"};
  Asset<CharmsBadgeAssetProvider> BadgeAssetProvider{"BadgeAssetProvider"};

  // Returns null if the art lacks the charm's rarity or type. The bundle of icons must be loaded.
  GameObject* BuildFragment(CharmsIconsDownloadManager& icons, const CharmData& charm, GameObject* parent) const;
};

}  // namespace qs::charms
