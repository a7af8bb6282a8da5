/*
 * Declares the model that turns the callback of the consent service into events and keeps the open
 * question and its text in the meantime.
 */
#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/notices/gdpr/gdpr_model.h"

namespace qs::notices::gdpr {

class IGdprService;

class GdprModel final : public Model, public IGdprModel {
 public:
  // Drops an open question without completing it, so a late AskAboutGdprCompleted has no effect.
  void Reset() override {
    _question = nullptr;
    _message.clear();
  }

  bool CanReviewConsent() const override;
  void ReviewGdprConsentStatus() override;
  std::shared_ptr<IPromise<>> CheckGdprConsentStatus() override;
  void AskAboutGdprCompleted() override;

  const std::string& Message() const { return _message; }  // the text to show to the player

 private:
  std::shared_ptr<IPromise<>> Ask(const std::string& message);
  void OnConsentGiven();

  IGdprService& _service = Inject<IGdprService>();
  // Null until the service first asks; each new question replaces it.
  std::shared_ptr<IPromise<>> _question;
  std::string _message;
};

}  // namespace qs::notices::gdpr
