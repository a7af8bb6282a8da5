#pragma once

#include <cstdint>

#include "base/event.h"
#include "engine/math.h"

namespace qs::slots {

struct SpinEndedPayload {
  std::int64_t WinAmount = 0;
};

// The slot game that is open, whatever engine runs it.
class IUnifiedPlayer {
 public:
  virtual ~IUnifiedPlayer() = default;

  Event<> PlayStarted;
  Event<> PlayEnded;                  // after a round that no automatic one follows
  Event<SpinEndedPayload> SpinEnded;  // its result has been shown
  Event<> BalanceInsufficient;        // for the spin that the player tried
  Event<bool> AutoPlayToggled;

  virtual bool IsPlaying() const = 0;
  virtual bool IsAutoPlaying() const = 0;
  virtual void SetIsAutoPlaying(bool isAutoPlaying) = 0;
  virtual void SetInteractable(bool isInteractable) = 0;
  // Where the game draws, in pixels of the screen.
  virtual Rectangle RenderRect() const = 0;
};

}  // namespace qs::slots
