/*
 * Waits for the charm assets, then hands the widget template to the view.
 */
#include "client/features/charms/in_game/ui/charms_in_game_widget_container_presenter.h"

#include "client/features/charms/assets/charms_main_asset_download_manager.h"
#include "client/features/charms/parts/charms_assets_preload_command.h"

namespace qs::charms {

Task<> CharmsInGameWidgetContainerPresenter::CreateWidget() {
  const CancellationToken closed = Token();
  co_await _preload.Execute({}, closed);
  const auto widget = _assets.GetInGameWidgetTemplate();
  // Nothing is created without a template, or if the view was closed during the wait.
  if (widget && !closed.IsCancelled()) View().CreateWidget(*widget);
}

}  // namespace qs::charms
