/*
 * Keeps a tile's meta display in step with its counter. Two things drive it: the counter's
 * ProgressChanged event redraws the panels, markers and timer, while the frame update redraws only
 * the timer. Both go through the virtual RefreshTimer, which either shows the countdown or calls
 * HandleTimerExpired, and the static variant overrides these steps to add its bar. The counter is
 * held from Initialise to ResetSubscriptions.
 */
#include "client/features/lobby/tiles/ui/slot_meta_view.h"

#include <algorithm>

#include "base/log/log.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/gui/widgets/timer_extensions.h"

template class qs::KnownComponent<qs::lobby::SlotMetaView>;
template class qs::KnownComponent<qs::lobby::StaticSlotMetaView>;

namespace qs::lobby {

using widgets::TimerExtensions;

// The counter must not be null. Any former counter is dropped first, so a reused view doesn't
// follow two, and the direct call at the end shows the present state without waiting for a change.
void SlotMetaView::Initialise(std::shared_ptr<slots::ISlotMetaCounter> counter) {
  ResetSubscriptions();
  _counter = std::move(counter);
  _counter->ProgressChanged += {this, &SlotMetaView::OnProgressChanged};
  OnProgressChanged();
}

void SlotMetaView::ResetSubscriptions() {
  if (_counter) _counter->ProgressChanged -= {this, &SlotMetaView::OnProgressChanged};
  _counter = nullptr;
}

void SlotMetaView::SetExpansionProgress(float progress) {
  progress = Clamp01(progress);
  // With the default scales of 1 and 1.2, a progress of 0.5 gives 1.1.
  const float scale = Lerp(*TallTileScale, *ExtendedTileScale, progress);
  Rect().SetLocalScale({scale, scale, scale});
  Rect().SetLocalPosition(Lerp(*TallTilePosition, *ExtendedTilePosition, progress));
}

void SlotMetaView::OnUpdate(float) {
  if (_counter && !_counter->IsLoading()) RefreshTimer();
}

void SlotMetaView::OnProgressChanged() {
  if (!_counter) return;  // an earlier listener of the same event has reset the tile
  const bool isLoading = _counter->IsLoading();
  LoaderPanel->SetActive(isLoading);
  MainPanel->SetActive(!isLoading);
  if (isLoading) return;
  RefreshTimer();
  UpdateProgressViews();
}

void SlotMetaView::RefreshTimer() {
  const TimeSpan timeLeft = _counter->TimeLeft();
  if (timeLeft <= TimeSpan()) return HandleTimerExpired();
  ShowCountdown(timeLeft);
}

void SlotMetaView::ShowCountdown(TimeSpan time) {
  TimerPanel->SetActive(true);
  Countdown->SetTime(time);
}

void SlotMetaView::UpdateProgressViews() {
  int point = 0;
  // With 2 points and 3 markers, the first two are on and the third is off.
  for (const auto& marker : ProgressViews) marker->SetActive(++point <= _counter->PointsCount());
}

void StaticSlotMetaView::UpdateProgressViews() {
  // At least the first marker is shown: 0 points light marker 1, and 2 points light marker 2
  // alone.
  const int shown = std::max(Counter().PointsCount(), 1);
  int point = 0;
  for (const auto& marker : ProgressViews) marker->SetActive(++point == shown);
}

void StaticSlotMetaView::HandleTimerExpired() {
  const TimeSpan duration = Counter().DecayDuration();
  ShowCountdown(duration);
  ProgressBar->SetProgress(TimerExtensions::GetProgress(duration, duration));
}

void StaticSlotMetaView::RefreshTimer() {
  if (!Counter().IsAvailable()) {
    TimerPanel->SetActive(false);  // a reused view would still show another game's time
    return ProgressBar->SetProgress(StaticTime > 0 ? 1 : 0);
  }
  // Must come before the base call, which may find the time expired and then set the bar again
  // through HandleTimerExpired.
  ProgressBar->SetProgress(TimerExtensions::GetProgress(Counter().TimeLeft(), Counter().DecayDuration()));
  SlotMetaView::RefreshTimer();
}

std::shared_ptr<const SlotMetaView> SlotMetaViewFactory::GetSlotMetaViewTemplate(
    const slots::ISlotMetaCounter* counter, assets::IAssetBundlesService& assetBundles) {
  if (!counter) return nullptr;
  const auto root = assetBundles.LoadAsset<GameObject>("slot_meta_tile_view_" + counter->FeatureName());
  // The returned pointer shares ownership of the root, so the template stays loaded as long as the
  // view is held.
  if (const auto* view = root ? root->Get<SlotMetaView>() : nullptr) return {root, view};
  Log::Warn(nullptr, "The slot meta template of {0} is missing", counter->FeatureName());
  return nullptr;
}

}  // namespace qs::lobby
