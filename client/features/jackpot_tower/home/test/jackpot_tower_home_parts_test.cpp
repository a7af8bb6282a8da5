/*
 * Opens the views of the jackpot tower home on a stage and drives them without their presenters.
 * The tests call the views directly or tap their buttons, let the stage's time pass while
 * animations run, and then read what is visible. They cover the gathered rewards, the key slots,
 * the doors of a floor, the list of floors and the auto-select button. The door tests share a
 * fixture that records each door reported by DoorClicked.
 */
#include <gmock/gmock.h>

#include "api/reward_tower/records.h"
#include "client/features/jackpot_tower/home/ui/jackpot_tower_home_view.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/rewards/testing/make_rewards.h"
#include "client/gui/views/testing/view_stage.h"
#include "engine/scene/game_object.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/device/scripted_random.h"

namespace qs::jackpot_tower {
namespace {

using rewards::samples::Box;
using rewards::samples::Coins;
using rewards::samples::Gems;
using rewards::samples::Pack;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

class JackpotTowerHomePartsTest : public testing::Test {
 protected:
  views::ViewStage _stage;
};

TEST_F(JackpotTowerHomePartsTest, GathersRewardsOfOneKindInOneItem) {
  // Names declared with one auto must all have one type, so the packs pass through a RewardList to
  // take on its element type.
  const auto coins = Coins(10), moreCoins = Coins(20), gems = Gems(), rare = rewards::RewardList{Pack("rare")}.front(),
             common = rewards::RewardList{Pack("common")}.front(), box = Box(1), otherBox = Box(1);
  // Coins lead, then the kind added last. Gems, rare, gems gives the gems item two rewards and
  // moves it ahead of rare: two items, three rewards. Packs share an item only if they are the
  // same pack, and boxes do not share one even when made alike, so the last case has three items.
  const struct {
    std::vector<rewards::RewardList> Added;
    rewards::RewardList Shown;
    int Items;
  } cases[] = {
      {{}, {}, 0},
      {{{coins}, {gems}, {moreCoins}}, {coins, moreCoins, gems}, 2},
      {{{gems}, {rare}, {coins}}, {coins, rare, gems}, 3},
      {{{gems}, {rare}, {gems}}, {gems, gems, rare}, 2},
      {{{rare, rare}, {common}, {rare}}, {rare, rare, rare, common}, 2},
      {{{coins}, {box}, {otherBox}}, {coins, otherBox, box}, 3},
  };
  for (const auto& each : cases) {
    auto& display = _stage.Open<JackpotTowerRewardsDisplayView>();
    display.Initialize();
    EXPECT_TRUE(display.DescriptionPanel->IsActive());
    // The tasks are not awaited: order, items and labels must be right at once, while the
    // animations may still run.
    for (const auto& group : each.Added) Spawn(display.AddRewardsToDisplay(group, {}));
    EXPECT_EQ(display.GetOrderedRewards(), each.Shown);
    EXPECT_EQ(display.RewardsParent->ChildCount(), each.Items);
    EXPECT_EQ(display.ExitText->Owner().IsActive(), each.Added.empty());
    EXPECT_EQ(display.CollectText->Owner().IsActive(), !each.Added.empty());

    rewards::RewardList claimed;
    display.ExitClicked += [&](const rewards::RewardList& rewards) { claimed = rewards; };
    display.ExitButton->Click();
    EXPECT_EQ(claimed, each.Shown);
    DestroyNow(display.Owner());
  }
}

TEST_F(JackpotTowerHomePartsTest, KeepsEachKeyInItsSlotUntilAllAreThere) {
  auto& keys = _stage.Open<JackpotTowerSpecialKeyInventory>();
  JackpotTowerSpecialKeySpriteConfig pictures;
  std::vector<JackpotTowerCurrencyItem::SpritePtr> shown;
  for (const auto& each : keys.Slots) {
    const auto sprite = std::make_shared<const Sprite>();
    // Each slot gets a picture of its own that the config also holds, because a key finds its slot
    // by its picture.
    each->SlotImage->SetSprite(sprite);
    pictures.Sprites.Add() = sprite;
    shown.push_back(sprite);
  }
  const auto order = [&](const char* seed) {
    keys.InitializeSpecialKeyConfig(pictures, seed);
    std::vector<JackpotTowerCurrencyItem::SpritePtr> order;
    for (int i = 1; i <= 4; ++i) order.push_back(keys.GetSpecialKeySprite(i));
    return order;
  };
  EXPECT_THAT(order("2002"), UnorderedElementsAre(shown[0], shown[1], shown[2], shown[3]));
  EXPECT_NE(order("2001"), order("2002"));
  // Both calls use the same seed, so their order does not matter, and the order for "2001" stays
  // in force for the rest of the test.
  EXPECT_EQ(order("2001"), order("2001"));
  EXPECT_EQ(keys.GetSpecialKeySprite(0), keys.GetSpecialKeySprite(1));
  EXPECT_EQ(keys.GetSpecialKeySprite(9), keys.GetSpecialKeySprite(4));

  const auto filled = [&] {
    return std::ranges::count_if(keys.Slots, [](const auto& each) { return !each->IsEmpty(); });
  };
  for (int i = 1; i <= 3; ++i) keys.ConfigureSpecialKey(i);
  // One slot is still empty, so the animation has to end at once and leave the three keys alone.
  EXPECT_TRUE(keys.PlayAllKeysObtainedAnimation({}).IsDone());
  EXPECT_EQ(filled(), 3);

  auto& key = keys.KeyTemplate.Create(&_stage.Canvas());
  key.SetImage(keys.GetSpecialKeySprite(4));
  key.Rect().SetLocalScale({0.75f, 0.75f, 1});  // of its door
  // The slot counts as filled only when the key arrives, and by then the key has grown from the
  // door's scale to full size.
  const Task<> flight = keys.PlaySpecialKeyCollectionAnimation(&key, {});
  EXPECT_EQ(filled(), 3);
  _stage.WaitUntil([&] { return flight.IsDone(); });
  EXPECT_EQ(filled(), 4);
  EXPECT_FLOAT_EQ(key.Rect().LocalScale().X, 1);

  const Task<> celebration = keys.PlayAllKeysObtainedAnimation({});
  // The slots light up one after another, then the orb vibrates. With the default settings that is
  // 4 * 0.4 + 2 = 3.6 seconds, so the keys are still there at 3.5 and gone at 3.8. Highlighting
  // all slots together would empty them too early.
  _stage.Wait(4 * keys.Slots[0]->HighlightDuration + keys.OrbVibrateDuration - 0.1f);
  EXPECT_EQ(filled(), 4);
  _stage.Wait(0.3f);
  EXPECT_TRUE(celebration.IsDone());
  EXPECT_EQ(filled(), 0);
}

class JackpotTowerFloorTest : public JackpotTowerHomePartsTest {
 protected:
  JackpotTowerFloorTest() {
    _floor.DoorClicked += [this](int door) { _picked.push_back(door); };
  }

