#pragma once

#include "api/reward_tower/forward.h"
#include "client/features/jackpot_tower/home/ui/jackpot_tower_door_item.h"

namespace qs::jackpot_tower {

// What the player has won behind the door that he picked; empty if it was a wrong one.
rewards::RewardList SelectedDoorRewards(const api::reward_tower::ISelectDoorResponse& answer);

// A floor with its doors, which are numbered from 0.
class JackpotTowerFloorItem final : public Component {
 public:
  static constexpr std::size_t MaxMissedRewards = 3;

  Event<int> DoorClicked;

  Ref<Text> FloorName{"_floorNameText"};
  RefList<JackpotTowerDoorItem> Doors{"_doorItems"};

  void ConfigureFloor(const api::reward_tower::IFloor& floor);

  // Picks one of the doors that the player has not picked yet, if there is one.
  void SelectRandomDoor();
  // The door that was picked last, or null.
  JackpotTowerDoorItem* SelectedDoor() const { return _selectedDoor.Get(); }

  // Opens all other doors, so that the player sees what he has missed.
  Task<> ShowSelectedDoorRewards(std::shared_ptr<api::reward_tower::ISelectDoorResponse> answer,
                                 JackpotTowerCurrencyItem::SpritePtr keySprite, CancellationToken token);
  // Shows the wrong door with which the player has left the tower. Does nothing if there is no such door.
  void MarkDoorAsOpenedAsWrongDoor(int door);
  // Closes all doors if the player has used them up, so that a paid retry lets him pick again.
  Task<> CloseUsedUpDoors(CancellationToken token);

 private:
  void OnCreated() override;
  void OnDoorClicked(int door);

  Handle<JackpotTowerDoorItem> _selectedDoor;
};

}  // namespace qs::jackpot_tower
