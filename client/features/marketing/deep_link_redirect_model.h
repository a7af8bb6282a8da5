#pragma once

#include <string>

namespace qs::marketing {

// Navigates to the target of a deep link.
class IDeepLinkRedirectModel {
 public:
  virtual ~IDeepLinkRedirectModel() = default;

  // True if a link is pending and nothing more urgent blocks it.
  virtual bool CanRedirect() const = 0;
  virtual bool CanRedirectToGame() const = 0;
  virtual void TriggerRedirect() = 0;
  virtual void CancelRedirect(const std::string& cancelReason, bool reportCancellation) = 0;
  // Reports to monitoring a pending link that cannot be followed.
  virtual void TryReportDeepLinkUnavailableError() = 0;
};

}  // namespace qs::marketing
