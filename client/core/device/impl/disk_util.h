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
  StorageDeviceInfo Space;  // zeros if the system reports nothing

  bool IsOutOfSpace(std::int64_t threshold) const { return Space.Free <= threshold; }

  // Maps a path relative to another device's mount location to a writable path on this device.
  std::optional<std::string> LookupAccessibleRedirection(const std::string& relative) const;

  // An entry with the same sizes is the same device: adds its mount locations. Returns false for a different device.
  bool Merge(const StorageDevice& other);

  // Whether files can be written next to this location. Creates the folder if it is missing.
  static bool AccessCheck(const std::string& location);
};

// Finds free space on the phone from the output of shell commands. Without the Java class, the engine measures the disk
// instead: the application's folders then act as mount locations, and its data folder is the only storage.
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

  // Queries the phone on every call.
  static std::vector<StorageDevice> GetStorageDevices();

  // The device that holds the file; nullopt if no listed device does.
  static std::optional<Place> GetDeviceInfo(const std::string& fileName);

  // Parses a size as "df" prints it, such as "1.5G". Throws FormatException.
  static std::int64_t ParseSize(std::string_view text);
};

}  // namespace qs::device
