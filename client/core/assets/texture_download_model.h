#pragma once

#include <memory>
#include <string>

#include "base/promise.h"

namespace qs {
class Texture;
}

namespace qs::assets {

class ICachedTexture;

// Downloads images from other servers.
class ITextureDownloadModel {
 public:
  virtual ~ITextureDownloadModel() = default;

  // Loads a texture that the caller owns, through the web cache. The promise fails for a blank URL.
  virtual std::shared_ptr<IPromise<std::shared_ptr<Texture>>> GetTexture(const std::string& url) = 0;

  // Returns the shared texture, and starts its download if needed. Null for a blank URL.
  virtual std::shared_ptr<ICachedTexture> GetCachedTexture(const std::string& url) = 0;
  // The same, but a download bypasses the web cache and stores nothing.
  virtual std::shared_ptr<ICachedTexture> GetFreshCachedTexture(const std::string& url) = 0;
  // Whether the URL's shared texture exists and is loaded.
  virtual bool IsCachedTextureInUse(const std::string& url) const = 0;
};

}  // namespace qs::assets
