/*
 * Loads the cards and the trophies side by side while a progress bar fills, then calls the
 * payload's callback. Initialize sets up the picture first and spawns Load, which deals with the
 * outcome of both halves: success, a closed view, a season that is over, or an error. Each half
 * refreshes its model before it loads its bundle, and reports into its own sink.
 */
#include "client/features/collectables/entry/ui/collectables_loading_screen_presenter.h"

#include "base/progress/progress_aggregator.h"
#include "base/promise_bridge.h"
#include "base/when_all.h"
#include "client/core/app/restart_manager.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/collectables/cards/collectables_season_end_handler.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/collectables/collectables_seasonal_assets_download_manager.h"
#include "client/features/collectables/collectables_trophies_model.h"
#include "client/features/collectables/collectables_view_assets_manager.h"

namespace qs::collectables {
namespace {

constexpr errors::CataloguedError kCollectablesLoadingFailed{"ERROR_COLLECTABLES_LOAD_FAILED"};

}  // namespace

void CollectablesLoadingScreenPresenter::Initialize() {
  View().LoadingPanel->SetupView(
      _seasonalAssets.GetAssetObject<CollectablesLoadingScreenProvider>("LoadingScreenProvider"));
  Spawn(Load());
}

Task<> CollectablesLoadingScreenPresenter::Load() {
  // Taken before the first wait, so that it can still be asked after the view has closed.
  const CancellationToken closed = Token();
  try {
    ProgressAggregator progress(_progress);
    // Each half counts for 0.5. With the cards done and the trophies only refreshed, the bar
    // stands at 0.5 * 1 + 0.5 * 0.5 = 0.75.
    const ProgressSink cards = progress.Add(0.5f);
    const ProgressSink trophies = progress.Add(0.5f);
    co_await WhenAll({LoadCards(cards), LoadTrophies(trophies)});
    // The view may have closed during the wait, and then the callback must not fire.
    if (!closed.IsCancelled()) _payload.CollectablesLoadingComplete();
  } catch (...) {
    // A failure after closing no longer concerns the player, so it is dropped.
    if (closed.IsCancelled()) co_return;
    // A refusal because the season is over is not reported as an error; the screen just closes.
    if (IsRefusedAfterSeason(std::current_exception())) co_return CloseView();
    _errors.Report(kCollectablesLoadingFailed().CloneWithException(std::current_exception()),
                   _restarts.RestartAction());
  }
}

Task<> CollectablesLoadingScreenPresenter::LoadCards(ProgressSink progress) {
  co_await _collectables.Refresh();
  progress(0.5f);
  co_await _viewAssets.LoadCollectablesGeneralBundle({});
  progress(1);
}

Task<> CollectablesLoadingScreenPresenter::LoadTrophies(ProgressSink progress) {
  co_await ToTask(_trophies.Refresh(), Token());
  progress(0.5f);
  co_await _viewAssets.LoadCollectablesTrophiesBundle({});
  progress(1);
}

}  // namespace qs::collectables
