#pragma once

namespace qs::marketing {

// Leads the player to where a link points.
class IDeepLinkRedirectModel {
 public:
  virtual ~IDeepLinkRedirectModel() = default;

  // One waits, and nothing more urgent is in the way.
  virtual bool CanRedirect() const = 0;
  virtual void TriggerRedirect() = 0;
};

}  // namespace qs::marketing
