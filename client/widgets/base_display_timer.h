#pragma once

#include "base/time.h"
#include "engine/scene/component.h"

namespace qs::widgets {

// Shows how much time is left. Templates decide which form it has.
class BaseDisplayTimer : public Component {
 public:
  virtual void SetTime(TimeSpan time) = 0;
};

}  // namespace qs::widgets
