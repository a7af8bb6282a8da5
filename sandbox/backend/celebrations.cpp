#include "client/core/assets/asset_groups.h"
#include "engine/files/local_files.h"
#include "engine/files/path.h"
#include "sandbox/backend/asset_bundles.h"

namespace qs::sandbox {
namespace {

// The decorations of the lobby, a folder for each celebration. The parameter of a feature flag selects one.
class Celebrations final : public Feature {
 public:
  explicit Celebrations(Backend& backend) : Feature(backend) {
    for (const std::string& folder : LocalFiles().ListFolders("sandbox/backend/data/celebrations")) {
      const std::string name = FileNameOf(folder);
      backend.Get<AssetBundles>().Offer(assets::AssetGroups::LobbyCelebration, name + "/celebrationassetbundle",
                                        [name] { return PackFolder("backend/data/celebrations/" + name); });
    }
  }
};

const FeatureOf<Celebrations> kCelebrations;

}  // namespace
}  // namespace qs::sandbox
