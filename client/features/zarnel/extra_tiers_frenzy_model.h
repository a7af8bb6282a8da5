#pragma once

#include "base/bindings/bindable_property.h"
#include "base/time.h"

namespace qs::zarnel {

// A period in which the milestones of the Zarnel track grant more. A ticket starts it.
class IExtraTiersFrenzyModel {
 public:
  virtual ~IExtraTiersFrenzyModel() = default;

  virtual bindings::IBindableProperty<bool>& IsFrenzyActive() const = 0;
  // True from the end of a frenzy until the player has been shown that it ended.
  virtual bindings::IBindableProperty<bool>& HasFrenzyEnded() const = 0;
  virtual bool IsTicketAvailable() const = 0;
  // The time left on the uncollected ticket, else on the running frenzy, else zero.
  virtual TimeSpan FrenzyTicketDuration() const = 0;
};

}  // namespace qs::zarnel
