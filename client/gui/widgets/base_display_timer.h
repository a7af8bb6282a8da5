#pragma once

#include <cstdint>

#include "base/time.h"
#include "engine/scene/fields.h"

namespace qs::widgets {

// Shows how much time is left. Templates decide which form it has.
class BaseDisplayTimer : public Component {
 public:
  Setting<bool> InitializeWithDebugTime{"_initializeWithDebugTime"};  // shows a sample time to template authors
  Setting<std::int32_t> DebugSeconds{"_debugSeconds"};

  virtual void SetTime(TimeSpan time) = 0;

 private:
  void OnCreated() override {
    if (InitializeWithDebugTime) SetTime(TimeSpan::FromSeconds(*DebugSeconds));
  }
};

}  // namespace qs::widgets
