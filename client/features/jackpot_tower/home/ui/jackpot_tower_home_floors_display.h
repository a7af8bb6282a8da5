#pragma once

#include <map>
#include <memory>
#include <vector>

#include "client/features/jackpot_tower/home/ui/jackpot_tower_floor_templates.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/sub_view.h"
#include "client/gui/widgets/localizable.h"
#include "client/gui/widgets/scroll_rect_container.h"

namespace qs::jackpot_tower {

class JackpotTowerModel;

// The list of all floors beside the tower, from the top to the bottom, and the next jackpot above the player.
class JackpotTowerHomeFloorsDisplayView final : public views::SubView {
 public:
  using TowerFloor = std::shared_ptr<api::reward_tower::IFloor>;

  Ref<widgets::Localizable> NextJackpotFloorName{"_nextSuperJackpotFloorName"};
  Ref<widgets::Localizable> NextJackpotFloorNumber{"_nextSuperJackpotFloorNumber"};
  Ref<Text> LastFloorName{"_lastFloorNameText"};
  Ref<Text> MaxFloorNumber{"_maxFloorNumberText"};
  Ref<GameObject> ScrollContent{"_floorsScrollContent"};
  Asset<JackpotTowerFloorViewTemplateProvider> Templates{"_floorViewTemplateProvider"};
  Ref<widgets::ScrollRectContainer> ScrollContainer{"_floorsScrollContainer"};

  // The floors are in the order of their numbers, which begin with 1.
  void Configure(std::vector<TowerFloor> floors, int currentFloor);
  // A number out of range counts as the nearest one.
  void OnFloorChanged(int floor);

 private:
  void CreateFloorView(const api::reward_tower::IFloor& floor);
  void ScrollToCurrentFloor();
  void UpdateNextJackpotFloorTexts();

  std::vector<TowerFloor> _floors;
  std::map<int, Handle<JackpotTowerFloorView>> _floorViews;  // by number
  int _currentFloor = 0;
  int _nextJackpotFloor = 0;
};

class JackpotTowerHomeFloorsDisplayPresenter final : public views::BasePresenter<JackpotTowerHomeFloorsDisplayView> {
 public:
  void Initialize() override;

 private:
  JackpotTowerModel& _tower = Inject<JackpotTowerModel>();
};

}  // namespace qs::jackpot_tower
