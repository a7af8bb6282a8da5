#pragma once

#include <memory>

#include "base/promise.h"
#include "client/gui/views/managed_view.h"

namespace qs::views {

// Makes views from their templates.
class IViewProvider {
 public:
  virtual ~IViewProvider() = default;

  // The view is placed and initialised, and waits to be played in. Where nothing needs time to load, it is there when
  // the call returns. Once the token is cancelled, no view is made and no failure is reported.
  virtual std::shared_ptr<IPromise<Handle<ManagedView>>> Instantiate(std::shared_ptr<ViewData> data, GameObject& parent,
                                                                     CancellationToken token = {}) = 0;
  // Takes it back.
  virtual void Destroy(ManagedView& view) = 0;
};

}  // namespace qs::views
