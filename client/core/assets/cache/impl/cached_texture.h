/*
 * Holds one downloaded texture that several users share through a manual reference count, together
 * with the promise that delivers it. When the download finishes, the texture is stored and the
 * waiting callbacks run. The last Release after the download has ended destroys the texture and
 * raises TextureDestroyed, so that the owner can drop this object.
 */
#pragma once

#include <memory>
#include <string>
#include <utility>

#include "base/event.h"
#include "client/core/assets/cached_texture.h"

namespace qs::assets {

using TexturePromise = std::shared_ptr<IPromise<std::shared_ptr<Texture>>>;

class CachedTexture final : public Object, public ICachedTexture {
 public:
  // Call SetDownloadPromise before anything else.
  explicit CachedTexture(std::string url) : _url(std::move(url)) {}

  Event<const CachedTexture&> TextureDestroyed;

  void SetDownloadPromise(TexturePromise promise);

  std::shared_ptr<Texture> GetTexture() const override;
  const std::string& Url() const override { return _url; }
  bool DownloadFailed() const override { return _download->State() == PromiseState::Failed; }
  TexturePromise DownloadPromise() const override { return _download; }

  void Retain() override { ++_referenceCount; }
  // A release during the download destroys nothing; only a later one does.
  void Release() override;
  void AddTextureLoadedCallback(LoadedCallback callback) override;
  void RemoveTextureLoadedCallback(const LoadedCallback& callback) override { _downloadCompleted -= callback; }

 private:
  void OnDownloaded(std::shared_ptr<Texture> texture);

  const std::string _url;
  TexturePromise _download;
  std::shared_ptr<Texture> _texture;
  // A failed download leaves the callbacks subscribed, so they still run when a second promise is
  // set and succeeds.
  Event<std::shared_ptr<Texture>> _downloadCompleted;
  int _referenceCount = 0;
};

}  // namespace qs::assets
