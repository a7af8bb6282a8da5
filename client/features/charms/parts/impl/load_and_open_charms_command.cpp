/*
 * Starts the load of what the charms screens need and opens the loading screen on it without
 * waiting. The screen gets the task, its progress and its cancellation source through one shared
 * reference, along with the destination.
 */
#include "client/features/charms/parts/impl/load_and_open_charms_command.h"

#include <utility>

#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/parts/charms_assets_preload_command.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::charms {

void LoadAndOpenCharmsCommand::Execute(std::string sourceLocation, CharmsDestinationView destination) {
  const auto loading = Make<TaskReference<>>();
  // Must exist before the next line, which takes its token.
  loading->CancellationTokenSource.emplace();
  loading->Task = Load(loading->Sink(), loading->CancellationTokenSource->Token());
  _viewManager.OpenView(
      views::ViewDefinitions::CharmsLoadingScreen,
      {.Payload = views::Payload(CharmsLoadingScreenPayload{loading, std::move(sourceLocation), destination})});
}

// Without the catalogue, a summon would take the player's shards and reveal nothing.
Task<> LoadAndOpenCharmsCommand::Load(ProgressSink progress, CancellationToken token) {
  co_await _preload.Execute(std::move(progress), std::move(token));
  // A catalogue that is already there is not fetched again.
  if (!_charms.HasAnyCharms()) co_await _charms.Refresh();
}

}  // namespace qs::charms
