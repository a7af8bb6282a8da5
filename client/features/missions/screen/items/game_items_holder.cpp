/*
 * Drives the expansion from a single clock, _progress, which OnUpdate moves forwards while
 * expanded and backwards while collapsed. Sample turns that clock into each item's share and the
 * frame's height, so a change of direction halfway continues from the current picture.
 */
#include "client/features/missions/screen/items/game_items_holder.h"

#include <algorithm>

#include "engine/motion/animator.h"
#include "engine/ui/layout.h"

namespace qs::missions {

namespace {

constexpr AnimatorHash kExpansionProgress = "ExpansionProgress";

// The part of `duration` that has passed, from 0 to 1.
float ShareOf(float duration, float passed) {
  if (duration <= 0) return passed > 0 ? 1 : 0;
  return Clamp01(passed / duration);
}

}  // namespace

void GameItemsHolder::SetGameItemViews(std::vector<Handle<GameObject>> items) {
  _items = std::move(items);
  Sample();
}

void GameItemsHolder::SetIsExpanded(bool isExpanded) {
  _isExpanded = isExpanded;
  // Above 0 the items have already been placed, and activating them all would make the later ones
  // flash up.
  if (isExpanded && _progress == 0) PlaceItems();
}

void GameItemsHolder::HideImmediately() {
  _isExpanded = false;
  _progress = 0;
}

// A layout skips inactive objects, but the frame grows towards the place of the last item before that one appears.
void GameItemsHolder::PlaceItems() {
  if (_items.empty()) return;
  for (const auto& each : _items) each->SetActive(true);
  RebuildLayout(*_items.front()->Parent());
  Sample();
}

void GameItemsHolder::OnUpdate(float seconds) {
  _progress = std::clamp(_progress + (_isExpanded ? seconds : -seconds), 0.0f, *Duration + *ElementDuration);
  // At either end the clamp holds _progress still, so a resting list causes no layout work.
  if (_progress != _lastSampledProgress) Sample();
}

void GameItemsHolder::Sample() {
  if (_items.empty()) return;
  _lastSampledProgress = _progress;
  const float interval = *Duration / static_cast<float>(_items.size());
  float start = 0;
  for (const auto& each : _items) {
    // With a Duration of 1, an ElementDuration of 1 and four items, the starts are 0, 0.25, 0.5
    // and 0.75. At 0.5 the shares are 0.5, 0.25, 0 and 0, so two items are active.
    const float share = ShareOf(ElementDuration, _progress - start);
    each->SetActive(share > 0);
    if (auto* animator = each->Get<Animator>()) animator->SetFloat(kExpansionProgress, share);
    start += interval;
  }
  const auto revealed = static_cast<float>(qs::Ease(*Ease, ShareOf(Duration, _progress)));
  // The clamp cuts off an easing that overshoots. A base of 100 and a depth of 300 give 250 when
  // half is revealed.
  ParentTransform->SetSize(Axis::Vertical, *BaseSize + Clamp01(revealed) * Depth());
  MarkForLayout(ParentTransform->Owner());
}

float GameItemsHolder::Depth() const {
  const RectTransform& last = _items.back()->Rect();
  return -(last.LocalPosition().Y + last.LocalRectangle().Y);
}

}  // namespace qs::missions
