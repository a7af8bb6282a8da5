#include "client/gui/views/testing/view_stage.h"

#include "client/core/app/testing/fake_restart_manager.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/assets/testing/fake_feature_skins_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/audio/testing/make_audio_manager.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/engine/engine_host.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/gui/views/behaviour_factory.h"
#include "client/gui/views/grown_views.h"
#include "client/gui/views/main_scene.h"
#include "client/gui/views/testing/fake_orientation_manager.h"
#include "client/gui/views/view_manager.h"
#include "engine/scene/scene.h"

namespace qs::views {
namespace {

// Binds a default; the test's own binding takes precedence.
template <class Contract, class T>
std::shared_ptr<T> StandIn(Container& container) {
  auto made = Make<T>();
  container.Instance(made).template As<Contract>().IfUnbound();
  return made;
}

}  // namespace

ViewStage::ViewStage(Turning turning)
    : _errors(StandIn<errors::IErrorReporter, errors::RecordingErrorReporter>(Container())),
      _restarts(Make<app::FakeRestartManager>()),
      _states(StandIn<app::IUIStateModel, app::FakeUIStateModel>(Container())),
      _bundles(StandIn<assets::IAssetBundlesService, assets::ScriptedAssetBundles>(Container())),
      _skins(StandIn<assets::IFeatureSkinsModel, assets::FakeFeatureSkinsModel>(Container())),
      _orientation(Make<FakeOrientationManager>()),
      _audio(audio::MakeAudioManager()) {
  Container().Instance(_audio).IfUnbound();
  StandIn<assets::IAssetBundlesProviderModel, assets::FakeAssetBundlesProviderModel>(Container());
  if (turning == Turning::Scripted) {
    Container().Instance(_orientation).As<IQuellstarOrientationManager>();
  } else {
    app::BindSlot(Container(), "DeviceOrientationManager");
  }
  Container().Instance(_restarts).As<app::IRestartManager, app::IRestartNotifier, app::IBackgroundRestartManager>();
  auto& host = Engine().GetScene().Create("EngineHost").Add<utils::EngineHost>();
  Container().Instance(Self(&host)).As<utils::IEngineHost>();
  Container().Instance(Self(&app::MainScene::Create()));

  utils::ApplicationFacade::Initialize({.AudioManager = _audio});  // without texts, so labels show their keys
  _bundles->Other = GrowFromCatalogue;
  BehaviourFactory::Instance().SetContainer(Self(&Container()));
  app::BindSlot(Container(), "ViewManagerInitialiser");
  app::BindSlot(Container(), "BackButtonManager");
}

ViewStage::~ViewStage() { utils::ApplicationFacade::Clear(); }

IManagedView& ViewStage::Show(std::shared_ptr<IViewDefinition> definition, OpenOptions options) {
  const auto opened = std::make_shared<bool>(false);
  options.OnViewShown = [opened, told = options.OnViewShown] {
    *opened = true;
    told();
  };
  Views().OpenView(definition, std::move(options));
  WaitUntil([&] { return *opened; });
  return *Layers().GetLayer(definition->LayerId).CurrentView();
}

}  // namespace qs::views
