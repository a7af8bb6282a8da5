#pragma once

#include <string_view>

#include "client/features/missions/active_objective.h"
#include "client/features/missions/mission_display_type.h"
#include "client/features/missions/screen/mission_list_item_views.h"
#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::missions {

// The templates of the missions screen's items.
class MissionListItemViewProvider final : public DataAsset {
 public:
  TemplateRef<IDailyMissionListItemView> MissionItemTemplate{"MissionItemTemplate", Presence::Optional};
  TemplateRef<IDailyMissionListItemView> GlobalMissionItemTemplate{"GlobalMissionItemTemplate", Presence::Optional};
  TemplateRef<IPremiumMissionListItemView> PremiumMissionItemTemplate{"PremiumMissionItemTemplate", Presence::Optional};
  TemplateRef<IMissionChaseListItemView> MissionChaseItemTemplate{"MissionChaseItemTemplate", Presence::Optional};
  TemplateRef<IExpiredMissionChaseListItemView> ExpiredMissionChaseItemTemplate{"ExpiredMissionChaseItemTemplate",
                                                                                Presence::Optional};
  TemplateRef<IPersistenceMissionListItem> PersistenceMissionListItemTemplate{"_persistenceMissionListItemTemplate",
                                                                              Presence::Optional};
  TemplateRef<IFrenzyMissionListItemView> FrenzyMissionItemTemplate{"_frenzyMissionItemTemplate", Presence::Optional};
  TemplateRef<IPersistenceMissionListItem> PersistenceLabOverdriveMissionListItemTemplate{
      "_persistenceLabOverdriveMissionListItemTemplate", Presence::Optional};

  // Creates the item that suits the objective's kind of mission. Returns null if its template is not set.
  IMissionListItemView* GetMissionListItemView(const ActiveObjective& objective, GameObject& parent) const {
    const std::string_view type = objective.MissionType;
    if (objective.Games.size() > 1 && type == MissionDisplayType::DailyMission) {
      return Create(GlobalMissionItemTemplate, parent);
    }
    if (type == MissionDisplayType::PersistentLabOverdrive) {
      return Create(PersistenceLabOverdriveMissionListItemTemplate, parent);
    }
    if (type == MissionDisplayType::PersistenceV3 || type == MissionDisplayType::PersistenceV4 ||
        type == MissionDisplayType::PersistenceV4CaveExplorer) {
      return Create(PersistenceMissionListItemTemplate, parent);
    }
    if (type == MissionDisplayType::MissionChase) return Create(MissionChaseItemTemplate, parent);
    if (type == MissionDisplayType::PremiumMission) return Create(PremiumMissionItemTemplate, parent);
    if (type == MissionDisplayType::TiersFrenzyMission) return Create(FrenzyMissionItemTemplate, parent);
    return Create(MissionItemTemplate, parent);
  }

  // Only a mission chase has an item once it has expired; other display types return null.
  IExpiredMissionChaseListItemView* GetExpiredMissionListItemView(std::string_view displayType,
                                                                  GameObject& parent) const {
    if (displayType != MissionDisplayType::MissionChase) return nullptr;
    return dynamic_cast<IExpiredMissionChaseListItemView*>(Create(ExpiredMissionChaseItemTemplate, parent));
  }

 private:
  template <class Item>
  static IMissionListItemView* Create(const TemplateRef<Item>& item, GameObject& parent) {
    if (!item) return nullptr;
    return dynamic_cast<IMissionListItemView*>(&Instantiate(dynamic_cast<const Component&>(item.Original()), &parent));
  }
};

}  // namespace qs::missions
