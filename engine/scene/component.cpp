#include "engine/scene/component.h"

#include <unordered_map>
#include <utility>

#include "base/container.h"
#include "engine/scene/component_types.h"
#include "engine/scene/game_object.h"
#include "engine/scene/routine_runner.h"
#include "engine/scene/scene.h"
#include "engine/scene/type_index.h"

namespace qs {
namespace {

TypeIndex<ComponentType>& TypesByName() {
  static TypeIndex<ComponentType> types;
  return types;
}

std::unordered_map<TypeKey, const ComponentType*>& StandIns() {
  static std::unordered_map<TypeKey, const ComponentType*> types;
  return types;
}

std::weak_ptr<Container>& ComponentContainer() {
  static std::weak_ptr<Container> container;
  return container;
}

// The container does not know the component's class, so it constructs this instead.
struct ComponentMaker final : Object {
  explicit ComponentMaker(std::shared_ptr<Component> (*make)()) : Made(make()) {}
  std::shared_ptr<Component> Made;
};

std::shared_ptr<Component> MakeIn(Container& container, std::shared_ptr<Component> (*make)()) {
  const auto maker = container.Create<ComponentMaker>(make);
  auto made = std::move(maker->Made);
  made->KeepAlive(maker);  // which owns what was created only for this component
  return made;
}

// A task may keep a component in memory after it is destroyed.
bool IsDestroyed(const Component& component) { return !component.GetAnchor()->Target; }
bool CanRun(const Component& component) { return !IsDestroyed(component) && component.Owner().IsActiveInHierarchy(); }

}  // namespace

Component::~Component() = default;

RectTransform& Component::Rect() const { return _owner->Rect(); }
const std::string& Component::Name() const { return _owner->Name(); }

void Component::SetEnabled(bool enabled) {
  if (_isEnabled == enabled) return;
  _isEnabled = enabled;
  if (!enabled) {
    _owner->Sleep(*this);
  } else if (CanRun(*this)) {
    _owner->Wake(*this);
  }
}

RoutineHandle Component::StartRoutine(Routine routine) {
  if (!CanRun(*this)) return nullptr;
  return _owner->GetScene()->Routines().Start(std::move(routine), *this, *_owner);
}

void Component::StopRoutine(const RoutineHandle& routine) {
  if (Scene* scene = _owner->GetScene()) scene->Routines().Stop(routine);
}

void Component::StopAllRoutines() {
  if (Scene* scene = _owner->GetScene()) scene->Routines().StopAllOf(*this);
}

CancellationToken Component::DestroyToken() {
  if (!_destroyed) _destroyed = std::make_unique<CancellationSource>();
  if (IsDestroyed(*this)) _destroyed->Cancel();
  return _destroyed->Token();
}

std::shared_ptr<Component> ComponentType::Make() const {
  if (!_make) throw InvalidOperationException(Name() + " is abstract; nothing of it can be made");
  FieldTable::Recording recording(_fields);
  const auto container = ComponentContainer().lock();
  auto made = container ? MakeIn(*container, _make) : _make();
  recording.Finish(made.get());
  made->_type = this;
  return made;
}

bool ComponentType::Register(const ComponentType& type) { return TypesByName().Add(type); }
const ComponentType* ComponentType::Find(std::string_view name) { return TypesByName().Find(name); }
std::vector<const ComponentType*> AllComponentTypes() { return TypesByName().All(); }

void InjectComponentsFrom(const std::shared_ptr<Container>& container) { ComponentContainer() = container; }

void ComponentType::SetStandIn(TypeKey type, const ComponentType* concrete) { StandIns()[type] = concrete; }

const ComponentType* ComponentType::StandInFor(TypeKey type) {
  const auto found = StandIns().find(type);
  return found == StandIns().end() ? nullptr : found->second;
}

}  // namespace qs
