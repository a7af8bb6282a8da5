#pragma once

#include "engine/scene/fields.h"

namespace qs::widgets {

// Rebuilds its object's layout one frame after it is first enabled, for content whose size is known only then.
class ForceUILayoutRefresh final : public Component {
 public:
  Setting<bool> RefreshOnEnable{"_refreshOnEnable", true};

  // Despite the name, the refresh happens in the next frame. Every call causes one.
  void RefreshLayoutImmediately();

 private:
  void OnEnabled() override;
  Routine Refresh();

  bool _isLayoutRefreshed = false;
};

}  // namespace qs::widgets
