#pragma once

#include <string>

namespace qs::marketing {

// The targets that have rules of their own.
enum class DeepLinkTarget { Other, Game, Missions, DailyWheel };

// Leads the player to one target of deep links. Each binding of this interface is one target.
class IDeepLinkRedirectHandler {
 public:
  virtual ~IDeepLinkRedirectHandler() = default;

  virtual std::string Name() const = 0;  // in reports to the monitoring
  virtual DeepLinkTarget Target() const { return DeepLinkTarget::Other; }
  // Why the last call of CanRedirect returned false.
  virtual std::string RedirectionUnavailabilityReason() const = 0;
  virtual void SetRedirectionSubtype(std::string subtype) = 0;
  // Whether a link's value, such as "shop", names this target. The handler may remember the value.
  virtual bool IsCorrectHandler(const std::string& redirectValue) = 0;
  virtual bool CanRedirect() = 0;
  virtual void Redirect() = 0;
};

}  // namespace qs::marketing
