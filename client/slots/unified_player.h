#pragma once

#include "base/event.h"

namespace qs::slots {

// The slot game that is open, whatever engine runs it.
class IUnifiedPlayer {
 public:
  virtual ~IUnifiedPlayer() = default;

  Event<> BalanceInsufficient;  // for the spin that the player tried
  Event<bool> AutoPlayToggled;

  virtual bool IsPlaying() const = 0;
  virtual bool IsAutoPlaying() const = 0;
  virtual void SetIsAutoPlaying(bool isAutoPlaying) = 0;
  virtual void SetInteractable(bool isInteractable) = 0;
};

}  // namespace qs::slots
