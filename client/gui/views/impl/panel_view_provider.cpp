/*
 * Provides panel views from a cache with one entry per definition. Instantiate creates the view
 * only if the cache has none and then activates it, while Destroy merely deactivates it for the
 * next use.
 */
#include "client/gui/views/impl/panel_view_provider.h"

#include "base/promise_bridge.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/gui/views/missing_view_template_exception.h"

namespace qs::views {

std::shared_ptr<IPromise<Handle<ManagedView>>> PanelViewProvider::Instantiate(std::shared_ptr<ViewData> data,
                                                                              GameObject& parent, CancellationToken) {
  // The cancellation token is unused, as there is no wait that it could interrupt.
  return ToPromise(Show(data->Definition, &parent));
}

// Never suspends. It is a task so that an exception fails the promise.
Task<Handle<ManagedView>> PanelViewProvider::Show(std::shared_ptr<const ViewDefinition> definition,
                                                  Handle<GameObject> parent) {
  Handle<ManagedView>& view = _views[definition];
  // The parent counts only on creation; a reused view stays under its first parent. If Create
  // throws, the entry stays empty and the next call tries again.
  if (!view) view = Create(*definition, *parent);
  view->Owner().SetActive(true);
  co_return view;
}

Handle<ManagedView> PanelViewProvider::Create(const ViewDefinition& definition, GameObject& parent) {
  const auto original = _assetBundles.LoadAsset<GameObject>(definition.LandscapeAssetPath);
  if (!original) throw MissingViewTemplateException(definition.ViewId);
  GameObject& instance = qs::Instantiate(*original, &parent);
  instance.SetActive(false);
  if (auto* view = instance.Get<ManagedView>()) return view;
  // The instance is not in the cache yet, so without this it would stay under the parent with
  // nothing to remove it.
  qs::Destroy(instance);
  throw InvalidOperationException("The template " + original->Name() + " has no view");
}

void PanelViewProvider::Destroy(ManagedView& view) {
  const auto found = _views.find(view.ViewDef());
  // The entry stays in the map, so the next Show with this definition finds the view and activates
  // it again.
  if (found != _views.end() && found->second) found->second->Owner().SetActive(false);
}

}  // namespace qs::views
