#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/scene/clone_map.h"
#include "engine/scene/field.h"
#include "engine/scene/handle.h"
#include "engine/scene/setting_values.h"
#include "engine/scene/template_scope.h"

namespace qs {

// A value that a template may change.
template <class T>
class Setting : public Field {
 public:
  explicit Setting(std::string_view name, T value = {}) : Field(name), _value(std::move(value)) {}
  Setting& operator=(T value) {
    _value = std::move(value);
    Changed();
    return *this;
  }

  operator const T&() const { return _value; }
  const T& operator*() const { return _value; }
  const T* operator->() const { return &_value; }
  T& Edit() { return _value; }

  void CopyFrom(const Field& other, const CloneMap&) override { _value = static_cast<const Setting&>(other)._value; }
  void Read(const Json& value, TemplateScope&) override { ReadSetting(value, _value); }

 private:
  virtual void Changed() {}

  T _value;
};

// A reference, set by the template, to an object, a RectTransform, a component or a component's interface.
template <class T>
class Ref : public Field, public Handle<T> {
 public:
  explicit Ref(std::string_view name, Presence presence = Presence::Required) : Field(name), _presence(presence) {}
  Ref& operator=(T* target) {
    Handle<T>::operator=(target);
    return *this;
  }

  void CopyFrom(const Field& other, const CloneMap& copies) override {
    *this = copies.CopyOf(static_cast<const Ref&>(other).Get());
  }
  void Read(const Json& value, TemplateScope& scope) override { *this = scope.Find<T>(value); }
  void Grow(Skeleton& skeleton, std::string_view name) override {
    GameObject* part = skeleton.AddPart(name, PartType::Of<T>(), _presence);
    *this = part ? PartOf<T>(*part) : nullptr;
  }
  bool IsRequired() const override { return _presence == Presence::Required; }
  std::vector<GameObject*> Parts() const override { return {OwnerOf(this->Get())}; }

 private:
  Presence _presence;
};

template <class T>
class RefList : public Field {
 public:
  explicit RefList(std::string_view name) : Field(name) {}
  RefList& operator=(std::vector<Handle<T>> targets) {
    _targets = std::move(targets);
    return *this;
  }

  auto begin() const { return _targets.begin(); }
  auto end() const { return _targets.end(); }
  std::size_t size() const { return _targets.size(); }
  bool empty() const { return _targets.empty(); }
  const Handle<T>& operator[](std::size_t index) const { return _targets.at(index); }

  void CopyFrom(const Field& other, const CloneMap& copies) override {
    _targets.clear();
    for (const auto& each : static_cast<const RefList&>(other)._targets) _targets.push_back(copies.CopyOf(each.Get()));
  }
  void Read(const Json& value, TemplateScope& scope) override {
    _targets.clear();
    ReadElements(value, [&](const Json& element) { _targets.push_back(scope.Find<T>(element)); });
  }
  void Grow(Skeleton& skeleton, std::string_view name) override {
    _targets.clear();
    for (int i = 0; i < skeleton.ListLength(); ++i) {
      GameObject* part = skeleton.AddPart(std::string(name) + std::to_string(i), PartType::Of<T>(), Presence::Required);
      if (part) _targets.push_back(PartOf<T>(*part));
    }
  }
  std::vector<GameObject*> Parts() const override {
    std::vector<GameObject*> parts;
    for (const auto& each : _targets) parts.push_back(OwnerOf(each.Get()));
    return parts;
  }

 private:
  std::vector<Handle<T>> _targets;
};

// A reference to another template, or to an object of this one, that the component instantiates.
template <class T>
class TemplateRef : public Field {
 public:
  explicit TemplateRef(std::string_view name, Presence presence = Presence::Required)
      : Field(name), _presence(presence) {}

  explicit operator bool() const { return static_cast<bool>(_original); }
  const T& Original() const { return *_original; }
  T& Create(GameObject* parent, Placement kept = Placement::Local) const {
    return Instantiate(*_original, parent, kept);
  }
  void Set(std::shared_ptr<GameObject> root) {
    _original = root ? PartOf<T>(*root) : nullptr;
    _root = std::move(root);
  }
  void Set(T* original) {
    _root.reset();
    _original = original;
  }

  void CopyFrom(const Field& other, const CloneMap& copies) override {
    const auto& from = static_cast<const TemplateRef&>(other);
    _root = from._root;
    _original = copies.CopyOf(from._original.Get());
  }
  void Read(const Json& value, TemplateScope& scope) override {
    if (scope.IsInside(value)) return Set(scope.Find<T>(value));
    auto root = scope.FindTemplate(value);
    _original = scope.Require<T>(root.get());
    _root = std::move(root);
  }
  void Grow(Skeleton& skeleton, std::string_view name) override {
    Set(skeleton.AddTemplate(name, PartType::Of<T>(), _presence));
  }
  bool IsRequired() const override { return _presence == Presence::Required; }

