#pragma once

#include <string>

namespace qs {

// Where the client keeps its files. The program installs it when it starts; a test points it to a folder of its own.
struct Folders {
  std::string Persistent;       // survives updates of the application
  std::string TemporaryCache;   // the system may empty it between two starts
  std::string InstalledData;    // what came with the application; read only
  std::string StreamingAssets;  // files shipped as they are; inside a package the path contains "://"
  std::string Keys;             // apart from the rest, so that whoever copies that doesn't get the keys to it

  // Those of this machine's user. The application's own files lie in the given folder.
  static Folders OfUser(const std::string& application, const std::string& installed);

  // All of them, made below one folder.
  static Folders Below(const std::string& root);
};

}  // namespace qs
