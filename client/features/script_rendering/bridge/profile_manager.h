/*
 * Names the layer's timed tasks and offers calls to start, stop and query them, all of which
 * ignore their argument and keep no state.
 */
#pragma once

#include <string_view>

namespace qs::script_rendering {

// Shared constants let a start and its stop use the same text, and a misspelt name fails to
// compile instead of silently matching nothing.
struct ProfileTaskNames {
  static constexpr const char* kGetBalanceApiTask = "GetBalanceApiTask";
  static constexpr const char* kSetBalanceApiTask = "SetBalanceApiTask";
  static constexpr const char* kSelectGameApiTask = "SelectGameApiTask";
  static constexpr const char* kLoadGameApiTask = "LoadGameApiTask";
  static constexpr const char* kFrontendJsLoad = "frontend.js load";
  static constexpr const char* kJitTime = "download & jit time";
  static constexpr const char* kPostJitToLoad = "post-jit to load";
  static constexpr const char* kRoundDuration = "Round duration";
  static constexpr const char* kGameDuration = "Game duration";
  static constexpr const char* kCompleteLoadTime = "Complete load time";
  static constexpr const char* kTessalineFilesDownload = "Tessaline files download";
  static constexpr const char* kWebKitInit = "webkit init";
};

// Where the layer marks the tasks whose duration matters. Nothing measures them in this build.
struct ProfileManager {
  static void CreateProfilePoint(std::string_view) {}
  static void StopAndReport(std::string_view) {}
  // False even right after CreateProfilePoint, so a branch that needs a running task is not taken.
  static bool IsRunning(std::string_view) { return false; }
};

}  // namespace qs::script_rendering
