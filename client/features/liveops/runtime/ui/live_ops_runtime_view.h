#pragma once

#include "client/gui/views/root_view.h"

namespace qs::liveops {

// Hosts the screens of an opened event, which come with the event's package.
class LiveOpsRuntimeView final : public views::RootView {
 public:
  Ref<GameObject> RootLayer{"RootLayer"};
};

}  // namespace qs::liveops
