#pragma once

#include "base/callback.h"
#include "engine/scene/component.h"

namespace qs::utils {

class IMainThreadScheduler {
 public:
  virtual ~IMainThreadScheduler() = default;

  // Runs the action on the main thread: at once when called there, otherwise with the next frame, in the order of the
  // calls.
  virtual void Schedule(Action action) = 0;
};

// Drops what is still queued when it is destroyed.
class MainThreadScheduler final : public Component, public IMainThreadScheduler {
 public:
  MainThreadScheduler() { GetAnchor(); }  // create it now: other threads may only copy it
  void Schedule(Action action) override;
};

}  // namespace qs::utils
