/*
 * Joins and splits paths as text, without looking at the disk.
 */
#include "engine/files/path.h"

#include <filesystem>

#include "base/exception.h"

namespace qs {

std::string JoinPath(std::string_view base, std::string_view part) { return std::filesystem::path(base) / part; }

std::string FolderOf(std::string_view path) {
  // The root keeps its slash: "/a" gives "/", while "a/b" gives "a".
  const auto slash = path.rfind('/');
  if (slash == std::string_view::npos) return {};
  return std::string(path.substr(0, slash == 0 ? 1 : slash));
}

// Without a slash, npos + 1 wraps to 0 and the whole path is returned.
std::string FileNameOf(std::string_view path) { return std::string(path.substr(path.rfind('/') + 1)); }

std::string PathBelow(std::string_view root, std::string_view part) {
  // Once normalised, a part that climbs out begins with "..": "a/../b" becomes "b", but
  // "a/../../b" becomes "../b" and is refused.
  const auto resolved = std::filesystem::path(part).lexically_normal();
  const bool endsEarly = part.find('\0') != std::string_view::npos;  // for the system, a name ends at a zero byte
  if (endsEarly || resolved.is_absolute() || (!resolved.empty() && *resolved.begin() == "..")) {
    throw IoException("\"" + std::string(part) + "\" leads out of " + std::string(root));
  }
  return resolved == "." ? std::string(root) : JoinPath(root, resolved.native());
}

}  // namespace qs
