/*
 * Owns the loaded materials, in one map for each kind with the hash as key. Scene file nodes,
 * native manifests and universal scenes all end in Store(), which keeps the first material of a
 * hash; textures and videos made at run time are inserted directly, and masks go to the
 * MaskManager. A recorder, if given, collects the hashes that a file has added. OnCreated() has to
 * come before skeletons are loaded, because it makes their root object. The clean-up has two
 * stages, with the sounds in the second.
 */
#include "client/features/script_rendering/materials/materials_factory.h"

#include "base/format.h"
#include "base/log/log.h"
#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "client/features/script_rendering/files/tessaline_file_contents.h"
#include "client/features/script_rendering/files/universal_assets.h"
#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/frames/json_nodes.h"
#include "client/features/script_rendering/materials/audio_clip_material.h"
#include "client/features/script_rendering/materials/deserializer_attributes.h"
#include "client/features/script_rendering/materials/image_sequence.h"
#include "client/features/script_rendering/materials/impl/manifest_entry.h"
#include "client/features/script_rendering/materials/impl/material_data.h"
#include "client/features/script_rendering/materials/mask_material.h"
#include "client/features/script_rendering/materials/skeleton_material.h"
#include "client/features/script_rendering/materials/string_hash.h"
#include "client/features/script_rendering/materials/template_texture_store.h"
#include "client/features/script_rendering/materials/texture_material.h"
#include "client/features/script_rendering/materials/video_texture_material.h"
#include "client/features/script_rendering/objects/mask_manager.h"
#include "engine/engine.h"
#include "engine/scene/scene.h"

