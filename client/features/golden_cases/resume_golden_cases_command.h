#pragma once

#include "base/task.h"

namespace qs::golden_cases {

// Leads back to a stage that was bought but not played, or to a prize that was won but not claimed.
class IResumeGoldenCasesCommand {
 public:
  virtual ~IResumeGoldenCasesCommand() = default;
  virtual Task<bool> Execute() = 0;  // whether the popup has opened; never fails
};

}  // namespace qs::golden_cases
