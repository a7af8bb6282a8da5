/*
 * Maps input ids to validators and runs the matching one on the text. An input without a validator
 * is accepted as it is, in a task that is already complete.
 */
#include "client/features/slots/player/input_validation.h"

namespace qs::slots {

void SlotMetaInputValidationCollection::RegisterValidator(const std::string& inputId,
                                                          std::shared_ptr<IStringInputValidationOperation> validator) {
  // Registering an id again replaces its validator; registering null has the same effect on
  // Validate as having none.
  _providerByInputId[inputId] = std::move(validator);
}

std::shared_ptr<IStringInputValidationOperation> SlotMetaInputValidationCollection::TryGetValidatorByInputId(
    const std::string& inputId) const {
  const auto found = _providerByInputId.find(inputId);
  return found == _providerByInputId.end() ? nullptr : found->second;
}

Task<std::string> SlotMetaInputValidator::Validate(const std::string& inputId, std::string input) const {
  const auto validator = _slotMetaInputValidationCollection->TryGetValidatorByInputId(inputId);
  return validator ? validator->Validate(std::move(input)) : Task<std::string>::FromResult(std::move(input));
}

}  // namespace qs::slots
