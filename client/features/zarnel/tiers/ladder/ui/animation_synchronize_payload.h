#pragma once

#include "base/event.h"

namespace qs::zarnel {

// Lets the perks of all tiers pause together. An open tooltip would otherwise disappear with its page.
struct AnimationSynchronizePayload {
  Event<> OnPlayAnimation;
  Event<> OnStopAnimation;
};

}  // namespace qs::zarnel
