/*
 * Builds the tower floor by floor and plays the animations of a pick. InitializeFactory must have
 * supplied the templates before ConfigureFloor runs, since that method dereferences them.
 * ConfigureFloor makes the new floor the current one, and the door methods then work on that floor
 * or on the door picked last on it. MoveToNextFloor adds the next floor above and slides their
 * common parent down, so at most the current floor and the one just left remain after a climb.
 */
#include "client/features/jackpot_tower/home/ui/jackpot_tower_game_view.h"

#include <utility>

#include "api/reward_tower/records.h"
#include "base/log/log.h"
#include "client/core/audio/audio_manager.h"
#include "client/core/utils/motion/tween_extensions.h"
#include "engine/scene/game_object.h"
#include "engine/waits.h"

namespace qs::jackpot_tower {

void JackpotTowerGameView::ConfigureTowerDescription(const std::string& setName, const std::string& setDescription,
                                                     const std::string& towerDescription) {
  TowerDescriptionFirst->SetText(setDescription);
  TowerDescriptionSecond->SetText(setName);
  TowerDescriptionThird->SetText(towerDescription);
}

void JackpotTowerGameView::ConfigureFloor(const api::reward_tower::IFloor& floor) {
  auto& item = FindFloorTemplate(*_floors, floor.AssetId).Create(&FloorParentAnchor->Owner());
  RectTransform& place = item.Rect();
  // The offset grows by one floor height per created floor. With a height of 100, the floors are
  // shifted by 0, 100 and 200. This fits the parent's movement only if the floors of a tower are
  // equally high.
  place.SetAnchoredPosition(place.AnchoredPosition() +
                            Vector2{0, place.Size().Y * static_cast<float>(_createdFloors++)});
  item.Owner().SetActive(true);
  item.DoorClicked += {this, [this](int door) { DoorClicked(door); }};
  item.ConfigureFloor(floor);
  FloorDescription->SetText(floor.Description);
  _currentFloor = &item;
}

void JackpotTowerGameView::SelectRandomDoor() {
  if (_currentFloor) _currentFloor->SelectRandomDoor();
}

void JackpotTowerGameView::MarkDoorAsOpenedAsWrongDoor(int door) {
  if (_currentFloor) _currentFloor->MarkDoorAsOpenedAsWrongDoor(door);
}

Task<> JackpotTowerGameView::OpenSelectedDoor(CancellationToken token) {
  if (auto* door = SelectedDoor()) co_await door->OpenSelectedDoor(std::move(token));
}

Task<> JackpotTowerGameView::ShowSelectedDoorAsWrongDoor(CancellationToken token) {
  auto* door = SelectedDoor();
  if (!door) co_return;
  co_await door->OpenDoorAsWrongDoor(token);
  // The wrong door stays visible for this time before CloseUsedUpDoors may close it again.
  co_await Delay(TimeSpan::FromSeconds(WrongDoorDisplayDuration), token);
  co_await _currentFloor->CloseUsedUpDoors(token);
}

Task<> JackpotTowerGameView::ShowAdditionalReward(int keyNumber, CancellationToken token) {
  auto* door = SelectedDoor();
  if (!door) co_return;
  const auto key = co_await door->ShowAdditionalReward(Keys->GetSpecialKeySprite(keyNumber), token);
  co_await Keys->PlaySpecialKeyCollectionAnimation(key, token);
}

Task<> JackpotTowerGameView::ShowSelectedDoorRewards(SelectDoorResponse answer, int keyNumber,
                                                     CancellationToken token) {
  if (!_currentFloor) co_return;
  co_await _currentFloor->ShowSelectedDoorRewards(std::move(answer), Keys->GetSpecialKeySprite(keyNumber), token);
  co_await Delay(TimeSpan::FromSeconds(RewardsDisplayDelay), token);
}

Task<> JackpotTowerGameView::MoveToNextFloor(std::shared_ptr<api::reward_tower::IFloor> nextFloor,
                                             CancellationToken token) {
  // Must be taken before ConfigureFloor, which replaces _currentFloor with the new floor.
  const Handle<JackpotTowerFloorItem> left = _currentFloor;
  ConfigureFloor(*nextFloor);
  PlayFloorShuffleSound();
  // Without a former floor there is nothing to slide away, so the new one simply stays where it
  // was created.
  if (!left) co_return;
  const Vector2 start = FloorParentAnchor->AnchoredPosition();
  co_await utils::TweenExtensions::DORectTransformMove(*FloorParentAnchor, start - Vector2{0, left->Rect().Size().Y},
                                                       MoveToNextFloorDuration, TransitionCurve)
      .ToTask(token);
  co_await EndOfFrame(token);
  // The floor from the climb before is removed only now, after the movement. The one just left
  // takes its place and is destroyed at the next climb.
  if (_previousFloor) Destroy(_previousFloor->Owner());
  _previousFloor = left;
}

void JackpotTowerGameView::PlayFloorShuffleSound() {
  // A failing sound is only logged, so that it can't stop the climb that plays it.
  try {
    if (FloorShuffleSound && FloorShuffleSound->AudioClip) audio::SharedAudioManager().Play(FloorShuffleSound);
  } catch (...) {
    Log::Warn(this, "Exception while playing JackpotTower FloorShuffle sfx : {0}", std::current_exception());
  }
}

}  // namespace qs::jackpot_tower
