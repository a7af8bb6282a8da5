#include "engine/testing/device/held_resources.h"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <iterator>
#include <thread>

namespace qs {

namespace fs = std::filesystem;

HeldResources::HeldResources() {
  for (const auto& thread : fs::directory_iterator("/proc/self/task")) {
    _names.insert("thread " + thread.path().filename().string());
  }
  const fs::path files = fs::canonical("/proc/self/fd");
  for (const auto& file : fs::directory_iterator(files)) {
    std::error_code closedMeanwhile;
    const fs::path target = fs::read_symlink(file, closedMeanwhile);
    if (closedMeanwhile || target == files) continue;
    _names.insert("file " + file.path().filename().string() + ": " + target.string());
  }
}

std::vector<std::string> HeldResources::Added() const {
  std::vector<std::string> added;
  std::ranges::set_difference(HeldResources()._names, _names, std::back_inserter(added));
  return added;
}

std::vector<std::string> HeldResources::LeftBehind() const {
  const auto giveUp = std::chrono::steady_clock::now() + std::chrono::seconds(10);
  for (;;) {
    std::vector<std::string> added = Added();
    if (added.empty() || std::chrono::steady_clock::now() > giveUp) return added;
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
}

}  // namespace qs
