/*
 * Hands out textures by URL, either as a promise for a separate load or as an object shared by all
 * callers of that URL. Shared objects stay in _textures until they report their destruction. Load
 * decides between the web cache and a direct download.
 */
#include "client/core/assets/cache/impl/texture_download_model.h"

#include "base/format.h"
#include "base/promise_bridge.h"
#include "base/text.h"
#include "client/core/assets/cache/cache_entry.h"
#include "client/core/assets/cache/impl/texture_2d_download_service.h"
#include "client/core/assets/cache/impl/texture_cache_cleanup_policy.h"
#include "client/core/assets/cache/web_cache_loader.h"

namespace qs::assets {

void TextureDownloadModel::Initialize() { _cleanupPolicy.TryPerformCleanup(); }

TexturePromise TextureDownloadModel::GetTexture(const std::string& url) {
  if (!Trim(url).empty()) return Load(url, Source::WebCache);
  // A blank URL gives a promise that has already failed, so callers can treat it like a failed
  // download.
  const auto promise = Make<Promise<std::shared_ptr<Texture>>>();
  promise->ReportFail(std::make_exception_ptr(Exception(Format(UrlNotValidMessage, url))));
  return promise;
}

std::shared_ptr<ICachedTexture> TextureDownloadModel::GetCachedTexture(const std::string& url) {
  return GetShared(url, Source::WebCache);
}

std::shared_ptr<ICachedTexture> TextureDownloadModel::GetFreshCachedTexture(const std::string& url) {
  return GetShared(url, Source::Network);
}

bool TextureDownloadModel::IsCachedTextureInUse(const std::string& url) const {
  const auto found = _textures.find(url);
  // An entry whose texture is still loading does not count as in use.
  return found != _textures.end() && found->second->GetTexture();
}

std::shared_ptr<ICachedTexture> TextureDownloadModel::GetShared(const std::string& url, Source source) {
  if (Trim(url).empty()) return nullptr;
  if (const auto found = _textures.find(url); found != _textures.end()) {
    const auto known = found->second;
    // Only a failed download starts again, and in the same object, so callbacks added earlier also
    // hear of the retry. Otherwise the source has no effect on a known URL.
    if (known->DownloadFailed()) known->SetDownloadPromise(Load(url, source));
    return known;
  }
  const auto texture = Make<CachedTexture>(url);
  texture->SetDownloadPromise(Load(url, source));
  // Without this handler the map would keep handing out an object whose texture is destroyed.
  texture->TextureDestroyed += {this, &TextureDownloadModel::OnTextureDestroyed};
  _textures.emplace(url, texture);
  return texture;
}

TexturePromise TextureDownloadModel::Load(const std::string& url, Source source) {
  CacheEntry entry(url);
  // The clean-up policy searches the folder of this group, so both must use the same constant.
  entry.SetGroup(kCachedTexturesFolder);
  if (source == Source::Network) return _downloadService.Download(entry);
  return ToPromise(_webCache.DownloadAndLoad<std::shared_ptr<Texture>>(entry));
}

}  // namespace qs::assets
