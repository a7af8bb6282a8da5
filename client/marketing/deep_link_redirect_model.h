#pragma once

#include <string>

namespace qs::marketing {

// The deep link that waits to be followed; one at most.
class IDeepLinkRedirectModel {
 public:
  virtual ~IDeepLinkRedirectModel() = default;

  virtual bool CanRedirect() const = 0;
  virtual bool CanRedirectToGame() const = 0;
  virtual void TriggerRedirect() = 0;
  virtual void CancelRedirect(const std::string& cancelReason, bool reportCancellation) = 0;
  // Tells monitoring of a link that waits and cannot be followed.
  virtual void TryReportDeepLinkUnavailableError() = 0;
};

}  // namespace qs::marketing
