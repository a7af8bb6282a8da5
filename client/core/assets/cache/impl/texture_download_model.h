/*
 * Keeps one shared texture object for each URL and trims the pictures on disk when the model is
 * initialized. The map owns the objects together with their users, and a texture's own destruction
 * event removes it from the map.
 */
#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "base/container.h"
#include "client/core/assets/cache/impl/cached_texture.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/wiring/model.h"

namespace qs::assets {

class IWebCacheLoader;
class Texture2DDownloadService;
class TextureCacheCleanupPolicy;

class TextureDownloadModel final : public Model, public ITextureDownloadModel {
 public:
  static constexpr const char* UrlNotValidMessage = "Error downloading texture: Url or Filepath '{0}' is not valid";

  void Initialize() override;

  TexturePromise GetTexture(const std::string& url) override;
  std::shared_ptr<ICachedTexture> GetCachedTexture(const std::string& url) override;
  std::shared_ptr<ICachedTexture> GetFreshCachedTexture(const std::string& url) override;
  bool IsCachedTextureInUse(const std::string& url) const override;

 private:
  enum class Source { WebCache, Network };

  std::shared_ptr<ICachedTexture> GetShared(const std::string& url, Source source);
  TexturePromise Load(const std::string& url, Source source);
  // This runs inside the texture's Release, which holds a pointer to the object, so the URL stays
  // valid while the map drops its own pointer.
  void OnTextureDestroyed(const CachedTexture& texture) { _textures.erase(texture.Url()); }

  IWebCacheLoader& _webCache = Inject<IWebCacheLoader>();
  TextureCacheCleanupPolicy& _cleanupPolicy = Inject<TextureCacheCleanupPolicy>();
  Texture2DDownloadService& _downloadService = Inject<Texture2DDownloadService>();
  // The key is the URL exactly as given, without trimming, so two spellings of one address are two
  // entries.
  std::unordered_map<std::string, std::shared_ptr<CachedTexture>> _textures;  // by URL
};

}  // namespace qs::assets
