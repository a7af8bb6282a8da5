/*
 * Writes the files into an archive in a temporary folder and returns the bytes read back from it.
 */
#include "engine/testing/packed.h"

#include "engine/files/archive_writer.h"
#include "engine/files/local_files.h"
#include "engine/testing/device/temporary_folder.h"

namespace qs {

std::string Packed(const std::vector<std::pair<std::string, std::string>>& files, const std::string& extension) {
  const TemporaryFolder folder;
  const std::string path = folder / "packed" + extension;
  // The current time would make the bytes differ from run to run.
  constexpr std::time_t kFixedTime = 1'700'000'000;
  ArchiveWriter writer(path, kFixedTime);
  for (const auto& [name, content] : files) writer.Add(name, content);
  writer.Finish();
  return LocalFiles().Read(path);
}

}  // namespace qs
