#pragma once

#include <memory>
#include <type_traits>
#include <utility>

#include "base/container.h"
#include "client/core/wiring/model.h"

namespace qs {

namespace views {
class PresenterBinder;
}

// The forms in which a class stands behind an interface. Each is a composition step of its own, too.

// One instance, which the composition initialises, resets and disposes.
template <class Contract, class Impl>
void BindModel(Container& container) {
  container.Bind<Impl>().template As<Contract, IInitialisable, IResettable, IDisposable>();
}
template <class Contract, class Impl>
void BindModelInstance(Container& container, std::shared_ptr<Impl> instance) {
  container.Instance(std::move(instance)).template As<Contract, IInitialisable, IResettable, IDisposable>();
}

// One instance that the composition leaves alone, though it may be a Model.
template <class Contract, class Impl>
void BindSingle(Container& container) {
  container.Bind<Impl>().template As<Contract>();
}

// One instance under every interface that the class names in its Interfaces. A Model is initialised, reset and
// disposed.
template <class Impl>
void BindAllInterfaces(Container& container) {
  auto binder = container.Bind<Impl>();
  binder.AsAllInterfaces();
  if constexpr (std::is_base_of_v<Model, Impl>) binder.template As<IInitialisable, IResettable, IDisposable>();
}

// A new object for everybody who asks.
template <class Contract, class Impl>
void BindTransient(Container& container) {
  container.Bind<Impl>().template As<Contract>().Transient();
}

// One of these forms, left out while something that the class needs is not bound:
//   {"BoostCommand", BindWhereBound<BindTransient<IBoostCommand, BoostCommand>, IBoostModel>}
template <void (*kBind)(Container&), class... Needed>
void BindWhereBound(Container& container) {
  if ((container.IsBound<Needed>() && ...)) kBind(container);
}

// Says which classes stand behind a feature's interfaces. A feature overrides the groups that it fills:
//
//   class MissionsHubInstaller final : public Installer {
//     void BindApi() override { Single<IMissionsApi, MissionsApi>(); }
//     void BindModels() override { Model<IMissionsHubModel, MissionsHubModel>(); }
//     void BindPresenters(views::PresenterBinder& binder) override { binder.Bind<MissionsView, MissionsPresenter>(); }
//   };
//
// and joins the composition with one line in the same .cpp:
//
//   const CompositionStep kStep("MissionsHubInstaller", Install<MissionsHubInstaller>);
class Installer : public Object {
 public:
  // Runs the groups in the order in which they stand here.
  void Run(Container& container);

  // The presenters of those that ran before there was a binder for them.
  static void BindLatePresenters(Container& container);

 protected:
  virtual void BindCommon() {}
  virtual void BindApi() {}
  virtual void BindModels() {}
  virtual void BindServices() {}
  virtual void BindCommands() {}
  virtual void BindPresenters(views::PresenterBinder& binder) {}

  Container& GetContainer() const { return *_container; }

  template <class Contract, class Impl>
  void Model() {
    BindModel<Contract, Impl>(*_container);
  }
  template <class Contract, class Impl>
  void Model(std::shared_ptr<Impl> instance) {
    BindModelInstance<Contract>(*_container, std::move(instance));
  }
  template <class Contract, class Impl>
  void Single() {
    BindSingle<Contract, Impl>(*_container);
  }
  template <class Impl>
  void AllInterfaces() {
    BindAllInterfaces<Impl>(*_container);
  }
  template <class Contract, class Impl>
  void Transient() {
    BindTransient<Contract, Impl>(*_container);
  }

 private:
  Container* _container = nullptr;
};

template <class T>
void Install(Container& container) {
  container.Create<T>()->Run(container);
}

}  // namespace qs
