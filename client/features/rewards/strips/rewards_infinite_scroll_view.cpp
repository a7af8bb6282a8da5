/*
 * Combines rewards into items laid side by side and slides their parent left, one item at a time.
 * SetRewards builds the items and, if there is more than one group, the dots and a delayed start;
 * StartScroll then builds the whole movement as one sequence. The number of groups in _combined
 * decides whether anything moves, so a single item stays still without dots. Enabling the
 * component starts again from the first item.
 */
#include "client/features/rewards/strips/rewards_infinite_scroll_view.h"

#include <algorithm>
#include <limits>

#include "api/shared/records.h"
#include "base/enum_name.h"
#include "base/log/log.h"
#include "client/core/utils/scene_object_extensions.h"
#include "engine/motion/rect_tweens.h"
#include "engine/ui/layout.h"

template class qs::KnownComponent<qs::rewards::RewardsInfiniteScrollView>;

namespace qs::rewards {
namespace {

constexpr float kFiftyPercent = 0.5f;  // the part of a move after which the next dot lights

}  // namespace

void RewardsInfiniteScrollView::SetRewards(const WrappedRewardList& rewards, IRewardView::Multiplier multiplier) {
  if (rewards.empty()) return;
  Clear();
  _combined = CombinedReward::Combine(rewards);
  // Unsupported types go before items and dots are made, so that the three lists share their
  // indices and GroupedRewardCount leaves them out.
  std::erase_if(_combined,
                [&](const CombinedReward& each) { return !RewardViews->IsRewardTypeSupported(each.RewardType()); });

  for (const CombinedReward& each : _combined) {
    _items.push_back(MakeItem(each, multiplier));
    // _combined is already complete here, so HasSeveral gives the same answer on each pass.
    if (HasSeveral()) _indicators.emplace_back(&IndicatorTemplate.Create(IndicatorParent.Get()));
  }
  if (!HasSeveral()) return;
  _items.push_back(MakeItem(_combined.front(), multiplier));
  LightIndicator(0);
  RebuildLayout(RewardsParent->Owner());
  StartDelayedInfiniteScroll();
}

void RewardsInfiniteScrollView::Clear() {
  _combined.clear();
  RemoveItems();
  ResetRewardAnimation();
}

void RewardsInfiniteScrollView::RemoveItems() {
  using utils::SceneObjectExtensions;
  for (const auto& each : _items) {
    if (each) SceneObjectExtensions::HideAndDestroy(*each);
  }
  for (const auto& each : _indicators) {
    if (each) SceneObjectExtensions::HideAndDestroy(each->Owner());
  }
  _items.clear();
  _indicators.clear();
}

Handle<GameObject> RewardsInfiniteScrollView::MakeItem(const CombinedReward& reward,
                                                       const IRewardView::Multiplier& multiplier) {
  GameObject& parent = RewardsParent->Owner();
  const auto raw = WrappedRewardExtension::ToRawRewards(reward.Rewards);
  if (UseQuantityForCollectables && reward.RewardType() == WrappedRewardType::CollectableBox) {
    CollectableBoxRewardView* boxes = RewardViews->GetCollectablesBoxReward(parent);
    boxes->ConfigureWithTotalQuantity(raw);
    return &boxes->Owner();
  }
  IRewardView* view = RewardViews->GetRewardInstance(reward.RewardType(), parent);
  // The empty handle keeps its slot, so that _items[i] still belongs to _combined[i]. Code that
  // uses an item has to check the handle.
  if (!view) {
    Log::Warn(this, "There was no reward type for {0} for rewards infinite scroll view", EnumName(reward.RewardType()));
    return {};
  }
  view->ConfigureWithTotalAmount(raw, nullptr, multiplier);
  return &view->Transform().Owner();
}

void RewardsInfiniteScrollView::StartDelayedInfiniteScroll() {
  // One pending start is enough even if the rewards change meanwhile, because StartScroll reads
  // the items when it fires.
  if (_pendingStart) return;
  _pendingStart = DelayedCall(InitialWaitDuration, {this, &RewardsInfiniteScrollView::StartScroll}).IgnoreTimeScale();
}

void RewardsInfiniteScrollView::StartScroll() {
  // StartDelayedInfiniteScroll tests this handle to see whether a start is already waiting.
  _pendingStart = {};
  _scroll.Kill();
  // Checked again because the strip may have been cleared or given a single kind during the wait.
  if (!HasSeveral()) return;
  // Takes all items, the copy included, as equally wide: a parent of 300 with three items moves by
  // 100.
  const float itemWidth = RewardsParent->Size().X / static_cast<float>(_items.size());
  // A loop makes one more move, onto the copy of the first item. Two kinds need two moves in a
  // loop and one without.
  const std::size_t moves = PlayInLoop ? _combined.size() : _combined.size() - 1;
  Sequence sequence = Sequence::Create();
  // The time at which the current move begins within the sequence. With waits of 1 s and moves of
  // 1.5 s, the moves begin at 1 and 3.5 s and the dots change at 1.75 and 4.25 s.
  float start = 0;
  for (std::size_t next = 1; next <= moves; ++next) {
    start += WaitDuration;
    // Counted from the origin, not from the last place, so the scroll has to begin with the parent
    // at zero.
    const Vector3 place{-itemWidth * static_cast<float>(next), 0};
    sequence =
        sequence.AppendInterval(WaitDuration)
            .Append(TweenLocalPosition(*RewardsParent, place, AnimationDuration).SetEase(*Ease))
            .InsertCallback(start + AnimationDuration * kFiftyPercent, {this, [this, next] { LightIndicator(next); }});
    start += AnimationDuration;
  }
  // Leaves the last item in view for one more wait before StepComplete is raised.
  if (!PlayInLoop) sequence = sequence.AppendInterval(WaitDuration);
  _scroll = sequence.SetLoops(PlayInLoop ? std::numeric_limits<int>::max() : 1).OnStepComplete({this, [this] {
                                                                                                  StepComplete();
                                                                                                }});
}

void RewardsInfiniteScrollView::LightIndicator(std::size_t index) {
  // The move onto the copy passes an index equal to the number of dots, which wraps to the first:
  // with two dots, 2 becomes 0.
  _currentIndicator = index < _indicators.size() ? index : 0;
  for (std::size_t i = 0; i < _indicators.size(); ++i) {
    if (_indicators[i]) _indicators[i]->SetLit(i == _currentIndicator);
  }
}

void RewardsInfiniteScrollView::ResetRewardAnimation() {
  _scroll.Kill();
  if (RewardsParent) RewardsParent->SetLocalPosition({});
}

void RewardsInfiniteScrollView::PlayRewardAnimation() {
  ResetRewardAnimation();
  if (!HasSeveral()) return;
  LightIndicator(0);
  StartDelayedInfiniteScroll();
}

void RewardsInfiniteScrollView::OnEnabled() {
  // Does nothing until SetRewards has made at least two groups.
  if (HasSeveral()) PlayRewardAnimation();
}

void RewardsInfiniteScrollView::OnDisabled() {
  if (!HasSeveral()) return;
  ResetRewardAnimation();
  LightIndicator(0);
}

void RewardsInfiniteScrollView::Dispose() {
  _scroll.Kill();
  _pendingStart.Kill();
}

int RewardsInfiniteScrollView::GroupedRewardCount() const { return static_cast<int>(_combined.size()); }

void RewardsInfiniteScrollView::SetRewardsWithBaseRewards(const WrappedRewardList& rewards,
                                                          const BaseRewards& baseRewards) {
  SetRewards(rewards);
  for (std::size_t i = 0; i < _items.size(); ++i) {
    // The modulo gives the copy the type of the first item: with two groups, item 2 maps to group
    // 0. Without groups there are no items either, so it does not divide by zero.
    const CombinedReward& shown = _combined[i % _combined.size()];
    if (_items[i]) LabelItem(*_items[i], shown.RewardType(), baseRewards);
  }
}

void RewardsInfiniteScrollView::LabelItem(const GameObject& item, WrappedRewardType type,
                                          const BaseRewards& baseRewards) {
  const auto amountOf = [&](RewardType wanted) {
    // The first entry of a type wins and later ones are ignored. Without an entry the optional is
    // empty and the label is left alone.
    const auto found = std::ranges::find(baseRewards, wanted, [](const auto& each) { return each->Type; });
    return found == baseRewards.end() ? std::optional<std::int64_t>() : (*found)->Value;
  };
  const auto labelCurrency = [&](RewardType wanted) {
    const auto amount = amountOf(wanted);
    auto* view = item.Get<CurrencyRewardView>();
    if (amount && view) view->SetBaseReward(*amount);
  };
  switch (type) {
    case WrappedRewardType::Coins:
      return labelCurrency(RewardType::Coins);
    case WrappedRewardType::Zarnel:
      return labelCurrency(RewardType::Zarnel);
    case WrappedRewardType::Gems:
      return labelCurrency(RewardType::Gems);
    case WrappedRewardType::RewardPack: {
      const auto amount = amountOf(RewardType::RewardPack);
      // The pack view is looked up among the children, while a currency view is expected on the
      // item itself.
      auto* view = item.GetInChildren<RewardPackView>();
      if (amount && view) view->SetBaseReward(*amount);
      return;
    }
    default:
      return;
  }
}

}  // namespace qs::rewards
