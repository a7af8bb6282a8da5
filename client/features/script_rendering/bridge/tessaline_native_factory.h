#pragma once

#include <cstdint>
#include <string>

#include "base/callback.h"
#include "client/features/script_rendering/frames/profile_selector.h"
#include "client/features/script_rendering/materials/materials_factory.h"

namespace qs::script_rendering {

class IPellacorConnection;

// Forces a capability on or off, whatever a game's manifest says.
enum class CapabilityOverride { Unset, ForceOn, ForceOff };

struct ManifestVersion {
  int Major = 0;
  int Minor = 0;

  bool MatchesOrExceeds(int major, int minor) const { return Major > major || (Major == major && Minor >= minor); }
};

// Sets up and tears down the rendering layer for script games, and holds its settings.
class TessalineNativeFactory {
 public:
  static constexpr const char* kRootName = "Pellacor";
  static constexpr const char* kRootTag = "QvxEndpoint";
  static constexpr const char* kCameraName = "PellacorCamera";  // also the camera's tag
  static constexpr int kCullingMask = 0x10000;
  static constexpr const char* kTessalineNativeVersion = "1.0.679.0";

  struct LayerSettings {
    // Of the current game.
    script_rendering::ManifestVersion ManifestVersion;
    bool NewMaskingSupport = false;
    bool TryLowQualityAssets = false;
    std::string SkinId;

    script_rendering::ProfileSelector ProfileSelector;
    CapabilityOverride NativeManifest = CapabilityOverride::Unset;

    // For developers.
    bool RecordingMode = false;
    bool DiffRendering = true;
    std::string ServiceUrlOverride;
    bool DelayLoadedForFirstFrame = true;
    CapabilityOverride DynamicLoading = CapabilityOverride::Unset;
    bool JSLogToEngine = false;
  };
  static LayerSettings& Settings();

  // Builds the layer unless it exists. Returns the connection to its game, which the layer owns.
  static IPellacorConnection& Setup(MaterialsFactory::Platform platform, bool isTestMode);
  // The first stage of the end stops all drawing and loading; the second, some frames later, releases the sounds and
  // the connection. Destroy returns false unless the first stage has run.
  static void StartDestroy();
  static bool Destroy();

  // A JSON object with the manifest's address, "remote", and its file, "local".
  static std::string RetrieveManifestDownloadDescription(const std::string& endpoint, const std::string& gameCachePath);
  static void RetrieveAssetDownloadDescription(const std::string& endpoint, const std::string& gameCachePath,
                                               MaterialsFactory::Platform platform,
                                               Callback<const std::string&> completed,
                                               Callback<const std::string&> failed);

  // Tells the page that an asset now has another hash. These do nothing without a game.
  static void RegisterDynamicTexture(const std::string& path, std::uint32_t newHash, const std::string& scene);
  static void RegisterDynamicVideo(const std::string& path, std::uint32_t newHash, const std::string& scene);
  static void ResetScene(const std::string& scene);
  static void RequestSkinChange(const std::string& skinId, Callback<bool> completed, bool includeNative);
};

}  // namespace qs::script_rendering
