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

// The ways to bind a class to an interface. Each can also be used directly as a composition step.

// One instance, which the composition initialises and resets.
template <class Contract, class Impl>
void BindModel(Container& container) {
  container.Bind<Impl>().template As<Contract, IInitialisable, IResettable>();
}
template <class Contract, class Impl>
void BindModelInstance(Container& container, std::shared_ptr<Impl> instance) {
  container.Instance(std::move(instance)).template As<Contract, IInitialisable, IResettable>();
}

// One instance, which the composition does not initialise or reset, even if it is a Model.
template <class Contract, class Impl>
void BindSingle(Container& container) {
  container.Bind<Impl>().template As<Contract>();
}

// One instance, bound to every interface in the class's Interfaces list. A Model is also initialised and reset.
template <class Impl>
void BindAllInterfaces(Container& container) {
  auto binder = container.Bind<Impl>();
  binder.AsAllInterfaces();
  if constexpr (std::is_base_of_v<Model, Impl>) binder.template As<IInitialisable, IResettable>();
}

// A new instance each time the interface is resolved.
template <class Contract, class Impl>
void BindTransient(Container& container) {
  container.Bind<Impl>().template As<Contract>().Transient();
}

// Binds a feature's classes to its interfaces. A feature overrides the methods it needs:
//
//   class MissionsHubInstaller final : public Installer {
//     void BindApi() override { Single<IMissionsApi, MissionsApi>(); }
//     void BindModels() override { Model<IMissionsHubModel, MissionsHubModel>(); }
//     void BindPresenters(views::PresenterBinder& binder) override { binder.Bind<MissionsView, MissionsPresenter>(); }
//   };
//
// and fills its composition slot with one line in the same .cpp:
//
//   const CompositionStep kStep("MissionsHubInstaller", Install<MissionsHubInstaller>);
class Installer : public Object {
 public:
  // Calls the Bind methods in the order of their declarations below.
  void Run(Container& container);

  // Binds the presenters of the installers that ran before the PresenterBinder was bound.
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
