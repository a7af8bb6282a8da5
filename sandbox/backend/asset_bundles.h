#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "sandbox/backend/downloads.h"

namespace qs::sandbox {

// The remote bundles, on the content network and in cloud storage, and the lobby components of the init answer that
// lead to them. Each folder bundles/<group>/<bundle>/ is served as a bundle. A feature adds a generated one in a line:
//
//   backend.Get<AssetBundles>().Offer("gametiles", "moon_mine", [] { return PackFiles({{"Tile.png", Draw()}}); });
class AssetBundles final : public Feature {
 public:
  // Below the file server's root. The sandbox's config.json names the same place.
  static constexpr const char* kStorageRoot = "storage/sandbox/asset-bundles";

  explicit AssetBundles(Backend& backend);

  // Replaces an earlier bundle of that name. Both texture variants get the same bytes.
  void Offer(const std::string& group, const std::string& bundle, const std::function<std::string()>& pack);
  void Withdraw(const std::string& group, const std::string& bundle);
  // Lists a file such as "Resources/main_de.txt" in a lobby component, which is added if it is new. All components
  // share one folder.
  void OfferComponentFile(const std::string& component, const std::string& file, std::function<std::string()> generate);

  // The requests so far, from any source and including the refused ones.
  int Requests(const std::string& group, const std::string& bundle) const;
  int ComponentFileRequests(const std::string& file) const { return _downloads.Requests(_cdnRoot + '/' + file); }

 private:
  std::vector<std::string> PathsOf(const std::string& group, const std::string& bundle) const;
  JsonArray Components() const;

  Downloads& _downloads = _backend.Get<Downloads>();
  const std::string _cdnRoot;
  std::map<std::string, std::vector<std::string>> _componentFiles;
};

}  // namespace qs::sandbox
