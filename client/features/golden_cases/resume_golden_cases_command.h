#pragma once

#include "base/task.h"

namespace qs::golden_cases {

// Continues a game that was bought but not played.
class IResumeGoldenCasesCommand {
 public:
  virtual ~IResumeGoldenCasesCommand() = default;
  virtual Task<> Execute() = 0;
};

}  // namespace qs::golden_cases
