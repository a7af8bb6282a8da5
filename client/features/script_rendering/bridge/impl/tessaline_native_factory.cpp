/*
 * Builds the tree of components that a script game runs on, and takes it down again in two steps.
 * At most one layer is live and at most one is ending, each held by a file-wide handle. Setup
 * creates the live layer or reuses it; StartDestroy moves it to the ending handle and removes what
 * draws and loads; Destroy then releases the rest. Since the two handles are separate, a new layer
 * can be built between those steps. Requests about assets, scenes and skins go to the live
 * connection and have no effect on a layer that is ending.
 */
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"

#include <utility>

#include "base/format.h"
#include "base/json.h"
#include "client/features/script_rendering/bridge/impl/pellacor_game_connection.h"
#include "client/features/script_rendering/bridge/impl/pellacor_test_harness.h"
#include "client/features/script_rendering/button_deck/game_status_manager.h"
#include "client/features/script_rendering/files/game_cache.h"
#include "client/features/script_rendering/files/skins_controller.h"
#include "client/features/script_rendering/files/tessaline_downloader.h"
#include "client/features/script_rendering/files/tessaline_files.h"
#include "client/features/script_rendering/files/tessaline_manifest.h"
#include "client/features/script_rendering/files/tessaline_preloader.h"
#include "client/features/script_rendering/frames/render_pipeline.h"
#include "client/features/script_rendering/materials/template_texture_store.h"
#include "client/features/script_rendering/media/external_video_manager.h"
#include "client/features/script_rendering/media/tessaline_sound_manager.h"
#include "client/features/script_rendering/media/video_manager.h"
#include "client/features/script_rendering/objects/mask_manager.h"
#include "client/features/script_rendering/objects/tessaline_camera.h"
#include "client/features/script_rendering/objects/tessaline_objects.h"
#include "engine/engine.h"
#include "engine/graphics/graphics_device.h"
#include "engine/scene/scene.h"

