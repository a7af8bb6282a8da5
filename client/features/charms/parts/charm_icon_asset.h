#pragma once

#include "client/features/charms/assets/charm_asset_provider.h"
#include "client/features/charms/parts/charms_icon.h"

namespace qs::charms {

class CharmIconAsset final : public DataAsset {
 public:
  TemplateRef<charms::CharmsIcon> CharmsIcon{"CharmsIcon"};
};

// The icons of owned charms in the charms panels, by type.
class CharmsIconAssetProvider final : public CharmAssetProvider<CharmIconAsset> {};

}  // namespace qs::charms
