#pragma once

#include <string>

namespace qs::marketing {

// Navigates to the target of a deep link.
class IDeepLinkRedirectModel {
 public:
  virtual ~IDeepLinkRedirectModel() = default;

  // True if a link is pending and nothing more urgent blocks it.
  virtual bool CanRedirect() const = 0;
  // The same for a link to a game that may open in place of the lobby.
  virtual bool CanRedirectToGame() const = 0;
  virtual void TriggerRedirect() = 0;
  virtual void CancelRedirect(const std::string& cancelReason, bool reportCancellation) = 0;
  // Drops a pending link to the missions, because the player is there already.
  virtual void CancelMissionsRedirect() = 0;
  // Whether a link may open its game in place of the lobby. True at first.
  virtual void SetIsGameRedirectionAllowed(bool isAllowed) = 0;
  // Reports to monitoring a pending link that cannot be followed.
  virtual void TryReportDeepLinkUnavailableError() = 0;
};

}  // namespace qs::marketing
