#pragma once

#include <exception>
#include <memory>
#include <string>

#include "base/container.h"
#include "base/task.h"
#include "client/gui/views/view_provider.h"

namespace qs::app {
class IRestartManager;
}
namespace qs::assets {
class IAssetBundlesService;
class IFeatureSkinsModel;
}  // namespace qs::assets
namespace qs::errors {
class IErrorReporter;
}

namespace qs::views {

class IInteractionManager;
class IQuellstarOrientationManager;
class IQuellstarViewManager;
class PresenterBinder;
class RootView;

// Creates a new view for each request, for the current orientation and skins, and destroys it when it closes.
class ViewProvider final : public Object, public IViewProvider {
 public:
  std::shared_ptr<IPromise<Handle<ManagedView>>> Instantiate(std::shared_ptr<ViewData> data, GameObject& parent,
                                                             CancellationToken token) override;
  void Destroy(ManagedView& view) override;

 private:
  using NewView = Task<Handle<ManagedView>>;

  struct Order {
    std::shared_ptr<ViewData> Data;
    Handle<GameObject> Parent;
    CancellationToken Token;
  };
  struct Template {
    std::string Path;
    std::string DefaultPath;  // the path without a skin

    bool IsFromSkin() const { return Path != DefaultPath; }
  };

  // Resolved on use to break a dependency cycle: both need the layers, and the layers need this provider.
  IQuellstarOrientationManager& OrientationManager() const;
  IQuellstarViewManager& AppViewManager() const;

  Template Choose(const ViewDefinition& definition) const;
  NewView Load(Order order);
  NewView LoadOverFrames(Template chosen, Order order);
  NewView LoadWithoutSkin(std::string path, Order order);

  NewView Create(std::shared_ptr<GameObject> original, Order order);
  void Initialise(GameObject& instance, const ViewData& data);
  void InitialiseRoot(RootView& view, const ViewData& data);
  void OnExceptionLogged(std::exception_ptr failure, std::shared_ptr<const ViewDefinition> definition);

  assets::IAssetBundlesService& _assetBundles = Inject<assets::IAssetBundlesService>();
  PresenterBinder& _presenters = Inject<PresenterBinder>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  assets::IFeatureSkinsModel& _featureSkins = Inject<assets::IFeatureSkinsModel>();
  IInteractionManager& _interactionManager = Inject<IInteractionManager>();
  Container& _container = Inject<Container>();
};

}  // namespace qs::views
