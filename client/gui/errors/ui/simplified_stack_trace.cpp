#include "client/gui/errors/ui/simplified_stack_trace.h"

#include <algorithm>

#include "base/text.h"

namespace qs::errors {
namespace {

// Converts a C++ frame such as "qs::store::ShopModel::Load(int)" to the dotted form in which the device and its
// libraries write theirs: "qs.store.ShopModel.Load".
std::string WithStops(const std::string& frame) {
  if (frame.find("::") == std::string::npos) return frame;
  const std::string name = ReplaceAll(frame, "(anonymous namespace)::", "");
  return ReplaceAll(name.substr(0, name.find('(')), "::", ".");
}

std::string CalledFunction(std::string_view line) {
  std::vector<std::string> words = Split(WithStops(std::string(Trim(line))), ' ');
  std::erase(words, "");
  if (!words.empty() && words.front() == "at") words.erase(words.begin());
  return words.empty() ? std::string() : words.front();
}

}  // namespace

std::string SimplifiedStackTrace(std::string_view stackTrace) {
  std::string summary;
  for (const std::string& line : Split(stackTrace, '\n')) {
    const std::vector<std::string> parts = Split(CalledFunction(line), '.');
    if (parts.size() >= 2) summary += parts[parts.size() - 2] + "." + parts.back() + " ";
  }
  return summary;
}

}  // namespace qs::errors