namespace qs::script_rendering {
namespace {

constexpr const char* kInactiveName = "PellacorInactive";
constexpr const char* kPreloaderName = "PellacorPreloader";
constexpr Color kSurroundings{0.07f, 0.06f, 0.13f};  // as beside the game, also between it and a tablet's top bar

// The root objects of the layers: the live one, and the one between the two stages of its end.
Handle<GameObject> activeLayer;
// Filled by StartDestroy and emptied by Destroy. StartDestroy calls Destroy first, so a layer
// still waiting here is finished before another takes its place.
Handle<GameObject> endingLayer;

// On OpenGL ES 3 the template has a name of its own: "yuva" is loaded as "yuva_es3" there, and as
// plain "yuva" with other graphics interfaces.
std::shared_ptr<Material> LoadVideoMaterial(const std::string& name) {
  const bool isEs3 = Engine::Current().Get<GraphicsDevice>().Api == GraphicsApi::OpenGlEs3;
  return TemplateTextureStore::LoadTemplate(name + (isEs3 ? "_es3" : ""));
}

void AddCamera(GameObject& layer) {
  GameObject& object = layer.AddChild(TessalineNativeFactory::kCameraName);
  object.SetTag(TessalineNativeFactory::kCameraName);
  auto& camera = object.Add<Camera>();
  camera.SetEnabled(false);  // until there is a game
  // The mask 0x10000 has only bit 16 set, so what this camera should draw must be on the layer of
  // that bit.
  camera.CullingMask = TessalineNativeFactory::kCullingMask;
  camera.IsOrthographic = true;
  camera.BackgroundColor = kSurroundings;

  auto& videos = object.Add<VideoManager>();
  videos.CleanUp();
  videos.YuvaMaterialTemplate = LoadVideoMaterial("yuva");
  videos.YuvMaterialTemplate = LoadVideoMaterial("yuv");
  videos.YuvaStencilMaterialTemplate = LoadVideoMaterial("yuva_stencil");
  videos.YuvStencilMaterialTemplate = LoadVideoMaterial("yuv_stencil");

  // StartDestroy finds the camera's object through this component, so the two must stay on the
  // same object.
  object.Add<TessalineCamera>().SetCamera(camera);
}

// Replaces a connection of the other kind, which leaves at the end of the frame.
IPellacorConnection& AddConnection(GameObject& layer, bool isTestMode) {
  // Repeated calls with the same mode return the same connection, because GetOrAdd creates one
  // only if there is none.
  if (isTestMode) {
    if (auto* other = layer.Get<PellacorConnection>()) Destroy(*other);
    return layer.GetOrAdd<PellacorConnectionTest>();
  }
  if (auto* other = layer.Get<PellacorConnectionTest>()) Destroy(*other);
  return layer.GetOrAdd<PellacorConnection>();
}

GameObject& BuildLayer(bool isTestMode) {
  GameObject& layer = Engine::Current().GetScene().Create(TessalineNativeFactory::kRootName);
  layer.SetTag(TessalineNativeFactory::kRootTag);
  // The order is the one in which they are updated in each frame.
  AddConnection(layer, isTestMode);
  layer.Add<MaterialsFactory>();
  // Kept in a variable because the sound manager that it needs is added only after the downloader
  // and the files.
  auto& objects = layer.Add<TessalineObjects>();
  layer.Add<TessalineDownloader>();
  layer.Add<TessalineFiles>();
  objects.SetSoundManager(&layer.Add<TessalineSoundManager>());
  layer.Add<MaskManager>();
  AddCamera(layer);
  layer.Add<SkinsController>();
  layer.Add<ExternalVideoManager>();
  layer.Add<RenderPipeline>();
  layer.Add<GameStatusManager>();
  return layer;
}

// Does nothing if the layer lacks the component, so a partly built or partly removed layer is no
// special case. The clean-up runs before Destroy, while the component is still attached to its
// object.
template <class Manager, class CleanUp>
void Remove(GameObject& layer, CleanUp cleanUp) {
  if (auto* manager = layer.Get<Manager>()) {
    cleanUp(*manager);
    Destroy(*manager);
  }
}

// The connection to the running game, if it is none of a test harness.
PellacorConnection* LiveConnection() { return activeLayer ? activeLayer->Get<PellacorConnection>() : nullptr; }

// Textures and videos take this same path. The call is dropped when there is no live game or when
// a test harness is connected.
void ReplaceAsset(const std::string& path, std::uint32_t newHash, const std::string& scene) {
  if (auto* connection = LiveConnection()) connection->RegisterDynamicSprite(path, newHash, scene);
}

}  // namespace

// Created on the first call and kept until the program ends, so references to it stay valid.
// Values of one game also stay until Setup, Destroy or another user of the settings changes them.
TessalineNativeFactory::LayerSettings& TessalineNativeFactory::Settings() {
  static LayerSettings settings;
  return settings;
}

// The platform counts only when a layer is built; with a live layer it is ignored. The test mode
// counts on every call, since it can swap the connection on an existing layer.
IPellacorConnection& TessalineNativeFactory::Setup(MaterialsFactory::Platform platform, bool isTestMode) {
  if (!activeLayer) {
    // Version 0.0 holds until another one is set, so MatchesOrExceeds(3, 1) is false for a game
    // whose version is not known yet.
    Settings().ManifestVersion = {};
    MaterialsFactory::SimulatedPlatform = platform;
    if (isTestMode) Settings().NativeManifest = CapabilityOverride::ForceOff;
    activeLayer = &BuildLayer(isTestMode);
  }
  // Right after BuildLayer this finds the connection that was just added. On an older layer it may
  // replace it, so callers should use the returned reference and not one from an earlier Setup.
  IPellacorConnection& connection = AddConnection(*activeLayer, isTestMode);
  connection.SetRecordingMode(Settings().RecordingMode);
  return connection;
}

void TessalineNativeFactory::StartDestroy() {
  if (!activeLayer) return;
  Destroy();  // a game that was left a moment ago
  GameObject& layer = *activeLayer;
  // From here on there is no live layer: a Setup call builds a new one, and asset requests find no
  // connection.
  endingLayer = std::exchange(activeLayer, nullptr);
  layer.SetName(kInactiveName);
  layer.SetTag({});  // the next game's layer may be built before this one is gone

  Remove<RenderPipeline>(layer, [](auto& pipeline) { pipeline.Dispose(); });
  Remove<TessalineFiles>(layer, [](auto& files) { files.CleanUp(); });
  Remove<TessalineDownloader>(layer, [](auto&) {});
  // Only prepared here. The sound manager stays on the layer until Destroy disposes of it, and so
  // does the materials factory, whose second stage deals with audio.
  if (auto* sounds = layer.Get<TessalineSoundManager>()) sounds->PrepareDispose();
  Remove<TessalineObjects>(layer, [](auto& objects) { objects.CleanUp(); });
  if (auto* materials = layer.Get<MaterialsFactory>()) materials->CleanUp_Stage1();
  // The camera is on a child object, so the layer's own components do not include it. Its tag is
  // cleared before it goes, so that a search by tag finds the next game's camera.
  if (auto* camera = layer.GetInChildren<TessalineCamera>(Search::All)) {
    camera->Owner().SetTag({});
    // The qualifier is needed: inside this class, plain Destroy means the static method that ends
    // a layer, not the function that removes objects.
    qs::Destroy(camera->Owner());
  }
  Remove<MaskManager>(layer, [](auto&) {});
}

// Works on the ending layer alone, so a call while a game is merely running returns false and
// leaves that game untouched.
bool TessalineNativeFactory::Destroy() {
  if (!endingLayer) return false;
  GameObject& layer = *endingLayer;
  endingLayer = nullptr;
  Remove<TessalineSoundManager>(layer, [](auto& sounds) { sounds.Dispose(); });
  Remove<MaterialsFactory>(layer, [](auto& materials) { materials.CleanUpAudio_Stage2(); });
  // Looked up by its interface, so this covers a real connection as well as a test harness.
  if (auto* connection = layer.Get<IPellacorConnection>()) connection->Dispose();
  qs::Destroy(layer);
  if (!activeLayer) Settings().SkinId.clear();  // otherwise it is the next game's
  return true;
}

std::string TessalineNativeFactory::RetrieveManifestDownloadDescription(const std::string& endpoint,
                                                                        const std::string& gameCachePath) {
  std::string remote, local;
  if (!endpoint.empty() && !gameCachePath.empty()) {
    // Both results start from the same cleaned address, so the remote manifest and the local
    // folder belong to the same game. If either argument is empty, both results stay empty and the
    // JSON is {"remote": "", "local": ""}.
    const std::string base = GameCache::SanitizeServerUrlForPublicFolder(endpoint);
    remote = GameCache::RemoteManifest(base);
    local = gameCachePath + "/" + GameCache::GetHashedFolderName(base) + "/" + TessalineManifest::kManifestName;
  }
  // The doubled braces print as single ones. Json adds the quotes and escapes the text, so a
  // backslash in a path does not break the result.
  return Format(R"({{"remote": {0}, "local": {1}}})", Json(remote).ToString(), Json(local).ToString());
}

void TessalineNativeFactory::RetrieveAssetDownloadDescription(const std::string& endpoint,
                                                              const std::string& gameCachePath,
                                                              MaterialsFactory::Platform platform,
                                                              Callback<const std::string&> completed,
                                                              Callback<const std::string&> failed) {
  // The preloader gets a root object of its own, so this works without a layer or a running game.
  auto& preloader = Engine::Current().GetScene().Create(kPreloaderName).Add<TessalinePreloader>();
  preloader.GameAssetBasePath = gameCachePath;
  preloader.GetManifest(endpoint, platform, std::move(completed), std::move(failed));
}

void TessalineNativeFactory::RegisterDynamicTexture(const std::string& path, std::uint32_t newHash,
                                                    const std::string& scene) {
  ReplaceAsset(path, newHash, scene);
}

void TessalineNativeFactory::RegisterDynamicVideo(const std::string& path, std::uint32_t newHash,
                                                  const std::string& scene) {
  ReplaceAsset(path, newHash, scene);
}

void TessalineNativeFactory::ResetScene(const std::string& scene) {
  if (auto* connection = LiveConnection()) connection->ResetScene(scene);
}

void TessalineNativeFactory::RequestSkinChange(const std::string& skinId, Callback<bool> completed,
                                               bool includeNative) {
  auto* connection = LiveConnection();
  // With no live game, or with a test harness, the callback receives false before this method
  // returns.
  if (!connection) return completed(false);
  connection->RequestSkinChange(skinId, std::move(completed), includeNative);
}

}  // namespace qs::script_rendering
