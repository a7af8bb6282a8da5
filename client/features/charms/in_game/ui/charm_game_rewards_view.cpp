/*
 * Queued rewards leave one at a time: the update takes the front of the queue once the delay has
 * run out, fills a reused or new item with icon and text, and tweens it upward from a random start
 * point. MoveReward places the item for a given progress, both before it becomes visible and at
 * each step of the tween. When the tween completes, the item is switched off and joins the idle
 * list, where later rewards look first.
 */
#include "client/features/charms/in_game/ui/charm_game_rewards_view.h"

#include "engine/device/random.h"
#include "engine/motion/value_tween.h"
#include "engine/platform.h"

template class qs::KnownComponent<qs::charms::CharmGameRewardsView>;

namespace qs::charms {

void CharmGameRewardsView::ShowRewards(const CharmBoostRewardList& rewards) {
  _rewardsToSpawn.insert(_rewardsToSpawn.end(), rewards.begin(), rewards.end());
}

void CharmGameRewardsView::OnUpdate(float seconds) {
  // The countdown goes on while the queue is empty, so a reward that comes after a long pause
  // appears on the next update.
  _secondsUntilNextReward -= seconds;
  if (_rewardsToSpawn.empty() || _secondsUntilNextReward > 0) return;
  _secondsUntilNextReward = SpawnDelay;
  ShowReward(_rewardsToSpawn.front());
  // ShowReward works on a reference into the queue, so the entry can go only after the call.
  _rewardsToSpawn.pop_front();
}

void CharmGameRewardsView::ShowReward(const CharmBoostReward& reward) {
  CharmGameReward& item = TakeReward();
  const auto text = CategoryTexts->GetAsset(reward.CharmType);
  item.Initialize(GetIcon(reward), reward.DisplayText, text ? text->Material.Get() : nullptr);
  const Vector3 start = GetRewardStartPoint();
  // Puts a reused item back to the start before it is switched on; otherwise it would show up
  // where its last flight ended.
  MoveReward(item, start, 0);
  item.Owner().SetActive(true);
  TweenValue(0.0f, 1, Duration, {this, [this, &item, start](float progress) { MoveReward(item, start, progress); }})
      .SetTarget(item)
      .SetEase(Easing::Linear)
      .OnComplete({this, [this, &item] {
                     item.Owner().SetActive(false);
                     // The item becomes available only now, as an earlier reuse would let two
                     // tweens move the same object.
                     _idleRewards.push_back(&item);
                   }});
}

CharmGameReward& CharmGameRewardsView::TakeReward() {
  if (_idleRewards.empty()) return RewardTemplate.Create(&*RewardsParent);
  CharmGameReward& reward = *_idleRewards.back();
  _idleRewards.pop_back();
  return reward;
}

std::shared_ptr<const Sprite> CharmGameRewardsView::GetIcon(const CharmBoostReward& reward) const {
  // The jackpot icon wins over the type. For the types in the list, the first matching entry
  // counts, and a type without an entry gets no icon.
  if (reward.IsJackpotReward) return JackpotIcon;
  if (reward.Type == rewards::RewardType::RewardPack) return RewardPackIcons->GetAsset(reward.AssetId);
  for (const auto& each : RewardsIcons) {
    if (each->Type == reward.Type) return each->Icon;
  }
  return nullptr;
}

Vector3 CharmGameRewardsView::GetRewardStartPoint() const {
  auto& random = Platform::Get<IRandom>();
  Vector3 start = Lerp(StartSpawnPosition->LocalPosition(), EndSpawnPosition->LocalPosition(), random.Real(0, 1));
  start.Y += SpawnYOffset->Evaluate(random.Real(0, 1)) * SpawnYOffsetValue;
  return start;
}

void CharmGameRewardsView::MoveReward(CharmGameReward& reward, Vector3 start, float progress) {
  const float scale = ScaleCurve->Evaluate(progress);
  // Only the climb is clamped, so a curve that overshoots can't carry the item past Distance. With
  // a Distance of 200, a curve value of 0.25 puts it 50 above its start.
  reward.Rect().SetLocalPosition({start.X + HorizontalWiggleCurve->Evaluate(progress) * HorizontalWiggleValue,
                                  start.Y + Distance * Clamp01(MoveCurve->Evaluate(progress)), start.Z});
  reward.Rect().SetLocalScale({scale, scale, scale});
  reward.Group->SetAlpha(AlphaCurve->Evaluate(progress));
}

}  // namespace qs::charms
