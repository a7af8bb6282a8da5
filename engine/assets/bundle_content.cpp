#include "engine/assets/bundle_content.h"

#include "engine/files/archive.h"
#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs {
namespace {

constexpr std::size_t kMostBytes = std::size_t{1} << 30;

}  // namespace

std::vector<std::string> FolderContent::Names() const {
  std::vector<std::string> names;
  for (const FileInfo& each : Platform::Get<IFiles>().ListFiles(_path, "*", IFiles::Depth::Recursive)) {
    names.push_back(each.Path.substr(_path.size() + !_path.ends_with('/')));
  }
  return names;
}

bool FolderContent::Has(const std::string& name) const {
  return Platform::Get<IFiles>().IsFile(PathBelow(_path, name));
}

std::string FolderContent::Read(const std::string& name) const {
  return Platform::Get<IFiles>().Read(PathBelow(_path, name));
}

bool ArchiveContent::Unpack(ArchiveReader& archive) {
  if (!archive.Next()) return false;
  if (archive.IsFolder()) return true;
  std::string& content = _files[archive.Name()];
  content = archive.ReadAll();
  _size += content.size();
  if (_size > kMostBytes) throw ArchiveException("it holds too much");
  return true;
}

std::vector<std::string> ArchiveContent::Names() const {
  std::vector<std::string> names;
  for (const auto& [name, content] : _files) names.push_back(name);
  return names;
}

std::string ArchiveContent::Read(const std::string& name) const {
  const auto found = _files.find(name);
  if (found == _files.end()) throw FileNotFoundException("the bundle has no file " + name);
  return found->second;
}

}  // namespace qs
