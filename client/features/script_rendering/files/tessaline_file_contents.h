#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace qs::script_rendering {

// What a loaded scene file has brought.
struct TessalineFileContents {
  std::string File;
  int FileLoadCount = 0;  // requests to load it, less those to unload it
  std::vector<std::uint32_t> Hashes;

  std::string ToString() const;
};

}  // namespace qs::script_rendering
