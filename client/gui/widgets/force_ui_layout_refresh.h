#pragma once

#include "engine/scene/fields.h"

namespace qs::widgets {

// Lays its object out once more, a frame after that is first enabled, for content that has its size only then.
class ForceUILayoutRefresh final : public Component {
 public:
  Setting<bool> RefreshOnEnable{"_refreshOnEnable", true};

  // A frame later, and however often it is asked for.
  void RefreshLayoutImmediately();

 private:
  void OnEnabled() override;
  Routine Refresh();

  bool _isLayoutRefreshed = false;
};

}  // namespace qs::widgets
