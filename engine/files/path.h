#pragma once

#include <string>
#include <string_view>

namespace qs {

// Paths are strings with "/" as the separator.

// Returns "base/part", or just `part` if it is absolute.
std::string JoinPath(std::string_view base, std::string_view part);

// Everything before the last "/"; empty if there is no "/".
std::string FolderOf(std::string_view path);

// What follows the last "/".
std::string FileNameOf(std::string_view path);

// Like JoinPath, for an untrusted part from a server or an archive. Throws IoException if the result would be outside
// the root.
std::string PathBelow(std::string_view root, std::string_view part);

}  // namespace qs
