#pragma once

#include <memory>
#include <string>

namespace qs::assets {

class ICachedTexture;

// Downloads images from other servers.
class ITextureDownloadModel {
 public:
  virtual ~ITextureDownloadModel() = default;

  // Returns the shared texture, and starts its download if needed. Null for a blank URL.
  virtual std::shared_ptr<ICachedTexture> GetCachedTexture(const std::string& url) = 0;
};

}  // namespace qs::assets
