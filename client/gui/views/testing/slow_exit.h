#pragma once

#include <utility>

#include "client/gui/views/view_transition.h"

namespace qs::views {

// Keeps a view on its layer until the test ends its exit. Add it to the view's template.
class SlowExit final : public AbstractViewTransition {
 public:
  static inline Action Finish;    // present while a view is leaving
  static inline Action PlayedIn;  // set it to end also the entrance by hand

  void PlayIn(Action onComplete) override {
    if (PlayedIn) {
      PlayedIn = std::move(onComplete);
    } else {
      onComplete();
    }
  }
  void PlayOut(Action onComplete) override { Finish = std::move(onComplete); }
};

}  // namespace qs::views
