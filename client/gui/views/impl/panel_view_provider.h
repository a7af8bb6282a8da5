#pragma once

#include <map>
#include <memory>

#include "base/container.h"
#include "base/task.h"
#include "client/gui/views/view_provider.h"

namespace qs::assets {
class IAssetBundlesService;
}

namespace qs::views {

// Keeps each view for reuse. Such a view has no presenter; its components hold all the logic.
class PanelViewProvider final : public Object, public IViewProvider {
 public:
  std::shared_ptr<IPromise<Handle<ManagedView>>> Instantiate(std::shared_ptr<ViewData> data, GameObject& parent,
                                                             CancellationToken token) override;
  void Destroy(ManagedView& view) override;

 private:
  Task<Handle<ManagedView>> Show(std::shared_ptr<const ViewDefinition> definition, Handle<GameObject> parent);
  Handle<ManagedView> Create(const ViewDefinition& definition, GameObject& parent);

  assets::IAssetBundlesService& _assetBundles = Inject<assets::IAssetBundlesService>();
  std::map<std::shared_ptr<const ViewDefinition>, Handle<ManagedView>> _views;
};

}  // namespace qs::views
