#include "sandbox/backend/asset_bundles.h"

namespace qs::sandbox {
namespace {

// The texts to download. The application also ships the English ones, but whoever changes back to English needs them
// again: the client keeps the texts of the former language if there are none of the new one.
class Languages final : public Feature {
 public:
  explicit Languages(Backend& backend) : Feature(backend) {
    if (!backend.GetOptions().Language.empty()) _player.Set("profile_language", backend.GetOptions().Language);
    // A downloaded file replaces all texts, so English fills the gaps of the translation.
    auto& bundles = backend.Get<AssetBundles>();
    bundles.OfferComponentFile("locale", "Resources/main_en.txt", [] { return English().ToString(); });
    bundles.OfferComponentFile("locale", "Resources/main_de.txt",
                               [this] { return Merged(English(), _backend.File("data/texts_de.json")).ToString(); });
  }

 private:
  static Json English() { return ReadJsonFile("sandbox/content/Resources/main_en.txt"); }
};

const FeatureOf<Languages> kLanguages;

}  // namespace
}  // namespace qs::sandbox
