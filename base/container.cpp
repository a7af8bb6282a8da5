/*
 * Resolves contracts to objects and tracks what is being built. A lookup chooses one binding for
 * the contract and then reuses its object or makes one; making a bound class opens a Construction,
 * and nested injections resolve from the innermost one. Constructions form a stack through their
 * Outer pointers, and the order of _bindings decides the order of destruction.
 */
#include "base/container.h"

#include <algorithm>

namespace qs {

thread_local Container::Construction* Container::_current = nullptr;

Container::Container() {
  // Not bound with Instance(): the container would own itself and never be destroyed.
  auto binding = std::make_shared<Binding>();
  binding->Type = TypeKey::Of<Container>();
  // Aliasing an empty pointer gives a non-null address without an owner, so InstanceOf finds an
  // object that is already made.
  binding->Made = std::shared_ptr<void>(std::shared_ptr<void>(), this);
  Add(TypeKey::Of<Container>(), std::move(binding), [](void* self) { return self; });
}

// Contracts share ownership of the bindings, so they are cleared first; otherwise popping a
// binding would not release its object.
Container::~Container() {
  // Destroys the newest objects first, so that no object outlives its dependencies.
  _contracts.clear();
  while (!_bindings.empty()) _bindings.pop_back();
}

Container::Construction::Construction(Container& container, TypeKey type)
    : From(container), Type(type), Outer(_current) {
  _current = this;
}

Container::Construction::~Construction() { _current = Outer; }

Container::Construction& Container::Current(TypeKey wanted) {
  if (!_current) throw ContainerException("Inject<" + wanted.Name() + "> outside of any construction by a container");
  return *_current;
}

std::string Container::Path(TypeKey wanted) {
  std::string path = wanted.Name();
  // Walks outwards and prepends: while A constructs B and B asks for C, the path grows from C to B
  // -> C to A -> B -> C.
  for (const Construction* each = _current; each; each = each->Outer) path = each->Type.Name() + " -> " + path;
  return path;
}

void Container::Add(TypeKey contract, std::shared_ptr<Binding> binding, void* (*cast)(void*)) {
  // Chained As() calls pass the same binding again; it is listed once, and once per contract.
  if (_bindings.empty() || _bindings.back() != binding) _bindings.push_back(binding);
  auto& bound = _contracts[contract];
  const auto same = [&](const Contract& each) { return each.Bound == binding; };
  if (std::none_of(bound.begin(), bound.end(), same)) bound.push_back({std::move(binding), cast});
}

TypeKey Container::Consumer() const { return _current && &_current->From == this ? _current->Type : TypeKey(); }

// A binding restricted to the current consumer wins at once, and one restricted to another class
// is skipped. Among the rest an override beats a usual binding, but two of the same rank throw.
const Container::Contract* Container::Choose(TypeKey contract) const {
  const auto found = _contracts.find(contract);
  if (found == _contracts.end()) return nullptr;
  const TypeKey consumer = Consumer();
  const Contract* usual = nullptr;
  const Contract* replacement = nullptr;
  for (const Contract& each : found->second) {
    if (each.Bound->OnlyInto) {
      if (each.Bound->OnlyInto == consumer) return &each;
      continue;
    }
    const Contract*& chosen = each.Bound->IsOverride ? replacement : usual;
    if (chosen) {
      throw ContainerException(Path(contract) + ": bound more than once, as " + chosen->Bound->Type.Name() + " and " +
                               each.Bound->Type.Name());
    }
    chosen = &each;
  }
  return replacement ? replacement : usual;
}

Container::Instance_ Container::InstanceOf(const Contract& contract) {
  // Copied, because making the object may add bindings and reallocate the vector that holds the
  // contract.
  const auto binding = contract.Bound;
  const auto cast = contract.Cast;
  if (binding->Made) return {binding->Made, cast(binding->Made.get())};
  if (!binding->Make) return {};  // bound to a null instance
  // If A needs B and B needs A, the second request for A finds it still in _making and throws
  // instead of recursing forever.
  if (std::find(_making.begin(), _making.end(), binding.get()) != _making.end()) {
    throw ContainerException(Path(binding->Type) + ": the objects need each other");
  }
  struct Making {
    std::vector<const Binding*>& List;
    // Runs on exceptions too, so a failed construction is not mistaken for a cycle later.
    ~Making() { List.pop_back(); }
  };
  _making.push_back(binding.get());
  const Making making{_making};
  const auto made = binding->Make(*this);
  if (!made) return {};
  if (!binding->IsTransient) {
    binding->Made = made;
    // The list is destroyed from the back, and this object must be destroyed before its dependencies.
    std::erase(_bindings, binding);
    // With bindings [A, B] where A needs B, B is finished first and A then moves behind it, giving
    // [B, A], so A is destroyed first.
    _bindings.push_back(binding);
  }
  return {made, cast(made.get())};
}

Container::Instance_ Container::Find(TypeKey contract) {
  const Contract* chosen = Choose(contract);
  return chosen ? InstanceOf(*chosen) : Instance_();
}

Container::Instance_ Container::Resolve(TypeKey contract) {
  const Contract* chosen = Choose(contract);
  if (!chosen) throw ContainerException(Path(contract) + ": nothing is bound");
  auto instance = InstanceOf(*chosen);
  if (!instance.Address) throw ContainerException(Path(contract) + ": bound to nothing");
  return instance;
}

std::vector<Container::Instance_> Container::All(TypeKey contract) {
  const auto found = _contracts.find(contract);
  if (found == _contracts.end()) return {};
  std::vector<Instance_> all;
  // Goes through a copy, because making an instance may add to this contract's list.
  for (const Contract& each : std::vector(found->second)) {
    auto instance = InstanceOf(each);
    if (instance.Address) all.push_back(std::move(instance));
  }
  return all;
}

Container::Instance_ Container::InjectOne(TypeKey contract, bool optional) {
  Construction& construction = Current(contract);
  Container& from = construction.From;
  const Contract* chosen = from.Choose(contract);
  if (optional && !chosen) return {};
  // Read before resolving, which may invalidate the chosen pointer.
  const bool own = chosen && chosen->Bound->IsTransient;
  auto instance = optional ? from.Find(contract) : from.Resolve(contract);
  // The binding keeps no reference to a transient object, so the construction holds it until
  // GiveTo hands it to the finished consumer. Without this, a reference from Inject would dangle.
  if (own && instance.Owner) construction.Owned.push_back(instance.Owner);
  return instance;
}

}  // namespace qs
