/*
 * Holds the parts shared by the strikes screens: the rules that turn a level into a tile state and
 * a progress value, the portal, the orb on the weekly track, and two containers that position
 * their children. The circular container places a complete set of rewards around its centre. The
 * linear one is filled step by step: Clear with the expected number, AddChild for each child, then
 * AdjustScale.
 */
#include "client/features/zarnel/strikes/ui/zarnel_strikes_widgets.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "base/format.h"
#include "client/features/rewards/reward_extensions.h"
#include "engine/scene/game_object.h"

namespace qs::zarnel {
namespace {

constexpr float kItemWidth = 135;

void DestroyAll(std::vector<Handle<GameObject>>& children) {
  // Children may have been destroyed elsewhere, so each handle is tested first.
  for (const auto& each : std::exchange(children, {})) {
    if (each) DestroyNow(*each);
  }
}

}  // namespace

void ZarnelStrikesPortal::ApplyData(ZarnelStrikesPortalState state) {
  const bool hasBegun = state != ZarnelStrikesPortalState::Start;
  ProgressEffect->SetActive(hasBegun);
  ProgressBar->SetActive(hasBegun);
  CompletedEffect->SetActive(state == ZarnelStrikesPortalState::Completed);
}

ZarnelStrikesWeeklyRewardTileState TileStateOf(int level, int currentLevel) {
  using enum ZarnelStrikesWeeklyRewardTileState;
  // Levels count from 1, so with a current level of 0 each tile is locked.
  if (level == currentLevel) return Current;
  return level < currentLevel ? Previous : Locked;
}

// With a single level, the way is complete as soon as the player has reached that.
float ProgressOfLevels(int level, std::size_t count) {
  // Also catches an empty list, for which the unsigned count - 1 below would wrap around.
  if (count < 2) return level >= 1 ? 1 : 0;
  // Progress runs between the first and the last orb: of five levels, 1 gives 0, 3 gives 0.5 and 5
  // gives 1. Level 0 would be negative and is raised to 0.
  return std::clamp(static_cast<float>(level - 1) / static_cast<float>(count - 1), 0.0f, 1.0f);
}

void ZarnelStrikesWeeklyRewardView::ApplyData(const WeeklyReward& weeklyReward,
                                              ZarnelStrikesWeeklyRewardTileState state) {
  using enum ZarnelStrikesWeeklyRewardTileState;
  const bool isJackpotCard = rewards::RewardExtensions::IsJackpotCardOrb(weeklyReward.Reward);
  const bool isCurrent = state == Current;
  const float scale = isCurrent ? CompletedScale : 1;
  Orb->Configure(weeklyReward.Reward, nullptr);
  JackpotCard->SetActive(isJackpotCard);
  OrbEffect->SetActive(isJackpotCard);
  MainGroup->SetAlpha(state == Previous ? 0.5f : 1);
  CompletedPanel->SetActive(isCurrent);
  CurrentBackground->SetActive(isCurrent);
  RegularBackground->SetActive(!isCurrent);
  LockedPanel->SetActive(state == Locked);
  Rect().SetLocalScale({scale, scale, scale});
  Amount->Owner().SetActive(weeklyReward.OrbCount > 1);
  Amount->SetText(Format("{0}X", weeklyReward.OrbCount));
}

void CircularRewardsContainer::SetRewards(const rewards::RewardSeq& rewards) {
  Clear();
  // The positions depend on the total number, so the sequence is gathered before the first reward
  // is placed.
  const auto all = rewards.ToVector();
  for (std::size_t i = 0; i < all.size(); ++i) Place(all[i], PositionOf(i, all.size()));
}

void CircularRewardsContainer::Clear() { DestroyAll(_children); }

Vector3 CircularRewardsContainer::PositionOf(std::size_t index, std::size_t count) const {
  const float width = Container->Size().X;
  if (count == 1) return {};
  // Two rewards sit on opposite sides of the centre: a width of 300 and an offset of 0.25 put them
  // at 75 and -75.
  if (count == 2) return {width * TwoItemOffset * (index == 0 ? 1.0f : -1.0f), 0, 0};
  const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(index) / static_cast<float>(count);
  const float radius = width * 0.5f * (count < 5 ? *RadiusCoefficient : 1);
  // Sine for X and cosine for Y start the circle at (0, radius). Of four rewards, the second has a
  // quarter turn and lands at (radius, 0).
  return {std::sin(angle) * radius, std::cos(angle) * radius, 0};
}

void CircularRewardsContainer::Place(const std::shared_ptr<rewards::IReward>& reward, Vector3 position) {
  GameObject* child = nullptr;
  if (rewards::TypeOf(reward) == rewards::RewardType::RewardPack) {
    child = &BundleReward.Create(&Container->Owner());
  } else if (auto* view = RewardViews->GetRewardInstance(reward, Container->Owner())) {
    view->Configure(reward, nullptr);
    child = &view->Transform().Owner();
  }
  // A reward without a view is skipped, but its place on the circle stays empty, because the
  // positions were divided among the full number.
  if (!child) return;
  child->Rect().SetLocalPosition(position);
  _children.emplace_back(child);
}

void LinearContainer::Clear(std::size_t capacity) {
  DestroyAll(_children);
  // Must be the number of children that will follow, as both the spacing and the scale are derived
  // from it.
  _capacity = capacity;
}

void LinearContainer::AddChild(GameObject& child) {
  // The number of children so far is the new child's index. With a capacity of 5 and a width of
  // 400 they land at 0, 100, 200, 300 and 400; a lone child stays at 0.
  const float place = _capacity > 1 ? static_cast<float>(_children.size()) / static_cast<float>(_capacity - 1) : 0;
  child.SetParent(&Container->Owner(), Placement::Local);
  child.Rect().SetLocalPosition({place * Container->Size().X, 0, 0});
  _children.emplace_back(&child);
}

void LinearContainer::AdjustScale() {
  if (_capacity == 0) return;
  // Shrinks the children when their share of the width is below the item width, and does not
  // enlarge them. 810 for eight children is 101.25 each, and 101.25 / 135 gives 0.75.
  const float scale = std::clamp(Rect().Size().X / static_cast<float>(_capacity) / kItemWidth, 0.0f, 1.0f);
  for (const auto& each : _children) each->Rect().SetLocalScale({scale, scale, 1});
}

}  // namespace qs::zarnel
