#pragma once

#include <memory>
#include <string>

#include "base/event.h"
#include "client/gui/views/managed_view.h"

namespace qs::views {

// Shows one view at a time. A new view waits until the current one has played out.
class IViewLayer {
 public:
  virtual ~IViewLayer() = default;

  Event<> AddViewStarted;
  Event<std::shared_ptr<ViewData>> ViewAdded;  // raised when the view has played in
  Event<> RemoveViewStarted;
  Event<std::shared_ptr<ViewData>> ViewRemoved;
  Event<> AllViewsRemoved;  // raised only if no other view is about to open
  // A newer request took the place of one that was still waiting for the current view to play out.
  Event<std::shared_ptr<ViewData>> RequestReplaced;
  Event<bool> FocusChanged;

  virtual const std::string& LayerId() const = 0;
  // Null if there is no view.
  virtual IManagedView* CurrentView() const = 0;
  virtual bool HasFocus() const = 0;
  virtual bool IsFocusIgnored() const = 0;
  // Whether there is a view, or one is being loaded.
  virtual bool HasView() const = 0;

  // Removes the view at once, without playing it out. Views that are loading or waiting are dropped.
  virtual void ClearLayer() = 0;
};

}  // namespace qs::views
