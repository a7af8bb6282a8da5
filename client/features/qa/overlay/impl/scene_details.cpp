#include "client/features/qa/overlay/impl/scene_details.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <memory>
#include <optional>
#include <typeinfo>

#include "base/format.h"
#include "engine/engine.h"
#include "engine/scene/fields.h"
#include "engine/scene/scene.h"

namespace qs::qa {
namespace {

using enum SceneObjectHierarchyRelationship;

constexpr int kMostAncestors = 10;
constexpr int kDeepestIndent = 9;

std::string Indented(int depth, const std::string& name) {
  return std::string(static_cast<std::size_t>(std::min(depth, kDeepestIndent)), ' ') + name;
}

// "qs::Ref<qs::Button>" as "Ref<Button>".
std::string ShortTypeOf(const Field& field) {
  int status = 0;
  const std::unique_ptr<char, decltype(&std::free)> full(
      abi::__cxa_demangle(typeid(field).name(), nullptr, nullptr, &status), &std::free);
  std::string name;
  std::size_t word = 0;
  for (const char* c = full ? full.get() : typeid(field).name(); *c; ++c) {
    if (*c == ':') {
      name.resize(word);
      continue;
    }
    name += *c;
    if (*c == '<' || *c == ' ' || *c == ',') word = name.size();
  }
  return name;
}

std::string TextOfValue(const auto& value) { return Format("{0}", value); }
std::string TextOfValue(const Vector2& value) { return Format("({0}, {1})", value.X, value.Y); }
std::string TextOfValue(const Vector3& value) { return Format("({0}, {1}, {2})", value.X, value.Y, value.Z); }
std::string TextOfValue(const Color& value) {
  return Format("({0}, {1}, {2}, {3})", value.R, value.G, value.B, value.A);
}

struct FieldText {
  std::string Type;
  std::string Value;
};

template <class T>
std::optional<FieldText> AsSetting(const Field& field) {
  const auto* setting = dynamic_cast<const Setting<T>*>(&field);
  if (!setting) return std::nullopt;
  return FieldText{TypeKey::Of<T>().Name(), TextOfValue(**setting)};
}

template <class... Types>
FieldText Describe(const Field& field) {
  std::optional<FieldText> text;
  (void)((text = AsSetting<Types>(field)) || ...);
  if (text) return *text;
  std::string names;
  for (const GameObject* part : field.Parts()) {
    if (part) names += (names.empty() ? "" : ", ") + part->Name();
  }
  return {ShortTypeOf(field), names};
}

}  // namespace

std::vector<SceneLine> LinesAround(GameObject* explored, const GameObject& hidden) {
  std::vector<GameObject*> chain;
  for (GameObject* each = explored; each && chain.size() <= kMostAncestors; each = each->Parent()) {
    chain.push_back(each);
  }
  std::ranges::reverse(chain);

  std::vector<SceneLine> lines{{"Scene", nullptr, explored ? Parent : CurrentObject}};
  int depth = 1;
  for (GameObject* each : chain) {
    lines.push_back({Indented(depth++, each->Name()), each, each == explored ? CurrentObject : Parent});
  }
  if (explored == &hidden) {
    lines.push_back({">> Cannot view Scene Explorer hierarchy <<", nullptr, Child});
    return lines;
  }
  for (const auto& each : explored ? explored->Children() : Engine::Current().GetScene().Roots()) {
    lines.push_back({Indented(depth, each->Name()), each.get(), Child});
  }
  return lines;
}

std::string FieldsOf(const Component& component) {
  std::string text;
  for (const FieldTable::Entry& entry : component.GetComponentType().Fields().Entries()) {
    if (entry.Name.empty()) continue;  // a component of the same object
    const auto [type, value] =
        Describe<bool, std::int32_t, std::int64_t, float, double, std::string, Vector2, Vector3, Color>(
            entry.In(&component));
    text += Format("{0} ({1}) = {2}\n", entry.Name, type, value);
  }
  return text;
}

std::int64_t MemorySizeForObject(const GameObject& object) {
  return static_cast<std::int64_t>(sizeof(GameObject) + object.Name().size());
}

std::int64_t MemorySizeForObject(const Component& component) {
  std::ptrdiff_t size = sizeof(Component);
  for (const FieldTable::Entry& entry : component.GetComponentType().Fields().Entries()) {
    size = std::max(size, entry.Offset + static_cast<std::ptrdiff_t>(sizeof(Ref<Component>)));
  }
  return size;
}

std::int64_t MemorySizeForSceneObjectWithComponents(const GameObject& object) {
  std::int64_t size = MemorySizeForObject(object);
  for (const auto& each : object.Components()) size += MemorySizeForObject(*each);
  return size;
}

std::int64_t MemorySizeForSceneObjectWithChildren(const GameObject& object) {
  std::int64_t size = MemorySizeForSceneObjectWithComponents(object);
  for (const auto& each : object.Children()) size += MemorySizeForSceneObjectWithChildren(*each);
  return size;
}

}  // namespace qs::qa
