/*
 * Wires the view system into the container through a table of named steps. The largest step reads
 * the layers of the main scene and binds the view manager over them, together with the view
 * providers and the focus, history, orientation and input blocking services. The remaining steps
 * connect the behaviour factory, bind commands and the root view manager, or create objects that
 * the container then keeps alive.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/gui/views/behaviour_factory.h"
#include "client/gui/views/command_factory.h"
#include "client/gui/views/impl/application_quit_command.h"
#include "client/gui/views/impl/back_button_manager.h"
#include "client/gui/views/impl/interaction_manager.h"
#include "client/gui/views/impl/layer_transform_provider.h"
#include "client/gui/views/impl/open_view_based_on_orientation_command.h"
#include "client/gui/views/impl/orientation_prompt_manager.h"
#include "client/gui/views/impl/panel_view_provider.h"
#include "client/gui/views/impl/quellstar_orientation_manager.h"
#include "client/gui/views/impl/quellstar_view_layer.h"
#include "client/gui/views/impl/quellstar_view_manager.h"
#include "client/gui/views/impl/root_view_manager.h"
#include "client/gui/views/impl/view_manager.h"
#include "client/gui/views/impl/view_manager_ui_state_bridge.h"
#include "client/gui/views/impl/view_provider.h"
#include "client/gui/views/main_scene.h"
#include "client/gui/views/presenter.h"
#include "client/gui/views/ui/orientation_change_popup_presenter.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/widgets/canvas_scaler_controller.h"

namespace qs::views {
namespace {

using LayerInfos = std::vector<std::shared_ptr<ViewLayerInfo>>;

class OrientationChangeInstaller final : public Installer {
  void BindCommands() override { Transient<IOpenViewBasedOnOrientationCommand, OpenViewBasedOnOrientationCommand>(); }
  void BindPresenters(PresenterBinder& binder) override {
    binder.Bind<OrientationChangePopupView, OrientationChangePopupPresenter>();
  }
};

// Keeps the order of the infos, so the scene's order from bottom to top carries over to the view
// manager. Each layer gets one provider for good: if only the second of two infos has
// HideViewsOnClose set, the first layer uses `provider` and the second `hidingProvider`.
ViewLayers CreateLayers(const LayerInfos& infos, IViewProvider& provider, IViewProvider& hidingProvider) {
  ViewLayers layers;
  for (const auto& each : infos) {
    layers.push_back(Make<QuellstarViewLayer>(each, each->HideViewsOnClose ? hidingProvider : provider));
  }
  return layers;
}

// Binds everything needed to open views on the layers of the main scene.
void BindViewStack(Container& container) {
  auto& scene = container.Get<app::MainScene>();
  // A copy of the list that shares the info records with the scene. The ViewManager factory
  // captures it, so it must not depend on this function's locals.
  const LayerInfos infos(scene.Layers.begin(), scene.Layers.end());
  container.Instance(Make<LayerTransformProvider>(infos)).As<ILayerTransformProvider>();
  // The capture looks the layer up now, so a scene without an InteractionBlocker layer throws here
  // and not when the manager is first requested.
  container
      .BindFactory<InteractionManager>([layer = &scene.Layer(ViewLayerNames::InteractionBlocker)](Container& from) {
        return from.Create<InteractionManager>(*layer);
      })
      .As<IInteractionManager>();

  container.Bind<PresenterBinder>();
  container.Bind<QuellstarHistoryHandler>().As<IViewLayerHistoryHandler>();
  container.Bind<ViewLayerFocusHandler>();
  container.Bind<DefaultCreateViewStrategy>().As<ICreateViewStrategy>();
  container.Bind<ViewProvider>().As<IViewProvider>();
  container.Bind<PanelViewProvider>();
  // Asks for both providers by their concrete types, because IViewProvider is bound to
  // ViewProvider alone and could not tell them apart.
  container
      .BindFactory<ViewManager>([infos](Container& from) {
        return from.Create<ViewManager>(CreateLayers(infos, from.Get<ViewProvider>(), from.Get<PanelViewProvider>()));
      })
      .As<IViewManager>();
  container
      .BindFactory<OrientationPromptManager>(
          [layer = &*scene.OrientationLayer](Container& from) { return from.Create<OrientationPromptManager>(*layer); })
      .As<IOrientationPromptManager>();
  // The controller already exists as a component on the scene's own object, so that instance is
  // bound instead of a new one.
  container.Instance(Self(scene.Owner().Get<widgets::CanvasScalerController>())).As<widgets::ICanvasScalerManager>();
  container.Bind<QuellstarOrientationManager>().As<IQuellstarOrientationManager>();
  container.Bind<QuellstarViewManager>().As<IQuellstarViewManager>();
}

// The factory is a single global instance, which lets components reach the container without being
// created by it.
void ConnectBehaviourFactory(Container& container) { BehaviourFactory::Instance().SetContainer(Self(&container)); }

// Created at once instead of bound. The result is not stored elsewhere here, so KeepAlive has to
// hold it.
void StartBackButtonManager(Container& container) { container.KeepAlive(container.Create<BackButtonManager>()); }

void StartUiStateBridge(Container& container) { container.KeepAlive(container.Create<ViewManagerUiStateBridge>()); }

const CompositionStep kSteps[] = {
    {"BehaviourFactory", ConnectBehaviourFactory},
    {"ViewManagerInitialiser", BindViewStack},
    {"CommandFactory", [](Container& container) { container.Bind<CommandFactory>(); }},
    {"RootViewManager", BindSingle<IRootViewManager, RootViewManager>},
    {"ApplicationQuitCommand", BindTransient<IApplicationQuitCommand, ApplicationQuitCommand>},
    {"OpenViewBasedOnOrientationCommand", Install<OrientationChangeInstaller>},
    {"BackButtonManager", StartBackButtonManager},
    {"ViewManagerUiStateBridge", StartUiStateBridge},
};

}  // namespace
}  // namespace qs::views
