#pragma once

#include <memory>

#include "base/event.h"
#include "base/promise.h"

namespace qs::notices::gdpr {

// The consent as the settings screen offers it.
class IGdprModel {
 public:
  virtual ~IGdprModel() = default;

  virtual bool CanReviewConsent() const = 0;
  virtual void ReviewGdprConsentStatus() = 0;

  // For callers that show the consent question themselves. The events say whether to show it; call
  // AskAboutGdprCompleted once the player has seen it.
  Event<> ComplianceRequired;
  Event<> ComplianceNotRequired;
  virtual std::shared_ptr<IPromise<>> CheckGdprConsentStatus() = 0;
  virtual void AskAboutGdprCompleted() = 0;
};

}  // namespace qs::notices::gdpr
