/*
 * Implements the file interface with POSIX calls and std::filesystem, and turns their errors into
 * exceptions that name the path. Reading first splits a packaged path into a file on the device
 * and an optional archive entry. Write, Append and Open share a helper that makes the parent
 * folders, while Replace fills a locked draft and renames it over the target. Listing walks a
 * folder and looks up each match, and a folder's size is the sum over such a listing. The class
 * has no fields, so concurrent callers share only the file system.
 */
#include "engine/files/local_files.h"

#include <fcntl.h>
#include <fnmatch.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <sys/statvfs.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <filesystem>
#include <fstream>
#include <optional>
#include <sstream>
#include <system_error>
#include <utility>

#include "engine/files/archive.h"
#include "engine/files/path.h"
#include "engine/net/url.h"

namespace qs {
namespace {

namespace fs = std::filesystem;

[[noreturn]] void Fail(const char* action, const std::string& path, int code) {
  const std::string message =
      "Cannot " + std::string(action) + " " + path + ": " + std::generic_category().message(code);
  if (code == ENOENT) throw FileNotFoundException(message);
  throw IoException(message);
}

// Runs a call that reports failure through an error code, and throws an exception that names the file.
template <class Call>
auto Checked(const char* action, const std::string& path, Call call) {
  // Passing an error code keeps std::filesystem from reporting system errors with its own
  // exception type. The call must return a value, because the result is stored before the error is
  // tested.
  std::error_code error;
  auto result = call(error);
  if (error) Fail(action, path, error.value());
  return result;
}

// A bare name such as "a.txt" gives ".", since system calls reject an empty path.
std::string ContainingFolder(const std::string& path) {
  const std::string folder = FolderOf(path);
  return folder.empty() ? "." : folder;
}

void MakeFolderFor(const std::string& path) {
  const std::string folder = ContainingFolder(path);
  Checked("make the folder", folder, [&](auto& error) { return fs::create_directories(folder, error); });
}

// Owns one descriptor and keeps the action and path for the messages of later failures. It cannot
// be copied, because two owners would close the same descriptor.
class OpenedFile {
 public:
  OpenedFile(const char* action, std::string path, int flags)
      : _action(action), _path(std::move(path)), _descriptor(::open(_path.c_str(), flags | O_CLOEXEC, 0666)) {
    // If this throws, the destructor does not run, but then there is no descriptor to close
    // either.
    Check(_descriptor);
  }
  ~OpenedFile() {
    if (_descriptor >= 0) ::close(_descriptor);
  }
  OpenedFile(const OpenedFile&) = delete;
  OpenedFile& operator=(const OpenedFile&) = delete;

  int Descriptor() const { return _descriptor; }

  // Reads errno, so it must directly follow the system call whose result it gets.
  template <class Result>
  Result Check(Result result) const {
    if (result < 0) Fail(_action, _path, errno);
    return result;
  }

  struct stat Status() const {
    struct stat status;
    Check(::fstat(_descriptor, &status));
    return status;
  }

  // Reads until a call gives 0 bytes. For a file of 10,000 bytes the buffer gets 10,001, so the
  // last, empty read needs no further growth.
  std::string ReadAll() const {
    std::string content;
    std::size_t length = 0;
    for (;;) {
      // The size is only a hint: system files report 0, and a file may grow while it is read.
      if (length == content.size()) content.resize(std::max<std::size_t>(length + 4096, Status().st_size + 1));
      const auto count = ::read(_descriptor, content.data() + length, content.size() - length);
      if (count < 0 && errno == EINTR) continue;
      if (Check(count) == 0) break;
      length += count;
    }
    content.resize(length);
    return content;
  }

  // The system may accept fewer bytes than offered; the loop then offers the rest.
  void Put(std::string_view content) const {
    while (!content.empty()) {
      const auto count = ::write(_descriptor, content.data(), content.size());
      if (count < 0 && errno == EINTR) continue;
      content.remove_prefix(Check(count));
    }
  }

  // Some file systems report a full disk only on close.
  void Close() { Check(::close(std::exchange(_descriptor, -1))); }

