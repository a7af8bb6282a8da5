#include "base/container.h"
#include "client/app/composition.h"
#include "client/app/configuration/text_asset_references.h"
#include "client/assets/asset_bundles_service.h"

namespace qs::app {
namespace {

// The first text would wait for its font otherwise.
void PrewarmText(Container& container) {
  const auto assets = container.Find<assets::IAssetBundlesService>();
  const auto references = assets ? assets->LoadAsset<TextAssetReferences>(TextAssetReferences::kPath) : nullptr;
  if (references) references->PrewarmText();
}

const CompositionStep kStep("TextAssetReferences", PrewarmText);

}  // namespace
}  // namespace qs::app
