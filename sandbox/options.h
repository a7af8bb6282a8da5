#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "sandbox/backend/fault.h"

namespace qs::sandbox {

// What the program is told on its command line; Usage says what each means.
struct Options {
  bool IsHeadless = false;
  bool IsPortrait = false;
  long Frames = 0;  // 0: until somebody quits
  std::string Screenshot;
  bool ExpectsLobby = false;
  bool EndsAtLobby = false;
  bool IsFresh = false;
  bool IsVerbose = false;
  std::string Content = "sandbox/content";

  bool HasClient = true;
  bool HasBackend = true;
  sandbox::Fault Fault = Fault::None;
  long LatencyMilliseconds = 0;
  std::vector<std::string> Pushes;
  bool WantsHelp = false;

  // Throws ArgumentException, which says what is wrong.
  static Options Read(std::span<const std::string> arguments);
  static std::string Usage();
};

}  // namespace qs::sandbox
