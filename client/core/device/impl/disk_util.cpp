#include "client/core/device/impl/disk_util.h"

#include <algorithm>
#include <charconv>
#include <filesystem>
#include <map>
#include <utility>

#include "base/exception.h"
#include "base/log/log.h"
#include "base/ordered_map.h"
#include "base/text.h"
#include "client/core/device/impl/disk_usage_android.h"
#include "client/core/device/impl/rest_below.h"
#include "client/core/device/java_calls.h"
#include "engine/device/device.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"

namespace qs::device {
namespace {

bool IsAndroid() { return qs::Platform::Get<IDevice>().Facts.Platform == RuntimePlatform::Android; }

template <class Result>
Result AskActivity(const std::string& method) {
  return CallDiskUtils<Result>(method, AndroidComponentsProvider::CurrentActivity());
}

std::vector<std::string> OutputOf(const char* command) {
  return Split(CallDiskUtils<std::string>("getProcessOutput", command), '\n');
}

std::vector<std::string> Columns(const std::string& line) { return Split(ReplaceAll(line, "\t", " "), ' '); }

// Keyed by mount location, the first column of "df".
using Figures = std::map<std::string, StorageDeviceInfo>;

void ReadFigures(const std::string& line, Figures& figures) {
  auto columns = Columns(line);
  std::erase(columns, "");
  if (columns.size() < 5) return;
  const StorageDeviceInfo read{.Size = DiskUtil::ParseSize(columns[1]),
                               .Used = DiskUtil::ParseSize(columns[2]),
                               .Free = DiskUtil::ParseSize(columns[3])};
  if (read.Size <= 0) return;
  const auto [entry, isNew] = figures.emplace(columns[0], read);
  if (isNew) return;
  StorageDeviceInfo& known = entry->second;
  known = {.Size = std::min(known.Size, read.Size),
           .Used = std::min(known.Used, read.Used),
           .Free = std::min(known.Free, read.Free)};
}

Figures AskFigures() {
  Figures figures;
  for (const std::string& line : OutputOf("df")) {
    try {
      ReadFigures(line, figures);
    } catch (const FormatException&) {
      Log::Debug(nullptr, "Parse DF exception: {0}", std::current_exception());
    }
  }
  return figures;
}

StorageDevice ReadDevice(const std::string& line, const Figures& figures) {
  const auto columns = Columns(line);
  if (columns.size() < 4) throw FormatException("A mounted device has four columns.");
  StorageDevice device{
      .MountLocations = {columns[1]}, .Device = columns[0], .Fs = columns[2], .Options = Split(columns[3], ',')};
  if (const auto known = figures.find(columns[1]); known != figures.end()) device.Space = known->second;
  return device;
}

const std::string& DataFolder() { return qs::Platform::Get<Folders>().Persistent; }

std::string StoragePath(const std::string& method) {
  return IsAndroid() ? AskActivity<std::string>(method) : DataFolder();
}

StorageDevice MeasureDevice(const std::string& path, const std::string& location) {
  const DiskSpace space = qs::Platform::Get<IFiles>().Space(path);
  return {.MountLocations = {location},
          .Space = {.Size = space.Total, .Used = space.Total - space.Free, .Free = space.Usable}};
}

std::optional<DiskUtil::Place> MeasurePlace(const std::string& fileName) {
  if (fileName.empty()) return std::nullopt;
  const std::string path = std::filesystem::absolute(fileName).lexically_normal();
  try {
    for (const std::string& location : {DataFolder(), qs::Platform::Get<Folders>().TemporaryCache, std::string("/")}) {
      if (const auto rest = RestBelow(location, path))
        return DiskUtil::Place{MeasureDevice(path, location), location, *rest};
    }
  } catch (const IoException&) {  // a location that cannot be measured is not writable either
  }
  return std::nullopt;
}

}  // namespace

std::optional<std::string> StorageDevice::LookupAccessibleRedirection(const std::string& relative) const {
  for (const std::string& location : MountLocations) {
    if (AccessCheck(location + relative)) return location + relative;
  }
  return std::nullopt;
}

bool StorageDevice::Merge(const StorageDevice& other) {
  if (Space != other.Space) return false;
  for (const std::string& location : other.MountLocations) {
    if (std::ranges::find(MountLocations, location) == MountLocations.end()) MountLocations.push_back(location);
  }
  return true;
}

bool StorageDevice::AccessCheck(const std::string& location) {
  const std::string folder = FolderOf(location);
  if (folder.empty()) return false;
  try {
    IFiles& files = qs::Platform::Get<IFiles>();
    files.CreateFolder(folder);
    if (IsAndroid() && CallDiskUtils<bool>("canWrite", folder)) return true;
    std::string dummy = JoinPath(folder, "dummy");
    while (files.Exists(dummy)) dummy += "_";
    files.Write(dummy, {});
    files.Delete(dummy);
    return true;
  } catch (const Exception&) {
    return false;
  }
}

std::string DiskUtil::InternalStoragePath() { return StoragePath("GetInternalStoragePath"); }
std::string DiskUtil::ExternalStoragePath() { return StoragePath("GetExternalStoragePath"); }
std::string DiskUtil::ExternalStoragePathFiles() { return StoragePath("GetExternalStoragePathEx"); }
bool DiskUtil::ShouldShowRequestAccessToExternalStorage() {
  return IsAndroid() && AskActivity<bool>("ShouldShowRequestAccessToExternalStorage");
}
bool DiskUtil::RequestAccessToExternalStorage() {
  return !IsAndroid() || AskActivity<bool>("RequestAccessToExternalStorage");
}

std::vector<StorageDevice> DiskUtil::GetStorageDevices() {
  if (!IsAndroid()) return {MeasureDevice(DataFolder(), DataFolder())};
  const Figures figures = AskFigures();
  OrderedMap<std::string, std::vector<StorageDevice>> groups;
  for (const std::string& line : OutputOf("mount")) {
    if (!line.starts_with('/')) continue;
    try {
      StorageDevice device = ReadDevice(line, figures);
      if (std::ranges::find(device.Options, "rw") == device.Options.end()) continue;
      auto& group = groups[device.Device];
      const bool isKnown = std::ranges::any_of(group, [&](StorageDevice& each) { return each.Merge(device); });
      if (!isKnown) group.push_back(std::move(device));
    } catch (const FormatException&) {
      Log::Debug(nullptr, "*****EXCEPTION DISK UTIL [ {0} ]", line);
    }
  }

  std::vector<StorageDevice> devices;
  for (const auto& [name, group] : groups) {
    std::ranges::copy_if(group, std::back_inserter(devices), [](const auto& each) { return each.Space.Size != 0; });
  }
  return devices;
}

std::optional<DiskUtil::Place> DiskUtil::GetDeviceInfo(const std::string& fileName) {
  if (!IsAndroid()) return MeasurePlace(fileName);
  const auto devices = GetStorageDevices();
  const auto path = CallDiskUtils<std::string>("getAbsoluteFile", fileName);
  for (const StorageDevice& device : devices) {
    for (const std::string& location : device.MountLocations) {
      if (const auto rest = RestBelow(location, path)) return Place{device, location, *rest};
    }
  }
  return std::nullopt;
}

std::int64_t DiskUtil::ParseSize(std::string_view text) {
  constexpr std::pair<char, double> kUnits[] = {{'K', 0x1p10}, {'M', 0x1p20}, {'G', 0x1p30}, {'T', 0x1p40}};
  std::string digits(text);
  double factor = 1;
  for (const auto& [letter, size] : kUnits) {
    if (!digits.ends_with(letter)) continue;
    factor = size;
    digits.pop_back();
    break;
  }
  double number = 0;
  const char* const end = digits.data() + digits.size();
  const auto [stop, error] = std::from_chars(digits.data(), end, number);
  const double bytes = number * factor;
  if (error != std::errc() || stop != end || !(bytes > -0x1p63 && bytes < 0x1p63)) {
    throw FormatException("\"" + std::string(text) + "\" is no size.");
  }
  return static_cast<std::int64_t>(bytes);
}

}  // namespace qs::device
