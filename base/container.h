#pragma once

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "base/exception.h"
#include "base/object.h"
#include "base/type_key.h"

namespace qs {

// The interfaces under which a class can be found. A class names them once:
//   using Interfaces = TypeList<IVantorWebsocketService, IMessagingEventService>;
template <class... Ts>
struct TypeList {};

// A missing binding, a cycle or a construction outside any container. The message includes the dependency path.
class ContainerException : public ExceptionOf<ContainerException> {
  using ExceptionOf::ExceptionOf;
};

// Creates objects and supplies the dependencies that they request with Inject<T>(). Objects are created on first use,
// one instance per binding unless it is transient. Main thread only.
//
//   container.Bind<MissionsModel>().As<IMissionsModel, IResettable>();
//   container.Bind<OpenMissionsCommand>().As<IOpenMissionsCommand>().Transient();
//   container.Instance(config).As<IConfig>();
class Container : public Object {
 public:
  template <class Impl>
  class Binder;

  Container();
  ~Container() override;

  // Binds a class that the container constructs, under its own type and any types that As() adds.
  template <class Impl>
  Binder<Impl> Bind();

  // Binds the result of a function, which is called on first use.
  template <class Impl>
  Binder<Impl> BindFactory(std::function<std::shared_ptr<Impl>(Container&)> make);

  // Binds an existing object.
  template <class Impl>
  Binder<Impl> Instance(std::shared_ptr<Impl> instance);

  // The bound instance. Throws ContainerException when there is none.
  template <class T>
  std::shared_ptr<T> Resolve() {
    return Resolve(TypeKey::Of<T>()).template To<T>();
  }
  template <class T>
  T& Get() {
    return *Resolve<T>();
  }

  // Returns the bound instance, or null if nothing is bound.
  template <class T>
  std::shared_ptr<T> Find() {
    return Find(TypeKey::Of<T>()).template To<T>();
  }

  // Every instance bound under the contract, in the order of the bindings.
  template <class T>
  std::vector<std::shared_ptr<T>> All() {
    std::vector<std::shared_ptr<T>> all;
    for (Instance_& each : All(TypeKey::Of<T>())) all.push_back(each.template To<T>());
    return all;
  }

  // Constructs an unbound class and resolves its Inject<T>() calls from this container.
  template <class T, class... Args>
  std::shared_ptr<T> Create(Args&&... args) {
    const Construction construction(*this, TypeKey::Of<T>());
    auto made = Make<T>(std::forward<Args>(args)...);
    construction.GiveTo(*made);
    return made;
  }

 private:
  template <class T>
  friend T& Inject();
  template <class T>
  friend std::shared_ptr<T> InjectShared();
  template <class T>
  friend std::shared_ptr<T> InjectOptional();

  // An object, and its address after casting to the requested contract.
  struct Instance_ {
    std::shared_ptr<void> Owner;
    void* Address = nullptr;

    template <class T>
    std::shared_ptr<T> To() const {
      return Address ? std::shared_ptr<T>(Owner, static_cast<T*>(Address)) : nullptr;
    }
  };

  struct Binding {
    TypeKey Type;
    std::function<std::shared_ptr<void>(Container&)> Make;
    std::shared_ptr<void> Made;
    TypeKey OnlyInto;
    bool IsTransient = false;
    bool IsOverride = false;
  };

  struct Contract {
    std::shared_ptr<Binding> Bound;
    void* (*Cast)(void*);
  };

  // While a Construction exists, Inject<T>() resolves from its container.
  class Construction {
   public:
    Construction(Container& container, TypeKey type);
    ~Construction();
    Construction(const Construction&) = delete;
    Construction& operator=(const Construction&) = delete;

    // Makes the object the owner of the dependencies that were created only for it.
    template <class T>
    void GiveTo(T& made) const {
      if (Owned.empty()) return;
      if constexpr (std::is_base_of_v<Object, T>) {
        for (auto& each : Owned) made.KeepAlive(std::move(each));
      } else {
        throw ContainerException(TypeKey::Of<T>().Name() + " must be an Object to hold objects made for it alone");
      }
    }

