#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace qs::device {

// What follows the folder in a path that is the folder or lies below it: "/b" for "/data/b" below "/data", and none for
// "/database".
inline std::optional<std::string> RestBelow(std::string_view folder, std::string_view path) {
  if (folder.empty()) return std::nullopt;
  if (folder.ends_with('/')) folder.remove_suffix(1);
  if (!path.starts_with(folder)) return std::nullopt;
  path.remove_prefix(folder.size());
  if (!path.empty() && path.front() != '/') return std::nullopt;
  return std::string(path);
}

}  // namespace qs::device
