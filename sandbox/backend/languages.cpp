#include "sandbox/backend/asset_bundles.h"

namespace qs::sandbox {
namespace {

// The texts to download. The application ships only the English ones.
class Languages final : public Feature {
 public:
  explicit Languages(Backend& backend) : Feature(backend) {
    if (!backend.GetOptions().Language.empty()) _player.Set("profile_language", backend.GetOptions().Language);
    // A downloaded file replaces all texts, so English fills the gaps of the translation.
    backend.Get<AssetBundles>().OfferComponentFile("locale", "Resources/main_de.txt", [this] {
      const Json english = ReadJsonFile("sandbox/content/Resources/main_en.txt");
      return Merged(english, _backend.File("data/texts_de.json")).ToString();
    });
  }
};

const FeatureOf<Languages> kLanguages;

}  // namespace
}  // namespace qs::sandbox
