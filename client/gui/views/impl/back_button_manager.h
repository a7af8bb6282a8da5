#pragma once

#include "base/container.h"

namespace qs::views {

class ILayerTransformProvider;
class IViewManager;

// Closes an open menu, or routes the back key to the topmost view that has BlocksBackButton set, or to a listener that
// is above it on a layer without a view. What keeps the player from tapping a view, such as the loading panel during a
// purchase, also keeps the key from it.
class BackButtonManager final : public Object {
 public:
  BackButtonManager();

 private:
  void OnUpdated();
  bool IsInputBlocked() const;

  ILayerTransformProvider& _layers = Inject<ILayerTransformProvider>();
  IViewManager& _viewManager = Inject<IViewManager>();
};

}  // namespace qs::views
