/*
 * Keeps a table of files by path, filled by Offer and read by both Serve and Bytes. Content may be
 * a function that is replaced by its result when the file is first needed, be it for a download or
 * a checksum. The functions at the end build bundles to offer and share finished ones between
 * backends.
 */
#include "sandbox/backend/downloads.h"

#include "base/exception.h"
#include "engine/files/local_files.h"
#include "engine/files/path.h"
#include "engine/testing/packed.h"

namespace qs::sandbox {

const FeatureOf<Downloads> kDownloads;

Downloads::Downloads(Backend& backend) : Feature(backend) {
  backend.OpenRoute("GET {host}/files/{path...}", [this](const Request& request) { return Serve(request); });
}

std::string Downloads::Url(const std::string& path) const { return _backend.Host() + "/files/" + path; }

std::string Downloads::Offer(const std::string& path, std::string bytes) {
  // A whole new File also drops the generator of an earlier offer, which would otherwise run and
  // replace these bytes.
  _files[path] = {.Bytes = std::move(bytes)};
  return Url(path);
}

std::string Downloads::Offer(const std::string& path, std::function<std::string()> generate) {
  _files[path] = {.Generate = std::move(generate)};
  return Url(path);
}

const std::string& Downloads::Bytes(const std::string& path) {
  const auto found = _files.find(path);
  if (found == _files.end()) throw KeyNotFoundException("No feature offers the file " + path);
  File& file = found->second;
  // The generator finishes before the assignment destroys it. The new File has none, so later
  // calls return the stored bytes.
  if (file.Generate) file = {.Bytes = file.Generate()};
  return file.Bytes;
}

void Downloads::Protect(std::string prefix, std::function<bool(const Request&)> accepts) {
  _protections[std::move(prefix)] = std::move(accepts);
}

int Downloads::Requests(const std::string& prefix) const {
  int sum = 0;
  for (const auto& [path, count] : _requests) sum += path.starts_with(prefix) ? count : 0;
  return sum;
}

ScriptedAnswer Downloads::Serve(const Request& request) {
  const std::string path = request.Text("path");
  ++_requests[path];
  // Where prefixes overlap, every matching one must accept. This comes before the lookup, so a
  // missing file below a protected prefix gets 401 and not 404.
  for (const auto& [prefix, accepts] : _protections) {
    if (path.starts_with(prefix) && !accepts(request)) return {.Status = 401};
  }
  if (!_files.contains(path)) return {.Status = 404};
  return {.Body = Bytes(path), .Headers = {{"Content-Type", "application/octet-stream"}}};
}

std::string PackFiles(const NamedFiles& files) { return Packed(files); }

std::string PackFolder(const std::string& folder, const NamedFiles& generated) {
  const LocalFiles disk;
  const std::string root = JoinPath(JoinPath("sandbox", folder), "");
  NamedFiles files;
  for (const FileInfo& file : disk.ListFiles(root, "*", IFiles::Depth::Recursive)) {
    // Cutting off the root makes the names in the bundle relative to the folder.
    files.emplace_back(file.Path.substr(root.size()), disk.Read(file.Path));
  }
  files.insert(files.end(), generated.begin(), generated.end());
  return PackFiles(files);
}

std::string MadeOnce(const std::string& name, const std::function<std::string()>& make) {
  static std::map<std::string, std::string> files;
  std::string& file = files[name];
  // Empty marks a file as not made yet, so a function that returns nothing runs again at each
  // call.
  if (file.empty()) file = make();
  return file;
}

}  // namespace qs::sandbox
