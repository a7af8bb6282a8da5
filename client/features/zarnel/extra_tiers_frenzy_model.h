#pragma once

#include "base/bindings/bindable_property.h"
#include "base/time.h"

namespace qs::zarnel {

// A while in which the milestones of the Zarnel track give more. A ticket starts it.
class IExtraTiersFrenzyModel {
 public:
  virtual ~IExtraTiersFrenzyModel() = default;

  virtual bindings::IBindableProperty<bool>& IsFrenzyActive() const = 0;
  // Until the player has been shown the end.
  virtual bindings::IBindableProperty<bool>& HasFrenzyEnded() const = 0;
  virtual bool IsTicketAvailable() const = 0;
  // What is left on the ticket that waits, else of the frenzy that runs, else zero.
  virtual TimeSpan FrenzyTicketDuration() const = 0;
};

}  // namespace qs::zarnel
