#pragma once

#include <memory>
#include <utility>

#include "base/container.h"
#include "client/app/model.h"

namespace qs {

namespace views {
class PresenterBinder;
}

// Says which classes stand behind a feature's interfaces. A feature overrides the groups that it fills:
//
//   class MissionsInstaller final : public Installer {
//     void BindApi() override { Single<IMissionsApi, MissionsApi>(); }
//     void BindModels() override { Model<IMissionsModel, MissionsModel>(); }
//     void BindPresenters(views::PresenterBinder& binder) override { binder.Bind<MissionsView, MissionsPresenter>(); }
//   };
//
// and joins the composition with one line in the same .cpp:
//
//   const CompositionStep step("MissionsInstaller", Install<MissionsInstaller>);
class Installer : public Object {
 public:
  // Runs the groups in the order in which they stand here. Presenters are left out while no views are bound.
  void Run(Container& container);

 protected:
  virtual void BindCommon() {}
  virtual void BindApi() {}
  virtual void BindModels() {}
  virtual void BindServices() {}
  virtual void BindCommands() {}
  virtual void BindPresenters(views::PresenterBinder& binder) {}

  Container& GetContainer() const { return *_container; }

  // One instance, which the composition initialises, resets and disposes.
  template <class Contract, class Impl>
  void Model() {
    _container->Bind<Impl>().template As<Contract, IInitialisable, IResettable, IDisposable>();
  }
  template <class Contract, class Impl>
  void Model(std::shared_ptr<Impl> instance) {
    _container->Instance(std::move(instance)).template As<Contract, IInitialisable, IResettable, IDisposable>();
  }
  // One instance that the composition leaves alone.
  template <class Contract, class Impl>
  void Single() {
    _container->Bind<Impl>().template As<Contract>();
  }
  // One instance under every interface that the class names in its Interfaces.
  template <class Impl>
  void AllInterfaces() {
    _container->Bind<Impl>().AsAllInterfaces();
  }
  // A new object for everybody who asks.
  template <class Contract, class Impl>
  void Transient() {
    _container->Bind<Impl>().template As<Contract>().Transient();
  }

 private:
  Container* _container = nullptr;
};

template <class T>
void Install(Container& container) {
  container.Create<T>()->Run(container);
}

}  // namespace qs
