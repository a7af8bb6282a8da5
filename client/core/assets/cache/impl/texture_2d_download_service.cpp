#include "client/core/assets/cache/impl/texture_2d_download_service.h"

#include "base/promise_bridge.h"
#include "client/core/assets/cache/cache_entry.h"
#include "client/core/network/web_request_connection_factory.h"
#include "engine/graphics/texture.h"

namespace qs::assets {

TexturePromise Texture2DDownloadService::Download(const ICacheEntry& entry) { return ToPromise(Request(entry.Url())); }

Task<std::shared_ptr<Texture>> Texture2DDownloadService::Request(std::string url) {
  const auto request = std::make_shared<api::HttpRequest>();
  request->Url = std::move(url);
  const auto connection = _connections.CreateNormalConnection(request);
  co_await connection->Start();

  auto texture = Make<Texture>(2, 2);
  if (!texture->Decode(connection->Response()->Bytes)) throw Exception("Failed to load texture from downloaded bytes.");
  co_return texture;
}

}  // namespace qs::assets
