/*
 * Loads the template materials that textures are drawn with, once per engine, and shares them. The
 * first Get fills the store and later calls return the same one. Users copy a template before they
 * change it, since the store's materials are common to all textures.
 */
#include "client/features/script_rendering/materials/template_texture_store.h"

#include <string>

#include "base/log/log.h"
#include "engine/assets/asset_stand_in.h"
#include "engine/assets/assets.h"
#include "engine/engine.h"
#include "engine/graphics/material.h"

namespace qs::script_rendering {
namespace {

// The running engine's store.
struct StoreHolder {
  explicit StoreHolder(Engine&) {}
  // Empty before the first Get and again after Dispose.
  std::shared_ptr<TemplateTextureStore> Store;
};

// Returns a reference to the pointer itself, so that Get and Dispose can replace what the engine
// holds.
std::shared_ptr<TemplateTextureStore>& TheStore() { return Engine::Current().Get<StoreHolder>().Store; }

}  // namespace

std::shared_ptr<Material> TemplateTextureStore::LoadTemplate(const std::string& name) {
  const std::string path = "Pellacor/Materials/" + name;
  const auto type = AssetType::Of<Material>();
  if (auto found = AsAsset<Material>(Assets::Current().FindAsset(path, type))) return found;
  Log::Warn(nullptr, "There is no material {0}", path);
  return AsAsset<Material>(MakeAssetStandIn(type.Key, name));
}

TemplateTextureStore& TemplateTextureStore::Get() {
  auto& store = TheStore();
  if (!store) {
    store = Make<TemplateTextureStore>();
    store->Opaque_NoStencil = LoadTemplate("opaque_texture");
    store->AlphaSingleTexture_NoStencil = LoadTemplate("alpha_single_texture");
    store->AlphaDoubleTexture_NoStencil = LoadTemplate("alpha_secondary_texture");
    store->QuantizedPngMaterial = LoadTemplate("png_material");
    store->AlphaSingleTexture_WithStencil = LoadTemplate("alpha_single_texture_stencil");
    store->AlphaDoubleTexture_WithStencil = LoadTemplate("alpha_secondary_texture_stencil");
    store->Stencil_Writer = LoadTemplate("stencil_writer");
    store->DebugOverlayMaterial = LoadTemplate("stencil_writer_debug");
  }
  return *store;
}

void TemplateTextureStore::Dispose() {
  // The engine's pointer is cleared first, so a later Get loads anew and a second Dispose returns
  // early. The local pointer keeps the store alive during the loop; references from an earlier Get
  // must not be used afterwards.
  const auto store = std::exchange(TheStore(), nullptr);
  if (!store) return;
  for (const auto& each : {store->Opaque_NoStencil, store->AlphaSingleTexture_NoStencil,
                           store->AlphaDoubleTexture_NoStencil, store->AlphaSingleTexture_WithStencil,
                           store->AlphaDoubleTexture_WithStencil, store->Stencil_Writer, store->QuantizedPngMaterial}) {
    Assets::Current().Unload(*each);
  }
}

}  // namespace qs::script_rendering
