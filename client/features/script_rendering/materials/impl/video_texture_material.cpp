/*
 * Builds a video material from a scene node, a manifest entry or a separate asset file, and ties
 * it to the video manager. Each Create gathers size, rate, hash and encoded bytes and ends in the
 * constructor, which uploads the bytes. Dispose later unloads them by the same hash.
 */
#include "client/features/script_rendering/materials/video_texture_material.h"

#include "client/features/script_rendering/files/universal_assets.h"
#include "client/features/script_rendering/materials/buffered_file_stream.h"
#include "client/features/script_rendering/materials/deserializer_attributes.h"
#include "client/features/script_rendering/materials/impl/manifest_entry.h"
#include "client/features/script_rendering/media/video_manager.h"

namespace qs::script_rendering {

// The scale is computed from _scaledFrameRate, so that member must be declared before it. The
// division drops fractions: with the nominal 30, a rate of 15 gives 2, 20 gives 1 and 60 gives 0.
VideoTextureMaterial::VideoTextureMaterial(std::uint32_t width, std::uint32_t height, std::uint32_t scaledFrameRate,
                                           std::uint32_t hash, const std::vector<std::uint8_t>& encoded)
    : _hash(hash),
      _width(width),
      _height(height),
      _scaledFrameRate(scaledFrameRate ? scaledFrameRate : kNominalFramerate),
      _encodedSize(static_cast<std::uint32_t>(encoded.size())),
      _frameRateScale(kNominalFramerate / _scaledFrameRate) {
  // Of the encoded bytes, only their size is kept here; the manager receives them under the hash.
  if (auto* videos = VideoManager::Instance()) videos->UploadVideoTextureMaterial(encoded, hash);
}

std::shared_ptr<VideoTextureMaterial> VideoTextureMaterial::Create(const DeserializerAttributePack& node) {
  return Make<VideoTextureMaterial>(node.Uint32("ScaledWidth"), node.Uint32("ScaledHeight"),
                                    node.Uint32("ScaledFramerate"), node.Uint32("Hash"), node.ReadFile());
}

std::shared_ptr<VideoTextureMaterial> VideoTextureMaterial::Create(BufferedFileStream& stream,
                                                                   const Json& manifestEntry) {
  return Make<VideoTextureMaterial>(RequireUint(manifestEntry, "ScaledWidth"),
                                    RequireUint(manifestEntry, "ScaledHeight"),
                                    RequireUint(manifestEntry, "ScaledFramerate"), RequireUint(manifestEntry, "Hash"),
                                    ReadData(manifestEntry, stream));
}

// The whole file is the video, so this needs no offset, unlike an entry of a manifest.
std::shared_ptr<VideoTextureMaterial> VideoTextureMaterial::Create(const VideoAsset& asset) {
  BufferedFileStream file(asset.LocalPath());
  return Make<VideoTextureMaterial>(asset.Width, asset.Height, asset.ScaledFramerate, asset.Hash,
                                    file.ReadBytes(file.Length()));
}

void VideoTextureMaterial::Dispose() {
  if (auto* videos = VideoManager::Instance()) videos->UnloadVideoTextureMaterial(_hash);
}

}  // namespace qs::script_rendering
