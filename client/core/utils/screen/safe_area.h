#pragma once

#include "engine/scene/component.h"

namespace qs::utils {

// Keeps its rectangle clear of notches and system bars, as they are when it is created. The parent fills the screen.
class SafeArea final : public Component {
 public:
  void OnCreated() override;
};

}  // namespace qs::utils
