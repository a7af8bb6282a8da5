/*
 * Fetches a picture over the network and delivers it as a texture through a promise. The request
 * is awaited first, then the bytes are decoded on the thread pool, and the texture object is made
 * last, outside the worker.
 */
#include "client/core/assets/cache/impl/texture_2d_download_service.h"

#include "base/promise_bridge.h"
#include "base/task_threading.h"
#include "client/core/assets/cache/cache_entry.h"
#include "client/core/network/web_request_connection_factory.h"
#include "engine/graphics/picture.h"
#include "engine/graphics/texture.h"

namespace qs::assets {

// Only a copy of the URL goes into the task, so the entry need not outlive this call.
TexturePromise Texture2DDownloadService::Download(const ICacheEntry& entry) { return ToPromise(Request(entry.Url())); }

Task<std::shared_ptr<Texture>> Texture2DDownloadService::Request(std::string url) {
  const auto request = std::make_shared<api::HttpRequest>();
  request->Url = std::move(url);
  const auto connection = _connections.CreateNormalConnection(request);
  co_await connection->Start();

  // On another thread, because a large picture takes longer than a frame. Shared, so that no frame copies the pixels.
  const auto decode = [response = connection->Response()] {
    return std::make_shared<std::optional<Picture>>(Picture::Decode(response->Bytes));
  };
  const auto picture = co_await TaskThreading::RunOnThreadPool(decode);
  // The outer pointer is set even when decoding fails, so the test must look at the optional
  // inside it.
  if (!*picture) throw Exception("Failed to load texture from downloaded bytes.");
  auto texture = Make<Texture>(2, 2);
  texture->Take(std::move(**picture));
  co_return texture;
}

}  // namespace qs::assets
