#pragma once

#include <string>

#include "base/container.h"
#include "base/exception.h"
#include "base/task.h"
#include "client/core/errors/error.h"
#include "client/features/slots/player/input_validation.h"

namespace qs::api::profanity {
class IProfanityApi;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::views {
class IInteractionManager;
}

namespace qs::slots {

// The backend refused the text.
class ProfanityFilterException : public ExceptionOf<ProfanityFilterException> {};

class ProfanityFilterService final : public Object {
 public:
  // Returns the input. Fails with ProfanityFilterException if the backend refused or altered it.
  Task<std::string> ValidateInput(std::string userInput);

 private:
  api::profanity::IProfanityApi& _api = Inject<api::profanity::IProfanityApi>();
};

// Checks a name that the player typed into a game. A failure reaches the caller after the player has closed its popup.
class ProfanitySlotMetaInputValidator final : public Object, public IStringInputValidationOperation {
 public:
  static constexpr errors::CataloguedError ProfanityCheckError{"ERROR_PET_NAMING_PROFANITY_CHECK_DESCRIPTION",
                                                               "ERROR_PET_NAMING_PROFANITY_CHECK_TITLE"};

  Task<std::string> Validate(std::string input) override;

 private:
  Task<> ShowError(const std::exception_ptr& failure);

  ProfanityFilterService& _filter = Inject<ProfanityFilterService>();
  views::IInteractionManager& _interactions = Inject<views::IInteractionManager>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
};

}  // namespace qs::slots
