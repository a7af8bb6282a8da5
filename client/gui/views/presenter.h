#pragma once

#include <functional>
#include <memory>
#include <unordered_map>
#include <vector>

#include "base/cancellation.h"
#include "base/container.h"
#include "base/object.h"
#include "engine/scene/component.h"
#include "engine/scene/handle.h"

namespace qs::errors {
class IErrorReporter;
}
namespace qs::app {
class IRestartManager;
}

namespace qs::views {

class IPayloadInjector;

// The logic behind a view: a whole screen, or a part of one. Its subscriptions end with the view.
class IPresenter : public Object {
 public:
  // Called after the view is initialised and the payload is set.
  virtual void Initialize() {}
  // Called right after the view is disposed.
  virtual void Dispose() {}

 private:
  friend class PresenterBinder;
  // Called after Dispose, so that an override of Dispose need not call its base class.
  virtual void LeaveView() {}
};

namespace detail {

// The view for which a presenter is being constructed.
Component& ViewUnderPresentation();

class Presentation {
 public:
  explicit Presentation(Component& view);
  ~Presentation();
  Presentation(const Presentation&) = delete;

 private:
  Component* _outer;
};

}  // namespace detail

// Gives a presenter access to its view. TView is a view class, or an interface shared by several views. The view is set
// during construction, so a presenter needs no constructor of its own:
//
//   class ProfilePresenter : public BasePresenter<ProfileView> {
//     IUserModel& _user = Inject<IUserModel>();
//   };
template <class TView, class Base = IPresenter>
class Presenter : public Base {
 public:
  // Throws MissingReferenceException once the view was destroyed.
  TView& View() const { return *_view; }
  bool HasView() const { return static_cast<bool>(_view); }

 private:
  const Handle<TView> _view = &dynamic_cast<TView&>(detail::ViewUnderPresentation());
};

// Maps views to presenters by the view's exact class. Each view has at most one presenter.
class PresenterBinder : public Object {
 public:
  using Factory = std::function<std::shared_ptr<IPresenter>(Container&)>;

  // The presenters of the views of one class.
  class Binding {
   public:
    std::shared_ptr<IPresenter> GetPresenter(const Component& view) const;

   private:
    friend class PresenterBinder;
    struct Presented {
      const Component* View;
      std::shared_ptr<IPresenter> Presenter;
      CancellationRegistration ViewDestroyed;
    };

    Factory _make;
    std::vector<Presented> _presenters;
  };

  // Throws when the view is bound already.
  template <class TView, class TPresenter>
  void Bind() {
    Bind(ComponentType::Of<TView>(), [](Container& container) { return container.Create<TPresenter>(); });
  }
  void Bind(const ComponentType& view, Factory make);
  // Also disposes the existing presenters of that view class.
  template <class TView>
  void UnBind() {
    Remove(ComponentType::Of<TView>());
  }
  bool HasBind(const ComponentType& view) const { return _bindings.contains(view.Key()); }
  // Throws when the view isn't bound.
  template <class TView>
  const Binding& GetBind() const {
    return GetBind(ComponentType::Of<TView>());
  }
  const Binding& GetBind(const ComponentType& view) const;

  // Returns null if the view isn't bound. Throws if the view already has a presenter.
  //
  // Only the root of a screen gets the payload. If its presenter cannot take it, the presenter is created without it
  // and the player sees an error that restarts the client.
  std::shared_ptr<IPresenter> CreatePresenter(Component& view,
                                              const std::shared_ptr<IPayloadInjector>& payload = nullptr);
  // Called automatically when the view is destroyed.
  void DestroyPresenter(const Component& view);
  std::shared_ptr<IPresenter> GetPresenter(const Component& view) const;

 private:
  void Remove(const ComponentType& view);
  std::shared_ptr<IPresenter> Make(const Factory& make, Component& view, const IPayloadInjector* payload);
  static void End(IPresenter& presenter);

  Container& _container = Inject<Container>();
  errors::IErrorReporter& _errorReporter = Inject<errors::IErrorReporter>();
  app::IRestartManager& _restartManager = Inject<app::IRestartManager>();
  std::unordered_map<TypeKey, Binding> _bindings;
};

}  // namespace qs::views
