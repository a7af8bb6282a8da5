/*
 * Fills the engine's TextAssets from this asset, first the fonts and then the materials, after
 * clearing what was there.
 */
#include "client/core/app/configuration/text_asset_references.h"

#include "engine/engine.h"
#include "engine/log/engine_log.h"

namespace qs::app {
namespace {

// One asset that cannot be registered must not keep the client from starting.
template <class Assets, class Register>
void RegisterEach(const Assets& assets, Register add) {
  for (const auto& each : assets) {
    try {
      // Get is inside the try too, so an exception from resolving a reference also skips only that
      // entry.
      add(each.Get());
    } catch (const std::exception& failure) {
      WriteToEngineLog(LogKind::Warning, failure.what());
    }
  }
}

}  // namespace

void TextAssetReferences::PrewarmText() const {
  auto& known = Engine::Current().Get<TextAssets>();
  known.Clear();
  RegisterEach(FontAssets, [&](const std::shared_ptr<Font>& font) { known.AddFont(font); });
  RegisterEach(FontMaterial, [&](const std::shared_ptr<Material>& material) {
    // A null material has no name to read, so it is passed on with key 0.
    known.AddMaterial(material ? TextAssets::KeyOf(material->Name) : 0, material);
  });
}

}  // namespace qs::app
