#pragma once

#include <string>

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::charms {

struct CharmPlatform {
  Setting<std::string> Type{"Type"};
  TemplateRef<GameObject> PlatformVfx{"platformVfx"};
};

// The effects that surround a charged charm, by type.
class CharmPlatformVfxProvider final : public DataAsset {
 public:
  RecordList<CharmPlatform> Platforms{"_platforms"};

  // Returns null if the type has none.
  GameObject* CreatePlatformVfx(const std::string& charmType, GameObject* parent) const;
};

}  // namespace qs::charms
