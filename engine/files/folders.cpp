/*
 * Works out the client's folders, either from the user's environment or below one given root, and
 * creates the persistent and cache folders before returning them. The key folder is only named
 * here, not created.
 */
#include "engine/files/folders.h"

#include <pwd.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

#include "engine/files/path.h"

namespace qs {
namespace {

// A variable counts only if it holds an absolute path. Otherwise the folder lies below HOME or, if
// that is unset or empty, below the home folder in the user database.
std::string UserFolder(const char* variable, const char* belowHome) {
  const char* chosen = std::getenv(variable);
  if (chosen && *chosen == '/') return chosen;
  const char* home = std::getenv("HOME");
  return JoinPath(home && *home ? home : getpwuid(getuid())->pw_dir, belowHome);
}

Folders Made(Folders folders) {
  std::filesystem::create_directories(folders.Persistent);
  std::filesystem::create_directories(folders.TemporaryCache);
  return folders;
}

}  // namespace

Folders Folders::OfUser(const std::string& application, const std::string& installed) {
  return Made({.Persistent = JoinPath(UserFolder("XDG_DATA_HOME", ".local/share"), application),
               .TemporaryCache = JoinPath(UserFolder("XDG_CACHE_HOME", ".cache"), application),
               .InstalledData = installed,
               .StreamingAssets = JoinPath(installed, "streaming_assets"),
               .Keys = JoinPath(UserFolder("XDG_CONFIG_HOME", ".config"), application)});
}

Folders Folders::Below(const std::string& root) {
  const Folders folders{.Persistent = JoinPath(root, "persistent"),
                        .TemporaryCache = JoinPath(root, "cache"),
                        .InstalledData = JoinPath(root, "installed"),
                        .StreamingAssets = JoinPath(root, "installed/streaming_assets"),
                        .Keys = JoinPath(root, "keys")};
  // This also creates "installed", its parent. OfUser creates neither, because there the installed
  // files must already exist.
  std::filesystem::create_directories(folders.StreamingAssets);
  return Made(folders);
}

}  // namespace qs
