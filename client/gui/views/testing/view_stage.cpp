/*
 * Assembles a container in which views can open in a test, then opens them and waits. The
 * constructor registers fakes, or the client's own classes for the slots asked for, then fills the
 * static facade and factory, and binds the view manager's slots last. Show() turns the
 * callback-based OpenView() into a blocking call by waiting for OnViewShown. The destructor clears
 * the facade, which is reached statically and would otherwise carry this stage's audio manager
 * into the next test.
 */
#include "client/gui/views/testing/view_stage.h"

#include <algorithm>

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

// Matches the exact text, so a misspelt slot name leaves the fake in place without any error.
bool Contains(const ViewStage::Slots& slots, std::string_view slot) {
  return std::ranges::find(slots, slot) != slots.end();
}

}  // namespace

ViewStage::ViewStage(const Slots& real)
    : _errors(Make<errors::RecordingErrorReporter>()),
      _restarts(Make<app::FakeRestartManager>()),
      _states(Make<app::FakeUIStateModel>()),
      _bundles(Make<assets::ScriptedAssetBundles>()),
      _skins(Make<assets::FakeFeatureSkinsModel>()),
      _orientation(Make<FakeOrientationManager>()),
      _audio(audio::MakeAudioManager()) {
  Container().Instance(_errors).As<errors::IErrorReporter>();
  Container().Instance(_audio);
  Container().Instance(_bundles).As<assets::IAssetBundlesService>();
  Container().Instance(_skins).As<assets::IFeatureSkinsModel>();
  Container().Bind<assets::FakeAssetBundlesProviderModel>().As<assets::IAssetBundlesProviderModel>();
  // The fakes are created in either case, so their accessors stay valid. With {"UIStateModel"} the
  // container uses the client's class, and States() returns a fake that isn't registered here.
  if (Contains(real, "UIStateModel")) {
    app::BindSlot(Container(), "UIStateModel");
  } else {
    Container().Instance(_states).As<app::IUIStateModel>();
  }
  if (Contains(real, "DeviceOrientationManager")) {
    app::BindSlot(Container(), "DeviceOrientationManager");
  } else {
    Container().Instance(_orientation).As<IQuellstarOrientationManager>().Override();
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

IManagedView& ViewStage::Show(std::shared_ptr<const ViewDefinition> definition, OpenOptions options) {
  // Shared with the callback rather than captured by reference, because the callback can outlive
  // this call when the wait throws.
  const auto opened = std::make_shared<bool>(false);
  // The capture takes the caller's own OnViewShown before the assignment replaces it, so both the
  // flag and the caller are served.
  options.OnViewShown = [opened, told = options.OnViewShown] {
    *opened = true;
    told();
  };
  // The definition is copied, not moved, because its LayerId is needed below to find the view.
  Views().OpenView(definition, std::move(options));
  WaitUntil([&] { return *opened; });
  return *Layers().GetLayer(definition->LayerId).CurrentView();
}

}  // namespace qs::views
