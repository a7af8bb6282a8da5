/*
 * Opens and closes views so that the screen has turned before the view manager is asked for a
 * view. Both ways of opening go through TurnFor, which tells the orientation manager about the
 * view and may first wait for a portrait game to finish opening. Closing consults the history: the
 * previous view is opened on top of the current one, or, if there is none, the view just closes.
 */
#include "client/gui/views/impl/quellstar_view_manager.h"

#include "base/promise_bridge.h"
#include "base/task_utils.h"
#include "client/core/app/restart_manager.h"
#include "client/gui/views/impl/view_layer.h"
#include "client/gui/views/orientation_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "engine/waits.h"

namespace qs::views {

QuellstarViewManager::QuellstarViewManager() {
  Inject<app::IRestartNotifier>().CommandsEnded += {this, &QuellstarViewManager::OnRestart};
}

// A player can tap two buttons at once. Then the first one counts, which is no fault.
void QuellstarViewManager::OpenView(std::shared_ptr<const ViewDefinition> definition, OpenOptions options) {
  TaskUtils::ForgetAndIgnoreExceptions<LayerBusyException>(Open(std::move(definition), std::move(options)));
}

Task<> QuellstarViewManager::Open(std::shared_ptr<const ViewDefinition> definition, OpenOptions options) {
  // The popups close without turning the screen, and TurnFor settles the orientation once with the
  // new view counted. Otherwise closing a landscape popup could turn the screen to portrait just
  // before a landscape view opens.
  if (options.ClosePopups) ClosePopupsAround(*definition);
  co_await TurnFor(definition);
  auto opened = _viewManager.OpenView(definition, options.Payload)->ViewOpened;
  // Without a callback, the task ends as soon as the view is requested and does not wait until it
  // has opened.
  if (!options.OnViewShown) co_return;
  co_await ToTask(std::move(opened));
  options.OnViewShown();
}

// Unlike OpenView, this passes exceptions on to the awaiting caller, LayerBusyException included.
Task<> QuellstarViewManager::OpenViewAsync(std::shared_ptr<const ViewDefinition> definition,
                                           std::shared_ptr<IPayloadInjector> payload, CancellationToken token) {
  co_await TurnFor(definition, token);
  auto opened = _viewManager.OpenView(definition, std::move(payload))->ViewOpened;
  co_await ToTask(std::move(opened), token);
}

Task<> QuellstarViewManager::TurnFor(std::shared_ptr<const ViewDefinition> definition, CancellationToken token) {
  // Taken before the first wait, so the checks below concern the run in which the call began.
  const CancellationToken run = _run.Token();
  if (definition->IsForcedLandscape && IsPortraitGameOpening()) {
    while (IsPortraitGameOpening()) co_await NextFrame(token);
    co_await NextFrame(token);  // the game's screen is laid out until the end of the frame in which it opens
    // Checked before the orientation manager is called, so that a request from a cancelled run
    // does not mark its layer.
    run.ThrowIfCancelled();
  }
  co_await _orientationManager.OpenView(std::move(definition), std::move(token));
  // The run can also be cancelled during the turn; throwing here keeps the callers from opening
  // the view.
  run.ThrowIfCancelled();
}

// The game and its screen measure the display only once, so it must not turn before they are open.
bool QuellstarViewManager::IsPortraitGameOpening() const {
  if (!_orientationManager.IsInPortraitGame()) return false;
  IManagedView* game = _viewManager.GetView(*ViewDefinitions::Game);
  // The portrait flag can be set before the game's view exists, so a missing view counts as still
  // opening.
  return !game || !game->Transition().IsPlayInComplete();
}

void QuellstarViewManager::ClosePopupsAround(const ViewDefinition& definition) {
  for (const char* each : {ViewLayerNames::Popups, ViewLayerNames::PopupsUpper}) {
    // The definition's own layer is left out, as the new view replaces what is there. A view on
    // Popups closes only PopupsUpper; one on neither layer closes both.
    if (definition.LayerId != each) CloseViewOnLayerWithoutOrientationChange(each);
  }
}

void QuellstarViewManager::CloseViewOnLayerWithoutOrientationChange(const std::string& layerId) {
  IManagedView* view = _viewManager.GetLayer(layerId).CurrentView();
  // A view that is already closing is left to finish, so it is not closed twice.
  if (!view || view->IsClosing()) return;
  _orientationManager.CloseViewWithoutOrientationChange(layerId);
  view->CloseView();
}

void QuellstarViewManager::CloseCurrentViewOnLayer(const std::string& layerId) {
  if (IManagedView* view = _viewManager.GetLayer(layerId).CurrentView()) CloseView(*view);
}

void QuellstarViewManager::CloseView(IManagedView& view) { Spawn(Close(&view)); }

// If there is a previous view, opening it on the same layer closes this one.
Task<> QuellstarViewManager::Close(Handle<IManagedView> view) {
  // This takes the returned view out of the history as well as the shown one. Opening it below
  // puts it back if its definition asks for history.
  const auto previous = _history.GetPrevious(*view->ViewDef());
  if (!previous) {
    // The turn is not awaited, so the view closes without waiting for the rotation.
    Spawn(_orientationManager.CloseView(view->ViewDef()->LayerId));
    view->CloseView();
    co_return;
  }
  co_await TurnFor(previous->Definition);
  _viewManager.OpenView(previous->Definition, previous->Payload);
}

void QuellstarViewManager::AddViewToHistoryOnLayer(const std::string& layerId,
                                                   std::shared_ptr<const ViewDefinition> definition) {
  // Only records a request without a payload, so that going back can lead to a view that was never
  // opened. It is appended even if the history already holds a view with the same id.
  _history.AddViewToHistoryOnLayer(layerId, std::make_shared<ViewData>(std::move(definition)));
}

bool QuellstarViewManager::IsViewOpen(const ViewDefinition& definition) const {
  return _viewManager.IsViewOpened(definition);
}

bool QuellstarViewManager::HasViewOnLayer(const std::string& layerId) const {
  return _viewManager.GetLayer(layerId).HasView();
}

}  // namespace qs::views
