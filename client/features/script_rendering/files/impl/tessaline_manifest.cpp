/*
 * Reads a game's manifest and lists the files to download for its platforms. FromJsonString parses
 * the text, and ReadManifest builds the platforms, the version and the capabilities from it.
 * Reading also changes shared state: it writes the version and the masking flag to the factory's
 * settings, applies the rules for profiles and hands the skins to SkinsController.
 * GetPlatformFiles therefore comes after it, since its choice of files depends on the profile that
 * these settings yield.
 */
#include "client/features/script_rendering/files/tessaline_manifest.h"

#include <algorithm>
#include <limits>
#include <unordered_set>

#include "base/format.h"
#include "base/parse_number.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/files/skins_controller.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "engine/files/path.h"

namespace qs::script_rendering {
namespace {

constexpr const char* kMobile = "mobile";
constexpr const char* kMobileLow = "mobile/low";

// Keeps a number from the manifest within int: -5 becomes 0, and 3000000000 becomes 2147483647.
int CountOf(std::int64_t number) {
  return static_cast<int>(std::clamp<std::int64_t>(number, 0, std::numeric_limits<int>::max()));
}

// Throws IoException if the name leads out of the game's folder.
TessalineFile ReadFile(const Json& node, const std::string& localBase) {
  // A file without a checksum gets "0", which FileDownload takes as nothing to check.
  TessalineFile file{.File = TextOf(node["file"]),
                     .Size = CountOf(IntegerOf(node["size"])),
                     .CompressedFile = TextOf(node["compressedFile"]),
                     .Crc = GetValueWithDefault(node, "crc", "0"),
                     .CrcCompressed = GetValueWithDefault(node, "compressedCrc", "0")};
  // Called for its check alone; the path it returns is not needed here.
  static_cast<void>(PathBelow(localBase, file.File));
  return file;
}

std::string OrientationOf(const Json& platform) {
  const Json* viewport = FindNode(platform, "info/viewport");
  // Without exactly four numbers the viewport says nothing about the orientation.
  if (!viewport || viewport->Items().size() != 4) return "unknown";
  // Compares the last two numbers: [0, 0, 1920, 1080] is landscape, since 1080 is less than 1920.
  // Equal numbers count as portrait.
  return IntegerOf((*viewport)[3]) < IntegerOf((*viewport)[2]) ? "landscape" : "portrait";
}

TessalinePlatform ReadPlatform(const Json& node, const std::string& localBase) {
  TessalinePlatform platform{.Platform = TextOf(node["platform"]), .Orientation = OrientationOf(node)};
  // Summed in 64 bits and limited once at the end, so that many large files cannot overflow an
  // int.
  std::int64_t size = 0;
  for (const Json& each : node["files"].Items()) {
    size += platform.Files.emplace_back(ReadFile(each, localBase)).Size;
  }
  platform.TotalSize = CountOf(size);
  return platform;
}

ManifestVersion ReadVersion(const std::string& text) {
  // The dot is required, but a part that is no number counts as 0: "6.x" gives 6 and 0.
  const std::size_t dot = text.find('.');
  if (dot == std::string::npos) throw FormatException("\"" + text + "\" is no version");
  return {.Major = TryParseNumber<int>(text.substr(0, dot)).value_or(0),
          .Minor = TryParseNumber<int>(text.substr(dot + 1)).value_or(0)};
}

bool Apply(CapabilityOverride setting, bool capability) {
  // Unset leaves the manifest's own word; any other setting overrules it, and only ForceOn means
  // yes.
  return setting == CapabilityOverride::Unset ? capability : setting == CapabilityOverride::ForceOn;
}

Capabilities ReadCapabilities(const Json& node, const ManifestVersion& version) {
  const auto& settings = TessalineNativeFactory::Settings();
  const Json& nativeManifests = node["native-manifests"];
  // "6.1" gives 601 and "5.12" gives 512. The product is made in 64 bits, so a huge major number
  // is cut to the largest int instead of overflowing.
  Capabilities capabilities{.Version = CountOf(std::int64_t{version.Major} * 100 + version.Minor)};
  capabilities.StencilMasking = capabilities.Version >= 601;
  // Below 600 the other two capabilities keep their defaults, and the settings that could force
  // them are not looked at.
  if (capabilities.Version < 600) return capabilities;
  capabilities.DynamicLoading = Apply(settings.DynamicLoading, FlagOf(node["dynamic-loading"]));
  // From 600 on, a manifest that does not mention native manifests has them, unless the setting
  // says otherwise.
  capabilities.NativeManifests = Apply(settings.NativeManifest, nativeManifests.IsNull() || FlagOf(nativeManifests));
  return capabilities;
}

TessalineManifest ReadManifest(const Json& document, const std::string& localBase, const std::string& remoteBase) {
  auto& settings = TessalineNativeFactory::Settings();
  const Json& game = document["manifest"];
  const Json& capabilities = document["capabilities"];
  TessalineManifest manifest{.Name = TextOf(game["name"]),
                             .VersionString = GetValueWithDefault(game, "version", "1.0"),
                             .LargePipeSupport = FlagOf(document["largePipeSupport"]),
                             .UniversalManifest = UniversalManifest(
                                 document, settings.ProfileSelector.ForcedUniversalVariation(), localBase, remoteBase)};
  for (const Json& each : game["platforms"].Items()) {
    // The universal platform is left out of this list; the UniversalManifest above is built from
    // the same document.
    if (TextOf(each["platform"]) != "universal") manifest.Platforms.push_back(ReadPlatform(each, localBase));
  }

  settings.NewMaskingSupport = FlagOf(document["newMaskingSupport"]);
  SkinsController* skins = SkinsController::Instance();
  // Without a controller, or without skins in the document, nothing is initialized, and a
  // controller keeps the skins it had.
  if (skins && !document["skins"].IsNull()) skins->Init(document["skins"]);
  // Must come before ReadCapabilities, which is given this version.
  settings.ManifestVersion = ReadVersion(manifest.VersionString);
  manifest.Capabilities = ReadCapabilities(capabilities, settings.ManifestVersion);
  settings.ProfileSelector.ApplyRules(capabilities["asset-pack-rules"]);
  return manifest;
}

}  // namespace

std::string DownloadInfo::ToString() const {
  return Format("remote_path: {0} local_name: {1} compressed: {2} file_size: {3} crc: {4} crc_compressed: {5}",
                RemotePath, LocalName, Compressed, FileSize, Crc, CrcCompressed);
}

std::string TessalineFile::ToString() const {
  return Format("file: {0} size: {1} compressed_file: {2} crc: {3} crc_compressed: {4}", File, Size, CompressedFile,
                Crc, CrcCompressed);
}

std::shared_ptr<TessalineManifestRoot> TessalineManifestRoot::FromJsonString(const std::string& text,
                                                                             const std::string& localBase,
                                                                             const std::string& remoteBase) {
  // ServerUrl and Platform are not filled in here. The caller sets them, and ServerUrl is needed
  // before GetPlatformFiles.
  const Json document = Json::Parse(text);
  if (!document.IsObject()) throw JsonException("The manifest is no object");
  auto root = std::make_shared<TessalineManifestRoot>();
  root->Manifest = ReadManifest(document, localBase, remoteBase);
  return root;
}

const TessalinePlatform* TessalineManifestRoot::GetPlatform(const std::string& name) const {
  const auto found = std::ranges::find(Manifest.Platforms, name, &TessalinePlatform::Platform);
  return found == Manifest.Platforms.end() ? nullptr : &*found;
}

std::vector<DownloadInfo> TessalineManifestRoot::GetPlatformFiles(const TessalinePlatform* platform) const {
  std::vector<DownloadInfo> downloads;
  // Holds views of the names in the manifest, which stays unchanged during the call, so nothing is
  // copied.
  std::unordered_set<std::string_view> known;
  const auto add = [&](const TessalinePlatform* source) {
    // A platform that the manifest lacks comes as null from GetPlatform and adds nothing.
    if (!source) return;
    for (const TessalineFile& each : source->Files) {
      // The first source of a name wins, so the order of the calls below is an order of priority.
      if (!known.insert(each.File).second) continue;
      const bool isCompressed = !each.CompressedFile.empty();
      // For a compressed file the archive is fetched, say "/resources/mobile/a.tgz", while
      // LocalName stays the name of the file inside, by which TessalineFiles sees whether it is
      // there.
      const std::string& remoteName = isCompressed ? each.CompressedFile : each.File;
      downloads.push_back({.RemotePath = ServerUrl + "/resources/" + source->Platform + "/" + remoteName,
                           .Compressed = isCompressed,
                           .LocalName = each.File,
                           .FileSize = each.Size,
                           .Crc = each.Crc,
                           .CrcCompressed = each.CrcCompressed});
    }
  };
  const bool isLow = TessalineNativeFactory::Settings().ProfileSelector.FindProfile().Name() == "low";
  // Comes first, so that a file in "mobile/low" replaces the one of the same name in "mobile".
  // Files that only "mobile" has are still added.
  if (isLow) add(GetPlatform(kMobileLow));
  add(GetPlatform(kMobile));
  // Adds only names that the mobile platforms do not have.
  add(platform);
  return downloads;
}

std::string TessalineManifestRoot::ToString() const {
  return "Supports: " + std::to_string(Manifest.Platforms.size()) + " platforms";
}

}  // namespace qs::script_rendering
