/*
 * Plays a door's movements and fills the space behind it with a reward, a key or the wrong door's
 * icon. A pick sets _isUserSelected and raises DoorClicked, the owner then opens the door and
 * shows its content, and closing resets it all for another pick. Each movement is a trigger
 * followed by a wait for the event of the same name.
 */
#include "client/features/jackpot_tower/home/ui/jackpot_tower_door_item.h"

#include <utility>

#include "api/shared/records.h"
#include "client/features/rewards/reward_extensions.h"
#include "engine/scene/game_object.h"
#include "engine/waits.h"

namespace qs::jackpot_tower {
namespace {

// Makes the animator answer each of the four triggers with its own event, so that Play comes to an
// end without real animations.
[[maybe_unused]] const bool kDoorsMoveWithoutArt = [] {
  for (const AnimatorHash each : {JackpotTowerDoorItem::OpenDoorAuto, JackpotTowerDoorItem::OpenDoorSelected,
                                  JackpotTowerDoorItem::CloseDoorAuto, JackpotTowerDoorItem::CloseDoorSelected}) {
    AnimatorScript::Add(AnimatorStimulus::Trigger(each), each);
  }
  return true;
}();

}  // namespace

void JackpotTowerDoorItem::Select() {
  // Set before the event, so listeners no longer count this door among the unpicked ones.
  _isUserSelected = true;
  DoorClicked();
}

Task<> JackpotTowerDoorItem::Play(AnimatorHash movement, CancellationToken token) {
  DoorAnimator->SetTrigger(movement);
  return DoorAnimator->WaitForEventAsync(movement, std::move(token));
}

Task<> JackpotTowerDoorItem::OpenSelectedDoor(CancellationToken token) {
  DoorButton->Interactable = false;
  co_await Play(OpenDoorSelected, std::move(token));
  _isOpen = true;
}

Task<> JackpotTowerDoorItem::OpenDoorAsWrongDoor(CancellationToken token) {
  // A resumed run marks the door without a tap, so the pick is noted here as well.
  _isUserSelected = true;
  ShowWrongDoorIcon();
  if (!_isOpen) co_await OpenSelectedDoor(std::move(token));
}

void JackpotTowerDoorItem::ShowRewards(const rewards::RewardList& rewards,
                                       const JackpotTowerCurrencyItem::SpritePtr& keySprite) {
  _rewardItem = nullptr;
  if (rewards.empty()) return;
  const auto& first = rewards.front();
  RectTransform* place = nullptr;
  if (rewards::RewardExtensions::IsJackpotTowerCurrencyReward(first)) {
    place = &CreateKey(keySprite).Rect();
  } else if (auto* view = RewardViews->GetRewardInstance(first, *RewardsParent)) {
    // A pack's view gets the whole list to show the total, while another reward is shown from the
    // first entry alone.
    rewards::TypeOf(first) == rewards::RewardType::RewardPack
        ? view->ConfigureWithTotalAmount(rewards, nullptr, nullptr)
        : view->Configure(first, nullptr);
    place = &view->Transform();
  }
  if (!place) return;
  place->SetLocalScale({1, 1, 1});
  place->SetLocalPosition({});
  _rewardItem = &place->Owner();
}

// Not a coroutine: the content is in place and the trigger set by the time it returns. The door
// does not count as picked.
Task<> JackpotTowerDoorItem::OpenDoorAsNonSelectedDoor(rewards::RewardList rewards,
                                                       JackpotTowerCurrencyItem::SpritePtr keySprite,
                                                       CancellationToken token) {
  DoorButton->Interactable = false;
  rewards.empty() ? ShowWrongDoorIcon() : ShowRewards(rewards, keySprite);
  return Play(OpenDoorAuto, std::move(token));
}

Task<Handle<JackpotTowerCurrencyItem>> JackpotTowerDoorItem::ShowAdditionalReward(
    JackpotTowerCurrencyItem::SpritePtr keySprite, CancellationToken token) {
  // Not kept in _rewardItem, so closing the door leaves this key to the caller.
  const Handle<JackpotTowerCurrencyItem> key = &CreateKey(std::move(keySprite));
  co_await Delay(TimeSpan::FromSeconds(KeyShowDuration), std::move(token));
  co_return key;
}

Task<> JackpotTowerDoorItem::PlayCloseDoorAnimation(CancellationToken token) {
  co_await Play(_isUserSelected ? CloseDoorSelected : CloseDoorAuto, std::move(token));
  // Destroyed after the movement, so the content stays in view until the door is shut.
  if (_rewardItem) Destroy(*_rewardItem);
  _isUserSelected = _isOpen = false;
  DoorButton->Interactable = true;
}

JackpotTowerCurrencyItem& JackpotTowerDoorItem::CreateKey(JackpotTowerCurrencyItem::SpritePtr sprite) {
  auto& key = KeyTemplate.Create(RewardsParent.Get());
  key.SetImage(std::move(sprite));
  return key;
}

}  // namespace qs::jackpot_tower
