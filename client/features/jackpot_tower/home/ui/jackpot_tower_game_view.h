#pragma once

#include <memory>
#include <string>

#include "client/core/audio/audio_config.h"
#include "client/features/jackpot_tower/home/ui/jackpot_tower_floor_templates.h"
#include "engine/motion/easing.h"

namespace qs::jackpot_tower {

// The tower: the player's floor, the one that he has left, and his special keys. All movements end with their
// animations. They do nothing while there is no floor.
class JackpotTowerGameView final : public Component {
 public:
  using SelectDoorResponse = std::shared_ptr<api::reward_tower::ISelectDoorResponse>;

  Event<int> DoorClicked;  // carries the door's position on its floor

  Ref<RectTransform> FloorParentAnchor{"_floorParentAnchor"};  // moves down by a floor at each climb
  Setting<float> WrongDoorDisplayDuration{"_wrongDoorIconDisplayDuration", 0.8f};  // in seconds, like those below
  Setting<float> RewardsDisplayDelay{"_selectedDoorRewardsDisplayDelay", 0.1f};
  Setting<float> MoveToNextFloorDuration{"_moveToNextFloorDuration", 0.5f};
  Setting<Easing> TransitionCurve{"_transitionCurve", Easing::OutBack};
  Ref<Text> FloorDescription{"_floorDescriptionText"};
  Ref<Text> TowerDescriptionFirst{"_towerDescriptionFirstText"};
  Ref<Text> TowerDescriptionSecond{"_towerDescriptionSecondText"};
  Ref<Text> TowerDescriptionThird{"_towerDescriptionThirdText"};
  Ref<JackpotTowerSpecialKeyInventory> Keys{"_specialKeyInventory"};
  Asset<JackpotTowerSpecialKeySpriteConfig> KeySprites{"_specialKeyConfig"};
  Asset<audio::AudioConfig> FloorShuffleSound{"_floorShuffleSound", Presence::Optional};

  void InitializeFactory(std::shared_ptr<JackpotTowerFloorItemProvider> floors) { _floors = std::move(floors); }
  void InitializeSpecialKeyConfig(const std::string& seed) { Keys->InitializeSpecialKeyConfig(*KeySprites, seed); }
  void ConfigureTowerDescription(const std::string& setName, const std::string& setDescription,
                                 const std::string& towerDescription);
  // Adds the floor on top of the former one.
  void ConfigureFloor(const api::reward_tower::IFloor& floor);

  void SelectRandomDoor();
  void MarkDoorAsOpenedAsWrongDoor(int door);
  // The door that was picked last on this floor, or null.
  JackpotTowerDoorItem* SelectedDoor() const { return _currentFloor ? _currentFloor->SelectedDoor() : nullptr; }

  Task<> OpenSelectedDoor(CancellationToken token);
  Task<> ShowSelectedDoorAsWrongDoor(CancellationToken token);
  // Shows the key that the player has found, and moves it into its slot.
  Task<> ShowAdditionalReward(int keyNumber, CancellationToken token);
  // A missed key gets the picture of this key number.
  Task<> ShowSelectedDoorRewards(SelectDoorResponse answer, int keyNumber, CancellationToken token);
  Task<> MoveToNextFloor(std::shared_ptr<api::reward_tower::IFloor> nextFloor, CancellationToken token);

 private:
  void PlayFloorShuffleSound();

  std::shared_ptr<JackpotTowerFloorItemProvider> _floors;
  int _createdFloors = 0;
  Handle<JackpotTowerFloorItem> _currentFloor;
  Handle<JackpotTowerFloorItem> _previousFloor;  // stays visible below until the next climb
};

}  // namespace qs::jackpot_tower
