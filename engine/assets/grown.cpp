#include "engine/assets/grown.h"

#include <algorithm>
#include <vector>

#include "engine/assets/asset_stand_in.h"
#include "engine/assets/asset_type.h"
#include "engine/assets/grown_place.h"
#include "engine/assets/skeleton_rule.h"

namespace qs {
namespace {

class Grower : public Skeleton {
 public:
  explicit Grower(Growth growth) : _growth(growth) {}

  // Without a type the object stays bare, which is what a field of a plain type needs.
  void GrowObject(GameObject& object, const ComponentType* type) {
    if (!type) return;
    object.Add(*type);
    // Pushed before the fields are visited, so that parts further down can find this object as
    // their ancestor.
    _above.push_back({type->Key(), &object});
    // Components may add their required siblings, so the list can grow during the loop.
    for (std::size_t i = 0; i < object.Components().size(); ++i) {
      Component& each = *object.Components()[i];
      GrowInstance(each, each.GetComponentType().Fields(), &each, &object);
    }
    _above.pop_back();
  }

  std::shared_ptr<DataAsset> GrowRecordAsset(const DataType& type, std::string name) {
    auto made = type.Make();
    made->Name = std::move(name);
    // A record has no GameObject, so this entry serves just to keep the record from containing
    // itself.
    _above.push_back({type.Key(), nullptr});
    GrowInstance(*made, type.Fields(), made.get(), nullptr);
    _above.pop_back();
    made->OnLoaded();
    return made;
  }

  GameObject* AddPart(std::string_view name, const PartType& type, Presence presence) override {
    const SkeletonRule rule = CurrentRule();
    if (IsLeftOut(rule, presence) || !_now.Object) return nullptr;
    const ComponentType* made = Choose(type, rule, presence);
    if (!made && !IsPlain(type)) return nullptr;
    // A field of the owner's own type would recurse forever. A field of an ancestor's type refers to that ancestor.
    if (made && made->Key() == _now.Instance->Type()) return nullptr;
    if (const Above* same = made ? FindAbove(made->Key()) : nullptr) return same->Object;
    GameObject& part = _now.Object->AddChild(_now.Prefix + std::string(name));
    GrowObject(part, made);
    return &part;
  }

  std::shared_ptr<GameObject> AddTemplate(std::string_view name, const PartType& type, Presence presence) override {
    const SkeletonRule rule = CurrentRule();
    if (IsLeftOut(rule, presence)) return nullptr;
    const ComponentType* made = Choose(type, rule, presence);
    // An ancestor of the same class gives null here rather than a reference to it, since a
    // template is a tree of its own.
    if ((!made && !IsPlain(type)) || (made && FindAbove(made->Key()))) return nullptr;
    auto root = Make<GameObject>(std::string(name));
    GrowObject(*root, made);
    // This root is a part too and takes the first cell, unlike the root in GrowTemplate.
    GrownPlace::Arrange(*root, false);
    return root;
  }

  std::shared_ptr<Object> AddAsset(std::string_view name, const AssetType& type, Presence presence) override {
    if (IsLeftOut(CurrentRule(), presence) || FindAbove(type.Key)) return nullptr;
    if (!type.Data) return MakeAssetStandIn(type.Key, std::string(name));
    // An abstract record class yields null even for a required field, whereas AddPart and
    // AddTemplate throw through Choose.
    return type.Data->IsAbstract() ? nullptr : GrowRecordAsset(*type.Data, std::string(name));
  }

  // A record has no object of its own, so its parts become children of the owner's object. The
  // prefix grows with nesting: a part "Icon" in record "B" within record "A" is named "A.B.Icon".
  void GrowRecord(const FieldTable& fields, void* record, std::string_view name) override {
    const std::string outer = std::exchange(_now.Prefix, _now.Prefix + std::string(name) + ".");
    GrowFields(fields, record);
    _now.Prefix = outer;
  }

  int ListLength() const override { return CurrentRule().Count; }

 private:
  // A type under construction, with its object, or null for a record.
  struct Above {
    TypeKey Type;
    GameObject* Object;
  };
  // The instance whose fields are being generated.
  struct Growing {
    const qs::Object* Instance = nullptr;
    GameObject* Object = nullptr;
    std::string Field;
    std::string Prefix;  // keeps the part names of different records distinct
  };

  void GrowInstance(Object& instance, const FieldTable& fields, void* address, GameObject* object) {
    // Growing a field can start another instance before this one is done, so the outer state is
    // put aside and restored afterwards.
    const Growing outer = std::exchange(_now, {&instance, object, "", ""});
    GrowFields(fields, address);
    _now = outer;
    // Comes after the fields, so that the finishing steps meet an instance whose parts exist.
    FinishGrown(instance);
  }

  void GrowFields(const FieldTable& fields, void* address) {
    const std::string outer = _now.Field;
    for (const auto& entry : fields.Entries()) {
      // Rules are looked up by this path. A field "Icon" of a record in field "Row" has the path
      // "Row/Icon"; a new instance starts again from an empty path.
      _now.Field = outer.empty() ? entry.Name : outer + "/" + entry.Name;
      entry.In(address).Grow(*this, entry.Name);
    }
    _now.Field = outer;
  }

  SkeletonRule CurrentRule() const { return RuleFor(*_now.Instance, _now.Field); }

  // StaysEmpty wins over everything, even a required field. Minimal growth also drops optional
  // fields, unless their rule says they are always there.
  bool IsLeftOut(const SkeletonRule& rule, Presence presence) const {
    return rule.StaysEmpty || (presence == Presence::Optional && _growth == Growth::Minimal && !rule.IsAlwaysThere);
  }

  // Searches from the innermost entry outwards, so the nearest ancestor wins.
  const Above* FindAbove(TypeKey type) const {
    const auto found =
        std::find_if(_above.rbegin(), _above.rend(), [&](const Above& each) { return each.Type == type; });
    return found == _above.rend() ? nullptr : &*found;
  }

  // For these types a null choice still gives a bare object; for others it means that nothing can
  // be made.
  static bool IsPlain(const PartType& type) {
    return type.Key == TypeKey::Of<GameObject>() || type.Key == TypeKey::Of<RectTransform>();
  }

  const ComponentType* Choose(const PartType& type, const SkeletonRule& rule, Presence presence) const {
    if (rule.Make) return rule.Make;
    if (const ComponentType* standIn = ComponentType::StandInFor(type.Key)) return standIn;
    if (!type.Component || !type.Component->IsAbstract()) return type.Component;
    if (presence == Presence::Optional) return nullptr;
    throw TemplateException(_now.Instance->Type().Name() + ": " + _now.Field + ": " + type.Key.Name() +
                            " is abstract and has no stand-in");
  }

  Growth _growth;
  std::vector<Above> _above;
  Growing _now;
};

}  // namespace

std::shared_ptr<GameObject> GrowTemplate(const ComponentType& type, std::string name, Growth growth) {
  auto root = Make<GameObject>(std::move(name));
  Grower(growth).GrowObject(*root, &type);
  GrownPlace::Arrange(*root, true);
  return root;
}

std::shared_ptr<DataAsset> GrowData(const DataType& type, std::string name, Growth growth) {
  return Grower(growth).GrowRecordAsset(type, std::move(name));
}

}  // namespace qs
