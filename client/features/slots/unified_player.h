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
  Event<> PlayEnded;                  // after a round, unless an auto spin follows
  Event<SpinEndedPayload> SpinEnded;  // its result has been shown
  Event<> BalanceInsufficient;        // the player tried a spin and cannot afford it
  Event<bool> AutoPlayToggled;

  virtual bool IsPlaying() const = 0;
  virtual bool IsAutoPlaying() const = 0;
  virtual void SetIsAutoPlaying(bool isAutoPlaying) = 0;
  virtual void SetInteractable(bool isInteractable) = 0;
  // The area where the game draws, in screen pixels.
  virtual Rectangle RenderRect() const = 0;
};

}  // namespace qs::slots
