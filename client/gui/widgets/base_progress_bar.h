#pragma once

#include "engine/scene/component.h"

namespace qs::widgets {

// Shows progress from 0 to 1. Templates decide which form it has.
class BaseProgressBar : public Component {
 public:
  virtual float Progress() const = 0;
  virtual void SetProgress(float progress) = 0;
};

}  // namespace qs::widgets
