/*
 * Puts the app's rules about orientation and history on top of IViewManager: callers open and
 * close views by definition or layer id, and either return at once or wait on a task. The history
 * calls go straight to the history handler. Openings are tied to the current run of the client
 * through _run, which a restart replaces.
 */
#pragma once

#include "base/container.h"
#include "client/gui/views/impl/layer_history.h"
#include "client/gui/views/quellstar_view_manager.h"

namespace qs::views {

class IQuellstarOrientationManager;
class IViewManager;

class QuellstarViewManager final : public Object, public IQuellstarViewManager {
 public:
  QuellstarViewManager();

  void OpenView(std::shared_ptr<const ViewDefinition> definition, OpenOptions options) override;
  Task<> OpenViewAsync(std::shared_ptr<const ViewDefinition> definition, std::shared_ptr<IPayloadInjector> payload,
                       CancellationToken token) override;

  void AddViewToHistoryOnLayer(const std::string& layerId) override { _history.AddViewToHistoryOnLayer(layerId); }
  void AddViewToHistoryOnLayer(const std::string& layerId, std::shared_ptr<const ViewDefinition> definition) override;
  // The view must already have its definition, because the layer id is read from there. The
  // history of the whole layer goes, not only the entry of this view.
  void ClearHistory(const IManagedView& view) override { ClearHistory(view.ViewDef()->LayerId); }
  void ClearHistory(const std::string& layerId) override { _history.Clear(layerId); }

  void CloseView(IManagedView& view) override;
  void CloseCurrentViewOnLayer(const std::string& layerId) override;
  void CloseViewOnLayerWithoutOrientationChange(const std::string& layerId) override;

  bool IsViewOpen(const ViewDefinition& definition) const override;
  bool HasViewOnLayer(const std::string& layerId) const override;

 private:
  Task<> Open(std::shared_ptr<const ViewDefinition> definition, OpenOptions options);
  Task<> Close(Handle<IManagedView> view);
  void ClosePopupsAround(const ViewDefinition& definition);
  // Cancelled if the client restarts meanwhile, so that the old run's view does not open in the new run.
  Task<> TurnFor(std::shared_ptr<const ViewDefinition> definition, CancellationToken token = {});
  bool IsPortraitGameOpening() const;
  // The new source is in place before the old one is cancelled, so code that runs because of the
  // cancellation already gets a token of the new run.
  void OnRestart() { std::exchange(_run, {}).Cancel(); }

  IViewManager& _viewManager = Inject<IViewManager>();
  QuellstarHistoryHandler& _history = Inject<QuellstarHistoryHandler>();
  IQuellstarOrientationManager& _orientationManager = Inject<IQuellstarOrientationManager>();
  // Replaced at a restart, so a token taken from it counts only for the run in which it was taken.
  CancellationSource _run;
};

}  // namespace qs::views
