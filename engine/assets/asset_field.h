/*
 * Holds a shared pointer to an asset and fills it in one of three ways: Read looks up a reference
 * from a template, Grow asks a skeleton for an asset, and CopyFrom takes over another field's
 * pointer. Read and Grow pass what they get through AsAsset, so an asset that does not fit T
 * leaves the field null.
 */
#pragma once

#include "engine/assets/asset_type.h"
#include "engine/scene/fields.h"

namespace qs {

// A field that holds an asset loaded by name, such as a sprite, a material or a record:
//   Asset<Sprite> Icon{"_icon"};
//   FieldList<Asset<Sprite>> Badges{"TierBadges"};
template <class T>
class Asset : public Field {
 public:
  explicit Asset(std::string_view name, Presence presence = Presence::Required) : Field(name), _presence(presence) {}
  Asset& operator=(std::shared_ptr<T> asset) {
    _asset = std::move(asset);
    return *this;
  }

  const std::shared_ptr<T>& Get() const { return _asset; }
  operator const std::shared_ptr<T>&() const { return _asset; }
  explicit operator bool() const { return _asset != nullptr; }
  // Goes through operator*, so a null asset ends in ThrowMissing here too.
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!_asset) detail::ThrowMissing(TypeKey::Of<T>().Name());
    return *_asset;
  }

  // Both fields then share one asset, so the clone map is not needed. The cast requires the other
  // field to be an Asset of the same T.
  void CopyFrom(const Field& other, const CloneMap&) override { _asset = static_cast<const Asset&>(other)._asset; }
  void Read(const Json& value, TemplateScope& scope) override {
    _asset = AsAsset<T>(scope.FindAsset(value, AssetType::Of<T>()));
  }
  void Grow(Skeleton& skeleton, std::string_view name) override {
    _asset = AsAsset<T>(skeleton.AddAsset(name, AssetType::Of<T>(), _presence));
  }
  bool IsRequired() const override { return _presence == Presence::Required; }

 private:
  Presence _presence;
  std::shared_ptr<T> _asset;
};

}  // namespace qs
