#pragma once

#include <memory>

#include "base/promise.h"
#include "client/gui/views/managed_view.h"

namespace qs::views {

// Creates views from their templates.
class IViewProvider {
 public:
  virtual ~IViewProvider() = default;

  // The new view is parented and initialised, but not yet played in. If nothing loads asynchronously, the promise is
  // already fulfilled on return. After the token is cancelled, no view is created and no failure is reported.
  virtual std::shared_ptr<IPromise<Handle<ManagedView>>> Instantiate(std::shared_ptr<ViewData> data, GameObject& parent,
                                                                     CancellationToken token = {}) = 0;
  // Releases a view that Instantiate returned.
  virtual void Destroy(ManagedView& view) = 0;
};

}  // namespace qs::views
