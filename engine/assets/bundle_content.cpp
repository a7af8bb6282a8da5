/*
 * Serves a bundle's files by their relative paths from one of two sources. FolderContent asks
 * IFiles on every call and keeps nothing but its path, while ArchiveContent answers from a map in
 * memory. That map is filled by repeated calls of Unpack, which should have returned false before
 * the content is used.
 */
#include "engine/assets/bundle_content.h"

#include "engine/files/archive.h"
#include "engine/files/files.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs {

std::vector<std::string> FolderContent::Names() const {
  std::vector<std::string> names;
  for (const FileInfo& each : Platform::Get<IFiles>().ListFiles(_path, "*", IFiles::Depth::Recursive)) {
    // The separator goes too, unless _path ends with it: both "a/b" and "a/b/" turn "a/b/c.json"
    // into "c.json".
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
  // Names and empty files take memory too, and they compress to almost nothing.
  if (++_entries > _limits.Entries) throw ArchiveException("it has too many entries");
  if (archive.Name().size() > _limits.NameLength) throw ArchiveException("the name of an entry is too long");
  if (archive.IsFolder()) return true;
  // Earlier files reduce what this one may take: with 150 of 200 MiB held, 50 remain.
  std::string content = archive.ReadAll(_limits.Bytes - _size);
  _size += content.size();
  // A repeated name replaces the earlier content, though both count towards _size.
  _files[archive.Name()] = std::move(content);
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
