/*
 * Looks up the dependencies of one bundle, either in its registered source or in a map that the
 * caller filled. Both ways give an empty list for an unknown name, so the caller cannot tell it
 * from a bundle without dependencies.
 */
#include "client/core/assets/bundles/bundle_dependency_resolver.h"

#include <utility>

#include "client/core/assets/bundles/asset_source_repository.h"
#include "client/core/assets/bundles/bundle_source.h"

namespace qs::assets {

std::vector<std::string> FullBundleDependencyResolver::ResolveDependencies(const std::string& bundleName) const {
  // A registered source that is not a BundleSource comes back as null too, and so counts as having
  // no dependencies.
  const auto source = _sourceReader.TryGetSource<BundleSource>(bundleName);
  return source ? source->Dependencies() : std::vector<std::string>();
}

// A second call for the same bundle replaces its list. Returning the resolver allows calls to be
// chained.
CustomBundleDependencyResolver& CustomBundleDependencyResolver::WithDependencies(const std::string& bundleName,
                                                                                 std::vector<std::string> names) {
  _dependencyMapping[bundleName] = std::move(names);
  return *this;
}

std::vector<std::string> CustomBundleDependencyResolver::ResolveDependencies(const std::string& bundleName) const {
  const auto found = _dependencyMapping.find(bundleName);
  return found == _dependencyMapping.end() ? std::vector<std::string>() : found->second;
}

}  // namespace qs::assets
