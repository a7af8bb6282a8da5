/*
 * Fills the list of floors beside the tower and keeps its highlight, scroll position and next
 * jackpot in step with the player's floor. The presenter passes the floors of the model to
 * Configure once, which creates a view for each floor that has a template. After that,
 * OnFloorChanged only switches the highlight between existing views, which it finds by floor
 * number.
 */
#include "client/features/jackpot_tower/home/ui/jackpot_tower_home_floors_display.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "api/reward_tower/records.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_floor_extensions.h"
#include "client/features/jackpot_tower/impl/jackpot_tower_model.h"
#include "engine/log/engine_log.h"
#include "engine/scene/game_object.h"

namespace qs::jackpot_tower {

void JackpotTowerFloorView::Initialize(const std::string& floorName, bool isCurrentFloor) {
  FloorName->SetText(floorName);
  SetCurrentFloor(isCurrentFloor);
}

void JackpotTowerFloorView::SetCurrentFloor(bool isCurrentFloor) {
  ActivatedFloor->SetActive(isCurrentFloor);
  BaseFloor->SetActive(!isCurrentFloor);
}

void JackpotTowerHomeFloorsDisplayView::Configure(std::vector<TowerFloor> floors, int currentFloor) {
  _floors = std::move(floors);
  _currentFloor = currentFloor;
  // Reads _floors and _currentFloor, so both must be set before.
  UpdateNextJackpotFloorTexts();
  LastFloorName->SetText(_floors.empty() ? "" : _floors.back()->Name);
  MaxFloorNumber->SetText(std::to_string(_floors.size()));
  // Goes backwards because the floors are sorted upwards, while the list shows the top floor
  // first.
  for (const auto& each : std::views::reverse(_floors)) CreateFloorView(*each);
  ScrollContainer->UpdateContentHeight();
  ScrollToCurrentFloor();
}

void JackpotTowerHomeFloorsDisplayView::CreateFloorView(const api::reward_tower::IFloor& floor) {
  const auto& original = FindFloorTemplate(*Templates, floor.AssetId);
  // A floor without a template is left out of the list and gets no view in _floorViews. The
  // remaining floors are still shown.
  if (!original) {
    return WriteToEngineLog(LogKind::Warning,
                            Format("There is no template for floors of the kind {0}, and no default", floor.AssetId));
  }
  auto& view = original.Create(ScrollContent.Get());
  view.Initialize(floor.Name, floor.Number == _currentFloor);
  _floorViews[floor.Number] = &view;
  ScrollContainer->PutItem(view);
}

void JackpotTowerHomeFloorsDisplayView::ScrollToCurrentFloor() {
  // The lookup adds an empty handle for an unknown number, hence the check before scrolling.
  const auto& current = _floorViews[_currentFloor];
  if (current) ScrollContainer->ScrollTo(ScrollContainer->GetScrollPositionToItemAtBottom(current.Get()), true);
}

void JackpotTowerHomeFloorsDisplayView::OnFloorChanged(int floor) {
  if (_floors.empty()) return;
  // With 12 floors, 15 becomes 12 and 0 becomes 1. The empty list has returned before, as the
  // upper bound would then be below the lower one.
  floor = std::clamp(floor, 1, static_cast<int>(_floors.size()));
  if (floor == _currentFloor) return;
  if (const auto& former = _floorViews[_currentFloor]) former->SetCurrentFloor(false);
  const auto& next = _floorViews[floor];
  if (!next) return;
  _currentFloor = floor;
  next->SetCurrentFloor(true);
  ScrollToCurrentFloor();
  UpdateNextJackpotFloorTexts();
}

void JackpotTowerHomeFloorsDisplayView::UpdateNextJackpotFloorTexts() {
  const auto next = JackpotTowerFloorExtensions::NextJackpotFloor(_floors, _currentFloor);
  // The exchange stores the new number and yields the old one, so the texts change only when
  // another jackpot floor comes next. The stored number starts at 0, which no floor has, so the
  // first one found is written. If no jackpot floor lies ahead, the texts stay as they are.
  if (!next || std::exchange(_nextJackpotFloor, next->Number) == next->Number) return;
  NextJackpotFloorName->Translate("", {next->Name});
  NextJackpotFloorNumber->Translate("", {next->Number});
}

void JackpotTowerHomeFloorsDisplayPresenter::Initialize() {
  View().Configure(_tower.GetFloors(), _tower.CurrentFloorIndex());
}

}  // namespace qs::jackpot_tower
