#pragma once

#include <memory>
#include <string>

#include "base/event.h"
#include "client/gui/views/managed_view.h"

namespace qs::views {

// A place for one view at a time. A view that opens while another is there waits until that has played out.
class IViewLayer {
 public:
  virtual ~IViewLayer() = default;

  Event<> AddViewStarted;
  Event<std::shared_ptr<ViewData>> ViewAdded;  // it has played in
  Event<> RemoveViewStarted;
  Event<std::shared_ptr<ViewData>> ViewRemoved;
  Event<> AllViewsRemoved;  // and none is about to come
  Event<bool> FocusChanged;

  virtual const std::string& LayerId() const = 0;
  // None while there is no view.
  virtual IManagedView* CurrentView() const = 0;
  virtual bool HasFocus() const = 0;
  virtual bool IsFocusIgnored() const = 0;
  // Whether there is a view, or one is being loaded.
  virtual bool HasView() const = 0;

  // Removes the view at once, without playing it out. What was on its way to the layer never shows.
  virtual void ClearLayer() = 0;
};

}  // namespace qs::views
