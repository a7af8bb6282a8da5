#include "client/core/assets/asset_groups.h"
#include "engine/files/local_files.h"
#include "engine/files/path.h"
#include "sandbox/backend/asset_bundles.h"

namespace qs::sandbox {
namespace {

// The art of the star map. Each folder data/starscapes/<directory>/<name>/ is a bundle of its own.
class StarscapesArt final : public Feature {
 public:
  explicit StarscapesArt(Backend& backend) : Feature(backend) {
    const LocalFiles disk;
    for (const std::string& directory : disk.ListFolders("sandbox/backend/data/starscapes")) {
      for (const std::string& folder : disk.ListFolders(directory)) {
        const std::string bundle = FileNameOf(directory) + '/' + FileNameOf(folder);
        backend.Get<AssetBundles>().Offer(assets::AssetGroups::Starscapes, bundle,
                                          [bundle] { return PackFolder("backend/data/starscapes/" + bundle); });
      }
    }
  }
};

const FeatureOf<StarscapesArt> kStarscapesArt;

}  // namespace
}  // namespace qs::sandbox
