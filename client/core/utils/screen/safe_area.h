#pragma once

#include "engine/scene/component.h"

namespace qs::utils {

// Keeps its rectangle clear of notches and system bars, measured once at creation. The parent must fill the screen.
class SafeArea final : public Component {
 public:
  void OnCreated() override;
};

}  // namespace qs::utils
