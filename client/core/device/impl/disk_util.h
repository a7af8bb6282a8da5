#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace qs::device {

struct StorageDeviceInfo {
  std::int64_t Size = 0;  // in bytes, like the others
  std::int64_t Used = 0;
  std::int64_t Free = 0;

  friend bool operator==(const StorageDeviceInfo&, const StorageDeviceInfo&) = default;
};

// A writable storage device of the phone, and where it is mounted.
class StorageDevice {
 public:
  std::vector<std::string> MountLocations;
  std::string Device;
  std::string Fs;
  std::vector<std::string> Options;
  StorageDeviceInfo Space;  // zeros where the system tells nothing

  bool IsOutOfSpace(std::int64_t threshold) const { return Space.Free <= threshold; }

  // Where a path relative to another device's mount location can be written on this one.
  std::optional<std::string> LookupAccessibleRedirection(const std::string& relative) const;

  // Takes over the mount locations of an entry with the same figures, which is the same device. False for another one.
  bool Merge(const StorageDevice& other);

  // Whether files can be written beside this one. Makes the folder when it is missing.
  static bool AccessCheck(const std::string& location);
};

// Where on the phone there is room, as its shell commands tell. Where there is no Java class to ask, the engine
// measures the disk; the application's own folders then stand for mount locations, and that of its data is its only
// storage.
class DiskUtil {
 public:
  struct Place {
    StorageDevice Device;
    std::string Location;  // the mount location
    std::string Relative;  // the rest of the path
  };

  static std::string InternalStoragePath();
  static std::string ExternalStoragePath();
  static std::string ExternalStoragePathFiles();
  static bool ShouldShowRequestAccessToExternalStorage();
  static bool RequestAccessToExternalStorage();

  // Asks the phone every time.
  static std::vector<StorageDevice> GetStorageDevices();

  // The device that holds the file; none when no listed one does.
  static std::optional<Place> GetDeviceInfo(const std::string& fileName);

  // "1.5G" as "df" writes it. Throws FormatException.
  static std::int64_t ParseSize(std::string_view text);
};

}  // namespace qs::device
