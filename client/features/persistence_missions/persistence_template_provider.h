/*
 * Picks scene templates by the kind of mission. The generic provider maps a mission's display type
 * to one of three records and hands out a reference into the asset, so the result lives no longer
 * than the provider does. The tile provider builds on that lookup to fetch the template for a
 * final reward.
 */
#pragma once

#include <memory>

#include "base/exception.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/mission_display_type.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::persistence_missions {

// Holds a record of templates for each kind of mission with a map.
template <class Templates>
class PersistenceTemplateProvider : public DataAsset {
 public:
  Record<Templates> SpaceMap{"_spaceMapProvider"};
  Record<Templates> CaveExplorer{"_caveExplorerProvider"};
  Record<Templates> LabOverdrive{"_labOverdriveProvider"};

  // Throws ArgumentException for any other kind of mission.
  const Templates& GetProviderForMission(const missions::Mission& mission) const {
    // A mission without a display type becomes an empty string here, so the optional is not
    // dereferenced while empty.
    const std::string type = mission.DisplayType.value_or("");
    if (type == missions::MissionDisplayType::PersistenceV4) return *SpaceMap;
    if (type == missions::MissionDisplayType::PersistenceV4CaveExplorer) return *CaveExplorer;
    if (type == missions::MissionDisplayType::PersistentLabOverdrive) return *LabOverdrive;
    throw ArgumentException("There is no provider for display type: " + type);
  }
};

struct PersistenceGameTileTemplates {
  TemplateRef<GameObject> RewardTemplate{"rewardTemplate", Presence::Optional};
};

class PersistenceGameTileTemplateProvider final : public PersistenceTemplateProvider<PersistenceGameTileTemplates> {
 public:
  const TemplateRef<GameObject>& GetFinalRewardTemplate(const missions::Mission& mission) const {
    return GetProviderForMission(mission).RewardTemplate;
  }
};

}  // namespace qs::persistence_missions
