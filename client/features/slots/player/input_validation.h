#pragma once

#include <map>
#include <memory>
#include <string>
#include <utility>

#include "base/task.h"

namespace qs::slots {

// Checks a text that the player typed into a game.
class IStringInputValidationOperation {
 public:
  virtual ~IStringInputValidationOperation() = default;

  // Returns the text to use, and fails if the input is refused.
  virtual Task<std::string> Validate(std::string input) = 0;
};

// The validators, by the id that a game gives its input field.
class SlotMetaInputValidationCollection {
 public:
  // Replaces an earlier validator of that id.
  void RegisterValidator(const std::string& inputId, std::shared_ptr<IStringInputValidationOperation> validator);
  // Returns null if the id has no validator.
  std::shared_ptr<IStringInputValidationOperation> TryGetValidatorByInputId(const std::string& inputId) const;

 private:
  std::map<std::string, std::shared_ptr<IStringInputValidationOperation>> _providerByInputId;
};

class SlotMetaInputValidator {
 public:
  explicit SlotMetaInputValidator(std::shared_ptr<const SlotMetaInputValidationCollection> collection)
      : _slotMetaInputValidationCollection(std::move(collection)) {}

  // Returns the input unchanged if the id has no validator.
  Task<std::string> Validate(const std::string& inputId, std::string input) const;

 private:
  std::shared_ptr<const SlotMetaInputValidationCollection> _slotMetaInputValidationCollection;
};

}  // namespace qs::slots
