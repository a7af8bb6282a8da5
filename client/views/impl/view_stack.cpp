/*
 * Registers the services that open views and builds the layers on which they appear. The
 * composition step calls BindViewStack only if a main scene is bound. The scene's layers are then
 * shared by the transform provider and the view manager, and each layer gets one of two view
 * providers. The location reporting follows last and needs an analytics sender.
 */
#include "client/views/view_stack.h"

#include "client/analytics/analytics_sender.h"
#include "client/app/composition.h"
#include "client/app/main_scene.h"
#include "client/views/command_factory.h"
#include "client/views/impl/interaction_manager.h"
#include "client/views/impl/layer_transform_provider.h"
#include "client/views/impl/location_analytics_reporting_service.h"
#include "client/views/impl/panel_view_provider.h"
#include "client/views/impl/quellstar_view_layer.h"
#include "client/views/impl/quellstar_view_manager.h"
#include "client/views/impl/still_screen.h"
#include "client/views/impl/view_manager.h"
#include "client/views/impl/view_provider.h"
#include "client/views/presenter.h"
#include "client/views/view_layer_names.h"

namespace qs::views {
namespace {

using LayerInfos = std::vector<std::shared_ptr<ViewLayerInfo>>;

// The layers keep the order of the infos. HideViewsOnClose decides the provider: PanelViewProvider
// for a layer that sets it, ViewProvider for the others.
ViewLayers CreateLayers(const LayerInfos& infos, IViewProvider& provider, IViewProvider& hidingProvider) {
  ViewLayers layers;
  for (const auto& each : infos) {
    layers.push_back(Make<QuellstarViewLayer>(each, each->HideViewsOnClose ? hidingProvider : provider));
  }
  return layers;
}

// A client without a main scene shows no views.
const CompositionStep kSteps[] = {
    {"ViewManagerInitialiser",
     [](Container& container) {
       if (!container.IsBound<app::MainScene>()) return;
       BindViewStack(container);
       // Views work without analytics, so this comes after the binding and skips only the
       // reporting.
       if (!container.IsBound<analytics::IAnalyticsSender>()) return;
       container.KeepAlive(container.Create<LocationAnalyticsReportingService>());
     }},
    {"CommandFactory", [](Container& container) { container.Bind<CommandFactory>(); }},
};

}  // namespace

void BindViewStack(Container& container) {
  auto& scene = container.Get<app::MainScene>();
  // A copy of the list, which the view manager's factory captures by value because it can run
  // after this function has returned.
  const LayerInfos infos(scene.Layers.begin(), scene.Layers.end());
  container.Instance(Make<LayerTransformProvider>(infos)).As<ILayerTransformProvider>();
  GameObject& blockingLayer = scene.Layer(ViewLayerNames::InteractionBlocker);
  container
      .BindFactory<InteractionManager>([&](Container& from) { return from.Create<InteractionManager>(blockingLayer); })
      .As<IInteractionManager>();

  container.Bind<PresenterBinder>();
  container.Bind<QuellstarHistoryHandler>().As<IViewLayerHistoryHandler>();
  container.Bind<ViewLayerFocusHandler>();
  container.Bind<DefaultCreateViewStrategy>().As<ICreateViewStrategy>();
  container.Bind<ViewProvider>().As<IViewProvider>();
  container.Bind<PanelViewProvider>();
  container
      .BindFactory<ViewManager>([infos](Container& from) {
        return from.Create<ViewManager>(CreateLayers(infos, from.Get<ViewProvider>(), from.Get<PanelViewProvider>()));
      })
      .As<IViewManager>();
  // An orientation manager that was bound earlier stays in force, so one that really turns the
  // screen has to be bound before this point.
  container.Bind<StillScreen>().As<IQuellstarOrientationManager>().IfUnbound();
  container.Bind<QuellstarViewManager>().As<IQuellstarViewManager>();
}

}  // namespace qs::views
