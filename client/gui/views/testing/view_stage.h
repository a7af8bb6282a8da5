#pragma once

#include <initializer_list>
#include <string_view>

#include "client/gui/views/presenter.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "engine/testing/stage.h"

namespace qs::app {
class FakeRestartManager;
class FakeUIStateModel;
}  // namespace qs::app
namespace qs::assets {
class FakeFeatureSkinsModel;
class ScriptedAssetBundles;
}  // namespace qs::assets
namespace qs::audio {
class IAudioManager;
}
namespace qs::errors {
class RecordingErrorReporter;
}

namespace qs::views {

class FakeOrientationManager;
class IViewManager;

// A stage with all layers of the client, on which views open as they do on the device, with their presenters:
//
//   ViewStage stage;
//   stage.Container().Instance(missions).As<IMissionsModel>();
//   stage.Presenters().Bind<MissionsView, MissionsPresenter>();
//   auto& view = stage.OpenView<MissionsView>(ViewDefinitions::MissionsView, {.Payload = Payload(3)});
//   stage.Tap(view.CloseButton);
//
// Each template is a skeleton built from the class named in the catalogue.
class ViewStage : public Stage {
 public:
  using Slots = std::initializer_list<std::string_view>;

  // The test gets the client's own class instead of a fake for "UIStateModel" or "DeviceOrientationManager". The latter
  // takes time to rotate and must be started first.
  explicit ViewStage(const Slots& real = {});
  ~ViewStage();

  PresenterBinder& Presenters() { return Container().Get<PresenterBinder>(); }
  IQuellstarViewManager& Views() { return Container().Get<IQuellstarViewManager>(); }
  IViewManager& Layers() { return Container().Get<IViewManager>(); }

  // Waits until the view has opened. Throws when it doesn't.
  template <class View = ManagedView>
  View& OpenView(std::shared_ptr<const ViewDefinition> definition, OpenOptions options = {}) {
    return dynamic_cast<View&>(Show(std::move(definition), std::move(options)));
  }

  errors::RecordingErrorReporter& Errors() { return *_errors; }
  app::FakeRestartManager& Restarts() { return *_restarts; }
  app::FakeUIStateModel& States() { return *_states; }
  assets::ScriptedAssetBundles& Bundles() { return *_bundles; }
  assets::FakeFeatureSkinsModel& Skins() { return *_skins; }
  // The real manager, which is also in the ApplicationFacade. To keep it there, set the facade's other members through
  // Instance() instead of initialising the facade again.
  audio::IAudioManager& Audio() { return *_audio; }
  FakeOrientationManager& Orientation() { return *_orientation; }

 private:
  IManagedView& Show(std::shared_ptr<const ViewDefinition> definition, OpenOptions options);

  std::shared_ptr<errors::RecordingErrorReporter> _errors;
  std::shared_ptr<app::FakeRestartManager> _restarts;
  std::shared_ptr<app::FakeUIStateModel> _states;
  std::shared_ptr<assets::ScriptedAssetBundles> _bundles;
  std::shared_ptr<assets::FakeFeatureSkinsModel> _skins;
  std::shared_ptr<FakeOrientationManager> _orientation;
  std::shared_ptr<audio::IAudioManager> _audio;
};

}  // namespace qs::views
