/*
 * Sets up the web cache and the texture services in the container. The cache layout gets its root
 * below the persistent folder, and the loaders are bound on top of it. The table of named steps
 * adds the clean-up policy, the download service, the texture model and the checksum class.
 */
#include "client/core/assets/cache/crc_checker.h"
#include "client/core/assets/cache/default_caching.h"
#include "client/core/assets/cache/impl/disk_usage_provider.h"
#include "client/core/assets/cache/impl/quellstar_web_cache_reader.h"
#include "client/core/assets/cache/impl/texture_2d_download_service.h"
#include "client/core/assets/cache/impl/texture_cache_cleanup_policy.h"
#include "client/core/assets/cache/impl/texture_download_model.h"
#include "client/core/assets/cache/impl/web_cache_bindings.h"
#include "client/core/assets/cache/impl/web_cache_decompressed_loader.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/platform.h"

namespace qs::assets {

void BindWebCache(Container& container) {
  const std::string root = JoinPath(Platform::Get<Folders>().Persistent, "DefaultWebCache");
  container.Instance(Make<DefaultCaching>(root)).As<ICaching>();
  BindSingle<IDiskUsageProvider, DiskUsageProvider>(container);

  // Unpacking has no place here, because WebCacheDecompressedLoader makes its own factory.
  WebCacheLoader::Factories factories{Make<AssetBundleTaskFactory>(), Make<TextTaskFactory>(),
                                      Make<Texture2DTaskFactory>()};
  // The reader is created at this point, so whatever it injects must be bound before this line.
  container.Instance(container.Create<QuellstarWebCacheReader>(std::move(factories))).AsAllInterfaces();
  BindSingle<IWebCacheDecompressedLoader, WebCacheDecompressedLoader>(container);
}

namespace {

// The order follows the dependencies: the policy injects the cache layout, and the model injects
// the loader, the policy and the download service.
const CompositionStep kSteps[] = {
    {"WebCache", BindWebCache},
    {"TextureCacheCleanupPolicy", [](Container& container) { container.Bind<TextureCacheCleanupPolicy>(); }},
    {"Texture2DDownloadService", BindModel<Texture2DDownloadService, Texture2DDownloadService>},
    {"TextureDownloadModel", BindModel<ITextureDownloadModel, TextureDownloadModel>},
    {"FastCrc32Checker", [](Container& container) { container.Bind<FastCrc32Checker>(); }},
};

}  // namespace
}  // namespace qs::assets
