#pragma once

#include <functional>
#include <memory>
#include <unordered_map>
#include <utility>

#include "base/container.h"
#include "base/object.h"
#include "engine/scene/component.h"
#include "engine/scene/handle.h"

namespace qs::views {

class IPresenter {
 public:
  virtual ~IPresenter() = default;
  virtual void Initialize() = 0;
  virtual void Dispose() = 0;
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

// The logic behind one view. It is constructed for that view and needs no constructor of its own:
//
//   class ProfilePresenter : public BasePresenter<ProfileView> {
//     IUserModel& _user = Inject<IUserModel>();
//   };
template <class TView>
class Presenter : public Object, public IPresenter {
 public:
  // Throws MissingReferenceException once the view was destroyed.
  TView& View() const { return *_view; }
  bool HasView() const { return static_cast<bool>(_view); }

 private:
  Handle<TView> _view = &dynamic_cast<TView&>(detail::ViewUnderPresentation());
};

// Receives what the caller of OpenView passed along, before Initialize.
template <class T>
class IPayloadReceiver {
 public:
  virtual ~IPayloadReceiver() = default;
  virtual void SetPayload(T payload) = 0;
};

// Which presenter stands behind which view. Views are told apart by their exact class; each has one.
class PresenterBinder : public Object {
 public:
  template <class TView, class TPresenter>
  void Bind() {
    Add(ComponentType::Of<TView>(), [](Container& container) -> std::shared_ptr<IPresenter> {
      return container.Create<TPresenter>();
    });
  }

  bool HasBind(const Component& view) const;

  // None for a view without a presenter. It is constructed, not initialised.
  std::shared_ptr<IPresenter> Create(Component& view);

 private:
  using Factory = std::function<std::shared_ptr<IPresenter>(Container&)>;
  void Add(const ComponentType& view, Factory factory);

  Container& _container = Inject<Container>();
  std::unordered_map<TypeKey, Factory> _factories;
};

}  // namespace qs::views
