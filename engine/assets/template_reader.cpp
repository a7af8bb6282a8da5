/*
 * Turns JSON into a tree of objects or a data record, resolving references through a scope that is
 * passed to the field readers. A template is read in two passes: ReadObject builds the whole tree,
 * copying other templates where asked, and queues the fields of the listed components; Read then
 * fills the queued fields, when every path can be found. Errors gather their location through
 * ReadAt as they pass outwards. A count shared by the readers of a thread limits the size, because
 * finding one template may start the reading of another.
 */
#include "engine/assets/template_reader.h"

#include <algorithm>
#include <string>
#include <vector>

#include "base/json.h"
#include "engine/assets/asset_finder.h"
#include "engine/assets/asset_type.h"
#include "engine/assets/json_members.h"
#include "engine/scene/clone_map.h"

namespace qs {
namespace {

// Resolves references for records, which have no tree: an object reference has to be null here,
// and TemplateReader overrides that part.
class AssetScope : public TemplateScope {
 public:
  explicit AssetScope(IAssetFinder& assets) : _assets(assets) {}

  GameObject* FindObject(const Json& reference) override {
    if (!reference.IsNull()) Fail("a record can only refer to assets, not to " + reference.ToString());
    return nullptr;
  }

  std::shared_ptr<Object> FindAsset(const Json& reference, const AssetType& type) override {
    if (reference.IsNull()) return nullptr;
    std::string name;
    ReadSetting(reference, name);
    auto found = _assets.FindAsset(name, type);
    if (!found) Fail("there is no " + type.Key.Name() + " named " + name);
    return found;
  }

 private:
  IAssetFinder& _assets;
};

template <class Type>
const Type& ReadType(const Json& json, const char* kind) {
  std::string name;
  // An absent type leaves the name empty, so it is refused by the same check as an empty one.
  ReadMember(json, "type", name);
  if (name.empty()) TemplateScope::Fail(std::string("a ") + kind + " needs a type");
  const Type* type = Type::Find(name);
  if (!type) TemplateScope::Fail("there is no " + std::string(kind) + " class " + name);
  if (type->IsAbstract()) TemplateScope::Fail(name + " is abstract");
  return *type;
}

void ReadRect(const Json& json, RectTransform& rect) {
  CheckMembers(json, {"anchorMin", "anchorMax", "pivot", "position", "size", "rotation", "scale"});
  // Anchors, pivot, size, position and scale start from the present values, so a copied template
  // keeps those that the JSON leaves out.
  Vector2 anchorMin = rect.AnchorMin(), anchorMax = rect.AnchorMax(), pivot = rect.Pivot(), size = rect.SizeDelta();
  Vector3 position = rect.AnchoredPosition3D(), rotation, scale = rect.LocalScale();
  ReadMember(json, "anchorMin", anchorMin);
  ReadMember(json, "anchorMax", anchorMax);
  ReadMember(json, "pivot", pivot);
  ReadMember(json, "position", position);
  ReadMember(json, "size", size);
  ReadMember(json, "rotation", rotation);
  ReadMember(json, "scale", scale);
  rect.SetAnchors(anchorMin, anchorMax);
  rect.SetPivot(pivot);
  rect.SetSizeDelta(size);
  rect.SetAnchoredPosition3D(position);
  rect.SetLocalEuler(rotation);
  rect.SetLocalScale(scale);
}

}  // namespace

// Creates all objects and components before it reads any field, since a field may refer to a later object.
class TemplateReader : public AssetScope {
 public:
  using AssetScope::AssetScope;
  // Gives back this reader's share when reading ends, also by an exception; otherwise later
  // templates on the thread would start with a smaller allowance.
  ~TemplateReader() { _beingRead -= _objects; }

  std::shared_ptr<GameObject> Read(const Json& json) {
    _root = json["template"].IsNull() ? Make<GameObject>("") : CopyTemplate(json, "/");
    ReadObject(json, *_root, "/");
    for (const Unread& each : _unread) {
      ReadAt(each.Place + ": " + each.Made.GetComponentType().Name(),
             [&] { each.Read(each.Fields, each.Made.GetComponentType().Fields(), &each.Made, *this); });
    }
    return std::move(_root);
  }

  GameObject* FindObject(const Json& reference) override {
    if (reference.IsNull()) return nullptr;
    std::string path;
    ReadSetting(reference, path);
    if (path == "/") return _root.get();
    // "/Panel/Close" is looked up from the root as "Panel/Close"; a path without the leading slash
    // finds nothing and fails.
    GameObject* found = path.starts_with('/') ? _root->FindChild(std::string_view(path).substr(1)) : nullptr;
    if (!found) Fail("the template has no object " + path);
    return found;
  }

 private:
  struct Unread {
    Component& Made;
    Json Fields;
    std::string Place;
    decltype(&ReadFields) Read = &ReadFields;
  };

