#pragma once

#include <string>

namespace qs::marketing {

// Leads the player to where a link points.
class IDeepLinkRedirectModel {
 public:
  virtual ~IDeepLinkRedirectModel() = default;

  // One waits, and nothing more urgent is in the way.
  virtual bool CanRedirect() const = 0;
  virtual bool CanRedirectToGame() const = 0;
  virtual void TriggerRedirect() = 0;
  virtual void CancelRedirect(const std::string& cancelReason, bool reportCancellation) = 0;
  // Tells monitoring of a link that waits and cannot be followed.
  virtual void TryReportDeepLinkUnavailableError() = 0;
};

}  // namespace qs::marketing