namespace qs::script_rendering {
namespace {

// Videos that are inserted at run time come with a size but no frame rate, so they get this one.
constexpr std::uint32_t kDynamicVideoFrameRate = 15;

template <class T>
const std::shared_ptr<T>& Find(const std::unordered_map<std::uint32_t, std::shared_ptr<T>>& map, std::uint32_t hash) {
  // The function returns a reference, so a miss needs an empty pointer that outlives the call.
  static const std::shared_ptr<T> none;
  const auto found = map.find(hash);
  return found == map.end() ? none : found->second;
}

template <class T>
void DisposeMaterial(T& material) {
  // A kind without Dispose(), such as ImageSequence, is simply dropped from its map.
  if constexpr (requires { material.Dispose(); }) material.Dispose();
}

template <class T>
bool Unload(std::unordered_map<std::uint32_t, std::shared_ptr<T>>& map, std::uint32_t hash) {
  const auto found = map.find(hash);
  if (found == map.end()) return false;
  // Others may still share the material, so erasing it might not free anything. Disposing it first
  // releases its resources at once.
  DisposeMaterial(*found->second);
  map.erase(found);
  return true;
}

template <class T>
void UnloadAll(std::unordered_map<std::uint32_t, std::shared_ptr<T>>& map) {
  for (const auto& [hash, material] : map) DisposeMaterial(*material);
  map.clear();
}

// A manifest need not have every section: nothing is loaded for a path that is not there.
void ForEachEntry(const Json& manifest, std::string_view path, const std::function<void(const Json&)>& load) {
  if (const Json* entries = FindNode(manifest, path)) {
    for (const Json& each : entries->Items()) load(each);
  }
}

}  // namespace

MaterialsFactory::Platform MaterialsFactory::SimulatedPlatform = Platform::Desktop;
std::string MaterialsFactory::DeviceType;

MaterialsFactory::~MaterialsFactory() = default;

void MaterialsFactory::OnCreated() {
  Register();
  Scene& scene = Engine::Current().GetScene();
  _skeletonFactoryRoot = &scene.Create("SkeletonFactories", scene.FindTagged(TessalineNativeFactory::kRootTag));
}

const std::shared_ptr<TextureMaterial>& MaterialsFactory::GetTextureMaterial(std::uint32_t hash) const {
  return Find(_texturesMap, hash);
}

const std::shared_ptr<ImageSequence>& MaterialsFactory::GetImageSequence(std::uint32_t hash) const {
  return Find(_imageSequenceMap, hash);
}

const std::shared_ptr<VideoTextureMaterial>& MaterialsFactory::GetVideoTexture(std::uint32_t hash) const {
  return Find(_videoTextureMap, hash);
}

const std::shared_ptr<AudioClipMaterial>& MaterialsFactory::GetAudioClip(std::uint32_t hash) const {
  return Find(_audioClipMap, hash);
}

const std::shared_ptr<SkeletonMaterial>& MaterialsFactory::GetSkeletonMaterial(std::uint32_t hash) const {
  return Find(_skeletonMap, hash);
}

// The keys are copied, so the caller can unload videos while going through them.
std::vector<std::uint32_t> MaterialsFactory::GetVideoTextureKeys() const {
  std::vector<std::uint32_t> keys;
  for (const auto& [hash, material] : _videoTextureMap) keys.push_back(hash);
  return keys;
}

// Covers textures and image sequences only. A hash that is in both maps is listed twice.
std::vector<std::uint32_t> MaterialsFactory::GetMaterialKeys() const {
  std::vector<std::uint32_t> keys;
  for (const auto& [hash, material] : _texturesMap) keys.push_back(hash);
  for (const auto& [hash, material] : _imageSequenceMap) keys.push_back(hash);
  return keys;
}

// Adds a material unless its hash is taken. The check comes before make(), so a duplicate costs no
// decoding and is not recorded a second time. If make() returns null or throws, the map and the
// recorder stay as they were.
template <class T, class MakeMaterial>
void MaterialsFactory::Store(MaterialMap<T>& map, std::uint32_t hash, TessalineFileContents* recorder,
                             MakeMaterial make) {
  if (map.contains(hash)) return;
  std::shared_ptr<T> made = make();
  if (!made) return;
  // Only textures are asked for loading errors. They are copied before the pointer is moved into
  // the map.
  if constexpr (std::is_same_v<T, TextureMaterial>) {
    _loadingErrors.insert(_loadingErrors.end(), made->LoadingErrors().begin(), made->LoadingErrors().end());
  }
  map.emplace(hash, std::move(made));
  // Hashes are recorded only for a recorder that names a file.
  if (recorder && !recorder->File.empty()) recorder->Hashes.push_back(hash);
}

void MaterialsFactory::LoadMaterialFromNode(std::uint32_t nodeName, const DeserializerAttributePack& node,
                                            TessalineFileContents* recorder, const std::string& filePath) {
  // The map passed in decides T, and with it which Create() is called. The node is decoded only if
  // Store() finds the hash free.
  const auto store = [&]<class T>(MaterialMap<T>& map) {
    Store(map, node.Uint32("Hash"), recorder, [&] { return T::Create(node); });
  };
  // Node names arrive as hashes and are compared with hashes made at compile time. Nodes of other
  // names are passed over.
  switch (nodeName) {
    case StringHash("Texture"):
      store(_texturesMap);
      break;
    case StringHash("VideoTexture"):
      store(_videoTextureMap);
      break;
    case StringHash("ImageSequence"):
      store(_imageSequenceMap);
      break;
    case StringHash("AudioClip"):
      store(_audioClipMap);
      break;
    case StringHash("SkeletonAnimation"):
    case StringHash("SpineAnimation"):
      // Skeletons are not recorded: UnloadMaterial() does not search their map, and they stay
      // until CleanUp_Stage1().
      Store(_skeletonMap, node.Uint32("Hash"), nullptr,
            [&] { return SkeletonMaterial::Create(node, _skeletonFactoryRoot.Get(), filePath); });
      break;
  }
}

void MaterialsFactory::LoadMaterialsFromManifest(BufferedFileStream& stream, const Json& nativeManifest,
                                                 TessalineFileContents* recorder, const std::string& filePath) {
  const auto storeAll = [&]<class T>(std::string_view path, MaterialMap<T>& map) {
    ForEachEntry(nativeManifest, path, [&](const Json& entry) {
      Store(map, RequireUint(entry, "Hash"), recorder, [&] { return T::Create(stream, entry); });
    });
  };
  storeAll("catalog/textures/entry", _texturesMap);
  storeAll("catalog/videos/entry", _videoTextureMap);
  storeAll("catalog/audio/entry", _audioClipMap);
  // Image sequences are complete in the manifest, so they need no stream and cannot use storeAll.
  ForEachEntry(nativeManifest, "catalog/imagesequence/entry", [&](const Json& entry) {
    Store(_imageSequenceMap, RequireUint(entry, "Hash"), recorder, [&] { return ImageSequence::Create(entry); });
  });
  // Only the masks listed for this DeviceType are made. The MaskManager creates them and supplies
  // the hash to record; without a manager they are skipped.
  ForEachEntry(nativeManifest, "catalog/sceneMasks/entry/" + DeviceType, [&](const Json& entry) {
    auto* masks = MaskManager::Instance();
    std::uint32_t hash = 0;
    if (masks && masks->CreateComplexMask(entry, hash) && recorder) recorder->Hashes.push_back(hash);
  });
  for (const char* path : {"catalog/skeletons/entry", "catalog/spines/entry"}) {
    ForEachEntry(nativeManifest, path, [&](const Json& entry) {
      Store(_skeletonMap, HashOf(entry["Hash"]), nullptr,
            [&] { return SkeletonMaterial::Create(entry, _skeletonFactoryRoot.Get(), filePath); });
    });
  }
}

// Loads the assets of a universal scene. Each failure is caught on its own, so a broken asset
// costs a warning while the rest still load. In the loaders for nodes and manifests, an exception
// goes on to the caller.
void MaterialsFactory::LoadMaterialsFromUniversalScene(const SceneConfig& scene) {
  const auto storeAll = [&](const auto& assets, auto& map, auto create) {
    for (const auto& each : assets) {
      try {
        Store(map, each.Hash, nullptr, [&] { return create(each); });
      } catch (const Exception& failure) {
        Log::Warn(this, "The game's asset {0} cannot be loaded: {1}", each.Path, failure);
      }
    }
  };
  storeAll(scene.Textures, _texturesMap, [](const TextureAsset& asset) {
    return asset.IsFontTexture() ? TextureMaterial::Create(asset) : TextureMaterial::CreateFromPng(asset);
  });
  storeAll(scene.Videos, _videoTextureMap, [](const VideoAsset& asset) { return VideoTextureMaterial::Create(asset); });
  storeAll(scene.Audios, _audioClipMap, [](const AudioAsset& asset) { return AudioClipMaterial::Create(asset); });
  storeAll(scene.ImageSequences, _imageSequenceMap,
           [](const ImageSequenceAsset& asset) { return ImageSequence::Create(asset); });
}

// Handles a load message, in which only masks are expected. Another type is logged by its name: a
// first word of 4096 logs "Being instructed to load Texture". Messages that are cut off are logged
// as well and do not reach the caller as exceptions.
void MaterialsFactory::LoadMaterials(const LoadMessage& message) {
  const auto& words = message.Uint32Payload;
  if (words.empty()) return;
  try {
    std::size_t offset = 0;
    if (auto mask = MaterialData::CreateMaterial(words, offset)) {
      if (auto* masks = MaskManager::Instance()) masks->LoadMask(std::move(mask));
    } else {
      Log::Error(this, "Being instructed to load {0}", MaterialData::NameOf(words[0]));
    }
  } catch (const FormatException& failure) {
    Log::Error(this, "{0}", failure.Message());
  }
}

std::shared_ptr<TextureMaterial> MaterialsFactory::InsertDynamicTextureAsset(const std::shared_ptr<Texture>& texture,
                                                                             std::uint32_t hash,
                                                                             const Material& templateMaterial) {
  // Null tells the caller that the hash is taken. The material already there stays, and the new
  // texture is not used.
  if (_texturesMap.contains(hash)) return nullptr;
  return _texturesMap[hash] = TextureMaterial::Create(texture, hash, templateMaterial);
}

std::shared_ptr<VideoTextureMaterial> MaterialsFactory::InsertDynamicVideoAsset(const std::vector<std::uint8_t>& bytes,
                                                                                std::uint32_t hash, std::uint32_t width,
                                                                                std::uint32_t height) {
  // As with textures, a taken hash gives null and leaves the existing video alone.
  if (_videoTextureMap.contains(hash)) return nullptr;
  return _videoTextureMap[hash] = Make<VideoTextureMaterial>(width, height, kDynamicVideoFrameRate, hash, bytes);
}

bool MaterialsFactory::UnloadMaterial(std::uint32_t hash) {
  Log::Debug(this, "Unload material : {0}", hash);
  // Stops at the first map that has the hash, so a texture and a sound with the same hash take two
  // calls. Returns false if no map has it.
  return Unload(_texturesMap, hash) || Unload(_imageSequenceMap, hash) || Unload(_videoTextureMap, hash) ||
         Unload(_audioClipMap, hash);
}

void MaterialsFactory::UpdatePngBlendValue(float value) {
  // Reaches the textures that are in the map now; those added later do not get the value from
  // here.
  for (const auto& [hash, texture] : _texturesMap) texture->SetPngBlend(value);
}

std::string MaterialsFactory::ToString() const {
  return Format("TextureMap size: {0} VideoTextureMap size: {1} AudioClipMap size: {2} ImageSequenceMap size: {3}",
                _texturesMap.size(), _videoTextureMap.size(), _audioClipMap.size(), _imageSequenceMap.size());
}

// Releases everything but the sounds, which can still be looked up until the second stage. The
// skeletons go before their root object, under which they were created, and the template textures
// go last, after the materials.
void MaterialsFactory::CleanUp_Stage1() {
  UnloadAll(_texturesMap);
  UnloadAll(_videoTextureMap);
  UnloadAll(_imageSequenceMap);
  UnloadAll(_skeletonMap);
  if (_skeletonFactoryRoot) Destroy(*_skeletonFactoryRoot);
  TemplateTextureStore::Dispose();
}

void MaterialsFactory::CleanUpAudio_Stage2() {
  // A voice may still hold a clip and read from it on the audio thread. Disposing closes the
  // decoder under its lock, and later reads are filled with silence.
  UnloadAll(_audioClipMap);
  Unregister();
}

}  // namespace qs::script_rendering
