#pragma once

#include <string>
#include <string_view>

namespace qs {

// Paths are texts with "/" between their parts.

// "base/part"; an absolute part stands for itself.
std::string JoinPath(std::string_view base, std::string_view part);

// Everything before the last "/"; empty where there is none.
std::string FolderOf(std::string_view path);

// What follows the last "/".
std::string FileNameOf(std::string_view path);

// For a part that came from outside, a server or an archive: like JoinPath, but throws IoException when the result
// would not lie below the root.
std::string PathBelow(std::string_view root, std::string_view part);

}  // namespace qs
