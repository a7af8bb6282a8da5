#pragma once

#include <memory>
#include <string>

namespace qs::assets {

class ICachedTexture;

// Pictures that lie on other servers.
class ITextureDownloadModel {
 public:
  virtual ~ITextureDownloadModel() = default;

  // The one that everybody shares, on its way if it isn't there yet. None for a blank address.
  virtual std::shared_ptr<ICachedTexture> GetCachedTexture(const std::string& url) = 0;
};

}  // namespace qs::assets
