#pragma once

#include "base/container.h"

namespace qs::views {

class IViewManager;

// Routes the back key to the topmost view that has BlocksBackButton set.
class BackButtonManager final : public Object {
 public:
  BackButtonManager();

 private:
  void OnUpdated();

  IViewManager& _viewManager = Inject<IViewManager>();
};

}  // namespace qs::views