 private:
  Presence _presence;
  std::shared_ptr<GameObject> _root;  // null if the original is part of this template
  Handle<T> _original;
};

// Another component of the same object. It is added if the template lacks it.
template <class T>
class Sibling : public Field, public Handle<T> {
 public:
  Sibling() : Field("") {}

  void Attach(GameObject& owner) override { Handle<T>::operator=(&owner.GetOrAdd<T>()); }
  void CopyFrom(const Field&, const CloneMap&) override {}
  void Read(const Json&, TemplateScope&) override {}
};

// A list of fields of any type: FieldList<TemplateRef<BannerView>> Banners{"_banners"}.
template <class Item>
class FieldList : public Field {
 public:
  explicit FieldList(std::string_view name) : Field(name) {}

  auto begin() const { return _items.begin(); }
  auto end() const { return _items.end(); }
  std::size_t size() const { return _items.size(); }
  bool empty() const { return _items.empty(); }
  const Item& operator[](std::size_t index) const { return _items.at(index); }
  Item& Add() { return _items.emplace_back(""); }
  void Clear() { _items.clear(); }

  void CopyFrom(const Field& other, const CloneMap& copies) override {
    _items.clear();
    for (const Item& each : static_cast<const FieldList&>(other)._items) Add().CopyFrom(each, copies);
  }
  void Read(const Json& value, TemplateScope& scope) override {
    _items.clear();
    ReadElements(value, [&](const Json& element) { Add().Read(element, scope); });
  }
  void Grow(Skeleton& skeleton, std::string_view name) override {
    _items.clear();
    for (int i = 0; i < skeleton.ListLength(); ++i) Add().Grow(skeleton, std::string(name) + std::to_string(i));
  }

 private:
  std::vector<Item> _items;
};

namespace detail {
// Creates records, which are plain structs with fields, and holds their field table.
template <class T>
struct RecordType {
  static FieldTable& Fields() {
    static FieldTable table;
    return table;
  }
  static std::shared_ptr<T> Make() {
    FieldTable::Recording recording(Fields());
    auto made = std::make_shared<T>();
    recording.Finish(made.get());
    return made;
  }
  static void Copy(const T& from, T& to, const CloneMap& copies) {
    for (const auto& entry : Fields().Entries()) entry.In(&to).CopyFrom(entry.In(&from), copies);
  }
};
}  // namespace detail

// A plain struct with fields of its own:
//   struct BarSegment { Ref<Image> Bar{"_bar"}; Setting<float> Share{"_share"}; };
//   Record<BarSegment> First{"_first"};
template <class T>
class Record : public Field {
 public:
  explicit Record(std::string_view name) : Field(name) {}
  Record(const Record&) = delete;

  T& operator*() const { return *_record; }
  T* operator->() const { return _record.get(); }

  void CopyFrom(const Field& other, const CloneMap& copies) override {
    detail::RecordType<T>::Copy(*static_cast<const Record&>(other)._record, *_record, copies);
  }
  void Read(const Json& value, TemplateScope& scope) override {
    ReadFields(value, detail::RecordType<T>::Fields(), _record.get(), scope);
  }
  void Grow(Skeleton& skeleton, std::string_view name) override {
    skeleton.GrowRecord(detail::RecordType<T>::Fields(), _record.get(), name);
  }

 private:
  std::shared_ptr<T> _record = detail::RecordType<T>::Make();
};

template <class T>
class RecordList : public Field {
 public:
  explicit RecordList(std::string_view name) : Field(name) {}

  auto begin() const { return _records.begin(); }
  auto end() const { return _records.end(); }
  std::size_t size() const { return _records.size(); }
  bool empty() const { return _records.empty(); }
  T& operator[](std::size_t index) const { return *_records.at(index); }
  T& Add() { return *_records.emplace_back(detail::RecordType<T>::Make()); }
  void Clear() { _records.clear(); }

  void CopyFrom(const Field& other, const CloneMap& copies) override {
    _records.clear();
    for (const auto& from : static_cast<const RecordList&>(other)._records) {
      detail::RecordType<T>::Copy(*from, Add(), copies);
    }
  }
  void Read(const Json& value, TemplateScope& scope) override {
    _records.clear();
    ReadElements(value,
                 [&](const Json& element) { ReadFields(element, detail::RecordType<T>::Fields(), &Add(), scope); });
  }
  void Grow(Skeleton& skeleton, std::string_view name) override {
    _records.clear();
    for (int i = 0; i < skeleton.ListLength(); ++i) {
      skeleton.GrowRecord(detail::RecordType<T>::Fields(), &Add(), std::string(name) + std::to_string(i));
    }
  }

 private:
  std::vector<std::shared_ptr<T>> _records;
};

}  // namespace qs
