#pragma once

#include <functional>
#include <memory>
#include <string>

#include "base/event.h"
#include "base/promise.h"

namespace qs::services {

// Asks for the consent that data protection wants of the player: a popup, then a form in the browser, until the backend
// is content.
class IGdprService {
 public:
  // Shows the text and is fulfilled once the player has confirmed it.
  using Popup = std::function<std::shared_ptr<IPromise<>>(const std::string& text)>;

  virtual ~IGdprService() = default;

  // Whether the player has given the optional consent too, after each answer of the backend.
  Event<bool> ConsentUpdated;

  // Fulfilled when there is nothing more to ask; fails when that cannot be found out. Those who ask meanwhile share one
  // request. Without a popup of theirs the text appears in a message box.
  virtual std::shared_ptr<IPromise<>> RequestConsent(Popup popup) = 0;
  // Only tells the listeners.
  virtual void CheckConsent() = 0;

  virtual bool CanReviewConsent() const = 0;
  // Fulfilled when the player is back from the form, or at once where there is none.
  virtual std::shared_ptr<IPromise<>> ReviewConsent() = 0;

  // Whether the form follows on the popup. While it doesn't, each request starts anew.
  virtual void ToggleRedirectToReviewUrl(bool isEnabled) = 0;
};

}  // namespace qs::services
