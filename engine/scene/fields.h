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

// Whether a template may leave a reference empty.
enum class Presence { Required, Optional };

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

// An object, a place, a component or an interface of one, which the template names.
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
    GameObject* part = skeleton.AddPart(name, TypeKey::Of<T>(), detail::ComponentTypeFor<T>());
    *this = part ? PartOf<T>(*part) : nullptr;
  }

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
    for (std::size_t i = 0; i < detail::CountOf(value); ++i) {
      _targets.push_back(scope.Find<T>(detail::ElementOf(value, i)));
    }
  }
  void Grow(Skeleton& skeleton, std::string_view name) override {
    _targets.clear();
    for (int i = 0; i < Skeleton::kListLength; ++i) {
      GameObject* part =
          skeleton.AddPart(std::string(name) + std::to_string(i), TypeKey::Of<T>(), detail::ComponentTypeFor<T>());
      if (part) _targets.push_back(PartOf<T>(*part));
    }
  }

 private:
  std::vector<Handle<T>> _targets;
};

// Another template, or an object of this one, of which the component makes copies.
template <class T>
class Prefab : public Field {
 public:
  explicit Prefab(std::string_view name, Presence presence = Presence::Required) : Field(name), _presence(presence) {}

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
    const auto& from = static_cast<const Prefab&>(other);
    _root = from._root;
    _original = copies.CopyOf(from._original.Get());
  }
  void Read(const Json& value, TemplateScope& scope) override {
    auto root = scope.FindTemplate(value);
    _original = scope.Require<T>(root.get());
    _root = std::move(root);
  }
  void Grow(Skeleton& skeleton, std::string_view name) override {
    Set(skeleton.AddTemplate(name, TypeKey::Of<T>(), detail::ComponentTypeFor<T>()));
  }

 private:
  Presence _presence;
  std::shared_ptr<GameObject> _root;  // none where the original is part of this template
  Handle<T> _original;
};

// Another component of the same object, which is added where the template lacks it.
template <class T>
class Sibling : public Field, public Handle<T> {
 public:
  Sibling() : Field("") {}

  void Attach(GameObject& owner) override { Handle<T>::operator=(&owner.GetOrAdd<T>()); }
  void CopyFrom(const Field&, const CloneMap&) override {}
  void Read(const Json&, TemplateScope&) override {}
};

// A list of records, each a plain struct with fields of its own:
//   struct BarSegment { Ref<Image> Bar{"_bar"}; Setting<float> Share{"_share"}; };
//   RecordList<BarSegment> Segments{"_segments"};
template <class T>
class RecordList : public Field {
 public:
  explicit RecordList(std::string_view name) : Field(name) {}

  auto begin() const { return _records.begin(); }
  auto end() const { return _records.end(); }
  std::size_t size() const { return _records.size(); }
  bool empty() const { return _records.empty(); }
  T& operator[](std::size_t index) const { return *_records.at(index); }
  T& Add() {
    FieldTable::Recording recording(Fields());
    _records.push_back(std::make_shared<T>());
    recording.Finish(_records.back().get());
    return *_records.back();
  }
  void Clear() { _records.clear(); }

  void CopyFrom(const Field& other, const CloneMap& copies) override {
    _records.clear();
    for (const auto& from : static_cast<const RecordList&>(other)._records) {
      T& to = Add();
      for (const auto& entry : Fields().Entries()) entry.In(&to).CopyFrom(entry.In(from.get()), copies);
    }
  }
  void Read(const Json& value, TemplateScope& scope) override {
    _records.clear();
    for (std::size_t i = 0; i < detail::CountOf(value); ++i) {
      T& record = Add();
      ReadFields(detail::ElementOf(value, i), Fields(), &record, scope);
    }
  }
  void Grow(Skeleton& skeleton, std::string_view name) override {
    _records.clear();
    for (int i = 0; i < Skeleton::kListLength; ++i) {
      T& record = Add();
      skeleton.GrowRecord(Fields(), &record, std::string(name) + std::to_string(i));
    }
  }

 private:
  static FieldTable& Fields() {
    static FieldTable table;
    return table;
  }

  std::vector<std::shared_ptr<T>> _records;
};

}  // namespace qs
