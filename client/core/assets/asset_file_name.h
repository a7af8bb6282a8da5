#pragma once

#include <string>
#include <string_view>

#include "engine/files/path.h"

namespace qs::assets {

// The file name without folders and without its last extension.
inline std::string AssetFileName(std::string_view path) {
  const std::string file = FileNameOf(path);
  return file.substr(0, file.rfind('.'));
}

}  // namespace qs::assets
