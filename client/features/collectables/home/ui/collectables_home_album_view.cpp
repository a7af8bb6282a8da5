/*
 * Puts the album page together from the current set, the jackpot letters and the prestige view,
 * and plays their news in that order. StartSynchronisingView runs one outer routine, which starts
 * a routine for each part and waits for it. _step holds the part that was started last, so
 * StopSynchronisingView can end both layers.
 */
#include "client/features/collectables/home/ui/collectables_home_album_view.h"

#include "base/log/log.h"
#include "client/features/collectables/domain/album.h"
#include "client/features/collectables/home/ui/collectables_home_view_configuration.h"
#include "engine/scene/routine_runner.h"

namespace qs::collectables {

void CollectablesHomeAlbumView::SetupView(const CollectablesHomeViewConfiguration& configuration) {
  // Comes first, because the setup below may destroy cards that a running synchronisation is still
  // using.
  StopSynchronisingView();
  AlbumSetView->SetupView(configuration);
  if (auto letters = CollectablesExtensions::GetJackpotSet(configuration.Album->Sets())) {
    JackpotView->SetupView(std::move(letters));
  } else {
    Log::Warn(this, "No Jackpot Set found...");
  }
  PrestigeView->SetPrestigeButton(configuration.CanPlayerUpgradeToPrestige);
  PrestigeView->SetPrestigeBadge(configuration.IsCurrentSetPrestige, configuration.CurrentReplay);
  PrestigeView->SetPrestigeParticles(configuration.IsCurrentSetPrestige);
}

int CollectablesHomeAlbumView::CanBeSynchronisedItemViewsCount() const {
  return AlbumSetView->CanBeSynchronisedItemViewsCount() + JackpotView->CanBeSynchronisedItemViewsCount();
}

RoutineHandle CollectablesHomeAlbumView::StartSynchronisingView() {
  return _synchronisation = StartRoutine(SynchroniseView());
}

Routine CollectablesHomeAlbumView::SynchroniseView() {
  // Counted before the start, since playing the set lowers the flags of its cards and a later
  // count would miss them.
  const bool hasBoth =
      AlbumSetView->CanBeSynchronisedItemViewsCount() > 0 && JackpotView->CanBeSynchronisedItemViewsCount() > 0;
  co_yield Wait::ForSeconds(StartSynchroniseViewDelay);
  _step = AlbumSetView->StartRoutine(AlbumSetView->SynchroniseView());
  co_yield Wait::ForRoutine(_step);
  // The longer pause separates two visible parts. If either has nothing to play, one frame is
  // enough.
  co_yield hasBoth ? Wait::ForSeconds(InBetweenSynchronisationInterval) : Wait::NextFrame();
  _step = JackpotView->StartRoutine(JackpotView->SynchroniseView());
  co_yield Wait::ForRoutine(_step);
}

void CollectablesHomeAlbumView::StopSynchronisingView() {
  // With no run in progress nothing is refreshed, so views that wait for their animation keep
  // waiting.
  if (!RoutineRunner::IsRunning(_synchronisation)) return;
  StopRoutine(_synchronisation);
  // Both routines end before the refresh, or they would go on to the next card or letter. The
  // routine of a single card is stopped by that card's own RefreshView.
  StopRoutine(_step);
  AlbumSetView->RefreshView();
  JackpotView->RefreshView();
}

}  // namespace qs::collectables
