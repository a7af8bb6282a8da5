#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/event.h"
#include "base/promise.h"

namespace qs::notices::gdpr {

// Asks the player for data protection consent: a popup, then a form in the browser, until the backend no longer
// requires consent.
class IGdprService {
 public:
  // Shows the text and is fulfilled once the player has confirmed it.
  using Popup = std::function<std::shared_ptr<IPromise<>>(const std::string& text)>;

  virtual ~IGdprService() = default;

  // Raised by CheckConsent, and when a response requires no more consent. Carries whether the player has also given the
  // optional consent.
  Event<bool> ConsentUpdated;

  // Fulfilled when no more consent is needed; fails if the status cannot be determined. Concurrent callers share one
  // request. If `popup` is null, the text appears in a message box.
  virtual std::shared_ptr<IPromise<>> RequestConsent(Popup popup) = 0;
  // Fetches the status and raises ConsentUpdated, without asking the player.
  virtual void CheckConsent() = 0;

  virtual bool CanReviewConsent() const = 0;
  // Fulfilled when the player returns from the form, or at once if there is no form.
  virtual std::shared_ptr<IPromise<>> ReviewConsent() = 0;

  // Sets whether the form opens after the popup. While this is off, each RequestConsent call starts a new request.
  virtual void ToggleRedirectToReviewUrl(bool isEnabled) = 0;
};

}  // namespace qs::notices::gdpr
