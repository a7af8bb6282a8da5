#pragma once

#include "client/features/jackpot_tower/home/jackpot_tower_special_key_inventory.h"
#include "client/features/rewards/item_views/reward_view_provider.h"

namespace qs::jackpot_tower {

// A door of a floor, and what is behind it.
class JackpotTowerDoorItem final : public Component {
 public:
  // Each is a trigger of the door's animator, and the event that ends the movement.
  static constexpr AnimatorHash OpenDoorAuto = "OpenDoorAuto";
  static constexpr AnimatorHash OpenDoorSelected = "OpenDoorClicked";
  static constexpr AnimatorHash CloseDoorAuto = "CloseDoorAuto";
  static constexpr AnimatorHash CloseDoorSelected = "CloseDoorClicked";

  Event<> DoorClicked;

  Ref<Animator> DoorAnimator{"_doorAnimator"};
  Ref<GameObject> RewardsParent{"_doorRewardsParentTransform"};
  Ref<Button> DoorButton{"_doorButton"};
  Asset<rewards::RewardViewProvider> RewardViews{"_jackpotTowerDoorRewardViewProvider"};
  TemplateRef<JackpotTowerCurrencyItem> KeyTemplate{"_specialKeyTemplate"};
  Setting<float> KeyShowDuration{"_specialKeyShowDuration", 1};  // in seconds
  TemplateRef<GameObject> WrongDoorIcon{"_wrongDoorIconTemplate"};

  // Picks this door, as a tap does.
  void Select();
  // Whether the player has picked this door. It stays used up until it is closed.
  bool IsUserSelected() const { return _isUserSelected; }
  // What the door shows, or null.
  GameObject* RewardItem() const { return _rewardItem.Get(); }

  Task<> OpenSelectedDoor(CancellationToken token);
  // Shows that there is nothing behind the door, and opens it if need be.
  Task<> OpenDoorAsWrongDoor(CancellationToken token);
  // Shows the rewards behind the open door.
  void ShowRewards(const rewards::RewardList& rewards, const JackpotTowerCurrencyItem::SpritePtr& keySprite = nullptr);
  // Opens a door that the player has not picked. Without rewards it is a wrong one.
  Task<> OpenDoorAsNonSelectedDoor(rewards::RewardList rewards, JackpotTowerCurrencyItem::SpritePtr keySprite,
                                   CancellationToken token);
  // Shows a key for a moment, and returns it.
  Task<Handle<JackpotTowerCurrencyItem>> ShowAdditionalReward(JackpotTowerCurrencyItem::SpritePtr keySprite,
                                                              CancellationToken token);
  // The player can then pick the door again.
  Task<> PlayCloseDoorAnimation(CancellationToken token);

 private:
  void OnCreated() override { DoorButton->Clicked += {this, &JackpotTowerDoorItem::Select}; }

  Task<> Play(AnimatorHash movement, CancellationToken token);
  void ShowWrongDoorIcon() { _rewardItem = &WrongDoorIcon.Create(RewardsParent.Get()); }
  JackpotTowerCurrencyItem& CreateKey(JackpotTowerCurrencyItem::SpritePtr sprite);

  bool _isUserSelected = false;
  bool _isOpen = false;
  Handle<GameObject> _rewardItem;
};

}  // namespace qs::jackpot_tower
