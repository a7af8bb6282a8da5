#pragma once

#include <string>

namespace qs::script_rendering {

// Unpacks a .tgz archive into a folder, over the files that are there. Throws IoException; the folder then has either
// the old or the complete new content of each file.
void ExtractTarGz(const std::string& archive, const std::string& folder);

}  // namespace qs::script_rendering
