/*
 * Picks the template that suits a mission's display type and creates an item from it under the
 * given parent. The checks run from top to bottom and the first match wins; a type without a match
 * gets the plain item. An expired mission has its own lookup, which knows mission chases alone.
 */
#include "client/features/missions/screen/mission_list_item_view_provider.h"

#include "client/features/missions/mission_display_type.h"
#include "client/features/missions/screen/items/frenzy_mission_list_item_view.h"
#include "client/features/missions/screen/items/mission_chase_list_item_view.h"
#include "client/features/missions/screen/items/persistence_mission_list_item_view.h"
#include "client/features/missions/screen/items/premium_mission_list_item_view.h"

template class qs::KnownData<qs::missions::MissionListItemViewProvider>;

namespace qs::missions {
namespace {

template <class Item>
Item* CreateItem(const TemplateRef<Item>& item, GameObject& parent) {
  return item ? &item.Create(&parent) : nullptr;
}

}  // namespace

MissionListItemViewProvider::MissionListItemViewProvider() = default;
MissionListItemViewProvider::~MissionListItemViewProvider() = default;

IMissionListItemView* MissionListItemViewProvider::GetMissionListItemView(const ActiveObjective& objective,
                                                                          GameObject& parent) const {
  using Type = MissionDisplayType;
  const std::string_view type = objective.MissionType;
  // A daily mission with two games or more gets the global item. With one game or none it matches
  // nothing further down and ends at the plain item.
  if (type == Type::DailyMission && objective.Games.size() > 1) return CreateItem(GlobalMissionItemTemplate, parent);
  if (type == Type::PersistentLabOverdrive) return CreateItem(PersistenceLabOverdriveMissionListItemTemplate, parent);
  if (type == Type::PersistenceV3 || type == Type::PersistenceV4 || type == Type::PersistenceV4CaveExplorer) {
    return CreateItem(PersistenceMissionListItemTemplate, parent);
  }
  if (type == Type::MissionChase) return CreateItem(MissionChaseItemTemplate, parent);
  if (type == Type::PremiumMission) return CreateItem(PremiumMissionItemTemplate, parent);
  if (type == Type::TiersFrenzyMission) return CreateItem(FrenzyMissionItemTemplate, parent);
  // An unknown type ends here as well, so a new display type shows as a plain item until it gets a
  // check above.
  return CreateItem(MissionItemTemplate, parent);
}

IExpiredMissionChaseListItemView* MissionListItemViewProvider::GetExpiredMissionListItemView(
    std::string_view displayType, GameObject& parent) const {
  if (displayType != MissionDisplayType::MissionChase) return nullptr;
  return CreateItem(ExpiredMissionChaseItemTemplate, parent);
}

}  // namespace qs::missions