    Container& From;
    TypeKey Type;
    Construction* Outer;
    mutable std::vector<std::shared_ptr<void>> Owned;
  };

  static Construction& Current(TypeKey wanted);
  static std::string Path(TypeKey wanted);

  void Add(TypeKey contract, std::shared_ptr<Binding> binding, void* (*cast)(void*));
  // The class under construction, if this container constructs it.
  TypeKey Consumer() const;
  const Contract* Choose(TypeKey contract) const;
  Instance_ Resolve(TypeKey contract);
  Instance_ Find(TypeKey contract);
  Instance_ InstanceOf(const Contract& contract);
  std::vector<Instance_> All(TypeKey contract);
  static Instance_ InjectOne(TypeKey contract, bool optional);

  static thread_local Construction* _current;

  std::unordered_map<TypeKey, std::vector<Contract>> _contracts;
  std::vector<std::shared_ptr<Binding>> _bindings;
  std::vector<const Binding*> _making;
};

// Configures one binding. Each method returns the binder, for chaining.
template <class Impl>
class Container::Binder {
 public:
  template <class... Contracts>
  Binder& As() {
    (Add<Contracts>(), ...);
    return *this;
  }

  // Every interface that the class names in its Interfaces.
  Binder& AsAllInterfaces() { return AsList(typename Impl::Interfaces()); }

  // Creates a new object each time the binding is resolved.
  Binder& Transient() {
    _binding->IsTransient = true;
    return *this;
  }

  // Applies the binding only while a Consumer is being constructed. There it takes priority over other bindings.
  template <class Consumer>
  Binder& OnlyInto() {
    _binding->OnlyInto = TypeKey::Of<Consumer>();
    return *this;
  }

  // Only for tests. The binding takes priority over the other one of its contract, whether that is added earlier or
  // later.
  Binder& Override() {
    _binding->IsOverride = true;
    return *this;
  }

 private:
  friend class Container;
  Binder(Container& container, std::shared_ptr<Binding> binding) : _container(container), _binding(std::move(binding)) {
    Add<Impl>();
  }

  template <class... Contracts>
  Binder& AsList(TypeList<Contracts...>) {
    return As<Contracts...>();
  }

  template <class As>
  void Add() {
    _container.Add(TypeKey::Of<As>(), _binding,
                   [](void* made) -> void* { return static_cast<As*>(static_cast<Impl*>(made)); });
  }

  Container& _container;
  std::shared_ptr<Binding> _binding;
};

template <class Impl>
Container::Binder<Impl> Container::Bind() {
  return BindFactory<Impl>([](Container& container) { return container.Create<Impl>(); });
}

template <class Impl>
Container::Binder<Impl> Container::BindFactory(std::function<std::shared_ptr<Impl>(Container&)> make) {
  auto binding = std::make_shared<Binding>();
  binding->Type = TypeKey::Of<Impl>();
  binding->Make = std::move(make);
  return {*this, std::move(binding)};
}

template <class Impl>
Container::Binder<Impl> Container::Instance(std::shared_ptr<Impl> instance) {
  auto binding = std::make_shared<Binding>();
  binding->Type = TypeKey::Of<Impl>();
  binding->Made = std::move(instance);
  return {*this, std::move(binding)};
}

// Resolves a dependency of the object under construction from the container that is constructing it:
//   IWalletModel& _wallet = Inject<IWalletModel>();
// Works with a forward declaration of T.
template <class T>
T& Inject() {
  return *static_cast<T*>(Container::InjectOne(TypeKey::Of<T>(), false).Address);
}

template <class T>
std::shared_ptr<T> InjectShared() {
  return Container::InjectOne(TypeKey::Of<T>(), false).template To<T>();
}

// Returns null if nothing is bound.
template <class T>
std::shared_ptr<T> InjectOptional() {
  return Container::InjectOne(TypeKey::Of<T>(), true).template To<T>();
}

}  // namespace qs
