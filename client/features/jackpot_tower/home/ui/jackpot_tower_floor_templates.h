#pragma once

#include <string>

#include "client/features/jackpot_tower/home/ui/jackpot_tower_floor_item.h"
#include "client/gui/widgets/container_item.h"

namespace qs::jackpot_tower {

// A floor in the list beside the tower.
class JackpotTowerFloorView final : public Component, public widgets::IContainerItem {
 public:
  Ref<Text> FloorName{"_floorName"};
  Ref<GameObject> BaseFloor{"_baseFloor"};
  Ref<GameObject> ActivatedFloor{"_activatedFloor"};  // while the player stands on it

  RectTransform& Transform() const override { return Rect(); }

  void Initialize(const std::string& floorName, bool isCurrentFloor);
  void SetCurrentFloor(bool isCurrentFloor);
};

// Returns the template for this kind of floor, which is the floor's asset id, or the default one. Its original is
// missing if the content has neither.
template <class Templates>
const auto& FindFloorTemplate(const Templates& templates, const std::string& assetId) {
  for (std::size_t i = 0; i < templates.Floors.size(); ++i) {
    if (*templates.Floors[i].AssetId == assetId) return templates.Floors[i].Template;
  }
  return templates.Default;
}

struct JackpotTowerFloorItemPair {
  Setting<std::string> AssetId{"AssetId"};
  TemplateRef<JackpotTowerFloorItem> Template{"FloorItemTemplate"};
};

// The floors of the tower.
class JackpotTowerFloorItemProvider final : public DataAsset {
 public:
  RecordList<JackpotTowerFloorItemPair> Floors{"_floorItemPairs"};
  TemplateRef<JackpotTowerFloorItem> Default{"_defaultFloorItem"};
};

struct JackpotTowerFloorViewEntry {
  Setting<std::string> AssetId{"_id"};
  TemplateRef<JackpotTowerFloorView> Template{"_object"};
};

// The same floors in the list.
class JackpotTowerFloorViewTemplateProvider final : public DataAsset {
 public:
  RecordList<JackpotTowerFloorViewEntry> Floors{"_idEntries"};
  TemplateRef<JackpotTowerFloorView> Default{"_defaultObject", Presence::Optional};
};

}  // namespace qs::jackpot_tower
