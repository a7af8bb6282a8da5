#pragma once

#include <memory>
#include <string>

#include "base/cancellation.h"
#include "base/task.h"
#include "client/gui/views/managed_view.h"

namespace qs::views {

struct OpenOptions {
  std::shared_ptr<IPayloadInjector> Payload = nullptr;  // for the presenter
  bool ClosePopups = false;                             // those on other layers; one on the same layer is replaced
  Action OnViewShown = nullptr;
};

// Opens and closes all screens and popups:
//
//   _viewManager.OpenView(ViewDefinitions::ProfileView, {.Payload = Payload(ProfileTab::Badges)});
//
// The screen turns first where the view needs that; otherwise the view is on its layer when the call returns.
class IQuellstarViewManager {
 public:
  virtual ~IQuellstarViewManager() = default;

  virtual void OpenView(std::shared_ptr<IViewDefinition> definition, OpenOptions options = {}) = 0;
  // Ends once the view has opened, or fails as that does. Cancelling ends the wait, not the opening.
  virtual Task<> OpenViewAsync(std::shared_ptr<IViewDefinition> definition, std::shared_ptr<IPayloadInjector> payload,
                               CancellationToken token = {}) = 0;

  // Closing a later view on the layer leads back to the one that is there now, or to that of the definition.
  virtual void AddViewToHistoryOnLayer(const std::string& layerId) = 0;
  virtual void AddViewToHistoryOnLayer(const std::string& layerId, std::shared_ptr<IViewDefinition> definition) = 0;
  virtual void ClearHistory(const IManagedView& view) = 0;
  virtual void ClearHistory(const std::string& layerId) = 0;

  // Goes back to the view before it, where there was one.
  virtual void CloseView(IManagedView& view) = 0;
  virtual void CloseCurrentViewOnLayer(const std::string& layerId) = 0;
  // Neither goes back nor turns the screen.
  virtual void CloseViewOnLayerWithoutOrientationChange(const std::string& layerId) = 0;

  virtual bool IsViewOpen(const ViewDefinition& definition) const = 0;
  virtual bool HasViewOnLayer(const std::string& layerId) const = 0;
};

}  // namespace qs::views
