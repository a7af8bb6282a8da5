/*
 * Lets callers show the consent question themselves. The service calls Ask, which raises an event
 * and waits until AskAboutGdprCompleted fulfils the promise.
 */
#include "client/features/notices/gdpr/impl/gdpr_model.h"

#include "client/features/notices/gdpr/gdpr_service.h"

namespace qs::notices::gdpr {

bool GdprModel::CanReviewConsent() const { return _service.CanReviewConsent(); }
void GdprModel::ReviewGdprConsentStatus() { _service.ReviewConsent(); }

std::shared_ptr<IPromise<>> GdprModel::CheckGdprConsentStatus() {
  const auto ask = [self = Self(this)](const std::string& message) { return self->Ask(message); };
  // Then runs on success only, so a failed request does not raise ComplianceNotRequired.
  return _service.RequestConsent(ask)->Then({this, &GdprModel::OnConsentGiven});
}

std::shared_ptr<IPromise<>> GdprModel::Ask(const std::string& message) {
  const auto question = _question = Make<Promise<>>();
  _message = message;
  // Raised after the question and the message are stored, because a listener may read the text or
  // answer right away.
  ComplianceRequired();
  return question;
}

void GdprModel::OnConsentGiven() { ComplianceNotRequired(); }

void GdprModel::AskAboutGdprCompleted() {
  // Does nothing if no question was asked. The local copy keeps the promise alive even if a
  // listener replaces _question.
  if (const auto question = _question) question->Dispatch();
}

}  // namespace qs::notices::gdpr
