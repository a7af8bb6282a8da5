#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace qs::device {

// Returns the rest of a path that equals the folder or is inside it. For the folder "/data", "/data/b" gives "/b" and
// "/database" gives nullopt.
inline std::optional<std::string> RestBelow(std::string_view folder, std::string_view path) {
  if (folder.empty()) return std::nullopt;
  if (folder.ends_with('/')) folder.remove_suffix(1);
  if (!path.starts_with(folder)) return std::nullopt;
  path.remove_prefix(folder.size());
  if (!path.empty() && path.front() != '/') return std::nullopt;
  return std::string(path);
}

}  // namespace qs::device
