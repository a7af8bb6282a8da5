#pragma once

#include <string>

#include "base/event.h"
#include "base/task.h"

namespace qs::golden_cases {

// Loads the pick-a-case game and opens it.
class IOpenGoldenCasesCommand {
 public:
  virtual ~IOpenGoldenCasesCommand() = default;
  Event<> ScreenOpened;                              // not after a failure
  virtual Task<> Execute(std::string location) = 0;  // never fails, because it reports failures itself
};

}  // namespace qs::golden_cases
