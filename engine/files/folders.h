#pragma once

#include <string>

namespace qs {

// Where the client keeps its files. The program installs it when it starts; a test points it to a folder of its own.
struct Folders {
  std::string Persistent;       // survives updates of the application
  std::string TemporaryCache;   // the system may empty it between two starts
  std::string InstalledData;    // what came with the application; read only
  std::string StreamingAssets;  // files shipped as they are; inside a package the path contains "://"
  std::string Keys;             // separate, so that a copy of the other folders does not include their keys

  // The folders of this machine's user. `installed` is the folder with the application's own files.
  static Folders OfUser(const std::string& application, const std::string& installed);

  // All folders under one root.
  static Folders Below(const std::string& root);
};

}  // namespace qs
