#include "client/core/assets/cache/impl/cached_texture.h"

#include "engine/graphics/texture.h"

namespace qs::assets {

void CachedTexture::SetDownloadPromise(TexturePromise promise) {
  _download = std::move(promise);
  _download->Then({this, &CachedTexture::OnDownloaded});
}

void CachedTexture::OnDownloaded(std::shared_ptr<Texture> texture) {
  _texture = texture;
  _downloadCompleted(texture);
}

std::shared_ptr<Texture> CachedTexture::GetTexture() const {
  return _texture && !_texture->IsDestroyed() ? _texture : nullptr;
}

void CachedTexture::Release() {
  if (--_referenceCount > 0 || _download->State() == PromiseState::Pending) return;
  const auto self = Self(this);  // the model may be the only owner, and it drops this object below
  _downloadCompleted.Clear();
  if (_texture) _texture->Destroy();
  TextureDestroyed(*this);
  TextureDestroyed.Clear();
}

void CachedTexture::AddTextureLoadedCallback(LoadedCallback callback) {
  const auto self = Self(this);  // the callback may release the texture
  if (const auto texture = GetTexture()) callback(texture);
  _downloadCompleted += std::move(callback);
}

}  // namespace qs::assets
