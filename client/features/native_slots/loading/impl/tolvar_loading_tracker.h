#pragma once

#include <string>
#include <utility>

#include "base/time.h"
#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::native_slots {

// Not used yet. Marks a running load with a file, so that the next start can tell which one was interrupted.
class TolvarLoadingTracker {
 public:
  explicit TolvarLoadingTracker(std::string loadingsFolder) : _loadingsFolder(std::move(loadingsFolder)) {}

  bool HasUnfinishedLoading(const std::string& gameName) const {
    return Platform::Get<IFiles>().IsFile(PathOf(gameName));
  }
  void StartLoading(const std::string& gameName) const {
    Platform::Get<IFiles>().Write(PathOf(gameName), std::to_string(DateTime::Now().Ticks()));
  }
  void EndLoading(const std::string& gameName) const { Platform::Get<IFiles>().Delete(PathOf(gameName)); }

 private:
  std::string PathOf(const std::string& gameName) const { return PathBelow(_loadingsFolder, gameName); }

  const std::string _loadingsFolder;
};

}  // namespace qs::native_slots
