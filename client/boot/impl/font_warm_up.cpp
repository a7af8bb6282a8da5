#include "base/container.h"
#include "client/core/app/configuration/text_asset_references.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/wiring/composition.h"

namespace qs::app {
namespace {

// Without this, the first text would have to wait for its font.
void PrewarmText(Container& container) {
  auto& assets = container.Get<assets::IAssetBundlesService>();
  const auto references = assets.LoadAsset<TextAssetReferences>(TextAssetReferences::kPath);
  if (references) references->PrewarmText();
}

const CompositionStep kFontWarmUpStep("TextAssetReferences", PrewarmText);

}  // namespace
}  // namespace qs::app
