/*
 * Decides which bundles go along with a requested one: none, those that its source lists, or those
 * that the caller sets. The bundle manager asks with the full variant name and then resolves the
 * variant of each name in the answer.
 */
#pragma once

#include <map>
#include <string>
#include <vector>

namespace qs::assets {

class IAssetSourceReader;

// Tells which other bundles are loaded together with a bundle.
class IBundleDependencyResolver {
 public:
  virtual ~IBundleDependencyResolver() = default;
  virtual std::vector<std::string> ResolveDependencies(const std::string& bundleName) const = 0;
};

class EmptyBundleDependencyResolver final : public IBundleDependencyResolver {
 public:
  std::vector<std::string> ResolveDependencies(const std::string& bundleName) const override { return {}; }
};

// The dependencies that the bundle's source lists, but not their own dependencies.
class FullBundleDependencyResolver final : public IBundleDependencyResolver {
 public:
  // Keeps only a reference, so the reader must outlive the resolver.
  explicit FullBundleDependencyResolver(const IAssetSourceReader& sourceReader) : _sourceReader(sourceReader) {}
  std::vector<std::string> ResolveDependencies(const std::string& bundleName) const override;

 private:
  const IAssetSourceReader& _sourceReader;
};

// Names are matched exactly, and a bundle without an entry gets no dependencies, even if its
// source lists some. For a bundle resolved to "lobby.etc2", an entry under "lobby" is not found.
class CustomBundleDependencyResolver final : public IBundleDependencyResolver {
 public:
  CustomBundleDependencyResolver& WithDependencies(const std::string& bundleName, std::vector<std::string> names);
  std::vector<std::string> ResolveDependencies(const std::string& bundleName) const override;

 private:
  std::map<std::string, std::vector<std::string>> _dependencyMapping;
};

}  // namespace qs::assets
