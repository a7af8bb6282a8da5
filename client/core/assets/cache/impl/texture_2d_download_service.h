/*
 * Gives callers a way around the web cache: each call to Download starts a request of its own.
 */
#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "base/task.h"
#include "client/core/assets/cache/impl/cached_texture.h"
#include "client/core/wiring/model.h"

namespace qs::network {
class EngineWebRequestConnectionFactory;
}

namespace qs::assets {

class ICacheEntry;

// Downloads a picture without storing it.
class Texture2DDownloadService final : public Model {
 public:
  TexturePromise Download(const ICacheEntry& entry);

 private:
  // The URL is taken by value because the coroutine may still run when the caller's string is
  // gone.
  Task<std::shared_ptr<Texture>> Request(std::string url);

  network::EngineWebRequestConnectionFactory& _connections = Inject<network::EngineWebRequestConnectionFactory>();
};

}  // namespace qs::assets
