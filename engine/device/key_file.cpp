#include "engine/device/key_file.h"

#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>

#include "base/exception.h"
#include "base/scope_guard.h"
#include "engine/device/ciphers.h"
#include "engine/files/local_files.h"
#include "engine/files/path.h"

namespace qs {
namespace {

constexpr std::size_t kKeyFileSize = 32;

void Check(bool succeeded, const std::string& path) {
  if (!succeeded) throw IoException("Cannot keep the key in " + path + ": " + std::strerror(errno));
}

// Writes a temporary file first, so a partial key is never read. If another process was faster, its key is kept.
void MakeKey(const std::string& path) {
  LocalFiles().CreateFolder(FolderOf(path));
  std::string draft = path + ".XXXXXX";
  const int descriptor = ::mkstemp(draft.data());  // readable for this user only
  Check(descriptor >= 0, path);
  const ScopeGuard atEnd([&] { ::unlink(draft.c_str()); });
  ::close(descriptor);
  LocalFiles().Write(draft, SecureRandomBytes(kKeyFileSize));
  Check(::link(draft.c_str(), path.c_str()) == 0 || errno == EEXIST, path);
}

}  // namespace

std::string KeyFile::Get() {
  const std::lock_guard lock(_lock);
  if (!_key.empty()) return _key;
  LocalFiles files;
  if (files.IsFile(_path) && files.Size(_path) != kKeyFileSize)
    files.Delete(_path);  // damaged; what it protected is lost
  if (!files.IsFile(_path)) MakeKey(_path);
  Check(::chmod(_path.c_str(), S_IRUSR | S_IWUSR) == 0, _path);
  return _key = files.Read(_path);
}

}  // namespace qs
