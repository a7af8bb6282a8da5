/*
 * Keeps request headers for each cache group and works out their values when a request needs them.
 * Fixed values and asynchronous sources are stored in the same form, and GetHeaders awaits them in
 * the order of the list.
 */
#include "client/core/assets/cache/impl/quellstar_web_cache_reader.h"

#include <utility>

namespace qs::assets {

void QuellstarWebCacheReader::SetRequestHeaderForGroup(const std::string& group, std::string name, std::string value) {
  // A fixed value becomes a source with a finished task, so GetHeaders needs no second case.
  _headersByGroup[group].push_back({std::move(name), [value] { return Task<std::string>::FromResult(value); }});
}

void QuellstarWebCacheReader::SetRequestHeaderSourceForGroup(const std::string& group, std::string name,
                                                             HeaderSource source) {
  auto& headers = _headersByGroup[group];
  // An earlier header of this name goes, whether it was fixed or had a source.
  std::erase_if(headers, [&](const Header& each) { return each.Name == name; });
  headers.push_back({std::move(name), std::move(source)});
}

Task<api::NameValues> QuellstarWebCacheReader::GetHeaders(CacheEntry entry) {
  const auto found = _headersByGroup.find(entry.Group());
  if (found == _headersByGroup.end()) co_return {};

  const std::vector<Header> headers = found->second;  // the list may change while a value is awaited
  api::NameValues values;
  for (const Header& header : headers) {
    std::string value = co_await header.Value();
    values.push_back({header.Name, std::move(value)});
  }
  co_return values;
}

}  // namespace qs::assets
