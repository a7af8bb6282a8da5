#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "client/features/script_rendering/layer_part.h"

namespace qs {
class Json;
class Material;
class Texture;
}  // namespace qs

namespace qs::script_rendering {

class AudioClipMaterial;
class BufferedFileStream;
class DeserializerAttributePack;
class SkeletonMaterial;
class TextureMaterial;
class VideoTextureMaterial;
struct ImageSequence;
struct LoadMessage;
struct SceneConfig;
struct TessalineFileContents;

// The loaded assets of a script game, by kind and hash. The first asset of a hash counts until it is unloaded.
//
// A method that loads takes a recorder, which may be null: it gets the hashes that the call has added.
class MaterialsFactory final : public LayerPart<MaterialsFactory> {
 public:
  // Which platform's texture formats and files the layer uses.
  enum class Platform { Android = 11, IPhone = 8, Desktop = 2 };
  static Platform SimulatedPlatform;
  // "phone" or "tablet". Selects the stencil masks.
  static std::string DeviceType;

  ~MaterialsFactory() override;

  // Each of these returns null if there is none. The reference is valid until a material of that kind is added or
  // unloaded.
  const std::shared_ptr<TextureMaterial>& GetTextureMaterial(std::uint32_t hash) const;
  const std::shared_ptr<ImageSequence>& GetImageSequence(std::uint32_t hash) const;
  const std::shared_ptr<VideoTextureMaterial>& GetVideoTexture(std::uint32_t hash) const;
  const std::shared_ptr<AudioClipMaterial>& GetAudioClip(std::uint32_t hash) const;
  const std::shared_ptr<SkeletonMaterial>& GetSkeletonMaterial(std::uint32_t hash) const;
  std::vector<std::uint32_t> GetVideoTextureKeys() const;
  // The hashes of all textures and image sequences, for tools.
  std::vector<std::uint32_t> GetMaterialKeys() const;

  // A node of a scene file. Nodes that are no assets are ignored. This and the next method throw if the data is
  // damaged; what they have added stays.
  void LoadMaterialFromNode(std::uint32_t nodeName, const DeserializerAttributePack& node,
                            TessalineFileContents* recorder, const std::string& filePath);
  void LoadMaterialsFromManifest(BufferedFileStream& stream, const Json& nativeManifest,
                                 TessalineFileContents* recorder, const std::string& filePath);
  // Files that are missing or damaged are logged and left out.
  void LoadMaterialsFromUniversalScene(const SceneConfig& scene);
  // A message of the page. It can only announce masks.
  void LoadMaterials(const LoadMessage& message);
  // The errors of the textures that were loaded since the last ClearLoadingErrors.
  const std::vector<std::string>& LoadingErrors() const { return _loadingErrors; }
  bool HasErrors() const { return !_loadingErrors.empty(); }
  void ClearLoadingErrors() { _loadingErrors.clear(); }

  // Assets made at run time. Return null if the hash is taken.
  std::shared_ptr<TextureMaterial> InsertDynamicTextureAsset(const std::shared_ptr<Texture>& texture,
                                                             std::uint32_t hash, const Material& templateMaterial);
  std::shared_ptr<VideoTextureMaterial> InsertDynamicVideoAsset(const std::vector<std::uint8_t>& bytes,
                                                                std::uint32_t hash, std::uint32_t width,
                                                                std::uint32_t height);

  // Returns false if no asset has the hash.
  bool UnloadMaterial(std::uint32_t hash);
  void UpdatePngBlendValue(float value);
  std::string ToString() const;

  // Releases everything but the sounds, which may still be playing. Safe to call twice.
  void CleanUp_Stage1();
  void CleanUpAudio_Stage2();

 private:
  template <class T>
  using MaterialMap = std::unordered_map<std::uint32_t, std::shared_ptr<T>>;

  void OnCreated() override;

  // Makes a material unless the map has one of that hash.
  template <class T, class MakeMaterial>
  void Store(MaterialMap<T>& map, std::uint32_t hash, TessalineFileContents* recorder, MakeMaterial make);

  MaterialMap<TextureMaterial> _texturesMap;
  MaterialMap<ImageSequence> _imageSequenceMap;
  MaterialMap<VideoTextureMaterial> _videoTextureMap;
  MaterialMap<AudioClipMaterial> _audioClipMap;
  MaterialMap<SkeletonMaterial> _skeletonMap;
  std::vector<std::string> _loadingErrors;
  Handle<GameObject> _skeletonFactoryRoot;
};

}  // namespace qs::script_rendering
