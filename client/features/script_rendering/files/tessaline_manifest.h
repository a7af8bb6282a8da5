#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/features/script_rendering/files/universal_assets.h"
#include "engine/scene/handle.h"

namespace qs {
class Json;
}

namespace qs::script_rendering {

class MaterialsFactory;

// A file to download.
struct DownloadInfo {
  std::string RemotePath;   // a URL
  bool Compressed = false;  // a .tgz archive to unpack
  std::string LocalName;
  std::string LocalPath;  // a folder; empty for the folder of the whole download
  int FileSize = 0;       // for the progress
  std::uint32_t DownloadRetries = 0;
  std::string Crc;            // of the unpacked file, in decimal
  std::string CrcCompressed;  // of the download; empty or "0" if it is not checked

  std::string ToString() const;
};

struct TessalineFile {
  std::string File;
  int Size = 0;
  std::string CompressedFile;  // the archive to download instead; may be empty
  std::string Crc = "0";
  std::string CrcCompressed = "0";

  std::string ToString() const;
};

struct TessalinePlatform {
  std::string Platform;
  std::vector<TessalineFile> Files;
  std::string Orientation;
  int TotalSize = 0;
};

// What the game can do, by its version and its manifest.
struct Capabilities {
  bool DynamicLoading = false;
  bool NativeManifests = false;
  bool StencilMasking = false;
  int Version = 0;  // 601 is 6.1
};

// The universal packaging: one set of files for all platforms.
class UniversalManifest {
 public:
  UniversalManifest() = default;
  UniversalManifest(const Json& document, int qualityVariation, const std::string& localBase,
                    const std::string& remoteBase);

  const std::vector<SceneConfig>& Scenes() const { return _scenes; }
  int AvailableLevels() const { return _availableLevels; }
  std::vector<DownloadInfo> GetDownloads() const;
  void SetMaterialFactory(MaterialsFactory* factory);
  void LoadScene(const std::string& sceneFile);
  void UnloadScene(const std::string& sceneFile);

 private:
  const SceneConfig* Find(const std::string& sceneFile) const;

  std::vector<SceneConfig> _scenes;
  int _availableLevels = 0;
  Handle<MaterialsFactory> _materialFactory;
};

struct TessalineManifest {
  static constexpr const char* kManifestName = "tessaline_manifest.json";

  std::string Name;
  std::string VersionString;
  std::vector<TessalinePlatform> Platforms;
  script_rendering::Capabilities Capabilities;
  bool LargePipeSupport = false;
  script_rendering::UniversalManifest UniversalManifest;
};

// A game's parsed manifest, with the server and the platform it is used for.
struct TessalineManifestRoot {
  // Also applies the layer's settings that depend on the manifest: see TessalineNativeFactory. Throws if the text is
  // no manifest.
  static std::shared_ptr<TessalineManifestRoot> FromJsonString(const std::string& text, const std::string& localBase,
                                                               const std::string& remoteBase);

  TessalineManifest Manifest;
  std::string ServerUrl;
  std::string Platform;

  // Null if there is none.
  const TessalinePlatform* GetPlatform(const std::string& name) const;
  const TessalinePlatform* GetPlatform() const { return GetPlatform(Platform); }
  // The files of the platform and of those that it shares with others. A file is listed once.
  std::vector<DownloadInfo> GetPlatformFiles(const TessalinePlatform* platform) const;
  std::vector<DownloadInfo> GetPlatformFiles() const { return GetPlatformFiles(GetPlatform()); }
  std::string ToString() const;
};

}  // namespace qs::script_rendering
