#pragma once

#include <memory>
#include <string>

#include "base/log/log.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/localisation/localization_manager.h"
#include "client/gui/views/behaviour_factory.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/state_machine_view.h"

namespace qs::views {

// The legacy way to build a view; few views still use it. The template's component only references the parts; the
// presenter and the view are also components, added when the template is instantiated. New views derive from RootView
// or SubView.
class TemplateBehaviour : public Component {};

class IViewBehaviour {
 public:
  virtual ~IViewBehaviour() = default;
};

class PresenterBehaviour : public Component, public virtual IStateComponent {
 public:
  // Valid only in the presenter of a whole screen.
  IManagedView& View() const { return *_view; }

 protected:
  void ThrowError(const errors::Error& error, Action callback = nullptr) {
    _errorReporter->Report(error, std::move(callback));
  }
  template <class T, class... Args>
  std::shared_ptr<T> CreateHelper(Args&&... args) const {
    return BehaviourFactory::Instance().Instantiate<T>(std::forward<Args>(args)...);
  }
  template <class T>
  std::shared_ptr<T> LoadAssetFromCache(std::string_view path) const {
    return _assetBundles->LoadAsset<T>(path);
  }
  // The values fill the placeholders of the key's text.
  template <class... Values>
  std::string Translate(std::string_view key, const Values&... values) const {
    return _localization->Translate(key, values...);
  }

 private:
  friend class LegacyView;

  Handle<IManagedView> _view;
  Injected<errors::IErrorReporter> _errorReporter;
  Injected<assets::IAssetBundlesService> _assetBundles;
  Injected<localisation::ILocalizationManager> _localization;
};

// The view of a part, with its presenter and the template component to which both were added.
template <class TPresenter, class TTemplate = void>
class ViewBehaviour : public Component, public IViewBehaviour, public virtual IStateComponent {
 public:
  using Presenter = TPresenter;
  using Template = TTemplate;

  void OnCreated() override {
    _presenter = Owner().template Get<TPresenter>();
    if (!_presenter) Log::Warn(this, "Warning: No presenter was found on {0}", Name());
  }

  TPresenter& GetPresenter() const { return *_presenter; }
  auto& GetTemplate() const { return *Handle<TTemplate>(Owner().template Get<TTemplate>()); }

 private:
  Handle<TPresenter> _presenter;
};

// A whole screen built the legacy way.
class LegacyView : public StateMachineView, public IViewBehaviour, public virtual IStateComponent {
 public:
  // Called by the view provider to initialise all components. The payload may be null.
  void InitializeView(bool isPortrait, const IPayloadInjector* payload);

 private:
  virtual PresenterBehaviour* FindPresenter() const = 0;
};

template <class TPresenter, class TTemplate = void>
class LegacyStateMachineView : public LegacyView {
 public:
  using Presenter = TPresenter;
  using Template = TTemplate;

  TPresenter& GetPresenter() const { return *Handle<TPresenter>(Owner().template Get<TPresenter>()); }
  auto& GetTemplate() const { return *Handle<TTemplate>(Owner().template Get<TTemplate>()); }

 private:
  PresenterBehaviour* FindPresenter() const override { return Owner().template Get<TPresenter>(); }
};

}  // namespace qs::views