 private:
  // Only the pointer is kept, so the text must outlive the object. The callers here pass literals.
  const char* _action;
  // Must stay before the descriptor: members are initialised in this order, and opening uses the
  // stored path.
  std::string _path;
  int _descriptor;
};

// The flags decide about old content: O_TRUNC drops it, O_APPEND writes after it, and 0 with empty
// content leaves it as it was. Close is called here because the destructor ignores its failure.
void WriteFile(const char* action, const std::string& path, int flags, std::string_view content) {
  MakeFolderFor(path);
  OpenedFile file(action, path, O_WRONLY | O_CREAT | flags);
  file.Put(content);
  file.Close();
}

// While a writer waits for the lock, another may rename the draft to the final file. The first must then start again.
bool IsStillThere(const OpenedFile& draft, const std::string& path) {
  struct stat present;
  // An open descriptor stays with its inode after a rename, so another inode at the path, or none,
  // shows that the draft has moved.
  return ::stat(path.c_str(), &present) == 0 && present.st_ino == draft.Status().st_ino;
}

// A packaged path's file on this device and, when that is an archive, the name inside it.
struct Place {
  std::string File;
  std::string Entry;
};

// Returns nullopt for a URL that only a web request can read.
std::optional<Place> PlaceOf(std::string_view path) {
  if (path.find("://") == std::string_view::npos) return Place{std::string(path), {}};
  const bool isInArchive = path.starts_with("jar:");
  if (isInArchive) path.remove_prefix(4);
  if (!path.starts_with("file://")) return std::nullopt;
  path.remove_prefix(7);
  const auto mark = isInArchive ? path.find("!/") : std::string_view::npos;
  if (mark == std::string_view::npos) return Place{UnescapeUrl(path), {}};
  // Splitting comes before unescaping, so that an escaped "!/" inside a name is not taken for the
  // separator.
  return Place{UnescapeUrl(path.substr(0, mark)), UnescapeUrl(path.substr(mark + 2))};
}

Place PlaceToRead(const std::string& path) {
  if (auto place = PlaceOf(path)) return std::move(*place);
  throw IoException("Cannot read " + path + ": it is not a file of this device");
}

std::string ReadEntry(const Place& place) {
  if (auto content = ReadArchiveEntry(place.File, place.Entry)) return std::move(*content);
  throw FileNotFoundException("Cannot read " + place.Entry + ": " + place.File + " does not hold it");
}

// The division drops what is below one tick: 1,234 nanoseconds become 12 ticks.
DateTime ToDateTime(const timespec& time) {
  constexpr int kNanosecondsPerTick = 100;
  return DateTime(
      DateTime::kUnixEpoch.Ticks() + time.tv_sec * TimeSpan::kTicksPerSecond + time.tv_nsec / kNanosecondsPerTick,
      DateTimeKind::Utc);
}

// Returns nullopt if the path does not exist.
std::optional<FileInfo> FindInfo(const std::string& path) {
  struct stat status;
  if (::stat(path.c_str(), &status) != 0) {
    if (errno == ENOENT) return std::nullopt;
    Fail("look at", path, errno);
  }
  return FileInfo{.Path = path,
                  .Size = S_ISDIR(status.st_mode) ? 0 : status.st_size,
                  .LastAccess = ToDateTime(status.st_atim),
                  .LastWrite = ToDateTime(status.st_mtim)};
}

// The iterator is advanced by hand, because a range-based for would throw the library's own
// exception, without the action and folder in our form.
template <class Iterator, class Visit>
void Walk(const std::string& folder, Visit visit) {
  Iterator each = Checked("list", folder, [&](auto& error) { return Iterator(folder, error); });
  while (each != Iterator()) {
    visit(*each);
    // The comparison only gives Checked a value to return. The loop tests for the end itself.
    Checked("list", folder, [&](auto& error) { return each.increment(error) != Iterator(); });
  }
}

}  // namespace

bool LocalFiles::IsFile(const std::string& path) const {
  const auto place = PlaceOf(path);
  if (!place) return false;
  std::error_code ignored;
  // An error counts as "no file". Whatever exists and is not a folder passes.
  const bool isFile = fs::exists(place->File, ignored) && !fs::is_directory(place->File, ignored);
  // An entry is looked up by reading it, which can cost much more than the test of a plain file.
  return isFile && (place->Entry.empty() || ReadArchiveEntry(place->File, place->Entry));
}

bool LocalFiles::IsFolder(const std::string& path) const {
  std::error_code ignored;
  return fs::is_directory(path, ignored);
}

std::string LocalFiles::Read(const std::string& path) const {
  const Place place = PlaceToRead(path);
  return place.Entry.empty() ? OpenedFile("read", place.File, O_RDONLY).ReadAll() : ReadEntry(place);
}

void LocalFiles::Write(const std::string& path, std::string_view content) {
  WriteFile("write", path, O_TRUNC, content);
}

void LocalFiles::Append(const std::string& path, std::string_view content) {
  WriteFile("append to", path, O_APPEND, content);
}

void LocalFiles::Replace(const std::string& path, std::string_view content) {
  MakeFolderFor(path);
  // The draft lies beside the target because rename works only within one file system.
  const std::string draftPath = path + ".new";
  for (;;) {
    // Opened without O_TRUNC, since another writer may hold the lock and be filling this draft.
    const OpenedFile draft("write", draftPath, O_WRONLY | O_CREAT);
    draft.Check(::flock(draft.Descriptor(), LOCK_EX));
    // Otherwise the descriptor could belong to what is now the final file, and truncating it would
    // destroy the other writer's content. Starting again closes the descriptor, which also
    // releases the lock.
    if (!IsStillThere(draft, draftPath)) continue;

    // A writer that was stopped halfway may have left a longer draft.
    draft.Check(::ftruncate(draft.Descriptor(), 0));
    draft.Put(content);
    // The content must be on the disk before the rename is, or a power loss could leave the path
    // with an empty or partial file.
    draft.Check(::fsync(draft.Descriptor()));
    if (::rename(draftPath.c_str(), path.c_str()) != 0) Fail("replace", path, errno);
    break;
  }
  // The rename changes the folder, so the folder needs its own fsync to make the new name last.
  const OpenedFile folder("replace a file in", ContainingFolder(path), O_RDONLY | O_DIRECTORY);
  folder.Check(::fsync(folder.Descriptor()));
}

std::unique_ptr<std::istream> LocalFiles::OpenToRead(const std::string& path) const {
  const Place place = PlaceToRead(path);
  // An entry is unpacked into memory as a whole, so here reading in pieces saves no memory.
  if (!place.Entry.empty()) return std::make_unique<std::istringstream>(ReadEntry(place));
  auto stream = std::make_unique<std::ifstream>(place.File, std::ios::binary);
  if (!*stream) Fail("read", path, errno);
  return stream;
}

std::unique_ptr<std::iostream> LocalFiles::Open(const std::string& path) {
  // An fstream opened for both reading and writing does not create a missing file. This does, with
  // its folders, and keeps existing content.
  WriteFile("write", path, 0, {});
  auto stream = std::make_unique<std::fstream>(path, std::ios::in | std::ios::out | std::ios::binary);
  if (!*stream) Fail("write", path, errno);
  return stream;
}

void LocalFiles::Copy(const std::string& from, const std::string& to, bool overwrite) {
  MakeFolderFor(to);
  const auto rule = overwrite ? fs::copy_options::overwrite_existing : fs::copy_options::none;
  Checked("copy", from + " to " + to, [&](auto& error) { return fs::copy_file(from, to, rule, error); });
}

void LocalFiles::Move(const std::string& from, const std::string& to) {
  MakeFolderFor(to);
  if (::rename(from.c_str(), to.c_str()) == 0) return;
  if (errno != EXDEV) Fail("move", from + " to " + to, errno);
  Copy(from, to, true);  // the cache may be on another device
  // Copy throws on failure, so the source is deleted only after a complete copy.
  Delete(from);
}

void LocalFiles::Delete(const std::string& path) {
  Checked("delete", path, [&](auto& error) { return fs::remove_all(path, error); });
}

void LocalFiles::CreateFolder(const std::string& path) {
  Checked("make the folder", path, [&](auto& error) { return fs::create_directories(path, error); });
}

std::vector<FileInfo> LocalFiles::ListFiles(const std::string& folder, const std::string& pattern, Depth depth) const {
  std::vector<FileInfo> files;
  // Without flags, "*" also matches names that begin with a dot. The pattern sees the name only,
  // not the folders above it.
  const auto take = [&](const fs::directory_entry& entry) {
    std::error_code ignored;
    if (entry.is_directory(ignored) || fnmatch(pattern.c_str(), entry.path().filename().c_str(), 0) != 0) return;
    // Downloads and clean-ups run concurrently, so the file may be gone by now.
    if (auto info = FindInfo(entry.path())) files.push_back(std::move(*info));
  };
  if (depth == Depth::Direct) {
    Walk<fs::directory_iterator>(folder, take);
  } else {
    Walk<fs::recursive_directory_iterator>(folder, take);
  }
  // The system returns entries in no particular order.
  std::ranges::sort(files, {}, &FileInfo::Path);
  return files;
}

std::vector<std::string> LocalFiles::ListFolders(const std::string& folder) const {
  std::vector<std::string> folders;
  Walk<fs::directory_iterator>(folder, [&](const fs::directory_entry& entry) {
    std::error_code ignored;
    if (entry.is_directory(ignored)) folders.push_back(entry.path());
  });
  std::ranges::sort(folders);
  return folders;
}

FileInfo LocalFiles::Info(const std::string& path) const {
  if (auto info = FindInfo(path)) return std::move(*info);
  Fail("look at", path, ENOENT);
}

std::int64_t LocalFiles::Size(const std::string& path) const {
  if (!IsFolder(path)) return Info(path).Size;
  std::int64_t sum = 0;
  for (const FileInfo& file : ListFiles(path, "*", Depth::Recursive)) sum += file.Size;
  return sum;
}

DiskSpace LocalFiles::Space(const std::string& path) const {
  struct statvfs space;
  std::string present = fs::absolute(path);
  // Climbs until a folder exists: "/data/new/file" is tried first, then "/data/new", then "/data".
  // The absolute path makes sure that this ends at "/".
  while (::statvfs(present.c_str(), &space) != 0) {
    if (errno != ENOENT || present == "/") Fail("measure the space at", path, errno);
    present = ContainingFolder(present);
  }
  // Block counts are in units of f_frsize. f_bfree includes blocks reserved for the system,
  // f_bavail does not.
  const auto bytes = [&](auto blocks) { return static_cast<std::int64_t>(blocks * space.f_frsize); };
  return {.Total = bytes(space.f_blocks), .Free = bytes(space.f_bfree), .Usable = bytes(space.f_bavail)};
}

}  // namespace qs
