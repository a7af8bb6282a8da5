#pragma once

#include <exception>

namespace qs::collectables {

class CollectablesManager;

// Turns the backend's refusals into the exceptions of the cards.
struct ExceptionMapper {
  // Returns any other failure as it is. If the refusal means that there are no cards now, also empties the store.
  static std::exception_ptr GetException(CollectablesManager& store, std::exception_ptr failure);
};

}  // namespace qs::collectables
