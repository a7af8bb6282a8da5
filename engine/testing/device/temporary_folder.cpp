/*
 * Makes a uniquely named folder under the system's temporary directory and removes it when the
 * object dies.
 */
#include "engine/testing/device/temporary_folder.h"

#include <cstdlib>
#include <filesystem>

#include "base/exception.h"

namespace qs {

TemporaryFolder::TemporaryFolder() : _path(std::filesystem::temp_directory_path() / "quellstar.XXXXXX") {
  // mkdtemp replaces the six X inside _path itself, which from then on names the real folder.
  if (!mkdtemp(_path.data())) throw IoException("Cannot make a folder like " + _path);
}

TemporaryFolder::~TemporaryFolder() {
  // With an error code, a failed removal does not throw out of the destructor.
  std::error_code ignored;
  std::filesystem::remove_all(_path, ignored);
}

}  // namespace qs
