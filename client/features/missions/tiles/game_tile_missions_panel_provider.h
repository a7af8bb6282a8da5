#pragma once

#include <string_view>

#include "client/features/missions/mission_display_type.h"
#include "client/features/missions/tiles/game_tile_missions_view.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::missions {

// The templates of the expanded tile's mission panels.
class GameTileMissionsPanelProvider final : public DataAsset {
 public:
  TemplateRef<IGameTileDailyMissionsView> DailyMissionsPanel{"_dailyMissionsPanel", Presence::Optional};
  TemplateRef<IGameTilePremiumMissionsView> PremiumMissionsPanel{"_premiumMissionsPanel", Presence::Optional};
  TemplateRef<IGameTileMissionChaseView> MissionChasePanel{"_missionChasePanel", Presence::Optional};

  // Creates a panel; an unknown display type gets the daily one. Returns null if its template is not set.
  IGameTileMissionsView* GetMissionsPanelView(std::string_view displayType, GameObject& parent) const {
    if (displayType == MissionDisplayType::PremiumMission) return Create(PremiumMissionsPanel, parent);
    if (displayType == MissionDisplayType::MissionChase) return Create(MissionChasePanel, parent);
    return Create(DailyMissionsPanel, parent);
  }

 private:
  template <class Panel>
  static Panel* Create(const TemplateRef<Panel>& panel, GameObject& parent) {
    if (!panel) return nullptr;
    return dynamic_cast<Panel*>(&Instantiate(dynamic_cast<const Component&>(panel.Original()), &parent));
  }
};

}  // namespace qs::missions
