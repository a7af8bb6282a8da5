#pragma once

#include <memory>
#include <string>

#include "base/callback.h"
#include "base/promise.h"

namespace qs {
class Texture;
}

namespace qs::assets {

// A downloaded image that several views share. It is freed when the last user releases it after the download.
class ICachedTexture {
 public:
  using LoadedCallback = Callback<std::shared_ptr<Texture>>;

  virtual ~ICachedTexture() = default;

  // Null until a download succeeds.
  virtual std::shared_ptr<Texture> GetTexture() const = 0;
  virtual const std::string& Url() const = 0;

  // Both refer to the latest download.
  virtual bool DownloadFailed() const = 0;
  virtual std::shared_ptr<IPromise<std::shared_ptr<Texture>>> DownloadPromise() const = 0;

  virtual void Retain() = 0;
  virtual void Release() = 0;
  // The callback runs immediately if the image is already loaded, and after each later download.
  virtual void AddTextureLoadedCallback(LoadedCallback callback) = 0;
  virtual void RemoveTextureLoadedCallback(const LoadedCallback& callback) = 0;
};

}  // namespace qs::assets
