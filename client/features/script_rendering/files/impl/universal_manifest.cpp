/*
 * Turns the universal part of a manifest into scene records and serves downloads and materials
 * from them. The constructor fills the scenes through ReadAssets, which sets what all assets share
 * and leaves the rest to one reader for each kind. GetDownloads flattens the scenes into a list
 * for the downloader. LoadScene and UnloadScene find a scene by name and hand it to the material
 * factory, which has to be set with SetMaterialFactory before.
 */
#include <unordered_set>

#include "base/text.h"
#include "client/features/script_rendering/files/tessaline_manifest.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "engine/log/engine_log.h"

namespace qs::script_rendering {
namespace {

constexpr std::string_view kPathToVariations = "game/compiler/universal/variations";
constexpr std::string_view kPathToUniversalAssets = "compiledManifest/universal/EngineMaterials";

// Of several assets with one hash, the first counts. Throws IoException if an asset is outside the scene's folder.
template <class Asset>
std::vector<Asset> ReadAssets(const Json& nodes, const SceneMeta& scene, void (*read)(const Json&, Asset&)) {
  std::vector<Asset> assets;
  std::unordered_set<std::uint32_t> known;
  for (const Json& node : nodes.Items()) {
    const std::uint32_t hash = HashOf(node["Hash"]);
    // A repeated hash is dropped before its node is read, so its path is not checked either.
    if (!known.insert(hash).second) continue;
    Asset& asset = assets.emplace_back();
    asset.Hash = hash;
    asset.Scene = scene;
    read(node, asset);
    // Called only for its exception, and only after the scene and the path are set. A bad path
    // thus stops the constructor instead of surfacing later in GetDownloads.
    static_cast<void>(asset.LocalPath());
  }
  return assets;
}

void ReadTexture(const Json& node, TextureAsset& texture) {
  // "title.mfnt_0" becomes "title.mfnt", and this name is then used for both the address and the
  // local file.
  texture.Path = ReplaceAll(TextOf(node["Name"]), ".mfnt_0", ".mfnt");
  texture.FileOffset = HashOf(node["fileOffset"]);
  texture.Width = HashOf(node["Width"]);
  texture.Height = HashOf(node["Height"]);
  texture.HasAlpha = FlagOf(node["HasAlpha"]);
}

void ReadAudio(const Json& node, AudioAsset& audio) { audio.Path = TextOf(node["Name"]); }

void ReadImageSequence(const Json& node, ImageSequenceAsset& sequence) {
  const std::vector<std::uint32_t> textures = ToUIntArray(node["Sequence"]);
  for (std::size_t i = 0; i < textures.size(); ++i) {
    // The two arrays run in parallel: rectangle i belongs to texture i, and the length of
    // "Sequence" decides how many are read.
    const Json& sides = node["SequenceRects"][i];
    const auto side = [&](const char* name) { return static_cast<float>(NumberOf(sides[name])); };
    const float left = side("left");
    const float top = side("top");
    // Edges become position and size: left 10, top 20, right 110 and bottom 70 give 10, 20, 100,
    // 50.
    sequence.SequenceRects.push_back({textures[i], {left, top, side("right") - left, side("bottom") - top}});
  }
}

void ReadVideo(const Json& node, VideoAsset& video) {
  video.Path = TextOf(node["Name"]);
  // One width from the manifest fills all three fields, so the scaled and source sizes start out
  // equal to the plain one.
  video.Width = video.ScaledWidth = video.SourceWidth = HashOf(node["Width"]);
  video.Height = video.ScaledHeight = video.SourceHeight = HashOf(node["Height"]);
  video.ScaledFramerate = HashOf(node["ScaledFramerate"]);
}

template <class Asset>
void AddDownloads(const std::vector<Asset>& assets, std::vector<DownloadInfo>& downloads) {
  constexpr int kNominalSize = 1000;  // the manifest does not tell the real one
  for (const Asset& each : assets) {
    // With equal sizes the progress counts files: the first of four adds 1000 of 4000. The
    // checksums stay empty, so these downloads are not checked against any.
    downloads.push_back({.RemotePath = each.RemotePath(),
                         .LocalName = each.Filename(),
                         .LocalPath = each.LocalPathExcludingFilename(),
                         .FileSize = kNominalSize});
  }
}

}  // namespace

UniversalManifest::UniversalManifest(const Json& document, int qualityVariation, const std::string& localBase,
                                     const std::string& remoteBase) {
  if (const Json* variations = FindNode(document, kPathToVariations)) {
    _availableLevels = static_cast<int>(variations->Items().size());
  }
  const Json* scenes = FindNode(document, kPathToUniversalAssets);
  // Without universal assets there are no scenes: GetDownloads returns an empty list, and loading
  // a scene does nothing.
  if (!scenes) return;
  const std::string localFolder = localBase + "/universal";
  for (const auto& [name, node] : scenes->Members()) {
    // With variation 2, the files of scene "intro" are kept below localBase/universal/2/intro.
    const SceneMeta meta{remoteBase + "/resources/universal", localFolder, name, qualityVariation};
    _scenes.push_back({.Textures = ReadAssets(node["textures"], meta, ReadTexture),
                       .Videos = ReadAssets(node["videos"], meta, ReadVideo),
                       .Audios = ReadAssets(node["audio"], meta, ReadAudio),
                       .ImageSequences = ReadAssets(node["imagesequence"], meta, ReadImageSequence),
                       .SceneName = name,
                       .LocalBase = localFolder});
  }
}

// Image sequences add no entries, as they refer to textures by hash and read no file name of their
// own.
std::vector<DownloadInfo> UniversalManifest::GetDownloads() const {
  std::vector<DownloadInfo> downloads;
  for (const SceneConfig& scene : _scenes) {
    AddDownloads(scene.Textures, downloads);
    AddDownloads(scene.Videos, downloads);
    AddDownloads(scene.Audios, downloads);
  }
  return downloads;
}

void UniversalManifest::SetMaterialFactory(MaterialsFactory* factory) { _materialFactory = factory; }

const SceneConfig* UniversalManifest::Find(const std::string& sceneFile) const {
  // "intro.tessaline" and "intro" both find the scene "intro"; the comparison is exact, including
  // case. The pointer returned points into _scenes and is valid only while that vector is
  // unchanged.
  const std::string name = ReplaceAll(sceneFile, ".tessaline", "");
  for (const SceneConfig& each : _scenes) {
    if (each.SceneName == name) return &each;
  }
  return nullptr;
}

void UniversalManifest::LoadScene(const std::string& sceneFile) {
  const SceneConfig* scene = Find(sceneFile);
  // An unknown scene is ignored silently. This comes before the factory check, so a missing
  // factory is logged only for a scene that exists.
  if (!scene) return;
  MaterialsFactory* factory = _materialFactory.Get();
  if (!factory) return WriteToEngineLog(LogKind::Error, "Request to load scene but material factory is unset");
  factory->LoadMaterialsFromUniversalScene(*scene);
}

void UniversalManifest::UnloadScene(const std::string& sceneFile) {
  const SceneConfig* scene = Find(sceneFile);
  if (!scene) return;
  MaterialsFactory* factory = _materialFactory.Get();
  if (!factory) return WriteToEngineLog(LogKind::Error, "Request to unload scene but material factory is unset");
  // ReadAssets has dropped repeated hashes, so each texture of the scene is unloaded once per
  // call.
  for (const TextureAsset& each : scene->Textures) factory->UnloadMaterial(each.Hash);
  for (const VideoAsset& each : scene->Videos) factory->UnloadMaterial(each.Hash);
}

}  // namespace qs::script_rendering
