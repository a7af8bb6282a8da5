/*
 * Has the backend check a typed text and shows a popup if that fails. The service turns the
 * response into the text or an exception, and the validator adds the loading state and the popup
 * before it passes the same failure on.
 */
#include "client/features/slots/services/impl/profanity_check.h"

#include "api/profanity/client.h"
#include "api/profanity/records.h"
#include "base/completion_source.h"
#include "base/log/log.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/gui/views/interaction_manager.h"
#include "engine/waits.h"

namespace qs::slots {

Task<std::string> ProfanityFilterService::ValidateInput(std::string userInput) {
  const auto response = co_await _api.ValidateInput(userInput);
  // A changed text counts as refused even if the check passed, so a name never differs silently
  // from what was typed.
  if (!response->ProfanityCheckPassed || response->Text != userInput) throw ProfanityFilterException();
  co_return userInput;
}

Task<std::string> ProfanitySlotMetaInputValidator::Validate(std::string input) {
  _interactions.BeginLoadingProcess(true);
  // Kept for later because C++ allows no co_await inside a catch block.
  std::exception_ptr failure;
  try {
    input = co_await _filter.ValidateInput(input);
  } catch (...) {
    failure = std::current_exception();
    Log::Warn(this, "Profanity check failed: {0}", failure);
  }
  // Runs after success and failure alike, to match the Begin above, and before the popup that the
  // player has to close.
  _interactions.EndLoadingProcess();
  if (!failure) co_return input;

  co_await ShowError(failure);
  co_await NextFrame();  // the game must not go on inside the popup's callback
  std::rethrow_exception(failure);
}

// If a soft restart removes the popup, the wait is abandoned together with the game that asked.
Task<> ProfanitySlotMetaInputValidator::ShowError(const std::exception_ptr& failure) {
  const auto error =
      As<ProfanityFilterException>(failure) ? ProfanityCheckError : errors::GameError::UnhandledGameError;
  // The callback's copy completes the task returned below, after this function has ended.
  const CompletionSource<> closed;
  _errorReporter.Report(error().CloneWithException(failure), [closed] { closed.TrySetResult(); });
  return closed.GetTask();
}

}  // namespace qs::slots
