/*
 * Runs a floor's doors as a group: passes on which one was picked, shows what was behind it and
 * behind the others, and closes them when they are used up. A click stores the door in
 * _selectedDoor, and ShowSelectedDoorRewards relies on it when the answer arrives. Doors are told
 * apart by IsUserSelected, so one that opened by itself still counts as unpicked.
 */
#include "client/features/jackpot_tower/home/ui/jackpot_tower_floor_item.h"

#include <algorithm>
#include <utility>

#include "api/reward_tower/records.h"
#include "base/format.h"
#include "base/when_all.h"
#include "client/features/rewards/reward_extensions.h"
#include "engine/assets/skeleton_rule.h"
#include "engine/device/random.h"
#include "engine/platform.h"
#include "engine/scene/game_object.h"

namespace qs::jackpot_tower {
namespace {

using rewards::RewardExtensions;

[[maybe_unused]] const bool kHasFourDoors = AmendSkeleton<JackpotTowerFloorItem>("_doorItems", {.Count = 4});

std::vector<Handle<JackpotTowerDoorItem>> UnpickedDoors(const JackpotTowerFloorItem& floor) {
  std::vector<Handle<JackpotTowerDoorItem>> doors;
  std::ranges::copy_if(floor.Doors, std::back_inserter(doors),
                       [](const auto& each) { return !each->IsUserSelected(); });
  return doors;
}

}  // namespace

// Takes the first group alone, and returns an empty list if the door had nothing.
rewards::RewardList SelectedDoorRewards(const api::reward_tower::ISelectDoorResponse& answer) {
  const auto groups = RewardExtensions::GroupSameRewardPacks(answer.SelectedDoorBurnable).ToVector();
  return groups.empty() ? rewards::RewardList() : groups.front();
}

void JackpotTowerFloorItem::OnCreated() {
  for (int i = 0; i < static_cast<int>(Doors.size()); ++i) {
    Doors[i]->DoorClicked += {this, [this, i] { OnDoorClicked(i); }};
  }
}

void JackpotTowerFloorItem::OnDoorClicked(int door) {
  _selectedDoor = Doors[door];
  DoorClicked(door);
}

void JackpotTowerFloorItem::ConfigureFloor(const api::reward_tower::IFloor& floor) {
  FloorName->SetText(floor.Name);
  Owner().SetName(Format("Floor {0}", floor.Number));
}

void JackpotTowerFloorItem::SelectRandomDoor() {
  const auto doors = UnpickedDoors(*this);
  // Needs a random number below the count: with three doors left, 0 to 2.
  if (!doors.empty()) doors[Platform::Get<IRandom>().Integer(0, static_cast<int>(doors.size()))]->Select();
}

Task<> JackpotTowerFloorItem::ShowSelectedDoorRewards(std::shared_ptr<api::reward_tower::ISelectDoorResponse> answer,
                                                      JackpotTowerCurrencyItem::SpritePtr keySprite,
                                                      CancellationToken token) {
  // Without a click on this floor there is no door to fill.
  if (!_selectedDoor) co_return;
  _selectedDoor->ShowRewards(SelectedDoorRewards(*answer));

  auto others = UnpickedDoors(*this);
  Platform::Get<IRandom>().Shuffle(others);
  auto missed = RewardExtensions::GroupSameRewardPacks(answer->NonSelectedDoors).ToVector();
  missed.resize(std::min(missed.size(), MaxMissedRewards));
  // Also keeps missed[i] in range. With one missed reward and three other doors, the list grows to
  // three, and the two empty entries become wrong doors.
  missed.resize(others.size());  // behind the remaining doors is nothing
  std::vector<Task<>> openings;
  for (std::size_t i = 0; i < others.size(); ++i) {
    openings.push_back(others[i]->OpenDoorAsNonSelectedDoor(missed[i], keySprite, token));
  }
  co_await WhenAll(std::move(openings));
}

void JackpotTowerFloorItem::MarkDoorAsOpenedAsWrongDoor(int door) {
  // An index outside the floor, such as -1, is ignored. The movement is tied to the life of the
  // floor.
  if (door >= 0 && door < static_cast<int>(Doors.size())) Spawn(Doors[door]->OpenDoorAsWrongDoor(DestroyToken()));
}

Task<> JackpotTowerFloorItem::CloseUsedUpDoors(CancellationToken token) {
  // With four doors, three picks change nothing here. After the fourth all of them close, and each
  // can be picked again.
  if (!UnpickedDoors(*this).empty()) co_return;
  std::vector<Task<>> closings;
  for (const auto& each : Doors) closings.push_back(each->PlayCloseDoorAnimation(token));
  co_await WhenAll(std::move(closings));
}

}  // namespace qs::jackpot_tower
