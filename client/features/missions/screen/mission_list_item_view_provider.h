#pragma once

#include <string_view>

#include "engine/assets/data_asset.h"
#include "engine/scene/fields.h"

namespace qs::missions {

struct ActiveObjective;
class ExpiredMissionChaseListItemView;
class FrenzyMissionListItemView;
class GlobalMissionListItemView;
class IExpiredMissionChaseListItemView;
class IMissionListItemView;
class MissionChaseListItemView;
class MissionListItemView;
class PersistenceMissionListItemView;
class PremiumMissionListItemView;

// The templates of the missions screen's items.
class MissionListItemViewProvider final : public DataAsset {
 public:
  MissionListItemViewProvider();
  ~MissionListItemViewProvider() override;

  TemplateRef<MissionListItemView> MissionItemTemplate{"MissionItemTemplate", Presence::Optional};
  TemplateRef<GlobalMissionListItemView> GlobalMissionItemTemplate{"GlobalMissionItemTemplate", Presence::Optional};
  TemplateRef<PremiumMissionListItemView> PremiumMissionItemTemplate{"PremiumMissionItemTemplate", Presence::Optional};
  TemplateRef<MissionChaseListItemView> MissionChaseItemTemplate{"MissionChaseItemTemplate", Presence::Optional};
  TemplateRef<ExpiredMissionChaseListItemView> ExpiredMissionChaseItemTemplate{"ExpiredMissionChaseItemTemplate",
                                                                               Presence::Optional};
  TemplateRef<PersistenceMissionListItemView> PersistenceMissionListItemTemplate{"_persistenceMissionListItemTemplate",
                                                                                 Presence::Optional};
  TemplateRef<FrenzyMissionListItemView> FrenzyMissionItemTemplate{"_frenzyMissionItemTemplate", Presence::Optional};
  TemplateRef<PersistenceMissionListItemView> PersistenceLabOverdriveMissionListItemTemplate{
      "_persistenceLabOverdriveMissionListItemTemplate", Presence::Optional};

  // Creates the item that suits the objective's kind of mission. Returns null if its template is not set.
  IMissionListItemView* GetMissionListItemView(const ActiveObjective& objective, GameObject& parent) const;
  // Only a mission chase has an item once it has expired; other display types return null.
  IExpiredMissionChaseListItemView* GetExpiredMissionListItemView(std::string_view displayType,
                                                                  GameObject& parent) const;
};

}  // namespace qs::missions
