/*
 * Extends the web cache loader with headers that depend on the entry's group, by overriding the
 * GetHeaders hook of its base class.
 */
#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/core/assets/cache/impl/web_cache_loader.h"
#include "client/core/assets/cache/quellstar_web_cache_reader.h"

namespace qs::assets {

class QuellstarWebCacheReader final : public WebCacheLoader, public IQuellstarWebCacheReader {
 public:
  using Interfaces =
      TypeList<IWebCacheLoader, IBaseWebCacheLoader, IWebCacheReader, IQuellstarWebCacheReader, IDisposable>;
  using WebCacheLoader::WebCacheLoader;

  void SetRequestHeaderForGroup(const std::string& group, std::string name, std::string value) override;
  void SetRequestHeaderSourceForGroup(const std::string& group, std::string name, HeaderSource source) override;

 protected:
  Task<api::NameValues> GetHeaders(CacheEntry entry) override;

 private:
  struct Header {
    std::string Name;
    // It is called again on each GetHeaders call and its result is not kept, so a value may change
    // between requests.
    HeaderSource Value;
  };

  // A group without headers has no key here and gets an empty list.
  std::map<std::string, std::vector<Header>> _headersByGroup;
};

}  // namespace qs::assets
