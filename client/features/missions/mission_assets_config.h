/*
 * Maps a mission's asset name to its icon and link templates, with a default entry for names that
 * are not listed.
 */
#pragma once

#include <string_view>

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::missions {

struct MissionAssetsEntry {
  Setting<std::string> Name{"Name"};
  TemplateRef<GameObject> IconTemplate{"IconTemplate", Presence::Optional};
  TemplateRef<GameObject> LinkTemplate{"LinkTemplate", Presence::Optional};
};

// Mission art, looked up by the asset names that the backend sends.
class MissionAssetsConfig final : public DataAsset {
 public:
  const TemplateRef<GameObject>& GetIconTemplate(std::string_view assetName) const {
    return Find(assetName).IconTemplate;
  }
  const TemplateRef<GameObject>& GetLinkTemplate(std::string_view assetName) const {
    return Find(assetName).LinkTemplate;
  }

  Record<MissionAssetsEntry> DefaultEntry{"DefaultEntry"};
  RecordList<MissionAssetsEntry> Assets{"Assets"};

 private:
  // The first entry with exactly this name wins, so a later duplicate is never reached. The
  // default replaces a missing entry only: a listed entry without an icon does not borrow the
  // default's.
  const MissionAssetsEntry& Find(std::string_view assetName) const {
    for (const auto& each : Assets) {
      if (*each->Name == assetName) return *each;
    }
    return *DefaultEntry;
  }
};

}  // namespace qs::missions
