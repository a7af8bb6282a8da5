#pragma once

#include <string>

#include "base/task.h"

namespace qs::qa {

struct CommandLineUtility {
  // Runs a command in the developer's own shell, after his profile, and returns what it printed. Fails if the command
  // writes anything to the error stream; its exit code doesn't count.
  //
  // The shell starts in `workingFolder`, if there is one, but the command runs in the client's own folder.
  static Task<std::string> Run(std::string command, std::string workingFolder = {}, bool printToLog = false);
};

}  // namespace qs::qa
