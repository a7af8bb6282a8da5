/*
 * Unpacks a compressed archive into a scratch folder beside it, then moves its files to the
 * target, so that an extraction that throws has put nothing there.
 */
#include "client/features/script_rendering/files/file_extracter.h"

#include "base/scope_guard.h"
#include "client/core/assets/cache/discard_file.h"
#include "engine/files/archive.h"
#include "engine/files/files.h"
#include "engine/platform.h"

namespace qs::script_rendering {

void ExtractTarGz(const std::string& archive, const std::string& folder) {
  if (!archive.ends_with("tgz")) throw ArchiveException("No zip extract implementation set");
  const std::string unpacked = archive + ".unpacked";
  const ScopeGuard clean([&] { assets::DiscardFile(unpacked); });
  assets::DiscardFile(unpacked);  // an interrupted start may have left one
  ExtractArchive(archive, unpacked);

  IFiles& files = Platform::Get<IFiles>();
  for (const FileInfo& each : files.ListFiles(unpacked, "*", IFiles::Depth::Recursive)) {
    // The rest of the path keeps its leading slash: "a.tgz.unpacked/x/y" goes to folder + "/x/y".
    files.Move(each.Path, folder + each.Path.substr(unpacked.size()));
  }
}

}  // namespace qs::script_rendering
