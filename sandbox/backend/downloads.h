#pragma once

#include <functional>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "sandbox/backend/feature.h"

namespace qs::sandbox {

// The file server. Other features offer generated files, and put the URLs into their answers:
//
//   const std::string url = backend.Get<Downloads>().Offer("skins/winter", [] { return PackFolder("skins/winter"); });
//
// A path may have any depth and is matched without the query. Files need no token; a path without a file gets 404.
class Downloads final : public Feature {
 public:
  explicit Downloads(Backend& backend);

  // "{host}/files/" and the path. It can also be a folder's path, for a base URL.
  std::string Url(const std::string& path = "") const;

  // Both replace an earlier file at the path, and return its URL. The function runs once, when the file is first
  // needed.
  std::string Offer(const std::string& path, std::string bytes);
  std::string Offer(const std::string& path, std::function<std::string()> generate);
  void Withdraw(const std::string& path) { _files.erase(path); }
  // For a size or a checksum. Throws KeyNotFoundException if the file is not offered.
  const std::string& Bytes(const std::string& path);

  // Requests for paths that start with the prefix get 401 unless the function accepts them.
  void Protect(std::string prefix, std::function<bool(const Request&)> accepts);

  // The requests so far for paths that start with the prefix, including the refused ones.
  int Requests(const std::string& prefix = "") const;

 private:
  struct File {
    std::string Bytes;
    std::function<std::string()> Generate;  // null once it has run
  };

  ScriptedAnswer Serve(const Request& request);

  std::map<std::string, File> _files;
  std::map<std::string, std::function<bool(const Request&)>> _protections;
  std::map<std::string, int> _requests;
};

// Both return a zip file that the engine opens as a bundle. Equal content gives equal bytes, so a cached file still
// matches its checksum after the backend restarts. The bundle's checksum is Crc32 of the bytes.
using NamedFiles = std::vector<std::pair<std::string, std::string>>;
std::string PackFiles(const NamedFiles& files);
// Packs all files in a folder below sandbox/, followed by the generated ones.
std::string PackFolder(const std::string& folder, const NamedFiles& generated = {});

// The file of this name, made at its first use and kept for every later backend: a test program starts hundreds.
std::string MadeOnce(const std::string& name, const std::function<std::string()>& make);

}  // namespace qs::sandbox