  // `object` is new, or part of a copy of another template. In a copy, a component or child that already exists is
  // changed instead of added.
  void ReadObject(const Json& json, GameObject& object, const std::string& place) {
    // Children are read after the ReadAt of their parent has ended, so an error names just
    // "/Panel/Close", without "/" and "/Panel" before it.
    std::vector<Json> children;
    ReadAt(place, [&] {
      CheckMembers(json, {"name", "template", "active", "tag", "layer", "rect", "components", "children"});
      ReadHead(json, object);
      // Only components that came with the copy can be changed by a listed one. In a new object
      // without components this is 0, so two listed components of one type are both added.
      const std::size_t copied = object.Components().size();
      ReadList(json, "components", [&](const Json& component) { ReadComponent(component, object, copied, place); });
      AttachAll(object, copied, place);
      ReadList(json, "children", [&](const Json& child) {
        if (child["name"].Or("").empty()) Fail("a child needs a name");
        children.push_back(child);
      });
    });
    // Taken before children are added, so a listed child can match one from the copy but not a new
    // sibling of the same name.
    const std::size_t copied = object.Children().size();
    for (const Json& child : children) {
      const std::string childPlace = (place == "/" ? "" : place) + "/" + child["name"].As<std::string>();
      ReadObject(child, ChildFor(child, object, copied, childPlace), childPlace);
    }
  }

  GameObject& ChildFor(const Json& json, GameObject& parent, std::size_t copied, const std::string& place) {
    const std::string name = json["name"].As<std::string>();
    // A child with a template of its own is always added, even if the copy already has a child of
    // that name.
    if (!json["template"].IsNull()) {
      const auto copy = CopyTemplate(json, place);
      copy->SetParent(&parent, Placement::Local);
      return *copy;
    }
    for (std::size_t i = 0; i < copied; ++i) {
      if (parent.Children()[i]->Name() == name) return *parent.Children()[i];
    }
    Count(1);
    return parent.AddChild(name);
  }

  std::shared_ptr<GameObject> CopyTemplate(const Json& json, const std::string& place) {
    std::shared_ptr<GameObject> copy;
    ReadAt(place, [&] {
      const auto original = FindTemplate(json["template"]);
      // Counts before cloning, so a copy that is too large is refused before it takes memory.
      Count(CountObjects(*original));
      copy = CloneMap().Clone(*original);
    });
    return copy;
  }

  void Count(int added) {
    // Both totals rise before the check, so the destructor subtracts exactly what was added even
    // when this throws.
    _objects += added;
    _beingRead += added;
    if (_beingRead > kMostObjects) Fail("the template has too many objects");
  }

  static void ReadHead(const Json& json, GameObject& object) {
    std::string name = object.Name(), tag = object.Tag();
    bool isActive = object.IsActive();
    int layer = object.Layer();
    ReadMember(json, "name", name);
    ReadMember(json, "active", isActive);
    ReadMember(json, "tag", tag);
    ReadMember(json, "layer", layer);
    object.SetName(std::move(name));
    object.SetActive(isActive);
    object.SetTag(std::move(tag));
    object.SetLayer(layer);
    if (!json["rect"].IsNull()) ReadAt("rect", [&] { ReadRect(json["rect"], object.Rect()); });
  }

  void ReadComponent(const Json& json, GameObject& object, std::size_t copied, const std::string& place) {
    CheckMembers(json, {"type", "enabled", "fields"});
    const ComponentType& type = ReadType<ComponentType>(json, "component");
    const auto end = object.Components().begin() + static_cast<std::ptrdiff_t>(copied);
    const auto found = std::find_if(object.Components().begin(), end,
                                    [&](const auto& each) { return &each->GetComponentType() == &type; });
    if (found == end) Count(1);
    Component& component = found == end ? object.Put(type) : **found;
    bool isEnabled = component.IsEnabled();
    ReadMember(json, "enabled", isEnabled);
    component.SetEnabled(isEnabled);
    // A new component goes to ReadFields and one from the copy to ChangeFields. One without fields
    // is queued too, with an empty object.
    _unread.push_back({component, json["fields"].IsNull() ? JsonObject() : json["fields"], place,
                       found == end ? &ReadFields : &ChangeFields});
  }

  // Also adds the required siblings that the template doesn't list. The copied components are already attached.
  void AttachAll(GameObject& object, std::size_t copied, const std::string& place) {
    // AttachFields can lengthen the list, so its length is taken first and the loops go by index.
    // With 2 copied components and 3 in all, index 2 is attached here, and whatever that adds from
    // index 3 on is queued with empty fields.
    const std::size_t listed = object.Components().size();
    for (std::size_t i = copied; i < listed; ++i) object.AttachFields(*object.Components()[i]);
    for (std::size_t i = listed; i < object.Components().size(); ++i) {
      _unread.push_back({*object.Components()[i], JsonObject(), place});
    }
  }

  std::shared_ptr<GameObject> _root;
  std::vector<Unread> _unread;
  int _objects = 0;
  static inline thread_local int _beingRead = 0;  // also of the templates that wait for this one
};

int CountObjects(const GameObject& root) {
  int count = 0;
  // Each object counts as one plus its components, so one with 3 components adds 4.
  root.Visit(Search::All, [&](const GameObject& each) { count += 1 + static_cast<int>(each.Components().size()); });
  return count;
}

std::shared_ptr<GameObject> ReadTemplate(const Json& json, IAssetFinder& assets) {
  return TemplateReader(assets).Read(json);
}

std::shared_ptr<DataAsset> ReadData(const Json& json, IAssetFinder& assets) {
  CheckMembers(json, {"type", "fields"});
  const DataType& type = ReadType<DataType>(json, "record");
  auto made = type.Make();
  AssetScope scope(assets);
  // Puts the class name before the errors of the fields, as in "Season: ".
  ReadAt(type.Name(), [&] {
    ReadFields(json["fields"].IsNull() ? JsonObject() : json["fields"], type.Fields(), made.get(), scope);
  });
  return made;
}

}  // namespace qs
