/*
 * Records the start of a game as a file, then trims the folder to the files written last.
 */
#include "client/features/native_slots/loading/impl/tolvar_session_tracker.h"

#include <algorithm>
#include <functional>

#include "base/time.h"
#include "client/core/assets/asset_file_name.h"
#include "engine/files/files.h"
#include "engine/platform.h"

namespace qs::native_slots {

std::vector<std::string> TolvarSessionTracker::StartNewSession(const std::string& gameName) const {
  IFiles& files = Platform::Get<IFiles>();
  // Written before the listing, so that the new game is in it and sorts first by its write time.
  // The order does not depend on the text.
  files.Write(PathBelow(_sessionsFolder, gameName), std::to_string(DateTime::Now().Ticks()));

  std::vector<FileInfo> sessions = files.ListFiles(_sessionsFolder);
  std::ranges::sort(sessions, std::greater(), &FileInfo::LastWrite);
  std::vector<std::string> kept;
  // With a limit of 2 and files written now, one hour ago and two hours ago, the third is deleted.
  // A limit of 0 would delete the new one as well.
  for (const FileInfo& session : sessions) {
    if (std::ssize(kept) < MaxUnzippedGames) {
      kept.push_back(assets::AssetFileName(session.Path));
    } else {
      files.Delete(session.Path);
    }
  }
  return kept;
}

}  // namespace qs::native_slots