  void Await(const Task<>& task) {
    _stage.WaitUntil([&] { return task.IsDone(); });
  }
  // For each door, whether it shows what was behind it.
  std::vector<bool> OpenDoors() {
    std::vector<bool> open;
    for (const auto& each : _floor.Doors) open.push_back(each->RewardItem() != nullptr);
    return open;
  }

  JackpotTowerFloorItem& _floor = _stage.Open<JackpotTowerFloorItem>();
  std::vector<int> _picked;
};

TEST_F(JackpotTowerFloorTest, PicksEachDoorOnceUntilAllAreUsedUp) {
  // Used up by the random picks. After the tap on door 1, the doors 0, 2 and 3 are left, and the
  // number 1 takes the second of them, door 2. The marks then leave only door 0, and the last pick
  // finds none.
  _stage.Platform().Random->Integers = {1, 0};
  _stage.Tap(_floor.Doors[1]->DoorButton);
  Await(_floor.SelectedDoor()->OpenSelectedDoor({}));
  Await(_floor.SelectedDoor()->OpenDoorAsWrongDoor({}));
  EXPECT_FALSE(_stage.CanTap(_floor.Doors[1]->DoorButton));
  _floor.SelectRandomDoor();  // among the doors 0, 2 and 3
  // Some doors are still unused, so this must not free the used ones; otherwise the last random
  // pick would report another door.
  Await(_floor.CloseUsedUpDoors({}));
  _floor.MarkDoorAsOpenedAsWrongDoor(3);
  _floor.MarkDoorAsOpenedAsWrongDoor(4);
  _floor.SelectRandomDoor();
  _floor.SelectRandomDoor();
  EXPECT_THAT(_picked, ElementsAre(1, 2, 0));

  // Now all doors are used up, so they close and door 1 can be picked again.
  Await(_floor.CloseUsedUpDoors({}));
  _stage.Step();
  EXPECT_THAT(OpenDoors(), testing::Each(false));
  _stage.Tap(_floor.Doors[1]->DoorButton);
  EXPECT_THAT(_picked, ElementsAre(1, 2, 0, 1));
}

TEST_F(JackpotTowerFloorTest, ShowsWhatWasMissed) {
  const auto answer = std::make_shared<api::reward_tower::SelectDoorResponse>();
  answer->SelectedDoorBurnable = {Pack("rare"), Pack("rare"), Coins()};
  answer->NonSelectedDoors = {Coins(), rewards::samples::Currency("jackpot_tower_currency_7")};
  const auto sprite = std::make_shared<const Sprite>();
  _stage.Tap(_floor.Doors[0]->DoorButton);
  Await(_floor.ShowSelectedDoorRewards(answer, sprite, {}));

  // Three rewards of two kinds make two entries.
  EXPECT_EQ(SelectedDoorRewards(*answer).size(), 2u);
  EXPECT_THAT(OpenDoors(), testing::Each(true));
  int keys = 0, coins = 0;
  // Door 0 is skipped, as it shows the player's own rewards. Counting leaves open which door shows
  // which missed reward.
  for (std::size_t i = 1; i < _floor.Doors.size(); ++i) {
    GameObject& shown = *_floor.Doors[i]->RewardItem();
    const auto* key = shown.Get<JackpotTowerCurrencyItem>();
    keys += key && key->GetSpecialKeySprite() == sprite;
    coins += shown.Get<rewards::IRewardView>() != nullptr;
    EXPECT_FALSE(_stage.CanTap(_floor.Doors[i]->DoorButton));
  }
  EXPECT_EQ(keys, 1);
  EXPECT_EQ(coins, 1);
}

TEST_F(JackpotTowerHomePartsTest, FollowsThePlayerInTheListOfFloors) {
  auto& list = _stage.Open<JackpotTowerHomeFloorsDisplayView>();
  std::vector<std::shared_ptr<api::reward_tower::IFloor>> floors;
  for (int i = 1; i <= 6; ++i) {
    api::reward_tower::Floor floor;
    floor.Number = i;
    floor.Name = "Floor " + std::to_string(i);
    floor.AssetId = i == 4 ? "jackpot_floor" : "floor";
    floors.push_back(std::make_shared<const api::reward_tower::Floor>(floor));
  }
  list.Configure(floors, 3);
  const auto current = [&] {
    // Collects every floor marked as current, so the comparison with a single name also proves
    // that the former one was unmarked.
    std::vector<std::string> names;
    for (const auto* each : list.ScrollContainer->Owner().GetAllInChildren<JackpotTowerFloorView>()) {
      if (each->ActivatedFloor->IsActive()) names.push_back(each->FloorName->GetText());
    }
    return names;
  };
  EXPECT_EQ(list.MaxFloorNumber->GetText(), "6");
  EXPECT_EQ(list.LastFloorName->GetText(), "Floor 6");
  // Numbers out of range go to the nearest floor: 0 to the first, 9 to the sixth. Floor 4 has an
  // asset of its own and must be marked like the others.
  const std::pair<int, const char*> steps[] = {{3, "Floor 3"}, {4, "Floor 4"}, {0, "Floor 1"}, {9, "Floor 6"}};
  for (const auto& [floor, name] : steps) {
    list.OnFloorChanged(floor);
    EXPECT_THAT(current(), ElementsAre(name));
  }
}

TEST_F(JackpotTowerHomePartsTest, TellsATapFromAHold) {
  auto& button = _stage.Open<JackpotTowerAutoSelectButtonView>();
  std::string events;
  button.OnSingleSelect += [&] { events += "one "; };
  button.OnAutoSelectStart += [&] { events += "auto "; };
  const auto tap = [&] { button.ClickDetector->OnSingleClick(); };
  const auto hold = [&] { button.ClickDetector->OnLongClick(); };
  tap();
  button.SetButtonInteractable(false);
  tap();
  hold();
  button.SetButtonInteractable(true);
  hold();
  EXPECT_TRUE(button.AutoSelectActive());
  button.SetButtonInteractable(false);  // while the door opens
  hold();
  // A tap stops auto-select even while the button is disabled, or the player could not end it
  // during an opening. The next tap finds auto-select off and the button still disabled, so it
  // adds no event.
  tap();
  EXPECT_FALSE(button.AutoSelectActive());
  tap();
  EXPECT_EQ(events, "one auto ");
}

}  // namespace
}  // namespace qs::jackpot_tower
