#pragma once

#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/task.h"
#include "client/gui/views/managed_view.h"

namespace qs::views {

struct OpenOptions {
  std::shared_ptr<IPayloadInjector> Payload = nullptr;  // for the presenter
  bool ClosePopups = false;                             // on other layers; a popup on the same layer is replaced
  Action OnViewShown = nullptr;
};

// Opens and closes all screens and popups:
//
//   _viewManager.OpenView(ViewDefinitions::ProfileView, {.Payload = Payload(ProfileTab::Badges)});
//
// If the view needs another orientation, the screen rotates first.
class IQuellstarViewManager {
 public:
  virtual ~IQuellstarViewManager() = default;

  virtual void OpenView(std::shared_ptr<const ViewDefinition> definition, OpenOptions options = {}) = 0;
  // Completes when the view has opened, and fails if opening fails. Cancelling stops the wait and, until the screen has
  // rotated, the opening too.
  virtual Task<> OpenViewAsync(std::shared_ptr<const ViewDefinition> definition,
                               std::shared_ptr<IPayloadInjector> payload, CancellationToken token = {}) = 0;

  // Adds the layer's current view, or the given one, to the history, so that closing a later view returns to it.
  virtual void AddViewToHistoryOnLayer(const std::string& layerId) = 0;
  virtual void AddViewToHistoryOnLayer(const std::string& layerId,
                                       std::shared_ptr<const ViewDefinition> definition) = 0;
  virtual void ClearHistory(const IManagedView& view) = 0;
  virtual void ClearHistory(const std::string& layerId) = 0;

  // Returns to the previous view in the layer's history, if there is one.
  virtual void CloseView(IManagedView& view) = 0;
  virtual void CloseCurrentViewOnLayer(const std::string& layerId) = 0;
  // Does not return to the previous view and does not rotate the screen.
  virtual void CloseViewOnLayerWithoutOrientationChange(const std::string& layerId) = 0;

  virtual bool IsViewOpen(const ViewDefinition& definition) const = 0;
  virtual bool HasViewOnLayer(const std::string& layerId) const = 0;
};

}  // namespace qs::views
